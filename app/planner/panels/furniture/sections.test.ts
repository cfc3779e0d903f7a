/*
 * Checks how furniture parameters are shown: which section each falls into, which control edits
 * it, and which chooser screen opens for its value. The cases build bare parameters through one
 * helper and compare plain results, so no component is rendered.
 */
import { expect, test } from 'vitest'

import { type FurnitureParameter, ParameterTypes } from '@/services/planner/vocabulary'

import { controlOf, sectionsOf } from './sections'
import { chooserOf } from '../controls/chooserOf'

const { LENGTH, INTEGER, BOOLEAN, STRING, COLOR, MATERIAL, PRODUCT } = ParameterTypes
/**
 * The value is 0 and the name equals the id, as grouping and choice of control read neither; cases
 * about choosers put a reference in as the value.
 */
const parameter = (
  id: string,
  type: ParameterTypes,
  set: FurnitureParameter['possibleValues']['set'] = [],
  tagIds?: number[],
): FurnitureParameter => ({ id, type, displayName: id, currentValue: 0, possibleValues: { set, range: { tagIds } } })

// `doors` joins `light-switch` although it comes last, because its section is already open. `note`
// is a string and appears nowhere.
test('a lamp has its switch, its brightness and its bulb, in the order in which they come', () =>
  expect(
    sectionsOf([
      parameter('light-switch', BOOLEAN),
      parameter('light-intensity', INTEGER),
      parameter('light-color', COLOR),
      parameter('note', STRING),
      parameter('doors', INTEGER),
    ]).map(({ title, data }) => [title, data.map(({ id }) => id).join()]),
  ).toEqual([
    ['planner.options', 'light-switch,doors'],
    ['planner.lights', 'light-intensity'],
    ['planner.lightColor', 'light-color'],
  ]))

// Two integers give segments only without tags: `[0, 1]` with tag 7 becomes choices.
test.each([
  [INTEGER, [0, 1], undefined, 'segments'],
  [INTEGER, [1, 2, 3], undefined, 'choices'],
  [INTEGER, [0, 1], [7], 'choices'],
  [INTEGER, [], undefined, 'number'],
  [LENGTH, [60, 80], undefined, 'choices'],
  [LENGTH, [], undefined, 'number'],
  [BOOLEAN, [true, false], undefined, 'segments'],
  [PRODUCT, [], undefined, 'product'],
  [STRING, [], undefined, undefined],
])('type %i with %j and tags %j: %s', (type, set, tags, control) =>
  expect(controlOf(parameter('x', type, set, tags))).toBe(control),
)

test('all materials can be chosen, unless the thing brings its own list', () => {
  const fabric = { ...parameter('fabric', MATERIAL), currentValue: { dbId: '1', type: 'productMaterial' as const } }
  const knob = { ...parameter('knob', PRODUCT), currentValue: { dbId: '1', type: 'productFurniture' as const } }
  expect(chooserOf(fabric)).toBe('editFunitureMaterialChooser')
  expect(chooserOf({ ...fabric, possibleValues: { set: ['1', '2'] } })).toBe('editFunitureProductChooser')
  expect(chooserOf({ ...knob, possibleValues: { set: ['1', '2'] } })).toBe('editFunitureProductChooser')
  // A variation goes to the material chooser even though it is a product without a list.
  expect(chooserOf({ ...knob, isVariation: true })).toBe('editFunitureMaterialChooser')
  expect(chooserOf(knob)).toBeUndefined()
})
