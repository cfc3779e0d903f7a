/*
 * Turns a selection into the ordered list of commands its toolbar may show. The helper `all` picks
 * a branch by class and writes down the candidates in bar order, with false or undefined where a
 * condition fails; offeredFor then drops those gaps without disturbing the order. The branches
 * test with instanceof, so a plain object with the same fields gets no offers: the selection has
 * to be an instance, as selectionAfter builds it.
 */
import {
  ExteriorDefinition,
  FaceDefinition,
  FurnitureDefinition,
  OpeningDefinition,
  type Selection,
  WallDefinition,
} from '@/services/planner/vocabulary'

export type Offer =
  | 'edit'
  | 'editWall'
  | 'editMaterial'
  | 'replace'
  | 'showInFull'
  | 'showAsBox'
  | 'duplicate'
  | 'measure'
  | 'remove'
  | 'split'
  | 'addDoor'
  | 'addWindow'
  | 'move'
  | 'adjustMaterial'
  | 'furnish'
  | 'addProduct'

/** What can be done with what is selected, in the order of the bar. */
export const offeredFor = (selection: Selection | null): Offer[] => all(selection).flatMap(offer => offer || [])

function all(selection: Selection | null): (Offer | false | undefined)[] {
  if (selection instanceof OpeningDefinition) return ['edit', 'replace', 'duplicate', 'measure', 'remove']
  if (selection instanceof WallDefinition) {
    const { isRoomSeparator, isArrayOfWalls } = selection
    // Splitting needs a single wall, but a separator will do; a door or window needs a single wall
    // that is no separator. Several separators at once are left with 'remove' alone.
    const isOneWall = !isRoomSeparator && !isArrayOfWalls
    return [
      !isRoomSeparator && 'editWall',
      !isArrayOfWalls && 'split',
      isOneWall && 'addDoor',
      isOneWall && 'addWindow',
      'remove',
    ]
  }
  if (selection instanceof FurnitureDefinition) {
    // Undefined differs from false here: an undefined isUserProduct gives no 'replace', and an
    // undefined isGrayBox gives neither display offer.
    const { isEditable, hasProductVariation, isUserProduct, isGrayBox, isDuplicable, isStair } = selection
    return [
      (isEditable || hasProductVariation) && 'edit',
      isUserProduct === false && 'replace',
      isUserProduct !== false && isGrayBox !== undefined && (isGrayBox ? 'showInFull' : 'showAsBox'),
      isDuplicable && 'duplicate',
      !isStair && 'measure',
      'remove',
    ]
  }
  if (selection instanceof FaceDefinition) {
    const isFloor = selection.type === 'Floor'
    const isWall = selection.type === 'Wall'
    return [
      isFloor && selection.isLevelMode && 'move',
      'editMaterial',
      selection.isMaterialOrientable && 'adjustMaterial',
      isWall && 'addDoor',
      isWall && 'addWindow',
      isFloor && 'furnish',
      isFloor && 'addProduct',
    ]
  }
  if (selection instanceof ExteriorDefinition)
    return [selection.isLevelMode && 'move', 'editMaterial', 'adjustMaterial']
  // Null and an opened vertex end here.
  return []
}
