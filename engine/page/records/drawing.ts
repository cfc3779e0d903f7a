/*
 * Draws many variants of a plan in the page and tells in words how each differs from the drawing
 * named in its `beside`. `draw` sets up one variant after the other and brings back texts, pixels
 * around fixed places, what a finger finds there and the direction of the boards. `drawn` compares
 * these once all variants are drawn and adds what `moved` and `pictured` tell. The three share one
 * page and reach into private members of its flat view, so they run in turn and put back some of
 * what they replace, though not the window's size.
 */
import { finishes, ground, idOf, loft, onWall, placeOf } from './home'
import { untouched } from './record'
import { cutOut } from '../../plan/cut'
import type { P } from '../../plan/geometry'
import type { Level, Opening, Plan2dSettings, Session } from '../../plan/types'
import type { Look } from '../../view'
import { page } from '../testing'

/** How the plan is drawn, in drawing.txt: what is written where, what a finger finds, and which things look otherwise. */

interface Drawing {
  /**
   * Serves as the key for `beside` in other drawings, so it must be unique and be repeated there
   * letter by letter.
   */
  title: string
  /** The drawing beside which it is seen; without one, all is told that is written. */
  beside?: string
  /**
   * Laid over the shown level: fields that are named here replace its own as a whole, lists
   * included.
   */
  level?: Partial<Level>
  /** The other storey. */
  next?: Partial<Level>
  session?: Partial<Session>
  look?: Partial<Look>
}

// ---- What is drawn ----

const plan = { camera: { mode: 3, eyeSpeed: 0, sightSpeed: 0 } } as const
/**
 * Compared with the finished plan, which has the same camera mode, so that the setting alone makes
 * the difference. The other settings are filled in from `ground`, since `plan2d` is replaced as a
 * whole.
 */
const isSet = (title: string, plan2d: Partial<Plan2dSettings>): Drawing => ({
  title,
  beside: 'the finished plan',
  level: { plan2d: { ...ground.plan2d, ...plan2d } },
  session: plan,
})
const selected = (
  title: string,
  type: 'item' | 'opening' | 'wall' | 'floor' | 'corner',
  ...ids: string[]
): Drawing => ({
  title,
  beside: 'the plan',
  session: { selection: ids.map(id => ({ type, id })) },
})
const having = (title: string, level: Partial<Level>): Drawing => ({ title, beside: 'the plan', level })
const door = ground.openings[0]
/**
 * Twice the width with the middle moved by half a width: a door 900 wide around 2000 reaches from
 * 1550 to 2450, this one from 650 to 2450. One end thus stays where it was. Empty `values` mean
 * that no number of leaves is chosen.
 */
const wide = { ...door, at: door.at - door.width / 2, width: door.width * 2, values: {} }
/**
 * Taken by position, with the third item skipped, so the order of the items in `ground` matters
 * here.
 */
const [sofa, sideboard, , lamp] = ground.items
const clay = idOf(finishes.clay)
const study = cutOut(ground, 'study')
/**
 * If the study can't be cut out, this is the empty result itself, and the drawing is made without
 * anything being placed.
 */
const placing = study && { cut: study, x: -3000, y: 0, angle: 0 }
/**
 * The door is the only opening in these drawings, and they are compared with a plan that has none,
 * so that all that is seen of it is told.
 */
const hung = (wallSide: Opening['wallSide'], openingSide: Opening['openingSide']): Drawing => ({
  title: `a door that opens to side ${wallSide} with its hinge at end ${openingSide}`,
  beside: 'without doors and windows',
  level: { openings: [{ ...door, wallSide, openingSide }] },
})

const thicker = ({ walls }: Level) => walls.map(wall => ({ ...wall, thickness: wall.thickness + 120 }))
/**
 * At 1000 mm for a pixel, 9 by 4 covers nine metres by four. An opacity of 0 is the case of a
 * hidden picture.
 */
const tracing = (opacity: number, width = 9): Partial<Level> => ({
  floorPlan: { url: blue, opacity, mmPerPixel: 1000, x: -2000, y: 100, width, height: 4 },
})
/**
 * Must stand above `drawings`: that list calls `tracing` while it is built, and `tracing` reads
 * this constant then.
 */
const blue =
  'data:image/png;base64,iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAIAAACQd1PeAAAACXBIWXMAAAPoAAAD6AG1e1JrAAAADElEQVR4nGMw8HsCAAIUAWOPXP4jAAAAAElFTkSuQmCC'
