/*
 * Works out the light of small homes and compares places in it, mostly as ratios, so the tests
 * don't hang on exact brightness. `lightIn` does the baking; after that, `pictureFor` mixes a
 * picture for a given state of lamps and sun. Three helpers read it: `meanOf` takes the mean of
 * one side, `atCorners` the corners of a floor or ceiling, and `lightSeen` follows a ray to the
 * surface that an eye would see. Homes are planned in mm, but rays and cameras are in metres.
 */
import { BoxGeometry, DataUtils, Ray, Triangle, Vector3 } from 'three'
import { expect, it } from 'vitest'

import { HomeLightmap } from './HomeLightmap'
import { bakeWorker, type BakeTask } from './bakeTasks'
import { catalog, covering, opening, put } from '../fixtures/products'
import { kinds } from '../furniture/kinds'
import { bringModel } from '../furniture/kinds/uploaded'
import { plainMaterial } from '../furniture/modelFile/plainMaterial'
import { block } from '../furniture/shapes/blocks'
import type { Part, ShapeValues } from '../furniture/types'
import { ceilingOf, floorOf } from '../plan/built/finishes'
import { plan } from '../plan/fixtures'
import { bare } from '../plan/rooms'
import type { Item, Level } from '../plan/types'
import { cameraAt } from '../rays/view'

const lamp = put('floorLamp', 3200, 700, 0)
const other = put('floorLamp', 700, 2500, 0)
const table = put('coffeeTable', 2000, 1500, 0)
/**
 * A polar angle of π puts the sun straight below, so that only lamps are left.
 */
const night = { azimuth: 0, polarAngle: Math.PI }
const room = { id: 'room', name: '', type: 4, inside: [2000, 1500] as [number, number], floor: bare, ceiling: bare }
/**
 * One room of 4 × 3 m with one window, 1.4 m wide and from 0.9 to 2.2 m high. Most tests replace
 * its items and keep the rest.
 */
const level = plan({ a: [0, 0], b: [4000, 0], c: [4000, 3000], d: [0, 3000] }, ['a-b', 'b-c', 'c-d', 'd-a'], {
  rooms: [room],
  openings: [opening('window', 'a-b', 2000, 1400, 1300, 900)],
  items: [lamp, other, table],
})
const shapeOf = (product: Parameters<typeof catalog.find>[0]) => catalog.find(product)?.shape

const work = bakeWorker()
/**
 * Does the tasks one after the other in this thread. Being async, both methods turn an error in a
 * task into a rejected promise, which fails the test that awaits it.
 */
const team = {
  all: async (task: BakeTask) => work(task),
  share: async (tasks: readonly BakeTask[]) => tasks.forEach(work),
}

/**
 * `workOut` has to be awaited before anything is read from the light.
 */
async function lightIn(home: Level, care: HomeLightmap['care'] = 'first', isInside = true): Promise<HomeLightmap> {
  const light = new HomeLightmap(home, isInside, shapeOf, care)
  await light.workOut(team)
  return light
}

/**
 * Sets every item, so whatever isn't named is off: `lit(home)` alone puts out all lamps. The home
 * passed in stays as it was.
 */
const lit = (home: Level, ...ids: string[]): Level => ({
  ...home,
  items: home.items.map(item => ({ ...item, lightOn: ids.includes(item.id) })),
})

/** The mean light of a thing: of its fourth side from above, of its third from below. */
function meanOf(light: HomeLightmap, home: Level, id = table.id, side = 3): number {
  const { things, width, height } = light.layout
  const picture = light.pictureFor(home)
  // The means of a thing's sides lie next to each other, and `mean` is the place of the first.
  const luxel = (things.get(id)?.mean ?? 0) + side
  expect(picture.length).toBe(width * height * 4)
  // Four half floats per luxel; the second, green, stands for the brightness throughout these
  // tests.
  return DataUtils.fromHalfFloat(picture[luxel * 4 + 1])
}

