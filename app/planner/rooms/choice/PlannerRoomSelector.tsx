/*
 * Shows the rooms of the project chosen in the step before and opens the planner on the one
 * pressed. Like that step, it passes the choice on by changing the shared `plannerInputs`.
 */
import type { NavigationProp } from '@react-navigation/core'

import { useProjectPage } from '@/models/projects/useProjectPage'
import { usePlannerServices } from '@/plannerHost/plannerContext'
import type { PlannerRoutes } from '@/plannerHost/plannerRoutes'
import { ProjectRoomsScreenDetails } from '@/screens/project/ProjectRoomsScreenDetails'
import { handleError } from '@/services/api/handleError'

import type { ChoiceRoutes } from './PlannerProjectRoomSelector'
import { placeIn } from './chosenPlace'

/** One of the project's rooms. */
export function PlannerRoomSelector({
  route: { params },
  navigation,
}: {
  route: { params: ChoiceRoutes['roomSelection'] }
  navigation: NavigationProp<ChoiceRoutes & PlannerRoutes>
}) {
  const { projectId } = params
  const { plannerInputs: inputs } = usePlannerServices()
  const goBack = () => navigation.goBack()
  const [project] = useProjectPage(projectId, undefined, undefined, message =>
    handleError({ message, onPress: goBack }),
  )

  function choose(roomUUID: string, levelIndex: number) {
    // `placeIn` reads the old inputs before they are overwritten: a room name asked for earlier,
    // say 'Kitchen', wins over the stored name of the chosen room, and so does a non-zero room
    // type.
    if (project) Object.assign(inputs, placeIn(project, levelIndex, roomUUID, inputs))
    navigation.navigate('planner')
  }
  return (
    <ProjectRoomsScreenDetails
      title={project?.name ?? ''}
      currentProject={project}
      onRoomPress={choose}
      goBack={goBack}
    />
  )
}
