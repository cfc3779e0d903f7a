/*
 * Turns what the renderer would be given for a few fixed views of the home into lines of text and
 * compares them with a stored record. Levels pass through settingOf and pack, and the packed
 * numbers are then translated back into named places, lights and materials that a reader can
 * follow. The test joins these lines in a fixed order, so a changed order shows up as a difference
 * just as a changed value does.
 */
import { expect, it } from 'vitest'

import { ground, loft } from './home'
import { Studio } from '../../darkroom/Studio'
import { catalog } from '../../fixtures/products'
import { kinds } from '../../furniture/kinds'
import { cm, newIn, placeOf } from '../../furniture/records/placeOf'
import { plainBackplates, type BackplateId } from '../../plan/order'
import type { Level, Light, Vec } from '../../plan/types'
import { emptyNegative } from '../../rays/Negative'
import { settingOf, type ShapeOf } from '../../rays/Setting'
import { plainColors } from '../../rays/backdrop'
import { back } from '../../rays/develop'
import { lightingOf } from '../../rays/lighting'
import { pack } from '../../rays/packed'
import { roofOf } from '../../rays/roof'
import { photographersCameraAt } from '../../rays/view'

/** What stands before the camera when a picture is ordered from some places, and in which light, in pictures.txt. */

const shapeOf: ShapeOf = ref => (ref.dbId in kinds ? { kind: ref.dbId, values: {} } : catalog.find(ref)?.shape)
/** The lamp shines from several places, none of which is its middle. */
const lit = ({ items, ...level }: Level): Level => ({
  ...level,
  items: items.map(item =>
    item.id === 'lamp' ? { ...item, angle: 0.7, lightOn: true, values: { style: 'cluster' } } : item,
  ),
})

const at = (...metres: number[]) => metres.map(cm).join(' ')
function seenFrom(level: Level, eye: Vec): Map<string, string> {
  const { things, lamps, panes, lid } = settingOf(lit(level), [eye], shapeOf, 'far')
  const { triangles, parts } = pack(things, roofOf(lid), 1)
  // The index in this list has to be the part number that pack gives, so things and their parts
  // are walked in order. Parts that end up with the same name are told as one place.
  const names = things.flatMap(({ id = 'lid', at: isThing, parts }) =>
    parts.map(({ material }) => (isThing ? id : `${id} (${material.key})`)),
  )
  const places = new Map<string, number[][]>()
  parts.forEach((part, t) => {
    // Nine numbers make a triangle: its first corner, then two edges that start there. Adding the
    // corner gives the other two: corner 1 2 0 with edges 3 0 0 and 0 4 0 leads to 4 2 0 and 1 6
    // 0.
    const [a, b, c, ...edges] = triangles.subarray(t * 9, t * 9 + 9)
    const corners = places.get(names[part]) ?? []
    places.set(names[part], corners)
    corners.push([a, b, c, ...edges.map((edge, i) => edge + [a, b, c][i % 3])])
  })
  return new Map([
    ...[...places].map(([name, corners]) => [name, placeOf(corners)] as const),
    ...lamps.map((lamp, i) => [`light ${i + 1}`, `at ${at(lamp.x, lamp.y, lamp.z)}`] as const),
    ...panes.map(
      ({ at: [x, y, z], inwards, width, height }, i) =>
        [`daylight ${i + 1}`, `${at(width, height)} at ${at(x, y, z)} towards ${at(...inwards)}`] as const,
    ),
  ])
}

/** How rays meet the materials of a level: what shines, what lets light pass, and how often a texture is repeated. */
function materialsOf(level: Level): string[] {
  const { things, lid } = settingOf(level, [], shapeOf, 'far')
  const { looks, corners, materials, pictures } = pack(things, roofOf(lid), 1.7)
  // A key's position here serves as its number in materials and looks, which holds only while pack
  // numbers materials by first appearance, too. Sorting therefore waits until the lines are made.
  const names = [...new Set(things.flatMap(({ parts }) => parts.map(({ material }) => material.key)))]
  return names
    .map((name, look) => {
      const { light, castsShadow, picture } = materials[look]
      const ends = [Infinity, -Infinity]
      looks.forEach((own, t) => {
        if (own !== look) return
        // Each triangle has fifteen numbers here, the last six being three pairs, and only the
        // first of each pair is measured. Values of 0.5, 2 and 1 give a span of 1.5.
        for (const u of [9, 11, 13].map(k => corners[t * 15 + k])) {
          ends[0] = Math.min(ends[0], u)
          ends[1] = Math.max(ends[1], u)
        }
      })
      return [
        `   ${name}`,
        ...(light.some(Boolean) ? [`shines ${at(...light)}`] : []),
        ...(castsShadow ? [] : ['casts no shadow']),
        ...(picture < 0 ? [] : [`${pictures[picture].name} ${at(ends[1] - ends[0])} % across`]),
      ].join('; ')
    })
    .sort()
}

