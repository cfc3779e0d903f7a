import { usePlannerState } from '@/plannerHost/plannerContext'

import { AddWallsLayer } from './AddWallsLayer'
import { ApplyBayLayer } from './ApplyBayLayer'
import { ApplyMaterialLayer } from './ApplyMaterialLayer'
import { FloorPlanOpacityLayer } from './FloorPlanOpacityLayer'
import { FloorPlanScaleLayer } from './FloorPlanScaleLayer'
import { MergeRoomLayer } from './MergeRoomLayer'
import { MoveCellsLayer } from './MoveCellsLayer'

/** The controls of the tool that is in use on the plan. */
export function ToolLayers() {
  const { isReady, isSafeEditing, ctxEditMode } = usePlannerState()
  return (
    <>
      {ctxEditMode === 'mergeRoom' && <MergeRoomLayer />}
      {(ctxEditMode === 'moveRoom' || ctxEditMode === 'moveExterior') && (
        <MoveCellsLayer isRoom={ctxEditMode === 'moveRoom'} />
      )}
      {ctxEditMode === 'floorPlanOpacity' && <FloorPlanOpacityLayer />}
      {ctxEditMode === 'floorPlanScale' && <FloorPlanScaleLayer />}
      {/* The page starts these tools, so their layers are always mounted and listen. */}
      {isReady && isSafeEditing && (
        <>
          <ApplyMaterialLayer />
          <ApplyBayLayer />
          <AddWallsLayer />
        </>
      )}
    </>
  )
}
