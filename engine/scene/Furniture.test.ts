import { Color } from 'three'
import { expect, it } from 'vitest'

import { Furniture } from './Furniture'
import type { Surfaces } from './Surfaces'
import { flat } from '../fixtures/flat'
import { catalog } from '../fixtures/products'
import type { Values } from '../plan/types'

it('a thing or door with an empty value takes nothing out of sight', () => {
  const [level] = flat.levels
  const emptied = <Part extends { values: Values }>(part: Part, i: number) =>
    i ? part : { ...part, values: { style: null } as unknown as Values }
  const { items, openings } = { items: level.items.map(emptied), openings: level.openings.map(emptied) }
  const surfaces = { kept: {}, colorOf: () => new Color() } as unknown as Surfaces
  const furniture = new Furniture(
    surfaces,
    catalog,
    ({ dbId }) => dbId,
    () => false,
  )
  furniture.follow({ ...level, items, openings }, () => true)
  furniture.forget(() => false)
  expect([...items, ...openings].filter(({ id }) => !furniture.boxOf(id))).toEqual([])
})
