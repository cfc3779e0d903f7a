import { translate } from '@/i18n/translate'
import { useProjectPage } from '@/models/projects/useProjectPage'
import { usePlannerServices } from '@/plannerHost/plannerContext'
import { ProjectRoomsScreenDetails } from '@/screens/project/ProjectRoomsScreenDetails'
import { handleError } from '@/services/api/handleError'

/** Asks which room of the open level to furnish, or of all levels if that has none that is stored. */
export function AutoFurnishRoomSelector() {
  const { plannerInputs, plannerTemp, backToPlanner, pushOverPlanner } = usePlannerServices()
  const { projectID, levelIndex = 0 } = plannerInputs
  const [project] = useProjectPage(projectID, undefined, undefined, message =>
    handleError({ message, onPress: backToPlanner }),
  )
  return (
    <ProjectRoomsScreenDetails
      title={translate('autoFurnish.roomSelector.title')}
      currentProject={project}
      levelIndex={project?.getRealRoomsFromIndex(Number(levelIndex)).length ? Number(levelIndex) : undefined}
      onRoomPress={roomUUID => {
        plannerTemp.autoFurnish = { ...plannerTemp.autoFurnish, roomUUID }
        pushOverPlanner('autoFurnishFlow')
      }}
      goBack={backToPlanner}
      task="autofurnish"
    />
  )
}