/** The light that is shown at the corners of a floor or ceiling. */
function atCorners(light: HomeLightmap, home: Level, id: string): number[] {
  const { things, width, height } = light.layout
  const picture = light.pictureFor(home)
  const at = (x: number, y: number) => DataUtils.fromHalfFloat(picture[(y * width + x) * 4 + 1])
  const places = things.get(id)?.parts[0] ?? []
  return Array.from({ length: places.length / 2 }, (_, i) => {
    // Places are 0 to 1 over the picture, while the middle of a luxel lies half a step in. In a
    // picture 64 wide, 0.5 becomes 31.5: half from luxel 31, half from 32.
    const [u, v] = [places[i * 2] * width - 0.5, places[i * 2 + 1] * height - 0.5]
    const [x, y] = [Math.floor(u), Math.floor(v)]
    // Mixes two neighbours in one row; the line below mixes two such rows, as a graphics card does
    // when it filters.
    const mixed = (row: number) => at(x, row) * (x + 1 - u) + at(x + 1, row) * (u - x)
    return mixed(y) * (y + 1 - v) + mixed(y + 1) * (v - y)
  })
}

type Point = [x: number, y: number, z: number]

/** The light on what one sees of a thing from there (m, as it is built). Solid faces show their front only. */
function lightSeen(light: HomeLightmap, home: Level, { id, product, size }: Item, eye: Point, at: Point): number {
  const { things, width, height } = light.layout
  const picture = light.pictureFor(home)
  const shape = shapeOf(product)
  if (!shape) throw new Error('It has no shape')
  // In a plan y is the depth and z the height, whereas kinds are built with y up.
  const values = { ...shape.values, width: size.x, depth: size.y, height: size.z } as ShapeValues
  const from = new Vector3(...eye)
  const ray = new Ray(from, new Vector3(...at).sub(from).normalize())
  // If the ray hits nothing, the light stays NaN. Comparisons with NaN are false, so a badly aimed
  // ray fails its test instead of passing unnoticed.
  const seen = { far: Infinity, light: NaN }
  // Glass is left out before counting, so `part` is the place among the solid parts, and the
  // layout has to list them in the same order.
  const solid = kinds[shape.kind].build(values, 'planner').parts.filter(({ material }) => material.opacity === 1)
  solid.forEach(({ positions, indices, material }, part) => {
    const places = things.get(id)?.parts[part] ?? []
    // Places come either one per vertex or one per corner of each triangle. The second kind has as
    // many as there are indices, and is then read by `i + k` itself.
    const isApart = places.length / 2 === indices.length
    for (let i = 0; i < indices.length; i += 3) {
      const corners = [0, 1, 2].map(k => new Vector3().fromArray(positions, indices[i + k] * 3))
      // Faces turned away are skipped unless the material is thin, as cloth is seen from both
      // sides.
      const met = ray.intersectTriangle(corners[0], corners[1], corners[2], !material.thin, new Vector3())
      if (!met || met.distanceTo(from) > seen.far) continue
      // How much each corner counts at the point that was hit; together they make 1.
      const shares = Triangle.getBarycoord(met, corners[0], corners[1], corners[2], new Vector3())?.toArray() ?? []
      const placeOf = (k: number) => [0, 1].map(axis => places[(isApart ? i + k : indices[i + k]) * 2 + axis])
      const lightAt = (x: number, y: number) =>
        DataUtils.fromHalfFloat(picture[(Math.floor(y * height) * width + Math.floor(x * width)) * 4 + 1])
      const mixed = (valueOf: (k: number) => number) => shares.reduce((sum, share, k) => sum + share * valueOf(k), 0)
      // Corners have luxels of their own, or lie on a surface that is spread out in the picture.
      const here =
        placeOf(0)[0] < 0
          ? mixed(k => lightAt(-placeOf(k)[0], placeOf(k)[1]))
          : lightAt(
              mixed(k => placeOf(k)[0]),
              mixed(k => placeOf(k)[1]),
            )
      Object.assign(seen, { far: met.distanceTo(from), light: here })
    }
  })
  return seen.light
}

