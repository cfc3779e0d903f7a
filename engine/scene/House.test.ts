/*
 * Checks how the scene follows a level: how far a home reaches, what is drawn of its building and
 * furniture, and where the view of it stands. builder() turns a level into strings that tell what
 * is drawn of each thing, so a scene that was changed step by step can be compared with one built
 * anew. having() derives levels that differ from `home` in one thing. The tests of the view put an
 * Eye on the unfurnished home and need no meshes.
 */
import { Box3, Color, Mesh, MeshBasicMaterial, PerspectiveCamera, type BufferGeometry } from 'three'
import { expect, it } from 'vitest'

import { Building } from './Building'
import { Eye } from './Eye'
import { Furniture } from './Furniture'
import { shapeOf, type House } from './House'
import type { Surfaces, Surfacing } from './Surfaces'
import { toScene } from './points'
import { flat } from '../fixtures/flat'
import { catalog, covering } from '../fixtures/products'
import type { Material } from '../furniture/types'
import { plan } from '../plan/fixtures'
import { bare, roomAt } from '../plan/rooms'
import type { Level, Ref } from '../plan/types'

it('reaches to the outer faces of its walls, also where a room is shown alone', () => {
  const box = plan({ a: [0, 0], b: [5000, 0], c: [5000, 4000], d: [0, 4000] }, ['a-b', 'b-c', 'c-d', 'd-a'], {
    rooms: [{ id: 'room', name: '', type: 15, inside: [500, 500], floor: bare, ceiling: bare }],
  })
  for (const room of [undefined, 'room']) {
    const { min, max } = new Box3().setFromPoints(shapeOf(box, room))
    // The plan is in millimetres and the scene in metres, with the plan's y as z. The walls reach
    // 0.1 to either side of the line between their corners, so 0 to 5000 becomes -0.1 to 5.1.
    expect([min.x, min.z, max.x, max.z]).toEqual([-0.1, -0.1, 5.1, 4.1])
    expect([min.y, max.y]).toEqual([0, box.height / 1000])
  }
})

/**
 * Materials by name, shared by all builders. One material serves as plain, fine and lit, so the
 * names that builder() records don't depend on which of the three is taken.
 */
const made: Record<string, Surfacing> = {}
const surfaces = {
  kept: {},
  colorOf: ({ color }: Material) => new Color(color),
  of: ({ texture, color }: Material) => surfaces.finish(`${texture} ${color}`),
  finish(name: string) {
    const material = new MeshBasicMaterial({ name })
    return (made[name] ??= { plain: material, fine: material, lit: material })
  },
} as unknown as Surfaces
const above = new PerspectiveCamera(60, 1, 0.1, 100)
above.position.set(5.5, 30, 5.5)
above.lookAt(5.5, 0, 5.5)
// No renderer runs here that would bring the matrix up to date once the camera is placed.
above.updateMatrixWorld()

/** Builds one level after the other. Returns all that is drawn of each, by what it belongs to. */
function builder() {
  const finishOf = ({ dbId }: Ref) => dbId
  const building = new Building(surfaces, finishOf)
  const furniture = new Furniture(surfaces, catalog, finishOf, () => false)
  // The building and the furniture outlive a call, so each further level is followed as a change
  // of the one before. Only a new builder() starts from nothing.
  return (level: Level) => {
    building.follow(level)
    building.join()
    furniture.follow(level, () => true)
    // What is selected is drawn in full, wherever it stands.
    furniture.choose(above, 844, 1, 'plain', () => 1, new Set(level.items.map(({ id }) => id)))
    const drawn = new Map<string, string>()
    for (const part of [building, furniture])
      part.group.traverse(mesh => {
        if (!(mesh instanceof Mesh)) return
        const materials = [mesh.material].flat().map(({ name }: MeshBasicMaterial) => name)
        // A mesh that belongs to no single thing goes by the names of its materials.
        const { type, id } = part.thingAt(mesh, 0) ?? { type: 'walls with', id: materials.join() }
        // Walls that are drawn together come in the order in which they were built.
        const { attributes } = mesh.geometry as BufferGeometry
        // Sorting makes the order of the corners irrelevant: what counts is which numbers each
        // attribute holds.
        const corners = Object.values(attributes).map(({ array }) => array.toSorted().join())
        const thing = `${type} ${id}`
        // A thing may have several meshes: each adds its visibility, matrix, materials and corners
        // to what the ones before it left.
        drawn.set(thing, [drawn.get(thing), mesh.visible, ...mesh.matrix.elements, ...materials, ...corners].join())
      })
    return drawn
  }
}

const [furnished] = flat.levels
/** A bare floor looks as is usual for its room. Few pieces are drawn sooner. */
const home = {
  ...furnished,
  rooms: furnished.rooms.map(room => ({ ...room, floor: bare })),
  items: furnished.items.filter(({ id }) => ['sofa-1', 'picture-1', 'floorLamp-1'].includes(id)),
}
/** The home with one thing changed, or without it. */
const having = (list: 'corners' | 'walls' | 'rooms' | 'openings' | 'items', id: string, change?: object): Level => ({
  ...home,
  [list]: home[list].flatMap(thing => (thing.id !== id ? thing : change ? { ...thing, ...change } : [])),
})

