/*
 * Checks what parametersOf offers for one sideboard, where each case varies a shared item or
 * product by spreading over it.
 */
import { expect, it } from 'vitest'

import { parametersOf } from './parameters'
import type { ProductInfo } from '../plan/products'
import type { Item } from '../plan/types'
import type { Look } from '../view'

const sideboard: ProductInfo = {
  ref: { dbId: 'sideboard', type: 'productFurniture' },
  name: 'Sideboard',
  brand: { id: 1, name: '' },
  image: '',
  category: 'furniture',
  size: { x: 1600, y: 420, z: 750 },
  shape: { kind: 'sideboard', values: { style: 'modern' } },
  editable: new Set(['style', 'handles']),
  accessories: { handles: ['knob', 'ring'] },
}
const item: Item = {
  id: 'a',
  product: sideboard.ref,
  pos: { x: 0, y: 0, z: 0 },
  angle: 0,
  size: sideboard.size,
  values: {},
}
const look: Look = {
  isDark: false,
  imperial: false,
  language: 'en',
  quality: 1,
  editing: true,
  forceGrayBoxes: false,
  grayBoxes: new Set(),
}

// Both ids are in editable, so only the filter on the styles an accessory belongs to can drop the
// handles in the first case.
it.each([
  ['as sold, without handles', {}, ['style']],
  ['in the style that has them', { style: 'framed' }, ['style', 'handles']],
])('a part is offered where the piece has it: %s', (_, values, ids) => {
  expect(parametersOf(sideboard, { ...item, values }, look).map(({ id }) => id)).toEqual(ids)
})

it('a picture is cut to the shape of its frame', () => {
  const info: ProductInfo = { ...sideboard, shape: { kind: 'picture', values: {} }, editable: new Set(['image']) }
  const [image] = parametersOf(info, { ...item, size: { x: 700, y: 30, z: 950 } }, look)
  // Sizes are in mm and the context in cm, so 700 by 950 becomes 70 by 95; the depth of 30 plays
  // no part.
  expect(image).toMatchObject({ id: 'image', context: { width: 70, height: 95 } })
})
