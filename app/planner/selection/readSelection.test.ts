/*
 * Checks how messages of the page change the selection state: which fields are computed here
 * rather than taken from the page, and which messages leave the selection alone. The messages are
 * partial objects cast to SelectionMessage, and each is applied to DefaultSelection unless a test
 * passes an earlier state.
 */
import { expect, test } from 'vitest'

import type { SelectedFurniture, SelectionMessage } from '@/services/planner/records'
import { DefaultSelection, FurnitureDefinition, SelectionType, WallDefinition } from '@/services/planner/vocabulary'

import { selectionAfter } from './readSelection'

const bar = { pointRatio: { x: 0.5, y: 0.5 }, direction: 'row' } as const
const sofa = { uuid: 'sofa', id: '12', name: 'Sofa', isUserProduct: false, selectionToolbarData: bar }
const read = (message: unknown, before = DefaultSelection) => selectionAfter(before, message as SelectionMessage)

test('furniture says itself whether it can be edited and duplicated', () => {
  // The page claims both abilities as true in each case, so a false result shows that the claim
  // was overwritten.
  const furniture = (more: Partial<SelectedFurniture> | object) =>
    read({ type: 'onSelectedFurniture', selection: { ...sofa, isEditable: true, isDuplicable: true, ...more } })
      .selection as FurnitureDefinition
  expect(furniture({})).toMatchObject({ isEditable: false, isDuplicable: false })
  // An empty parameter list means not editable, while tags counts by its presence alone: null is
  // enough to make the furniture duplicable.
  expect(furniture({ parameters: [], tags: null })).toMatchObject({ isEditable: false, isDuplicable: true })
  expect(furniture({ parameters: [{}] }).isEditable).toBe(true)
  expect(furniture({ unknown: 'kept' })).toBeInstanceOf(FurnitureDefinition)
  expect(furniture({ unknown: 'kept' })).toHaveProperty('unknown', 'kept')
})

test('several selected walls differ from a single one, whatever the page says', () => {
  const { selection, selectionType } = read({
    type: 'onSelectedWalls',
    selection: { uuid: 'w', isArrayOfWalls: false },
  })
  expect(selectionType).toBe(SelectionType.Wall)
  expect(selection).toBeInstanceOf(WallDefinition)
  // The message said false, so this fails if the fixed value is assigned before the page's fields
  // instead of after them.
  expect(selection).toHaveProperty('isArrayOfWalls', true)
})

test('the bar moves and hides while the selection stays', () => {
  const selected = read({ type: 'onSelectedFurniture', selection: sofa })
  const hidden = read({ type: 'onSelectionToolbarUpdate', selection: { uuid: 'sofa' } }, selected)
  // An update without bar data clears the bar but keeps selection and selectionType.
  expect(hidden).toEqual({ ...selected, selectionToolbarData: null })
  // toBe compares identity: a message of an unknown type must hand back the very same state
  // object.
  expect(read({ type: 'onSomethingNew', selection: {} }, selected)).toBe(selected)
  expect(read({ type: 'onSelectionCleared' }, selected)).toEqual(DefaultSelection)
})
