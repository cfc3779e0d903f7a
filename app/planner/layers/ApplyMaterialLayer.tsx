/*
 * Shows the material being applied, with undo, redo and a button that opens the material catalog
 * to change it. All of it comes from the tool's state, and the layer stays hidden until that has
 * both a picture and a name.
 */
import { translate } from '@/i18n/translate'
import { TABLET_MAX_WIDTH } from '@/theme'

import { PlacingHeader } from './PlacingHeader'
import { ToolFrame } from './ToolFrame'
import { useToolState } from './useToolState'
import { useWorkspace } from '../workspace/WorkspaceContext'

/** Controls while floors and walls are covered: each tap covers one. */
export function ApplyMaterialLayer() {
  const { openMaterialCatalog } = useWorkspace()
  // The empty object lets the fields be read before the tool has reported anything; they are then
  // undefined, and the next line returns.
  const { uri, name, canUndo, canRedo } = useToolState('ApplyMaterialEvent', 'applyMaterial') ?? {}
  if (!uri || !name) return null
  return (
    <ToolFrame
      tool="material"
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
    />
  )
}
