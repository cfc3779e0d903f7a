/*
 * Lets the user pick a project and opens the planner on it. The choice travels through the shared
 * `plannerInputs`, not through route params. A project with several rooms goes on to the room
 * step, any other opens at once, and a user with no projects skips the list altogether.
 */
import type { NavigationProp } from '@react-navigation/core'
import { observer } from 'mobx-react-lite'
import { useCallback, useEffect } from 'react'

import { NavigationBar, ScreenContainer } from '@/components'
import { translate } from '@/i18n/translate'
import type { ProjectV2 } from '@/models/projects/ProjectModelV2'
import { useProjectsStoreV2 } from '@/models/projects/ProjectsStoreV2'
import { usePlannerServices } from '@/plannerHost/plannerContext'
import { defaultRoom, type PlannerInputs } from '@/plannerHost/plannerInputs'
import type { PlannerRoutes } from '@/plannerHost/plannerRoutes'
import { ProjectListPage } from '@/screens/projects/ProjectListPage'
import { useThemedColors } from '@/theme'

import type { ChoiceRoutes } from './PlannerProjectRoomSelector'
import { onlyPlaceIn } from './chosenPlace'

/** A list of the user's projects. A user without any starts with a new room. */
export const PlannerProjectSelector = observer(function PlannerProjectSelector({
  navigation,
}: {
  navigation: NavigationProp<ChoiceRoutes & PlannerRoutes>
}) {
  const { backgroundPaperPanel } = useThemedColors()
  const { plannerInputs: inputs } = usePlannerServices()
  const { userProjects, userProjectsCount, fetchUserProjects } = useProjectsStoreV2()

  // Fills the inputs before navigating. `Object.assign` also copies keys whose value is undefined,
  // so a place without a room name clears an earlier one. The callback is memoised because the
  // effect below depends on it.
  const open = useCallback(
    (place: Partial<PlannerInputs>) => {
      Object.assign(inputs, place)
      navigation.navigate('planner')
    },
    [inputs, navigation],
  )
  // Only a count of exactly 0 means none; an undefined count leaves the list in place.
  const hasNone = userProjectsCount === 0
  useEffect(() => {
    if (hasNone) open(defaultRoom(inputs.roomType))
  }, [hasNone, inputs, open])

  // `onlyPlaceIn` gives undefined for two or more rooms, which leads to the room step.
  function choose(project: ProjectV2) {
    const place = onlyPlaceIn(project)
    if (place) open(place)
    else navigation.navigate('roomSelection', { projectId: project.id })
  }
  return (
    <ScreenContainer
      name="projectSelectionScreen"
      navBar={<NavigationBar title={translate('tavio.projectPicker')} close={() => navigation.goBack()} />}
      hasBottomNavBar={false}
      style={{ backgroundColor: backgroundPaperPanel }}
    >
      {!hasNone && (
        <ProjectListPage
          projects={userProjects}
          projectsCount={userProjectsCount}
          fetchProjectsList={fetchUserProjects}
          onProjectItemPress={choose}
        />
      )}
    </ScreenContainer>
  )
})