it('shows the shades of lamps dark from outside and lit from below', async () => {
  const slim = put('floorLamp', 700, 1000, 0, { style: 'slim' })
  const dome = put('pendantLamp', 1500, 1000, 0, { style: 'industrial' })
  const home = lit(
    {
      ...plan({ a: [0, 0], b: [2200, 0], c: [2200, 2000], d: [0, 2000] }, ['a-b', 'b-c', 'c-d', 'd-a'], {
        rooms: [{ ...room, inside: [1000, 1000] }],
        items: [slim, dome],
      }),
      light: night,
    },
    slim.id,
    dome.id,
  )
  const fine = await lightIn(home, 'fine')
  // The first ray meets the shade from the front, at its own height. The second starts lower and
  // climbs past the rim to the inner face.
  const [slimOutside, slimInside] = [
    lightSeen(fine, home, slim, [0.175, 1.45, 1], [0.175, 1.45, 0]),
    lightSeen(fine, home, slim, [0.175, 1.2, 0.2], [0.175, 1.415, -0.078]),
  ]
  expect(slimInside).toBeGreaterThan(5 * slimOutside)
  // The same for the hanging lamp: once level from the front, once from below at -0.4 up into the
  // dome.
  const [domeOutside, domeInside] = [
    lightSeen(fine, home, dome, [0, 0.1, 1], [0, 0.1, 0]),
    lightSeen(fine, home, dome, [-0.3, -0.4, 0], [0.215, 0.08, 0]),
  ]
  expect(domeInside).toBeGreaterThan(5 * domeOutside)
  // Nor does it glow from afar, where each side has a mean light.
  expect(meanOf(fine, home, dome.id, 5)).toBeLessThan(2 * domeOutside)
})

it('lights the panels of drawers like the frames that hide their corners, and no lamp’s post down to its foot', async () => {
  const dresser = put('dresser', 1500, 300, 0, { style: 'framed' })
  const home = lit({ ...level, items: [dresser, lamp], light: night }, lamp.id)
  const fine = await lightIn(home, 'fine')
  // Looks straight at the front from 2 m away, 0.45 m above the floor; only x changes between
  // panel and frame.
  const before = (x: number) => lightSeen(fine, home, dresser, [x, 0.45, 2], [x, 0.45, 0])
  const [panel, frame] = [before(0.2), before(0.55)]
  // A panel lies deeper than its frame, and may be somewhat darker, but not by more than half.
  expect(panel).toBeGreaterThan(frame / 2)
  // The upper end of the lamp's post is right beside the bulb, its foot is not.
  expect(lightSeen(fine, home, lamp, [0, 0.3, 1], [0, 0.3, 0])).toBeLessThan(2)
})

it('begins with a light that is near the fine one', async () => {
  const armchair = put('armchair', 2000, 1500, 0, { style: 'slim' })
  // The same room without pictures, to tell what they do to the wall behind them.
  const plain = { ...level, items: [armchair] }
  const pictures = [900, 2000, 3100].map(x => put('picture', x, 2874, 180, { depth: 50 }, 1200))
  const home = { ...level, items: [armchair, ...pictures] }
  // Two quick bakes, with and without the pictures, and a fine one as the measure for the quick
  // ones.
  const [first, ofPlain, fine] = [await lightIn(home), await lightIn(plain), await lightIn(plain, 'fine')]
  // What is dark between its cushions doesn't make an armchair black.
  const side = lightSeen(fine, plain, armchair, [3, 0.4, 0.1], [0, 0.4, 0.1])
  // The mean of the side towards +x has to reach 70% of what the fine light shows to somebody
  // looking from there.
  expect(meanOf(first, home, armchair.id, 1)).toBeGreaterThan(0.7 * side)
  // Nor does what lies behind pictures darken the wall around them.
  expect(meanOf(first, home, 'c-d', 4)).toBeGreaterThan(0.85 * meanOf(ofPlain, plain, 'c-d', 4))
})

