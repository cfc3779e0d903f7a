/*
 * Reduces a message of the page and the current state to the next selection state. The selecting
 * messages build a new instance of the matching definition class, copy the page's fields onto it
 * and pass it to `selected`, which wraps it with its type and bar data. Other code tells
 * selections apart with instanceof, so the instance matters as much as the fields.
 */
import type { SelectionMessage } from '@/services/planner/records'
import {
  DefaultSelection,
  ExteriorDefinition,
  FaceDefinition,
  FurnitureDefinition,
  OpenedVertexDefinition,
  OpeningDefinition,
  type Selected,
  type Selection,
  type SelectionState,
  SelectionType,
  WallDefinition,
} from '@/services/planner/vocabulary'

/** The selection after a message of the page. */
export function selectionAfter(now: SelectionState, message: SelectionMessage): SelectionState {
  switch (message.type) {
    case 'onSelectedWall':
      return selected(SelectionType.Wall, Object.assign(new WallDefinition(), message.selection))
    case 'onSelectedWalls':
      // The last source wins in Object.assign, so isArrayOfWalls is true even if the page sent
      // false.
      return selected(
        SelectionType.Wall,
        Object.assign(new WallDefinition(), message.selection, { isArrayOfWalls: true }),
      )
    case 'onSelectedFurniture': {
      const { selection } = message
      // Computed from the message and assigned last, over whatever the page sent under these
      // names. Missing or empty parameters give isEditable false; a tags key makes isDuplicable
      // true even when its value is null.
      const abilities = { isEditable: Boolean(selection.parameters?.length), isDuplicable: 'tags' in selection }
      return selected(SelectionType.Furniture, Object.assign(new FurnitureDefinition(), selection, abilities))
    }
    case 'onSelectedBay':
      return selected(SelectionType.Bay, Object.assign(new OpeningDefinition(), message.selection))
    case 'onSelectedFace':
      return selected(SelectionType.Face, Object.assign(new FaceDefinition(), message.selection))
    case 'onSelectedExterior':
      return selected(SelectionType.Exterior, Object.assign(new ExteriorDefinition(), message.selection))
    case 'onSelectedOpenedVertex':
      return selected(SelectionType.OpenedVertex, Object.assign(new OpenedVertexDefinition(), message.selection))
    case 'onSelectionCleared':
      return DefaultSelection
    case 'onSelectionToolbarUpdate':
      // Replaces the state's bar data only; the selection object stays the same one and keeps the
      // data it arrived with. Read the bar's place from the state, therefore, not from the
      // selection.
      return { ...now, selectionToolbarData: message.selection?.selectionToolbarData ?? null }
    default:
      // Returning the same object lets a React state setter see that nothing changed.
      return now
  }
}

const selected = (selectionType: SelectionType, selection: Selection & Selected): SelectionState => ({
  selection,
  selectionType,
  selectionToolbarData: selection.selectionToolbarData ?? null,
})