/** A floor that was just added over the loft, or over nothing. */
const emptyFloor = (levelNumber: number): Partial<Level> => {
  const nothing = { corners: [], walls: [], rooms: [], openings: [], items: [] }
  return { ...nothing, levelNumber }
}

/** With boards that were turned as by the protractor. */
const rooms = ground.rooms.map(room => ({ ...room, floor: { ...room.floor, orientation: Math.PI / 6 } }))

/**
 * The order is free as far as comparing goes, because all are drawn before any is compared. It
 * still decides the order of the text, and which drawing precedes which when something stays from
 * the one before.
 */
const drawings: Drawing[] = [
  { title: 'the plan' },
  { title: 'in feet and inches', beside: 'the plan', look: { imperial: true } },
  { title: 'in the dark', beside: 'the plan', look: { isDark: true } },
  { title: 'the study alone', beside: 'the plan', session: { singleRoom: 'study' } },
  selected('the sofa selected', 'item', 'sofa'),
  selected('the door selected', 'opening', 'door'),
  selected('the wall b-e selected', 'wall', 'b-e'),
  selected('the walls b-e and e-f selected', 'wall', 'b-e', 'e-f'),
  selected('the corner b selected', 'corner', 'b'),
  selected('the living room selected', 'floor', 'living'),
  { title: 'a second study on its way into the living room', beside: 'the plan', session: { placing } },
  having('with a table under the lamp', {
    items: [...ground.items, { ...sideboard, id: 'table', pos: { ...lamp.pos, z: 0 } }],
  }),
  having('with a rug under the sofa', {
    items: [
      ...ground.items,
      { ...sofa, id: 'rug', product: { ...sofa.product, dbId: 'rug' }, size: { x: 2700, y: 1800, z: 18 } },
    ],
  }),
  having('with a sofa of another colour', {
    items: ground.items.map(item =>
      item.id === 'sofa' ? { ...item, values: { fabric: { dbId: clay, type: 'productMaterial' } } } : item,
    ),
  }),
  having('with thicker walls', { walls: thicker(ground) }),
  having('over the picture of a floor plan', tracing(0.9)),
  { title: 'over a fainter one', beside: 'over the picture of a floor plan', level: tracing(0.2) },
  having('over one that is hidden', tracing(0)),
  having('without doors and windows', { openings: [] }),
  hung(1, 1),
  hung(1, -1),
  hung(-1, 1),
  hung(-1, -1),
  {
    title: 'a door with two leaves, the second one at end -1',
    beside: 'without doors and windows',
    level: { openings: [{ ...wide, values: { panes: 2 } }] },
  },
  {
    title: 'a door as wide for which no leaves are chosen',
    beside: 'a door with two leaves, the second one at end -1',
    level: { openings: [wide] },
  },
  having('an empty floor', emptyFloor(5)),
  { title: 'an empty floor over the loft', beside: 'an empty floor', level: emptyFloor(2) },
  {
    title: 'an empty floor over a loft with thicker walls',
    beside: 'an empty floor over the loft',
    level: emptyFloor(2),
    next: { walls: thicker(loft) },
  },
  {
    title: 'an empty basement under it',
    beside: 'an empty floor over the loft',
    level: emptyFloor(-1),
    next: { levelNumber: 0 },
  },
  { title: 'the finished plan', session: plan },
  { title: 'the finished plan in the dark', beside: 'the finished plan', session: plan, look: { isDark: true } },
  isSet('without furniture', { showFurnitures: false }),
  isSet('without materials', { showMaterials: false }),
  {
    title: 'without materials, the terrace being a room',
    beside: 'without materials',
    level: {
      plan2d: { ...ground.plan2d, showMaterials: false },
      rooms: ground.rooms.map(room => ({ ...room, type: 15 })),
    },
    session: plan,
  },
  isSet('without names', { showRoomName: false }),
  isSet('without areas', { showRoomSurface: false }),
  isSet('without annotations', { showAnnotations: false }),
  isSet('with the sizes of doors and windows', { showBayMeasures: true }),
  isSet('with the measures of the study', { showMeasures: [{ uuid: 'study', name: '', value: true }] }),
  isSet('with grey walls', { wallColor: 'grey' }),
]

// ---- What is seen of it ----