/** The light in which the darkroom takes a picture from a place, by what is chosen to lie around the home. */
function lightAt(eye: Vec, backplate: BackplateId): string {
  const level = lit(ground)
  // Keyed by product, so things of the same product share one entry.
  const shapes = Object.fromEntries(
    [...level.items, ...level.openings].map(({ product }) => [product.dbId, shapeOf(product)]),
  )
  const studio = new Studio(level, [eye], { shapes, backplate }, { threads: 1, textureSize: 32, detail: 'far' })
  const { sky, surroundings, exposure, lamps } = studio['lighting']
  return `sky ${at(...sky)}; surroundings ${at(...surroundings)}; exposure ${at(exposure)}; ${lamps.length} lamps`
}

it('takes pictures of what is written down', async () => {
  const [living, doorway] = [
    [1000, 1500, 1550],
    [3900, 3200, 1550],
  ].map(([x, y, z]) => seenFrom(ground, { x, y, z }))
  const south = seenFrom(ground, { x: 3000, y: 9000, z: 9000 })
  // Most views are handed to newIn with an earlier one to compare with: the east with the south,
  // for instance. The loft is another level and gets none.
  const record = [
    ...['from the living room', ...newIn(living)],
    ...['from its door to the study', ...newIn(doorway, living)],
    ...['from above', ...newIn(south, doorway)],
    ...['from above in the east', ...newIn(seenFrom(ground, { x: 13_000, y: 2000, z: 7000 }), south)],
    ...['from the loft', ...newIn(seenFrom(loft, { x: 3000, y: 3000, z: 1550 }))],
  ]
  // For this camera the height comes second, in metres. From 1.5 m up, towards a point 2 m ahead,
  // 1200 looks about 9 degrees down and 0 about 37.
  for (const [way, z] of Object.entries({ 'a little down': 1200, 'far down': 0 })) {
    const { edges } = photographersCameraAt([0, 1.5, 0], [2, z / 1000, 0], 60, 1.5)
    record.push(
      `looking ${way}, the picture’s upper edge is at ${at(...edges.up)}, its right one at ${at(...edges.right)}`,
    )
  }
  const hours: Record<string, Light> = {
    noon: { azimuth: 0.4, polarAngle: 0.5 },
    evening: { azimuth: 2, polarAngle: 1.4 },
    night: { azimuth: 2, polarAngle: Math.PI },
    'golden hour': { azimuth: 2, polarAngle: 1.3, mood: 'golden_hour' },
    'northern light': { azimuth: 2, polarAngle: 1, mood: 'nordic' },
  }
  const lamp = { x: 0, y: 0, z: 0, watt: 1, radius: 1, color: 0xff8000 }
  for (const [hour, light] of Object.entries(hours))
    for (const isOpenAir of [false, true]) {
      const { lamps, ...others } = lightingOf(light, [lamp], isOpenAir)
      // Wrapping and flattening lets single numbers and lists be spread alike: 0.5 becomes a list
      // of one, while a list of three stays as it is.
      const told = Object.entries(others).map(([name, value]) => `${name} ${at(...[value].flat())}`)
      record.push(`${hour}${isOpenAir ? ' outdoors' : ''}: ${told.join('; ')}; lamps ${lamps[0].color.toString(16)}`)
    }
  const materials = materialsOf(lit(ground))
  // Whole lines are compared, so only materials whose line differs without the lit lamp are told
  // again.
  const unlit = materialsOf(ground).filter(material => !materials.includes(material))
  record.push('materials of the ground floor', ...materials, 'with a lamp that nobody has switched on', ...unlit)
  for (const [place, eye] of Object.entries({
    'living room': { x: 1000, y: 1500, z: 1550 },
    terrace: { x: -1300, y: 2500, z: 1550 },
    air: { x: 3000, y: 9000, z: 9000 },
  }))
    for (const backplate of ['garden', 'dusk'] as const)
      record.push(`taken from the ${place}, by the ${backplate}: ${lightAt(eye, backplate)}`)
  for (const plain of plainBackplates) {
    // Room for two pixels of four bytes each, the upper one first.
    const pixels = new Uint8Array(8)
    back(emptyNegative(1, 2), pixels, { ...plainColors[plain], isTransparent: plain === 'transparent' })
    record.push(`behind it ${plain}: ${pixels.subarray(0, 4).join(' ')} above, ${pixels.subarray(4).join(' ')} below`)
  }
  await expect(`${record.join('\n')}\n`).toMatchFileSnapshot('pictures.txt')
})
