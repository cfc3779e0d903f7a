/*
 * Opens the project named by the route and hands it to the shared list of rooms, with a
 * placeholder until it is there. A pressed card leads on to the room's details.
 */
import { type NavigationProp, type RouteProp, useNavigation } from '@react-navigation/core'
import { observer } from 'mobx-react-lite'

import { translate } from '@/i18n/translate'
import type { ProjectPageRoutes } from '@/navigation/projectRoutes'
import { Shimmer } from '@/screens/projects/Shimmer'

import { ProjectRoomsScreenDetails } from './ProjectRoomsScreenDetails'
import { useOpenedProject } from './useOpenedProject'

/** All rooms of a project, or all that its owner has drawn apart from the plan. */
export const ProjectRoomsScreen = observer(function ProjectRoomsScreen({
  route: { params },
}: {
  route: RouteProp<ProjectPageRoutes, 'projectRooms'>
}) {
  const navigation = useNavigation<NavigationProp<ProjectPageRoutes>>()
  // A route without the flag lists the rooms. The same flag decides the title, the list and the
  // parameter that carries the pressed id, so the three must change together: a draft's id goes
  // out as designIntentUUID, a room's as roomID.
  const { projectID, isRoomIntent = false } = params
  const { project } = useOpenedProject(projectID)
  if (!project) return <Shimmer />
  return (
    <ProjectRoomsScreenDetails
      title={translate(isRoomIntent ? 'project.allIntens' : 'project.allRooms')}
      currentProject={project}
      isRoomIntent={isRoomIntent}
      onRoomPress={(id, levelIndex) =>
        navigation.navigate('projectRoomDetails', {
          projectID,
          levelIndex,
          ...(isRoomIntent ? { designIntentUUID: id } : { roomID: id }),
        })
      }
      goBack={navigation.goBack}
    />
  )
})