/** Beside the door, where its leaf stands when it is open, and half open: on each side, at each end. */
const leaves = [1, -1].flatMap(side =>
  [1, -1].flatMap((end): [string, P][] => {
    const { wall, at, width } = door
    // A leaf that is open by 45 degrees has its tip as far along the wall as away from it. For a
    // width of 900 that is about 636 both ways from the hinge, which puts the place some 186 past
    // the middle of the door. The place for the open leaf is 20 inside the hinge's end and 55 +
    // 540 away from the wall's line.
    const half = width * Math.SQRT1_2
    return [
      [`a leaf on side ${side} at end ${end}`, onWall(wall, at - end * (width / 2 - 20), side * (55 + width * 0.6))],
      [
        `a half-open leaf on side ${side} at end ${end}`,
        onWall(wall, at - end * (width / 2 - half), side * (55 + half)),
      ],
    ]
  }),
)
/**
 * The order of the keys is what ties `looks` and `found` to their names, as these are lists by
 * index. Things are entered under their own id, so that a finger that finds just them needs no
 * mention.
 */
const places = new Map<string, P>([
  ...[...ground.items, ...ground.openings, ...ground.walls].map(({ id }): [string, P] => [id, placeOf(id)]),
  ['living', [3600, 900]],
  ['study', [6500, 1000]],
  ['terrace', [-1300, 3800]],
  ['the ground', [3000, -700]],
  ['the handle of the sofa', [1350, 3610]],
  ['the corner b', placeOf('b')],
  ...leaves,
])

/**
 * What one drawing yields. It is carried from the browser to the test, so it holds plain numbers,
 * texts and lists.
 */
interface Seen {
  /** Texts with their places on the plan, in decimetres. */
  written: string[]
  /** The pixels at each of the `places`, and what is touched there. */
  looks: number[][]
  found: string[]
  /** How the boards of the living room run: in degrees, from the right upwards. */
  boards: number
  /** Where it would look otherwise if nothing had been drawn before, in decimetres. */
  stale: string
}

const draw = async (drawings: Drawing[]): Promise<Seen[]> =>
  page.evaluate(
    async ({ session, drawings, rooms, places }) => {
      const planner = window.openedPlanner
      const { flat, look } = planner
      // The brackets get at private members, which TypeScript allows in this form only.
      const [camera, context] = [flat['camera'], flat['context']]
      // The window itself would only tell later that it has another size.
      flat.resize(1000, 700, 1)
      const seen: Seen[] = []
      const written: string[] = []
      // Text is recorded instead of painted. The pixels compared below are therefore free of
      // letters, and a changed word shows up among the texts alone.
      context.strokeText = () => {}
      context.fillText = (text, x, y) => {
        const transform = context.getTransform()
        const at = transform.transformPoint({ x, y })
        const place = camera.toPlan([at.x, at.y]).map(mm => Math.round(mm / 100))
        // The angle comes from the transform in force when the text is written; upright text gives
        // 0 and no remark.
        const turned = Math.round((Math.atan2(transform.b, transform.a) * 180) / Math.PI)
        written.push(`${text} at ${place.join(' ')}${turned ? ` turned ${turned}°` : ''}`)
      }
      // Finds the direction of lines from how brightness changes in a square of 40 pixels.
      // Doubling the angle lets the two edges of a line, which change in opposite ways, add up
      // instead of cancelling out. Level lines change downwards only, so `across` is positive and
      // the result 0; upright ones make it negative and give 90. The result is rounded to ten
      // degrees.
      const wayOfLines = ([x, y]: P) => {
        const side = 40
        const { data } = context.getImageData(x - side / 2, y - side / 2, side, side)
        let [across, aslant] = [0, 0]
        // Steps by four bytes and reads red alone. The loop ends before the last row, which has no
        // row below it.
        for (let i = 0; i < data.length - 4 * (side + 1); i += 4) {
          const [right, down] = [data[i + 4] - data[i], data[i + 4 * side] - data[i]]
          // Leaves out the last pixel of a row, whose neighbour in the data belongs to the next
          // row.
          if ((i / 4 + 1) % side) [across, aslant] = [across + down ** 2 - right ** 2, aslant + 2 * right * down]
        }
        return Math.round((Math.atan2(aslant, across) * 90) / Math.PI / 10) * 10
      }
      // One number for each pixel, so that a single comparison covers its colour and opacity.
      const picture = () => new Uint32Array(context.getImageData(0, 0, 1000, 700).data.buffer)
      /** Without anything that is kept from one drawing to the next, other than pictures. */
      const drawAnew = () => {
        const held = flat['draughtsman']
        const Draughtsman = held.constructor as new (...args: unknown[]) => typeof held
        const { plans, coverings } = held as unknown as Record<string, unknown>
        // A new object of the same class that gets nothing from the old one but its top views,
        // plans and coverings. What it draws can't depend on earlier drawings otherwise.
        const fresh = Object.assign(new Draughtsman(planner, camera, held.topViews), { plans, coverings })
        Object.assign(flat, { draughtsman: fresh })
        flat['draw']()
        // The old one returns to its place, so that the next variant is again drawn with whatever
        // it has kept.
        Object.assign(flat, { draughtsman: held })
      }
      for (const { level, next, session: own, look: ownLook } of drawings) {
        // Starts from the look found at the beginning, so the darkness or feet of one variant
        // don't pass to the next.
        planner.look = { ...look, ...ownLook }
        const [shown, ...others] = session.doc.levels
        // The order of the spreads decides: a variant's own `rooms` win over the ones with turned
        // boards, and `doc` comes last so that `own` can't replace it. The first level is the
        // shown one, the others get `next`.
        planner.set({
          ...session,
          ...own,
          doc: { levels: [{ ...shown, rooms, ...level }, ...others.map(other => ({ ...other, ...next }))] },
        })
        planner.reframe()
        await flat.settled()
        // Drawing while the view settles has recorded texts too. They go, so that just the one
        // drawing that follows is told.
        written.length = 0
        flat['draw']()
        const spots = places.map(camera.toScreen)
        // A copy, since drawing anew records the same texts into `written` once more.
        const texts = [...written]
        const drawn = picture()
        drawAnew()
        const anew = picture()
        // The first pixel that differs, row by row, or -1 if the two agree. Index 2350 is pixel
        // 350 of row 2, as a row has 1000. The place worked out from -1 means nothing and isn't
        // used.
        const other = drawn.findIndex((pixel, i) => pixel !== anew[i])
        const place = camera.toPlan([other % 1000, Math.floor(other / 1000)]).map(mm => Math.round(mm / 100))
        seen.push({
          written: texts,
          stale: other < 0 ? '' : place.join(' '),
          looks: spots.map(([x, y]) => [...context.getImageData(Math.round(x) - 2, Math.round(y) - 2, 5, 5).data]),
          found: spots.map(([x, y]) => flat.pick(x, y)?.thing.id ?? 'nothing'),
          boards: wayOfLines(camera.toScreen([3600, 900])),
        })
      }
      return seen
    },
    { session: await untouched(), drawings, rooms, places: [...places.values()] },
  )

