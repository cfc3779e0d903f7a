import { translate } from '@/i18n/translate'
import { usePlannerServices } from '@/plannerHost/plannerContext'
import { TABLET_MAX_WIDTH } from '@/theme'

import { PlacingHeader } from './PlacingHeader'
import { ToolFrame } from './ToolFrame'
import { useToolState } from './useToolState'
import { useWorkspace } from '../workspace/WorkspaceContext'

/** Controls while floors and walls are covered: each tap covers one. */
export function ApplyMaterialLayer() {
  const { run } = usePlannerServices()
  const { openMaterialCatalog } = useWorkspace()
  const { uri, name, canUndo, canRedo } = useToolState('ApplyMaterialEvent', 'applyMaterial') ?? {}
  if (!uri || !name) return null
  return (
    <ToolFrame
      headerWidth={TABLET_MAX_WIDTH}
      header={
        <PlacingHeader
          uri={uri}
          title={`${translate('button.apply')} ${name}`}
          description={translate('planner.applyMaterialDesc')}
          change={openMaterialCatalog}
        />
      }
      canUndo={canUndo}
      canRedo={canRedo}
      undo={() => run('undoMaterialManip', false)}
      redo={() => run('redoMaterialManip', false)}
      cancel={() => run('cancelMaterialManip', false)}
      finish={{ title: translate('studio.record.finish'), onPress: () => run('enableMaterialManip', false) }}
    />
  )
}
