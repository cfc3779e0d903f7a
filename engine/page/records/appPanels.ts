/*
 * Works out which commands the app would send once the values in `wanted` were entered in the
 * panel that shows `shown`. `sentBy` picks a function by the kind of selection. For walls and
 * openings it leads the wanted values through the app's own editing classes, so that their rules
 * shape the result, while furniture values go out unchanged. Nothing is sent from here: the calls
 * are returned to the caller.
 */
import type { Call } from './play'
import { OpeningEditing } from '../../../app/planner/panels/bay/OpeningEditing'
import { setValue } from '../../../app/planner/panels/editedParameter'
import { WallEditing } from '../../../app/planner/panels/wall/WallEditing'
import type { OpeningDefinition, WallDefinition } from '../../../app/services/planner/vocabulary'

export type Panel = Record<string, unknown>
type Sent = (shown: Panel, wanted: Panel, isImperial: boolean) => Call[]

const wall: Sent = (shown, wanted, isImperial) => {
  // Edits a copy, so that `shown` stays as the caller passed it. The class wants to know whether
  // units are metric, hence the negation.
  const panel = new WallEditing(structuredClone(shown) as never, !isImperial)
  const { wallLength, thickness, height, isHeightToCeiling, slope } = wanted as unknown as WallDefinition
  if (wallLength) {
    setValue(panel.length, wallLength.currentValue)
    panel.setDirection(wallLength.direction)
  }
  setValue(panel.thickness, thickness.currentValue)
  setValue(panel.height, height.currentValue)
  // Comes after the height is set, and `ceilingChosen` runs only if the wanted choice differs from
  // the one shown.
  if (panel.upToCeiling.currentValue !== isHeightToCeiling.currentValue) {
    setValue(panel.upToCeiling, isHeightToCeiling.currentValue)
    panel.ceilingChosen(isHeightToCeiling.currentValue)
  }
  panel.slope?.setActive(!!slope?.active)
  if (panel.slope && slope?.active) {
    setValue(panel.slope.height, slope.height.currentValue)
    setValue(panel.slope.depth, slope.depth.currentValue)
  }
  const result = panel.result()
  // Without a result there is no call at all, rather than one with an empty argument.
  return result ? [['changeWallParameters', result]] : []
}

const opening: Sent = (shown, wanted) => {
  const panel = new OpeningEditing(structuredClone(shown) as never)
  const { parameters = [], altitude, wallSide, openingSide } = wanted as unknown as OpeningDefinition
  // Only what the panel has a field for can be set.
  const fields = [panel.position, ...panel.sizes, ...panel.products]
  for (const { id, currentValue } of parameters) {
    const field = fields.find(field => field?.id === id)
    if (field) setValue(field, currentValue)
  }
  panel.setAltitude(altitude.currentValue)
  panel.setWallSide(wallSide.currentValue)
  panel.setOpeningSide(openingSide.currentValue)
  return [['changeBayParameters', panel.result()]]
}

/** What the panel calls the ends of a wall, of which a new length moves one. */
export function endsIn(type: string, shown: Panel): string[] {
  // Ends are read for a single selected wall; `onSelectedWalls` gives an empty list like the other
  // kinds.
  const ends = type === 'onSelectedWall' ? new WallEditing(shown as never, true).ends : undefined
  return ends ? [`offers ${ends.join(' or ')}`] : []
}

/** What the app sends for each kind of panel, once somebody has set this in it. */
export const sentBy: Record<string, Sent> = {
  onSelectedFurniture: (_, wanted) => [['changeFurnitureParameterValues', wanted]],
  onSelectedBay: opening,
  onSelectedWall: wall,
  onSelectedWalls: wall,
}
