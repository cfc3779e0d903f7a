/*
 * Looks at the home in the opened planner from many cameras and turns what is then visible, lit,
 * covered or boxed into lines of text. The tables up here are plain data, since they are handed to
 * a function that runs in the browser. There one scene goes through all the looks and then through
 * changed copies of the home, and what comes back is put into words. The steps share that scene
 * and its house, so their order matters.
 */
import { everything, finishes, ground, idOf, loft, names, thingOf } from './home'
import { inShort } from './trials'
import { isSolid } from '../../plan/outline'
import type { Level, Ref, Thing, Vec } from '../../plan/types'
import { page } from '../testing'

/** What shows of the home in 3D from all around it and from its rooms, and which light falls on it, in sights.txt. */

const at = (x: number, y: number, z: number): Vec => ({ x, y, z })
/**
 * In the millimetres of the plan, with z as the height. All five stand above 2000, the limit under
 * which `look` takes a camera to be inside.
 */
const around = {
  'from beyond its upper walls': at(2500, -9000, 9000),
  'from the right': at(14_000, 2500, 9000),
  'from beyond its lower walls': at(2500, 14_000, 9000),
  'from the left': at(-9000, 2500, 9000),
  'from straight above': at(2500, 2500, 16_000),
}

interface Look {
  where: string
  from: Vec
  level?: string
  room?: string
  selected?: Thing[]
  isNight?: boolean
  /** Of two that hang there, so many are on. */
  lamps?: number
}
const fromSides = (what: string, more: Partial<Look>): Look[] =>
  (['from the right', 'from the left'] as const).map(side => ({
    where: `${what} ${side}`,
    from: around[side],
    ...more,
  }))
/**
 * The views from outside come first, then one from within each room at a height of 1550, low
 * enough to count as inside.
 */
const aroundAndIn = ({ id: level, rooms }: Level): Look[] => [
  ...Object.entries(around).map(([where, from]) => ({ where: `${level} ${where}`, from, level })),
  ...rooms.map(({ name, inside: [x, y] }) => ({ where: `at eye height in ${name}`, from: at(x, y, 1550), level })),
]
/** Another level or room is built anew: all looks at one come together. */
const looks: Look[] = [
  ...aroundAndIn(ground),
  { where: 'before the door', from: at(3500, 2000, 1550) },
  { where: 'away from it again', from: at(2000, 2500, 1550) },
  ...['mirror', 'patioDoor'].flatMap(id => fromSides(`with the ${id} selected`, { selected: [thingOf(id)] })),
  ...aroundAndIn(loft),
  ...ground.rooms.flatMap(({ id }) => fromSides(`${id} alone`, { room: id })),
]
/**
 * One look by day and four at night. The lamps go 0, 2, 1, 0, so that on the same scene they are
 * seen to go on and also out again.
 */
const hours = [{}, ...[0, 2, 1, 0].map(lamps => ({ isNight: true, lamps }))]
const lights = Object.entries({
  'from above': around['from the right'],
  'at eye height': at(1000, 1500, 1550),
}).flatMap(([where, from]) => hours.map((hour): Look => ({ where, from, ...hour })))

/** Fences and borders between rooms only show on the plan. */
const flat = new Set(names([ground, loft].flatMap(({ walls }) => walls.filter(wall => !isSolid(wall)))))
/**
 * Corners, sides and walls that aren't solid are left out, so that they don't turn up as missing
 * in the looks.
 */
const things = everything.filter(({ kind, name }) => !['corner', 'side'].includes(kind) && !flat.has(name))

/** Between them they cover a part of a door, floors, ceilings and walls. */
const { clay, slate } = finishes
const surfaces = everything.filter(({ kind, level }) => level === 'ground' && kind !== 'corner' && kind !== 'wall')

