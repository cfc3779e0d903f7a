/*
 * Shows which door or window is being placed, with undo, redo and a way to choose another from the
 * catalog. The item and the number placed come from the tool's state, the guided step from the
 * planner's state. During such a step, the texts change and a button appears that ends the step
 * and passes on the number placed.
 */
import { translate } from '@/i18n/translate'
import type { RoomCreationStep } from '@/plannerHost/RoomCreationFlow'
import { usePlannerServices, usePlannerState } from '@/plannerHost/plannerContext'
import { TABLET_MAX_WIDTH } from '@/theme'

import { PlacingHeader } from './PlacingHeader'
import { ToolFrame } from './ToolFrame'
import { useToolState } from './useToolState'
import { useWorkspace } from '../workspace/WorkspaceContext'

/** Controls while doors or windows are put into walls. In the guided steps of a new room, this one can be skipped. */
export function ApplyBayLayer() {
  const { leaveRoomCreationStep } = usePlannerServices()
  const { roomCreationStep: step } = usePlannerState()
  const { openBuildCatalog } = useWorkspace()
  const { uri, name, canUndo, canRedo, placedCount = 0 } = useToolState('ApplyBayEvent', 'applyBay') ?? {}
  // The tool's state can be absent, hence the empty object above; the header needs both picture
  // and name.
  if (!uri || !name) return null
  return (
    <ToolFrame
      tool="bay"
      headerWidth={TABLET_MAX_WIDTH}
      header={
        <PlacingHeader
          uri={uri}
          title={step ? translate(`planner.roomCreation.${step}.title`) : `${translate('button.apply')} ${name}`}
          description={translate(step ? `planner.roomCreation.${step}.desc` : 'planner.applyBayDesc')}
          change={openBuildCatalog}
        />
      }
      canUndo={canUndo}
      canRedo={canRedo}
      step={step ? { title: endOf(step, placedCount), onPress: () => leaveRoomCreationStep(placedCount) } : undefined}
    />
  )
}

/**
 * Nothing placed gives "skip" in either step, the windows included. With 2 placed, the windows
 * step offers to finish and the other offers to go on.
 */
function endOf(step: RoomCreationStep, placedCount: number): string {
  if (!placedCount) return translate('button.skip')
  return translate(step === 'windows' ? 'planner.roomCreation.finish' : 'button.next')
}