it('leaves no edge where a cushion or a bathtub is flat in its middle', async () => {
  const armchair = put('armchair', 2000, 1500, 0, { style: 'slim' })
  const tub = put('bathtub', 2000, 2550, 180, { style: 'rectangular' })
  const home = { ...level, items: [armchair, tub] }
  const fine = await lightIn(home, 'fine')
  const onBack = (x: number) => lightSeen(fine, home, armchair, [x, 0.4, -2], [x, 0.4, 0])
  // The two points are 2 cm apart, so a visible edge between them would push the ratio away from
  // 1. One digit allows 0.05 either way.
  expect(onBack(0.09) / onBack(0.11)).toBeCloseTo(1, 1)
  const onSide = (x: number) => lightSeen(fine, home, tub, [x, 0.3, 2], [x, 0.3, 0])
  expect(onSide(0.16) / onSide(0.2)).toBeCloseTo(1, 1)
  expect(onSide(0.72) / onSide(0.75)).toBeCloseTo(1, 1)
})

it('lights what only shows once a wall has given way like what is around it', async () => {
  // Two rooms of 3 × 3 m that share the wall b-e. Several tests below use the same corners.
  const corners = { a: [0, 0], b: [3000, 0], c: [6000, 0], d: [6000, 3000], e: [3000, 3000], f: [0, 3000] } as const
  const dresser = put('dresser', 1500, 2700, 180)
  // The dresser's own shape is brought in again as an uploaded model, so that a built-in and an
  // uploaded thing with the same faces go through the same checks.
  const { parts: modelled } = kinds.dresser.build({}, 'planner')
  const chest = modelled.map(part => ({ ...part, material: plainMaterial }))
  bringModel('chest', { photo: chest, planner: chest, far: chest })
  const { x: width, y: depth, z: height } = dresser.size
  const brought = put('uploaded', 4500, 2700, 180, { model: 'chest', width, depth, height })
  // The dividing wall is thin and has a door. The dressers stand with their backs to the walls d-e
  // and e-f, where light is scarce.
  const home = plan(corners, ['a-b', 'b-c', 'c-d', 'd-e', 'e-f', 'f-a', ['b-e', { thickness: 100 }]], {
    rooms: [1500, 4500].map(x => ({ ...room, id: `room at ${x}`, inside: [x, 1500] })),
    openings: [opening('door', 'b-e', 1500, 830, 2040, 0)],
    items: [dresser, brought, lamp],
  })
  // Sides as `meanOf` counts them.
  const [left, behind, before] = [0, 4, 5]
  for (const care of ['first', 'fine'] as const) {
    const light = await lightIn(home, care, false)
    // Three states from one bake: as planned, by night, and by night with the lamp alone.
    for (const at of [home, { ...home, light: night }, lit({ ...home, light: night }, lamp.id)]) {
      const sideOf = (id: string, side: number) => meanOf(light, at, id, side)
      for (const { id } of [dresser, brought]) expect(sideOf(id, before)).toBeGreaterThan(sideOf(id, behind) / 2)
      // The end of a wall, in which the frame of a door stands.
      expect(sideOf('b-e', before)).toBeGreaterThan(sideOf('b-e', left) * 0.8)
    }
    // Single points are compared only in the fine light; the quick one is held to its means.
    if (care === 'first') continue
    for (const item of [dresser, brought]) {
      // The same spot from behind and from the front. The back is normally hidden by the wall, yet
      // must be at least half as light once one can look at it.
      const seen = [-2, 2].map(z => lightSeen(light, home, item, [0.2, 0.45, z], [0.2, 0.45, 0]))
      expect(seen[0]).toBeGreaterThan(seen[1] / 2)
    }
  }
})