export async function sights(): Promise<string> {
  const { seen, lit, covered, boxes, shades, drawn } = await page.evaluate(
    ({ looks, lights, things, surfaces, late }) => {
      // From here on the code runs in the browser: it reaches what came in as arguments, not the
      // constants of the module, and what it returns must survive being serialized.
      const planner = window.openedPlanner
      const { doc, session } = planner
      const scene = planner.solid()
      const { house, stage, eye } = scene.parts
      const { building, furniture } = house
      const camera = eye.camera.clone()
      // Shows the home as this look wants it and then brings the house in line with the camera.
      // The session and, at night, the levels are spread into new objects, so the planner's own
      // stay as they were.
      const look = ({ from, level = 'ground', room, selected = [], isNight, lamps = 0 }: Look) => {
        const levels = doc.levels.map(own => ({
          ...own,
          light: { ...own.light, polarAngle: Math.PI },
          items: own.items.flatMap(item => {
            if (item.id !== 'lamp') return item
            // A second lamp hangs 2000 further along y. Both get `lightOn` by their index: with
            // `lamps` at 1, the first is on (0 < 1) and the other is off (1 < 1).
            const other = { ...item, id: 'other lamp', pos: { ...item.pos, y: item.pos.y + 2000 } }
            return [item, other].map((lamp, i) => ({ ...lamp, lightOn: i < lamps }))
          }),
        }))
        const state = { ...session, currentLevel: level, singleRoom: room, selection: selected }
        scene.show(isNight ? { levels } : doc, state)
        const isInside = from.z < 2000
        // The scene is in metres with y upwards, so height and depth change places: 2500, -9000,
        // 9000 becomes 2.5, 9, -9.
        camera.position.set(from.x / 1000, from.z / 1000, from.y / 1000)
        camera.lookAt(2.5, isInside ? 1.5 : 0, 2.4)
        const sight = { camera, isInside, seesThroughWalls: !isInside }
        house.lookFrom(sight)
        house.prepare(sight, 64, 'plain')
      }
      const isShown = (thing: Thing) => {
        // A piece of furniture may show in either of two forms, and one is enough. For all else
        // the mesh counts, and a wall must also have a presence of exactly 1: with less it is told
        // as gone.
        const { group, far } = furniture['placed'].get(thing.id) ?? {}
        if (group && far) return group.visible || far.visible
        return !!building.meshOf(thing)?.mesh.visible && (thing.type !== 'wall' || building.presenceOf(thing.id) === 1)
      }
      const seen = looks.map(own => {
        look(own)
        const there = things.filter(({ level }) => level === (own.level ?? 'ground'))
        const [shown, gone] = [true, false].map(is => there.filter(({ thing }) => isShown(thing) === is))
        const daylight = (stage['setting']?.windows ?? []).map(({ inwards: { x, z } }) =>
          [x, z].map(Math.round).join(' '),
        )
        return { where: own.where, there, shown, gone, open: [...furniture['opened']], daylight }
      })

      /** Its parts of red, green and blue in percent of what lights a white wall fully. */
      const lightOf = ({ color: { r, g, b }, intensity }: { color: typeof ambient.color; intensity: number }) =>
        [r, g, b].map(part => Math.round(part * intensity * 100)).join(' ')
      const ambient = stage['around']
      const lit = lights.map(own => {
        look(own)
        const setting = stage['setting']
        if (setting) stage['lightPlainly'](setting)
        const lamps = stage['bulbs'].flatMap(bulb => {
          const { x, y, z } = bulb.position
          // Back from metres with y upwards to the order of the plan, in centimetres: a bulb at
          // 1.2, 2.4, 3 is told at 120 300 240.
          const place = [x, z, y].map(metres => Math.round(metres * 100)).join(' ')
          return bulb.visible && bulb.intensity ? `, lamp ${lightOf(bulb)} at ${place}` : []
        })
        // Sky and ground are two colours of one light and share its intensity.
        const ground = { color: ambient.groundColor, intensity: ambient.intensity }
        const hour = `${own.isNight ? 'at night' : 'by day'}${own.lamps ? ` with ${own.lamps} of 2 lamps on` : ''}`
        return `${own.where} ${hour}: sun ${lightOf(stage['sun'])}, sky ${lightOf(ambient)}, ground ${lightOf(ground)}${lamps.join('')}\n`
      })

      scene.show(doc, session)
      const { shapeOf } = house
      // Tells by identity whether a thing looks otherwise than before: by the key of placed
      // furniture, or else by the id of the material in the thing's layer of its mesh. A mesh has
      // one material or a list, which `flat` makes alike.
      const looksOf = ({ thing }: (typeof surfaces)[number]) => {
        const { mesh, layer = 0 } = building.meshOf(thing) ?? {}
        return furniture['placed'].get(thing.id)?.key ?? [mesh?.material].flat()[layer]?.uuid
      }
      const covered = late.map(([finish, dbId]) => {
        // First the product is made unknown, then known, and both times the house is told that it
        // has arrived. What looks otherwise the second time is what the finish covers.
        const [without, complete] = [false, true].map(isKnown => {
          // Wraps the `shapeOf` that was taken out before the loop, so wrappers don't pile up. The
          // last one, with `isKnown` true, lets everything through.
          Object.assign(house, { shapeOf: (of: Ref) => (isKnown || of.dbId !== dbId ? shapeOf(of) : undefined) })
          house.productsArrived(new Set([dbId]))
          return surfaces.map(looksOf)
        })
        return { finish, names: surfaces.flatMap(({ name }, i) => (without[i] === complete[i] ? [] : name)) }
      })

      const type = 'userProductFurniture' as const
      const ownModels = doc.levels.map(level => ({
        ...level,
        items: level.items.map(item =>
          ['sofa', 'chair'].includes(item.id) ? { ...item, product: { ...item.product, type } } : item,
        ),
      }))
      scene.show({ levels: ownModels }, session)
      const { look: usual } = planner
      // In the order of the texts in `models` below. The house is built again after each change of
      // look, before the shapes are read.
      const boxes = [{}, { grayBoxes: new Set(['sofa', 'stool']) }, { forceGrayBoxes: true }].map(own => {
        planner.look = { ...usual, ...own }
        house.buildAgain()
        return [...furniture['placed']].flatMap(([id, { shape }]) => (shape.kind === 'box' ? id : []))
      })
      planner.look = usual

      /** Whether the floor is as dark everywhere as if the furniture had always stood so. */
      const isShadedAnew = () => {
        // The pixels are copied with `slice`, since the map may draw into the same array. Clearing
        // `drawn` makes `follow` start from scratch. A difference under 8 passes, and so does a
        // map without pixels, as `every` is true of an empty list.
        const shadeMap = house['shadeMap']
        const dataOf = () => shadeMap['texture']?.image.data?.slice() ?? []
        const now = dataOf()
        shadeMap['drawn'] = undefined
        if (house.level) shadeMap.follow(house.level)
        return dataOf().every((shade, i) => Math.abs(shade - now[i]) < 8)
      }
      // In the order of the texts in `shaded` below. Each change starts from the original
      // document: `undefined` drops the sofa, while the empty change keeps it as it was.
      const shades = [{ pos: { x: 3000, y: 1300, z: 0 } }, undefined, {}].map(change => {
        const levels = doc.levels.map(own => ({
          ...own,
          items: own.items.flatMap(item => (item.id !== 'sofa' ? item : change ? { ...item, ...change } : [])),
        }))
        scene.show({ levels }, session)
        return isShadedAnew()
      })
      scene.show(doc, session)
      house.buildAgain()

      const drawn: string[] = []
      const { draughtsman } = planner.flat as unknown as { draughtsman: { item: (...args: unknown[]) => void } }
      // An own property hides the draughtsman's method while the plan is drawn once, and deleting
      // it uncovers the method again. This needs `item` to live on the prototype.
      draughtsman.item = (_, item) => void drawn.push((item as { id: string }).id)
      planner.flat['draw']()
      Reflect.deleteProperty(draughtsman, 'item')
      house.lookFrom(eye)
      return { seen, lit, covered, boxes, shades, drawn }
    },
    { looks, lights, things, surfaces, late: Object.entries({ clay, slate }).map(([name, own]) => [name, idOf(own)]) },
  )
  const lines = seen.map(({ where, open, daylight, ...sight }) => {
    const [there, shown, gone] = [sight.there, sight.shown, sight.gone].map(own => own.map(({ name }) => name))
    // The shorter list is told: with 3 of 10 shown it names those 3, with 5 or more shown it names
    // the ones gone. `there` is the measure, so a kind is named as a whole if none of it on this
    // level is missing from the list.
    const told =
      shown.length < gone.length ? `only ${inShort(shown, there)}` : `all but ${inShort(gone, there) || 'nothing'}`
    return `${where}: ${told}${open.length ? `; ${open.join(', ')} open` : ''}${daylight.length ? `; daylight towards ${daylight.join(', ')}` : ''}\n`
  })
  const coverings = covered.map(
    ({ finish, names }) => `once ${finish} has come from the catalog, it shows on ${names.join(', ')}\n`,
  )
  const models = ['', ', and sofa and stool as boxes', ', and all such as boxes'].map(
    (how, i) => `with sofa and chair from the user’s own models${how}: ${boxes[i].join(', ') || 'none'} are boxes\n`,
  )
  const shaded = ['moved', 'removed', 'put back'].map(
    (how, i) =>
      `once the sofa is ${how}, the floor is ${shades[i] ? 'in its shade there alone' : 'DARK WHERE NOTHING STANDS'}\n`,
  )
  const overlaid = `on the plan, each lies over those before it: ${drawn.join(', ')}\n`
  return [...lines, ...lit, ...coverings, ...models, ...shaded, overlaid].join('')
}
