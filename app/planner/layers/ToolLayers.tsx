import { usePlannerState } from '@/plannerHost/plannerContext'

import { AddWallsLayer } from './AddWallsLayer'
import { ApplyBayLayer } from './ApplyBayLayer'
import { ApplyMaterialLayer } from './ApplyMaterialLayer'
import { FloorPlanOpacityLayer } from './FloorPlanOpacityLayer'
import { FloorPlanScaleLayer } from './FloorPlanScaleLayer'
import { MergeRoomLayer } from './MergeRoomLayer'
import { MoveCellsLayer } from './MoveCellsLayer'

/** The controls of the tool that has the plan just now. */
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
      {/* The page starts these, so they listen all the time. */}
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