it.each([1, 2])('lights each side of a closed door by its own room, and %i leaves at their edge, too', async panes => {
  const corners = { a: [0, 0], b: [3000, 0], c: [6000, 0], d: [6000, 3000], e: [3000, 3000], f: [0, 3000] } as const
  const rooms = [1500, 4500].map(x => ({ ...room, id: `room at ${x}`, inside: [x, 1500] as [number, number] }))
  const door = opening('door', 'b-e', 1500, 830, 2040, 0, { values: { style: 'framed', panes } })
  // Each room has a window, but it is night: what differs between the rooms comes from the lamps.
  // `other` stands in the left one, `lamp` in the right.
  const windows = ['a-b', 'b-c'].map(wall => opening('window', wall, 1500, 1400, 1300, 900))
  const home = {
    ...plan(corners, ['a-b', 'b-c', 'c-d', 'd-e', 'e-f', 'f-a', 'b-e'], {
      rooms,
      openings: [door, ...windows],
      items: [lamp, other],
    }),
    light: night,
  }
  const fine = await lightIn(home, 'fine')
  // Takes the leaf's shape from a door item but the id of the opening, under which the layout
  // keeps its light. Shut and open are two shapes over the same baked light.
  const [shut, opened] = [false, true].map(open => ({
    ...put('door', 0, 0, 0, { style: 'framed', panes, open }),
    id: door.id,
  }))
  const here = lit(home, other.id)
  const seen = (at: Level, x: number, z: number) => lightSeen(fine, at, shut, [0, 1, 1], [x, 1, z])
  const frame = [-0.375, 0.375].map(x => seen(here, x, 0.04))
  const floor = atCorners(fine, here, floorOf(rooms[0]))
  // One leaf has only the hinge at -1, two leaves have both.
  const edges = [-1, 1].slice(0, panes).map(hinge => {
    // A line along the opened leaf, with `way` in metres, since (0.219, 0.976) has length 1. The
    // eye is at 2 and looks back to 0.75, or to 0.375 where two leaves share the width.
    const along = (way: number): Point => [hinge * (0.375 - 0.219 * way), 0.6, 0.976 * way]
    return lightSeen(fine, here, opened, along(2), along(0.75 / panes))
  })
  const leaf = seen(here, 0.2, 0)
  // The darkest of frame, floor corners and leaf edges counts, so a single black spot is enough to
  // fail.
  expect(Math.min(...frame, ...floor, ...edges)).toBeGreaterThan(leaf / 4)
  // Nor does the other room's lamp shine through its mouldings.
  const mouldings = [-0.258, 0.258].map(x => seen(lit(home, lamp.id), x, 0.022))
  // With the lamp on in the other room instead, even the brightest moulding stays below a fiftieth
  // of the leaf.
  expect(Math.max(...mouldings)).toBeLessThan(leaf / 50)
})

it('lights the edge of a sofa all along, though it ends within the arms', async () => {
  const sofa = put('cornerSofa', 2000, 1500, 0, { style: 'left' })
  const home = { ...level, items: [sofa], openings: [] }
  const fine = await lightIn(home, 'fine')
  // Looks down a little, from 0.3 m above the point, at the front edge of the seat.
  const before = (y: number) => lightSeen(fine, home, sofa, [0.25, y + 0.3, 3], [0.25, y, 0.45])
  expect(before(0.24)).toBeGreaterThan(before(0.18) / 2)
})