// Each row changes one thing about `home`; without a change, having() leaves the thing out. The
// other things stay the same objects.
it.each([
  ['the storey is higher', { ...home, height: 2900 }],
  ['a corner is moved', having('corners', 'f', { x: 4500 })],
  ['a wall is gone', having('walls', 'e-f')],
  ['a wall is thicker', having('walls', 'e-f', { thickness: 250 })],
  ['a wall is lower', having('walls', 'e-f', { height: 1200 })],
  ['a wall is round', having('walls', 'e-f', { bulge: 0.1 })],
  ['a wall only separates', having('walls', 'e-f', { kind: 'separator' })],
  ['a wall is painted', having('walls', 'e-f', { sides: [bare, bare] })],
  ['a roof slopes', having('walls', 'e-a', { slope: { height: 1200, depth: 900 } })],
  ['a room is gone', having('rooms', 'bedroom')],
  ['a room is a terrace', having('rooms', 'bedroom', { type: 31 })],
  ['a floor is laid', having('rooms', 'bedroom', { floor: covering('deck') })],
  ['a ceiling is bare', having('rooms', 'bedroom', { ceiling: bare })],
  ['a door is gone', having('openings', 'door-1')],
  ['a door is moved', having('openings', 'door-1', { at: 2000 })],
  ['a door is in another wall', having('openings', 'door-1', { wall: 'b-f' })],
  ['a door is narrower', having('openings', 'door-1', { width: 700 })],
  ['a door has a step', having('openings', 'door-1', { altitude: 300 })],
  ['a door opens to the other side', having('openings', 'door-1', { wallSide: 1 })],
  ['a sofa is gone', having('items', 'sofa-1')],
  ['a sofa is moved', having('items', 'sofa-1', { pos: { x: 2500, y: 5000, z: 0 } })],
  ['a sofa is turned', having('items', 'sofa-1', { angle: 1 })],
  ['a sofa is wider', having('items', 'sofa-1', { size: { x: 2700, y: 960, z: 780 } })],
  ['a sofa has another fabric', having('items', 'sofa-1', { values: { fabric: 'linen #8a9078' } })],
  ['a sofa makes way for an armchair', having('items', 'sofa-1', { product: furnished.items[5].product })],
  ['a lamp is switched on', having('items', 'floorLamp-1', { lightOn: true })],
])('shows everything as if built anew once %s, and once that is undone', (_, changed) => {
  const build = builder()
  const before = build(home)
  // The changed level has to match what a new builder makes of it. Then `home` has to match its
  // own first build, which finds anything that the change left behind.
  for (const [level, anew] of [
    [changed, builder()(changed)],
    [home, before],
  ] as const) {
    const drawn = build(level)
    // Takes the names from both sides, so a thing that was left over is found as well as one that
    // is missing.
    const things = [...new Set([...drawn.keys(), ...anew.keys()])]
    expect(things.filter(thing => drawn.get(thing) !== anew.get(thing))).toEqual([])
  }
})

const unfurnished = { ...home, items: [] }
const shape = shapeOf(unfurnished)
const house = { level: unfurnished, shape, bounds: new Box3().setFromPoints(shape) } as unknown as House

it('shows the home on a device that was turned as on one that was held so from the start', () => {
  // The view settles on the first size only. After a turn, resize() alone has to bring it to where
  // it would stand on a device of that size. Rounding removes tiny differences in the sums.
  const seenOn = (first: [number, number], ...turned: [number, number][]) => {
    const eye = new Eye(house)
    eye.resize(...first, 1)
    eye.settle()
    for (const size of turned) eye.resize(...size, 1)
    return Object.values(eye.viewpoint()).flatMap(({ x, y, z }) => [x, y, z].map(Math.round))
  }
  expect(seenOn([400, 800], [800, 400])).toEqual(seenOn([800, 400]))
  expect(seenOn([800, 400], [400, 800])).toEqual(seenOn([400, 800]))
})

it('is entered in the room that the user has come near to', () => {
  // Each room gets an Eye of its own, so no view carries over from the room before.
  const entered = home.rooms.map(({ inside: [x, y] }) => {
    const eye = new Eye(house)
    eye.resize(400, 800, 1)
    eye.settle()
    const at = toScene({ x, y, z: 0 }).project(eye.camera)
    // project() gives -1 to 1 across the view with y upwards, while the wheel takes pixels from
    // the top left of 400 by 800. The middle, 0 and 0, becomes 200 and 400.
    eye.fromAbove.wheel({ x: (1 + at.x) * 200, y: (1 - at.y) * 400 }, -1500)
    eye.setMode('walk')
    eye.hurry()
    const { eye: stand } = eye.viewpoint()
    // The viewpoint is in the units of the plan, so it can be looked up there directly. Outside
    // all rooms the name is undefined, and the lists below differ.
    return roomAt(unfurnished, [stand.x, stand.y])?.name
  })
  expect(entered).toEqual(home.rooms.map(({ name }) => name))
})
