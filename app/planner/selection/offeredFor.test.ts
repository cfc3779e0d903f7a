/*
 * Runs table rows through selectionAfter and offeredFor together, so a row fixes both how a
 * message of the page is read and which offers follow from it, in which order. A row gives the
 * message type, the raw selection and the expected offers joined by spaces. The last test covers
 * the switch that ends the user product warning; it relies on state that outlasts a call, so its
 * steps must run in the order written.
 */
import { expect, test } from 'vitest'

import type { SelectionMessage } from '@/services/planner/records'
import { DefaultSelection } from '@/services/planner/vocabulary'

import { offeredFor } from './offeredFor'
import { selectionAfter } from './readSelection'
import { shouldShowUserProductWarningPopin, turnOffUserProductWarning } from './userProductWarning'

test.each([
  ['onSelectedBay', {}, 'edit replace duplicate measure remove'],
  ['onSelectedWall', {}, 'editWall split addDoor addWindow remove'],
  ['onSelectedWall', { isRoomSeparator: true }, 'split remove'],
  ['onSelectedWalls', {}, 'editWall remove'],
  ['onSelectedWalls', { isRoomSeparator: true }, 'remove'],
  ['onSelectedFurniture', { isUserProduct: false }, 'replace measure remove'],
  ['onSelectedFurniture', { isUserProduct: false, hasProductVariation: true, isStair: true }, 'edit replace remove'],
  ['onSelectedFurniture', { isUserProduct: true, tags: null }, 'duplicate measure remove'],
  ['onSelectedFurniture', { isUserProduct: true, isGrayBox: true }, 'showInFull measure remove'],
  ['onSelectedFurniture', { isGrayBox: false }, 'showAsBox measure remove'],
  ['onSelectedFace', { type: 'Floor', isLevelMode: true }, 'move editMaterial furnish addProduct'],
  ['onSelectedFace', { type: 'Wall', isMaterialOrientable: true }, 'editMaterial adjustMaterial addDoor addWindow'],
  ['onSelectedFace', { type: 'Ceiling', isLevelMode: true }, 'editMaterial'],
  ['onSelectedExterior', { isLevelMode: true }, 'move editMaterial adjustMaterial'],
  ['onSelectedOpenedVertex', {}, ''],
])('%s %j', (type, selection, offered) => {
  // Each row starts from DefaultSelection, so none depends on the row before. The cast lets a row
  // carry just the fields it is about.
  const state = selectionAfter(DefaultSelection, { type, selection } as SelectionMessage)
  // An opened vertex gets an empty list, which joins to ''.
  expect(offeredFor(state.selection).join(' ')).toBe(offered)
})

test('who no longer wants to be asked how heavy things show isn’t, from then on', async () => {
  expect(await shouldShowUserProductWarningPopin()).toBe(true)
  turnOffUserProductWarning()
  expect(await shouldShowUserProductWarningPopin()).toBe(false)
})
