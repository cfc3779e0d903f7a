/*
 * Follows messages of the page through selectionAfter into editorOf and replacementOf, and
 * compares both destinations with short phrases. Reading the message first matters, because the
 * raw selection of a row is a plain object without the class that tells furniture, bays, walls and
 * faces apart.
 */
import { expect, test } from 'vitest'

import type { SelectionMessage } from '@/services/planner/records'
import { DefaultSelection } from '@/services/planner/vocabulary'

import { editorOf, replacementOf } from './placesFor'
import { selectionAfter } from './readSelection'

/**
 * In the rows below, 7 leads to the furniture catalog, 190 to decoration, and 286 and 240 to
 * build.
 */
const [ARMCHAIR, RUG, COLUMN, DOOR] = [7, 190, 286, 240]

test.each([
  ['onSelectedFurniture', { tags: { type: [ARMCHAIR] } }, 'editFurniture', 'catalogForAddition furniture 7'],
  ['onSelectedFurniture', { tags: { type: [] } }, 'editFurniture', 'catalogForAddition furniture'],
  ['onSelectedFurniture', { tags: { type: [RUG] } }, 'editFurniture', 'replaceItemForAddition decoration 190'],
  ['onSelectedFurniture', { tags: { type: [COLUMN] } }, 'editFurniture', 'replaceItem build 286'],
  ['onSelectedBay', { closedTagType: String(DOOR) }, 'editBay', 'replaceItem build 240'],
  ['onSelectedWall', {}, 'editWall', ''],
  ['onSelectedFace', { type: 'Floor' }, 'materialCatalog', ''],
  ['onSelectedExterior', {}, 'materialCatalog 305', ''],
  ['onSelectedOpenedVertex', {}, '', ''],
  ['onSelectionCleared', {}, '', ''],
])('%s %j is edited in %s and replaced from "%s"', (type, selected, editor, replacement) => {
  const { selection } = selectionAfter(DefaultSelection, { type, selection: selected } as SelectionMessage)
  // Shortens a destination to its name, product type and tag. Empty parts fall out, so no
  // destination becomes '', and a list such as ['190'] joins to 190.
  const inWords = (place: ReturnType<typeof editorOf>) => {
    const { productType, closeTag, closedTags } = (place?.[1] ?? {}) as Record<string, unknown>
    return [place?.[0], productType, closeTag ?? closedTags].filter(Boolean).join(' ')
  }
  expect([editorOf(selection), replacementOf(selection)].map(inWords)).toEqual([editor, replacement])
})
