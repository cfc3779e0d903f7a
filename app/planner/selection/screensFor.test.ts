/*
 * Checks where a selection is edited and from which catalog it is replaced, starting from messages
 * of the page rather than from ready-made definitions. Each row therefore also depends on
 * selectionAfter choosing the right class. The two screens are reduced to phrases, so titles, the
 * passed selection and flags such as isReplace are not compared.
 */
import { expect, test } from 'vitest'

import type { SelectionMessage } from '@/services/planner/records'
import { DefaultSelection } from '@/services/planner/vocabulary'

import { selectionAfter } from './readSelection'
import { editorOf, type OpenedScreen, replacementOf } from './screensFor'

/**
 * 190 has to be among the decoration tags and 286 among the building tags for the rows below to
 * hold; 7 must be in neither list.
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
  // The catalog for additions carries closeTag and the replacing screens closedTags, so whichever
  // is present is shown. An undefined screen becomes ''.
  const inWords = (screen: OpenedScreen | undefined) => {
    const { productType, closeTag, closedTags } = (screen?.[1] ?? {}) as Record<string, unknown>
    return [screen?.[0], productType, closeTag ?? closedTags].filter(Boolean).join(' ')
  }
  expect([editorOf(selection), replacementOf(selection)].map(inWords)).toEqual([editor, replacement])
})
