import type { NavigationProp } from '@react-navigation/core'

import { useProjectPage } from '@/models/projects/useProjectPage'
import { usePlannerServices } from '@/plannerHost/plannerContext'
import type { PlannerRoutes } from '@/plannerHost/plannerRoutes'
import { ProjectRoomsScreenDetails } from '@/screens/project/ProjectRoomsScreenDetails'
import { handleError } from '@/services/api/handleError'

import type { ChoiceRoutes } from './PlannerProjectRoomSelector'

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
    const room = project?.getRealRoomsFromIndex(levelIndex).find(({ id }) => id === roomUUID)
    Object.assign(inputs, {
      projectID: projectId,
      projectConvId: project?.conversationID,
      levelIndex,
      roomUUID,
      readonly: false,
      // The name that the planner was opened with goes before that of the room.
      roomName: inputs.roomName ?? room?.name ?? 'unknown',
      roomType: inputs.roomType || (room && parseInt(room.typeID, 10)),
    })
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
