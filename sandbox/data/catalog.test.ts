/*
 * Checks the sample catalog against itself and against the furniture engine. The product list is
 * built once and shared by the tests, which only read it, so they can run in any order. The first
 * tests look at ids, tags, texts and the forms the engine builds; the later ones take the
 * furnished rooms and photos and trace each placed item back to its product. Many checks carry a
 * product, family or room name as message, because one test loops over many cases.
 */
import { expect, it } from 'vitest'

import { brands } from './brands'
import { photos } from './photos'
import { formOf, looksOf, makeProducts } from './products'
import { roomShots } from './rooms'
import { colorTags, roomTags, typeTags } from './tags'
import { kinds } from '../../engine/furniture/kinds'
import { material } from '../../engine/furniture/materials'
import { rotate } from '../../engine/plan/geometry'
import { isInFace, roomFaces } from '../../engine/plan/outline'

const products = makeProducts()

it('has no two products with one id, and only tags and brands that exist', () => {
  expect(new Set(products.map(p => p.productID)).size).toBe(products.length)
  const known = (tags: { id: number }[]) => new Set(tags.map(t => t.id))
  const [types, rooms, colors, names] = [known(typeTags), known(roomTags), known(colorTags), known(brands)]
  for (const { definition, classification, productID } of products) {
    // A missing id becomes 0, which no brand has, so a product without a brand fails here too.
    expect(types.has(definition.typeID ?? 0) && names.has(definition.brandID ?? 0), productID).toBe(true)
    // Empty tag lists pass, but a product without a classification yields undefined and fails.
    expect(
      classification?.roomTagIDs.every(id => rooms.has(id)) && classification.colorTagIDs.every(id => colors.has(id)),
      productID,
    ).toBe(true)
  }
})

it('builds every form of its products, with materials that exist', () => {
  const forms = new Set<string>()
  for (const { shape, productID, familyID } of products) {
    if (!shape) throw new Error(`${productID} has no shape`)
    if (shape.kind === 'covering') material(String(shape.values.finish))
    // products of one family that differ only in colour must have the same form
    const form = `${shape.kind} ${familyID ?? productID}`
    // Building is done once per kind and family; a product without a family counts under its own
    // id. Coverings have only their finish looked up.
    if (shape.kind === 'covering' || forms.has(form)) continue
    forms.add(form)
    expect(kinds[shape.kind].build(shape.values, 'far').parts.length, `${productID} ${shape.kind}`).toBeGreaterThan(0)
  }
})

it('says something about each product in every language', () => {
  // Collects the offenders instead of stopping at the first, so a failure lists them all. A
  // description under 12 characters counts as missing.
  const silent = products
    .filter(p => !p.search.freeTags)
    .flatMap(({ shape, definition: { translations } }) =>
      translations
        .filter(({ name, commercialDescription }) => !name || (commercialDescription?.length ?? 0) < 12)
        .map(({ name, languageCode }) => `${languageCode} ${shape?.kind} ${name}`),
    )
  expect(silent).toEqual([])
})

it('lets the colours of a family be told apart', () => {
  const families = new Set(products.flatMap(p => p.familyID ?? []))
  // Without this, a catalog that lost its families would pass, as the loop would have nothing to
  // check.
  expect(families.size).toBeGreaterThan(50)
  for (const family of families) {
    const members = products.filter(p => p.familyID === family)
    // Missing ids are written as null, so two members with neither colour nor size get the same
    // key and fail.
    const keys = members.map(p =>
      JSON.stringify([p.parameters?.definition.color?.ids, p.parameters?.definition.size?.ids]),
    )
    const [{ name }] = members[0].definition.translations
    expect(new Set(keys).size, name).toBe(members.length)
    const looks = members.map(({ shape }) => {
      const { width, depth, height } = shape?.values ?? {}
      const parts = kinds[shape?.kind ?? ''].build(shape?.values ?? {}, 'planner').parts
      return JSON.stringify([width, depth, height, parts.map(({ material: { key } }) => key)])
    })
    expect(new Set(looks).size, `${name}: some look alike`).toBe(members.length)
  }
})