it('leaves the groove between two pads as dark as they are, though its upper end reaches before a window', async () => {
  // Two blocks, each 0.276 wide and moved by 0.14 to its side. That leaves a groove of 4 mm and
  // makes 0.556 in all, the width given below.
  const pads = [-0.14, 0.14].map((x): Part => {
    const { positions, normals, indices } = block('planner', 0.276, 1, 0.09, 0.036)
    // Positions go x, y, z in turn, so only every third value is moved.
    return {
      positions: Float32Array.from(positions, (v, i) => (i % 3 ? v : v + x)),
      normals: Float32Array.from(normals),
      uvs: new Float32Array((positions.length / 3) * 2),
      indices: Uint32Array.from(indices),
      material: { ...plainMaterial, thin: 0 },
    }
  })
  bringModel('pads', { photo: pads, planner: pads, far: pads })
  const own = put('uploaded', 2000, 150, 0, { model: 'pads', width: 556, depth: 90, height: 1000 })
  const home = { ...level, items: [own] }
  const fine = await lightIn(home, 'fine')
  // Near the groove at 0.02 and in the middle of a pad at 0.14. Light that leaked down from the
  // groove's upper end would make the first much brighter.
  const before = (x: number) => lightSeen(fine, home, own, [x, 0.7, 2], [x, 0.6, 0])
  expect(before(0.02)).toBeLessThan(2 * before(0.14))
})

it('lights the legs of a table that somebody modelled with boxes, though they end in the dark below its top', async () => {
  // Width, height and depth, then the middle of each box. The top reaches from 0.69 to 0.75 m, and
  // the legs end at 0.69, right against its dark underside.
  const boxes = [
    [1.6, 0.06, 0.9, 0, 0.72, 0],
    ...[-0.74, 0.74].flatMap(x => [-0.4, 0.4].map(z => [0.07, 0.69, 0.07, x, 0.345, z])),
  ].map(([width, height, depth, x, y, z]): Part => {
    // Moved before the arrays are read, so the positions already hold the place of each leg.
    const { attributes, index } = new BoxGeometry(width, height, depth).translate(x, y, z)
    const [positions, normals, uvs] = [attributes.position, attributes.normal, attributes.uv].map(({ array }) =>
      Float32Array.from(array),
    )
    return { positions, normals, uvs, indices: Uint32Array.from(index?.array ?? []), material: plainMaterial }
  })
  bringModel('own', { photo: boxes, planner: boxes, far: boxes })
  const own = put('uploaded', 2000, 1500, 0, { model: 'own', width: 1600, depth: 900 })
  const home = { ...level, items: [own] }
  const fine = await lightIn(home, 'fine')
  // Up one leg from behind: half way must be brighter than 2 cm above the floor. Darkness spread
  // from the leg's upper end would spoil that.
  const onLeg = (y: number) => lightSeen(fine, home, own, [0.74, y, -2], [0.74, y, 0])
  expect(onLeg(0.35)).toBeGreaterThan(onLeg(0.02))
})

it('shines through a curtain before the window, not below it', async () => {
  const curtain = put('curtain', 2000, 190, 0, { width: 2000, height: 2450, open: false })
  const home = { ...level, items: [curtain] }
  const fine = await lightIn(home, 'fine')
  // 1.5 m lies before the window, which ends at 0.9; 0.2 m has only wall behind the cloth.
  const at = (y: number) => lightSeen(fine, home, curtain, [0.3, y, 2], [0.3, y, 0])
  expect(at(1.5)).toBeGreaterThan(4 * at(0.2))
})

