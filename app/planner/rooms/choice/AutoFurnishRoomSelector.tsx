/*
 * Lists the rooms of the planner's current project and starts the furnishing flow for the one
 * pressed.
 */
import { translate } from '@/i18n/translate'
import { useProjectPage } from '@/models/projects/useProjectPage'
import { usePlannerServices } from '@/plannerHost/plannerContext'
import { ProjectRoomsScreenDetails } from '@/screens/project/ProjectRoomsScreenDetails'
import { handleError } from '@/services/api/handleError'

import { levelToFurnish } from './chosenPlace'

/** Asks which room to furnish. */
export function AutoFurnishRoomSelector() {
  const { plannerInputs, plannerTemp, backToPlanner, pushOverPlanner } = usePlannerServices()
  const { projectID, levelIndex } = plannerInputs
  // A project that can't be loaded leads back to the planner once the error is dismissed.
  const [project] = useProjectPage(projectID, undefined, undefined, message =>
    handleError({ message, onPress: backToPlanner }),
  )
  return (
    <ProjectRoomsScreenDetails
      title={translate('autoFurnish.roomSelector.title')}
      currentProject={project}
      levelIndex={project ? levelToFurnish(project, levelIndex) : undefined}
      onRoomPress={roomUUID => {
        // The spread keeps whatever else `autoFurnish` holds and replaces only the room. It is
        // written before the flow opens, so the flow can find it there.
        plannerTemp.autoFurnish = { ...plannerTemp.autoFurnish, roomUUID }
        pushOverPlanner('autoFurnishFlow')
      }}
      goBack={backToPlanner}
      task="autofurnish"
    />
  )
}