it('furnishes rooms inside their walls', () => {
  for (const {
    id,
    doc: {
      levels: [level],
    },
    roomId,
  } of roomShots()) {
    const outline = roomFaces(level).get(roomId)?.outline ?? []
    const [xs, ys] = [outline.map(p => p[0]), outline.map(p => p[1])]
    for (const { pos, size, angle, product } of level.items) {
      // Half the width and depth of the upright box around the turned item: 2000 by 1000 at a
      // quarter turn gives w = 500 and d = 1000.
      const [c, s] = [Math.abs(Math.cos(angle)), Math.abs(Math.sin(angle))],
        [w, d] = [(size.x * c + size.y * s) / 2, (size.x * s + size.y * c) / 2]
      const kind = products.find(p => p.productID === product.dbId)?.shape?.kind,
        text = `${id}: ${kind} at ${Math.round(pos.x)}, ${Math.round(pos.y)}`
      // a plant's leaves bend at a wall, so a plant may reach a little beyond it
      const slack = kind === 'plant' ? 150 : kind === 'curtain' ? 400 : 20
      // The difference is how far the item reaches past the wall: with the wall at 0, pos.x 500
      // and w 510 it is 10, within the usual 20.
      expect(Math.min(...xs) - (pos.x - w), text).toBeLessThan(slack)
      expect(pos.x + w - Math.max(...xs), text).toBeLessThan(slack)
      expect(Math.min(...ys) - (pos.y - d), text).toBeLessThan(slack)
      expect(pos.z + size.z - level.height, text).toBeLessThan(30)
    }
  }
})

it('puts the camera into the room, and nothing right before it', () => {
  for (const {
    id,
    doc: {
      levels: [level],
    },
    roomId,
    camera: {
      eye: [x, y, z],
    },
  } of roomShots()) {
    const face = roomFaces(level).get(roomId)
    // The eye's coordinates are scaled by 1000 to match the plan's units.
    expect(face && isInFace([x * 1000, y * 1000], face), id).toBe(true)
    for (const { pos, size, angle } of level.items) {
      // Turning the offset back by the item's angle lets its footprint be treated as an upright
      // rectangle. The distance is 0 inside it; for a 1000 by 600 item and an offset of 800, 100
      // it is 300.
      const [dx, dy] = rotate([x * 1000 - pos.x, y * 1000 - pos.y], -angle),
        away = Math.hypot(Math.max(0, Math.abs(dx) - size.x / 2), Math.max(0, Math.abs(dy) - size.y / 2))
      // Only items that come within 300 of eye height count: with the eye at 1.5, a table 750 high
      // on the floor may stand close.
      if (pos.z + size.z > z * 1000 - 300 && pos.z < z * 1000 + 300)
        expect(away, `${id}: something at ${pos.x}, ${pos.y}`).toBeGreaterThan(250)
    }
  }
})

it('sells what stands in the photographed rooms as the pictures show it', () => {
  const byId = new Map(products.map(p => [p.productID, p]))
  const unsold = photos().flatMap(({ shot, things }) =>
    things.flatMap(({ item }) => {
      const placed = shot.doc.levels[0].items.find(({ id }) => id === item),
        product = byId.get(placed?.product.dbId ?? '')
      if (!placed || !product) return [`${shot.id}: nothing known of ${item}`]
      const plain = formOf(product)
      // The placed values are laid over the product's plain form, so values that leave the look
      // unchanged are accepted.
      return looksOf(product, plain) === looksOf(product, { ...plain, ...placed.values })
        ? []
        : [`${shot.id}: ${product.shape?.kind} ${JSON.stringify(placed.values)}`]
    }),
  )
  // forms that are missing from the catalog belong into otherForms.ts
  expect(unsold).toEqual([])
})