it('keeps the light of each lamp apart, and is outdated by what moves, not by what is switched', async () => {
  // Baked once. All the states below are mixed from this one light.
  const light = await lightIn(level)
  const onTop = (home: Level) => meanOf(light, home)
  const dark = { ...level, light: night }
  // In the order no lamp, the first, the second, both.
  const [none, one, two, both] = [[], [lamp.id], [other.id], [lamp.id, other.id]].map(ids => onTop(lit(dark, ...ids)))
  expect(none).toBeLessThan(0.01)
  expect(one).toBeGreaterThan(none * 5)
  // Light adds up: what both lamps give beyond the dark must be the sum of what each gives. The
  // dark is contained in `one` and in `two`, so it is taken off twice.
  expect(both - none).toBeCloseTo(one + two - 2 * none, 2)
  expect(onTop(level)).toBeGreaterThan(none * 5)

  // Switching lamps or changing the hour keeps the light valid, as neither moves anything.
  expect(light.isOf(lit(level, lamp.id), shapeOf)).toBe(true)
  expect(light.isOf(dark, shapeOf)).toBe(true)
  const moved = {
    items: [lamp, other, { ...table, pos: { ...table.pos, x: 1500 } }],
    openings: level.openings.map(opening => ({ ...opening, at: 1500 })),
  }
  const painted = level.walls.map((wall): typeof wall => ({ ...wall, sides: [covering('plaster #c99b7d'), bare] }))
  // One change at a time, so that each has to outdate the light by itself.
  const changes = [
    { items: moved.items },
    { openings: moved.openings },
    { walls: painted },
    { rooms: [] },
    { height: 3000 },
  ]
  for (const change of changes)
    expect(light.isOf({ ...level, ...change }, shapeOf), `after a change of ${Object.keys(change)[0]}`).toBe(false)
  expect(
    light.isOf(level, () => undefined),
    'before its products have arrived',
  ).toBe(false)

  // The camera opens up where it is dark.
  const view = cameraAt([0.5, 1.5, 2.5], [2, 0.5, 1.5], 60, 1.5)
  // Called for its effect: `exposureFrom` goes by the picture that was made last, so the order of
  // these four lines matters.
  onTop(lit(dark, lamp.id))
  const byLamp = light.exposureFrom(view)
  onTop(dark)
  expect(light.exposureFrom(view)).toBeGreaterThan(byLamp)
})

it('switches each lamp by itself behind a wall, too', async () => {
  const corners = { a: [0, 0], b: [3000, 0], c: [6000, 0], d: [6000, 3000], e: [3000, 3000], f: [0, 3000] } as const
  const rooms = [1500, 4500].map(x => ({ ...room, id: `room at ${x}`, inside: [x, 1500] as [number, number] }))
  const lamps = [700, 5300].map(x => put('floorLamp', x, 700, 0))
  const tables = [1500, 4500].map(x => put('coffeeTable', x, 2000, 0))
  const home = {
    ...plan(corners, ['a-b', 'b-c', 'c-d', 'd-e', 'e-f', 'f-a', 'b-e'], { rooms, items: [...lamps, ...tables] }),
    light: night,
  }
  const light = await lightIn(home)
  // A table counts as bright with 10% more than when all lamps are off.
  const isBright = (id: string) =>
    tables.map(own => meanOf(light, lit(home, id), own.id) > 1.1 * meanOf(light, lit(home), own.id))
  // Rows are lamps, columns are tables: each lamp reaches the table on its own side and not the
  // one behind the wall.
  expect(lamps.map(({ id }) => isBright(id))).toEqual([
    [true, false],
    [false, true],
  ])
})

