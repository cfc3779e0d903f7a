/*
 * Records in a text snapshot how high newItem puts one product of each kind that is no opening, in
 * a room of usual height and in a low one.
 */
import { expect, it } from 'vitest'

import { catalog, put } from '../../fixtures/products'
import { kinds } from '../../furniture/kinds'
import { plan } from '../../plan/fixtures'
import { kindOf, type ProductInfo } from '../../plan/products'
import type { Ref } from '../../plan/types'
import type { Planner } from '../Planner'
import { newItem } from '../insert'

/** How high the lower edge of each kind of thing is when it comes from the catalog, in heights.txt. */

const placeOf = (product: Ref) => kindOf(catalog.find(product))?.place ?? 'floor'
/**
 * The cast hides that this is only part of a planner: if newItem comes to read another member, it
 * finds undefined here.
 */
const planner = {
  catalog,
  placeOf,
  view: { centre: () => ({ x: 3000, y: 3000 }) },
  session: { camera: { mode: 0 } },
} as unknown as Planner

it('puts each kind of thing at the height that is written down', async () => {
  const room = plan({ a: [0, 0], b: [6000, 0], c: [6000, 6000], d: [0, 6000] }, ['a-b', 'b-c', 'c-d', 'd-a'], {
    items: [put('desk', 1500, 4500, 0)],
  })
  const alike = new Map<string, string[]>()
  for (const [kind, { place }] of Object.entries(kinds)) {
    if (place === 'opening') continue
    const info = catalog.find(put(kind, 0, 0, 0).product) as ProductInfo
    const [usual, low] = [2600, 2000].map(height =>
      Math.round(newItem(planner, { ...room, height }, info, { isChosen: false }).pos.z),
    )
    const at = `${place}, ${usual} mm up${low === usual ? '' : `, and ${low} mm in a low room`}`
    // A Map keeps the order of insertion, so lines and names follow the order of kinds, and
    // reordering kinds changes the snapshot too.
    alike.set(at, [...(alike.get(at) ?? []), kind])
  }
  const lines = [...alike].map(([at, names]) => `${at}: ${names.join(', ')}\n`)
  await expect(lines.join('')).toMatchFileSnapshot('heights.txt')
})