/** Colours that differ by less look the same. */
const least = 3
/**
 * The mean difference over all channels, opacity included. One white pixel of 25 that turns black
 * makes 3 × 255 / 100 = 7.65, which is above `least`.
 */
const apart = (one: number[], other: number[]) =>
  one.reduce((sum, value, i) => sum + Math.abs(value - other[i]), 0) / one.length

export async function drawn(): Promise<string> {
  const seen = await draw(drawings)
  const names = [...places.keys()]
  const lines = drawings.map(({ title, beside }, i) => {
    const own = seen[i]
    // A drawing without `beside` matches no title, the index is -1 and `other` is undefined. Its
    // texts are then told in full, and its finds are measured against the names of the places.
    const other = seen[drawings.findIndex(drawing => drawing.title === beside)]
    const expected = other?.found ?? names
    const without = (texts: string[], others: string[] = []) => texts.filter(text => !others.includes(text)).join(', ')
    // Parts that are empty or undefined are left out of the text below, so a drawing without any
    // of them "is the same".
    const parts = {
      'looks otherwise': other && names.filter((_, n) => apart(own.looks[n], other.looks[n]) > least).join(', '),
      'a finger finds': own.found.flatMap((id, n) => (id === expected[n] ? [] : `${id} at ${names[n]}`)).join(', '),
      'STAYS AS IT WAS BEFORE': own.stale && `at ${own.stale}`,
      'boards run at': own.boards === other?.boards ? '' : `${own.boards}°`,
      writes: without(own.written, other?.written),
      'doesn’t write': other && without(other.written, own.written),
    }
    const said = Object.entries(parts).flatMap(([part, things]) => (things ? `${part}: ${things}` : []))
    return `${title}${beside ? `, beside ${beside}` : ''}\n  ${said.join('\n  ') || 'is the same'}\n`
  })
  return [...lines, ...(await moved()), ...(await pictured())].join('')
}