it('lights a room without windows by a lamp, and up to its edges by no daylight', async () => {
  const corners = { a: [0, 0], b: [3000, 0], c: [6000, 0], d: [6000, 3000], e: [3000, 3000], f: [0, 3000] } as const
  const rooms = [1500, 4500].map(x => ({ ...room, id: `room at ${x}`, inside: [x, 1500] as [number, number] }))
  // Only the left room has a window. The right one has no opening but the door between them.
  const home = plan(corners, ['a-b', 'b-c', 'c-d', 'd-e', 'e-f', 'f-a', 'b-e'], {
    rooms,
    openings: [opening('window', 'a-b', 1500, 1400, 1300, 900), opening('door', 'b-e', 1500, 830, 2040, 0)],
  })
  const light = await lightIn(home)
  const ofRooms = (at: Level) =>
    rooms.map(own => [floorOf(own), ceilingOf(own)].flatMap(id => atCorners(light, at, id)))
  const [byNight, byDay] = [{ ...home, light: night }, home].map(ofRooms)
  // Night is subtracted corner by corner, which leaves daylight alone. The largest difference
  // counts, so one corner with a leak is enough to fail.
  const [bright, dark] = byDay.map((corners, i) => Math.max(...corners.map((value, k) => value - byNight[i][k])))
  expect(bright).toBeGreaterThan(0.05)
  expect(dark).toBeLessThan(0.002)
  // Yet the room isn't shown black by day: what it has there is not daylight.
  expect(Math.max(...byDay[1])).toBeGreaterThan(0.02)
  // It is as bright as others, unless its own lamp is off: a picture needs more light then.
  const exposuresIn = (of: HomeLightmap) => rooms.map(({ id }) => of.exposures().get(id) ?? NaN)
  const [first, second] = exposuresIn(light)
  // No digits after the point allow a difference of up to 0.5, a rough likeness.
  expect(second / first).toBeCloseTo(1, 0)
  const own = put('floorLamp', 5300, 700, 0)
  const withLamp = { ...home, items: [own] }
  const itsLight = await lightIn(withLamp)
  const [on, off] = [[own.id], []].map(ids => {
    // The picture has to be made first, because `exposures` answers for the lamps it was made
    // with.
    itsLight.pictureFor(lit(withLamp, ...ids))
    return exposuresIn(itsLight)[1]
  })
  expect(off).toBeGreaterThan(on * 1.2)
  expect(Math.max(...atCorners(itsLight, lit(withLamp), floorOf(rooms[1]))), 'dim, not black').toBeGreaterThan(0.01)
})

it('lets no sun in above a ceiling', async () => {
  const lamp = put('ceilingLamp', 2000, 1500, 0)
  // The walls keep their uppermost light just below this height.
  const home = { ...level, height: 2520, openings: [], items: [lamp], light: { azimuth: 0, polarAngle: 0.8 } }
  const light = await lightIn(home)
  light.pictureFor(home)
  // Two narrow views from 2.3 m up, one towards each end of the room. Sun on the top of one wall
  // would lower the exposure there and upset the ratio.
  const [towardsSun, away] = [-1, 1].map(x =>
    light.exposureFrom(cameraAt([2 + x * 0.9, 2.3, 1.5], [2 + x * 2, 2.3, 1.5], 20, 3)),
  )
  expect(towardsSun / away).toBeGreaterThan(0.9)
})

it('follows the sun without working out everything else again', async () => {
  // Through the window, onto the floor.
  const [early, noon] = [1.2, 0.2].map(polarAngle => ({ ...level, light: { azimuth: -Math.PI / 2, polarAngle } }))
  const light = await lightIn(noon)
  const onCeiling = (of: HomeLightmap, home: Level) => meanOf(of, home, ceilingOf(room), 2)
  // Still the sun of noon, although the home passed in is the early one: the hour is baked.
  const before = onCeiling(light, early)
  expect(light.isOf(early, shapeOf)).toBe(true)
  // Two questions: `isOf` asks whether the home is the same, `isOfHour` whether the sun stands
  // where it did.
  expect(light.isOfHour(early)).toBe(false)
  await light.turnSun(team, early)
  expect(light.isOfHour(early)).toBe(true)
  const turned = onCeiling(light, early)
  expect(turned).toBeGreaterThan(before * 1.1)
  // Turning the sun must lead to the same light as a full bake for that hour, to within 0.005.
  expect(turned).toBeCloseTo(onCeiling(await lightIn(early), early), 2)
})

it('finds an exposure for a new level, where nothing stands', async () => {
  for (const isInside of [true, false]) {
    // No walls, rooms or items: there is nothing to take a mean of, and still the exposure has to
    // be a finite number above 0.
    const light = new HomeLightmap(plan({}, []), isInside, shapeOf, 'fine')
    await light.workOut(team)
    const exposure = light.exposureFrom(cameraAt([0, 1.6, 0], [1, 1.6, 0], 60, 1))
    expect(Number.isFinite(exposure) && exposure > 0).toBe(true)
  }
})