/** Where fingers and the wheel lead the plan. */
async function moved(): Promise<string[]> {
  // Brings the page back to the plain plan at 1000 by 700, whatever the last variant was.
  await draw([{ title: '' }])
  return page.evaluate(() => {
    const { flat } = window.openedPlanner
    const { element } = flat
    const camera = flat['camera']
    // The browser refuses to capture a pointer that it doesn't know, and those of made-up events
    // are unknown to it.
    element.setPointerCapture = () => {}
    const touch = (type: string, ...spots: P[]) =>
      spots.forEach(([clientX, clientY], i) => {
        const finger = { pointerId: i + 1, isPrimary: !i, pointerType: 'touch', clientX, clientY }
        element.dispatchEvent(new PointerEvent(`pointer${type}`, finger))
      })
    const at: P = [400, 300]
    const tried = (title: string, work: () => void) => {
      // The camera is put back after each try, so that the tries don't add up. What is measured is
      // where the point of the plan that was under 400 300 has gone.
      const before = { x: camera.x, y: camera.y, scale: camera.scale }
      const [x, y] = camera.toPlan(at)
      work()
      // Jumps to the end of an animated flight instead of waiting for it. Without a flight this
      // changes nothing.
      Object.assign(camera, flat['flight']?.to)
      const [right, down] = camera.toScreen([x, y]).map((place, i) => Math.round(place - at[i]))
      const size = (camera.scale / before.scale).toFixed(1)
      // Lifts both fingers before the next try; one that stayed down would make its first touch a
      // second finger.
      touch('cancel', at, at)
      flat['flight'] = undefined
      Object.assign(camera, before)
      return `${title}: what was there is ${right} px farther right and ${down} px farther down, ${size} times as large\n`
    }
    // Evaluated from top to bottom. The turned screen must stay last, because `tried` puts back
    // the camera but not the size of the window.
    return [
      tried('a finger goes by 40 60', () => {
        touch('down', at)
        // At first it only tells that it doesn't tap.
        touch('move', [420, 300])
        touch('move', [460, 360])
      }),
      tried('two fingers part', () => {
        touch('down', at, [500, 300])
        // The first finger stays while the distance grows from 100 to 200 pixels.
        touch('move', at, [600, 300])
      }),
      tried('the wheel turns forward', () => {
        element.dispatchEvent(new WheelEvent('wheel', { deltaY: -200, clientX: at[0], clientY: at[1] }))
      }),
      tried('a floor is tapped twice', () => {
        for (const type of ['down', 'up', 'down', 'up']) touch(type, at)
      }),
      tried('the screen is turned upright', () => flat.resize(700, 1000, 1)),
    ]
  })
}

/** Which part of the plan is on its pictures, in decimetres. */
async function pictured(): Promise<string[]> {
  const lines: string[] = []
  // The keys are pieces of the sentence. The second plan has a picture 14 metres wide under it, to
  // tell whether that widens the part shown.
  for (const [over, level] of Object.entries({ '': {}, ' over the floor plan of a wide plot': tracing(0.5, 14) })) {
    await draw([{ title: '', session: plan, level }])
    lines.push(...(await partsPictured()).map(([title, part]) => `${title}${over} shows the plan from ${part}\n`))
  }
  return lines
}
const partsPictured = () =>
  page.evaluate(async () => {
    const { flat } = window.openedPlanner
    // A narrow, upright window, unlike the shapes of the two pictures asked for below.
    flat.resize(390, 844, 1)
    const parts = new Map<string, string>()
    const { drawn } = flat as unknown as Record<string, unknown>
    const take = async (title: string, picture: () => Promise<unknown>) => {
      // Stands in for the real drawing and notes the part asked for. Pixels divided by the scale
      // are millimetres: 400 wide at a scale of 0.04 reaches 5000 to either side, so a middle of
      // 3000 gives -20 to 80 decimetres.
      flat['drawn'] = ({ x, y, width, height, scale }) => {
        const [across, down] = [width / scale / 2, height / scale / 2]
        const [left, top, right, bottom] = [x - across, y - down, x + across, y + down].map(mm => Math.round(mm / 100))
        parts.set(title, `${left} ${top} to ${right} ${bottom}`)
        // Callers go on with what they get here, so an empty canvas is handed to them.
        return document.createElement('canvas')
      }
      await picture()
    }
    await take('the print', () => flat.print())
    await take('a wide picture', () => flat.picture({ width: 400, height: 100 }))
    await take('a high picture', () => flat.picture({ width: 100, height: 400 }))
    // Puts the real method back, as the page is used again for the next plan.
    Object.assign(flat, { drawn })
    return [...parts]
  })
