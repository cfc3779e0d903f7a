/*
 * Sends made-up pointer, wheel and key events to the solid view and puts into words how the camera
 * moved and where a dragged thing went. One long call in the page first tries each gesture from
 * three viewpoints, then selects each thing on the plan, enters a solid view and drags it there.
 * It returns bare viewpoints and finished lines; outside the page, movedIn() turns the viewpoints
 * into words, and gestures with the same result are joined. Time is set by hand throughout, so the
 * result doesn't hang on the speed of the machine.
 */
import { thingOf } from './home'
import type { SelectionToolbarData } from '../../../app/services/planner/vocabulary'
import type { Level, Viewpoint } from '../../plan/types'
import { page } from '../testing'

/** What fingers, wheel and keys do in 3D, and how a thing shows there that was selected on the plan, in hands.txt. */

/** From where to where each finger goes. */
const fingers: Record<string, [x: number, y: number, toX: number, toY: number][]> = {
  'a finger goes right': [[150, 420, 230, 420]],
  'a finger goes down': [[195, 400, 195, 480]],
  'two fingers go right': [
    [150, 420, 190, 420],
    [220, 420, 260, 420],
  ],
  'two fingers go down': [
    [150, 420, 150, 460],
    [220, 420, 220, 460],
  ],
  'two fingers part': [
    [160, 420, 130, 420],
    [230, 420, 260, 420],
  ],
  'two fingers take hold beside the plan and part': [
    [10, 790, 10, 420],
    [60, 790, 380, 420],
  ],
  'two fingers turn clockwise': [
    [150, 420, 165, 390],
    [240, 420, 225, 450],
  ],
}
const keys = ['ArrowUp', 'KeyW', 'ArrowDown', 'KeyS', 'KeyA', 'KeyD', 'ArrowLeft', 'KeyQ', 'ArrowRight', 'KeyE']
const things = ['sofa', 'television', 'mirror', 'patioDoor']

/**
 * The data of two kinds of messages in one type: the first field is read from "PlannerReframer",
 * the second from "selection".
 */
interface Told {
  shouldDisplayReframer: boolean
  selection: { selectionToolbarData: SelectionToolbarData }
}

export async function hands(): Promise<string> {
  // The function runs in the page and can't see this module's constants, so they are handed over
  // as its argument.
  const { moved, shown } = await page.evaluate(
    ({ fingers, keys, things }) => {
      const planner = window.openedPlanner
      const { messages } = window as unknown as { messages: { event?: string; data?: Told }[] }
      const scene = planner.solid()
      const { eye, finder, frames, house } = scene.parts
      const canvas = scene.element.querySelector('canvas') as HTMLCanvasElement
      // The browser knows no active pointer for a made-up event, and the real method would throw
      // for its id.
      canvas.setPointerCapture = () => {}
      let time = 0
      // All fingers go the same part of their way at once, from 0 at the start to 1 at the end: a
      // fifth of the way from 150 to 230 is 166.
      const touch = (type: 'down' | 'move' | 'up', ways: (typeof fingers)[string], part: number) =>
        ways.forEach(([x, y, toX, toY], i) => {
          const [clientX, clientY] = [x + (toX - x) * part, y + (toY - y) * part]
          const own = { pointerId: i + 1, isPrimary: !i, pointerType: 'touch', clientX, clientY }
          // An event's own time can't be given to its constructor, so a property on the object
          // itself covers the inherited one.
          const event = new PointerEvent(`pointer${type}`, own)
          // As fast as a hand, however busy the machine is.
          Object.defineProperty(event, 'timeStamp', { value: time })
          canvas.dispatchEvent(event)
        })
      const follow = (ways: (typeof fingers)[string], moves: number) => {
        // A second between gestures keeps a new one apart from the last. The moves then share 80
        // ms: five take 16 ms each, four take 20 ms.
        time += 1000
        touch('down', ways, 0)
        for (let move = 1; move <= moves; move++) {
          time += 80 / moves
          touch('move', ways, move / moves)
        }
      }
      // The clock stands still between the last move and the lift, so the fingers leave at full
      // speed instead of resting first.
      const letGo = (ways: (typeof fingers)[string]) => touch('up', ways, 1)

      const moved: { how: string; where: string; views: Viewpoint[]; isLost: boolean }[] = []
      const views = {
        'in space': () => planner.switchView(1),
        'from straight above': () => planner.switchView(0, true),
        'at eye height': () => {
          planner.switchView(2)
          void eye.goTo({ eye: { x: 2700, y: 1500, z: 1550 }, sight: { x: 2700, y: 3500, z: 1350 } }, 0)
        },
      }
      for (const [where, enter] of Object.entries(views)) {
        enter()
        eye.hurry()
        const first = eye.viewpoint()
        // Notes the viewpoint after each step and then returns to the first one, so that no
        // gesture starts where another ended. With two steps, the second tells what happens once
        // the fingers are gone.
        const tried = (how: string, ...steps: (() => void)[]) => {
          const views = steps.map(step => {
            step()
            eye.advance(0, 0)
            planner.cameraChanged()
            return eye.viewpoint()
          })
          const told = messages.findLast(({ event }) => event === 'PlannerReframer')
          moved.push({ how, where, views: [first, ...views], isLost: !!told?.data?.shouldDisplayReframer })
          void eye.goTo(first, 0)
        }
        for (const [how, ways] of Object.entries(fingers))
          tried(
            how,
            () => follow(ways, 5),
            () => {
              letGo(ways)
              // One second in sixty frames, in which the camera can run on after the lift.
              for (let frame = 0; frame < 60; frame++) eye.advance(1 / 60, 0)
            },
          )
        tried('the wheel turns forward', () =>
          canvas.dispatchEvent(new WheelEvent('wheel', { deltaY: -200, clientX: 195, clientY: 420 })),
        )
        for (const code of keys)
          tried(code, () => {
            dispatchEvent(new KeyboardEvent('keydown', { code }))
            // Half a second passes while the key is down; the press alone would leave no time to
            // move in.
            for (const part of frames['parts']) part.advance?.(0.5, 0)
            dispatchEvent(new KeyboardEvent('keyup', { code }))
          })
        // No keyup follows here. If the key still counted as held after the blur, the half second
        // would show up as a way gone.
        tried('KeyW is down while another window comes to the front', () => {
          dispatchEvent(new KeyboardEvent('keydown', { code: 'KeyW' }))
          dispatchEvent(new Event('blur'))
          for (const part of frames['parts']) part.advance?.(0.5, 0)
        })
        if (eye.mode === 'walk')
          tried('two quick taps on the floor', () => {
            for (const tap of [[[150, 640, 150, 640]], [[150, 640, 150, 640]]] as (typeof fingers)[string][]) {
              // Only 60 ms lie between the taps, and each goes down and up at the same moment in
              // the same place.
              time += 60
              touch('down', tap, 0)
              letGo(tap)
            }
            eye.hurry()
          })
      }

      // Kept as the starting point for all that follows: putting it back undoes an earlier drag,
      // while the camera is taken from the planner as it is now.
      const { session } = planner
      const shown: string[] = []
      for (const [where, mode] of [
        ['in space', 1],
        ['at eye height', 2],
      ] as const)
        for (const thing of things) {
          // The thing is selected on the plan and the view changed afterwards, so the camera is
          // where the change of view brings it for that selection.
          planner.switchView(0)
          planner.set({ ...session, camera: planner.session.camera, selection: [thing] })
          planner.switchView(mode)
          eye.hurry()
          house.lookFrom(eye)
          const { x, y, z } = eye.viewpoint().eye
          // Now the app hears where its bar goes.
          planner.select([thing])
          const told = messages.findLast(({ event }) => event === 'selection')
          // Without data for the bar, the ratio of -1 gives a negative place, which stands out in
          // the record.
          const { pointRatio = { x: -1, y: -1 }, direction } = told?.data?.selection.selectionToolbarData ?? {}
          const bar = [pointRatio.x * eye.size.width, pointRatio.y * eye.size.height]
          const { min, max } = house.boxOf(thing) ?? house.bounds
          // Half the sum is the middle, and times 1000 makes millimetres of metres, hence 500.
          // Heights from 0 to 0.8 give 400. The house has its height in y and the plan in z, so
          // the two change places below.
          const middle = min.clone().add(max).multiplyScalar(500)
          const at = finder.onScreen({ x: middle.x, y: middle.z, z: middle.y }) ?? [0, 0]
          const placeOf = ({ items, openings }: Level) => {
            const item = items.find(({ id }) => id === thing.id)
            // An item gives three numbers, an opening just one, its place along the wall; the
            // shift after a drag has as many.
            return item ? [item.pos.x, item.pos.y, item.pos.z] : openings.flatMap(o => (o.id === thing.id ? o.at : []))
          }
          const rounded = (numbers: readonly number[]) => numbers.map(Math.round).join(' ')
          const before = placeOf(planner.level)
          const dragged = (right: number, down: number) => {
            // Each drag starts from the same plan. Otherwise the one upwards would begin where the
            // one to the right had left the thing, and `before` would no longer fit.
            planner.set({ ...session, camera: planner.session.camera, selection: [thing] })
            const way: (typeof fingers)[string] = [[at[0], at[1], at[0] + right, at[1] + down]]
            follow(way, 4)
            letGo(way)
            return rounded(placeOf(planner.level).map((now, i) => now - before[i]))
          }
          shown.push(
            `${thing.id} selected, ${where}: seen from ${rounded([x / 100, y / 100, z / 100])} dm at ${rounded(at)}, its bar ${direction === 'column' ? 'below' : 'above'} ${rounded(bar)}; dragged right and a little down ${dragged(50, 20)}, up ${dragged(0, -32)}\n`,
          )
        }
      // Takes back the last drag and leaves nothing selected.
      planner.set({ ...session, selection: [] })
      return { moved, shown }
    },
    { fingers, keys, things: things.map(thingOf) },
  )
  // Keyed by the result, which includes the starting view, so ways are named together only if they
  // do the same from the same place.
  const lines = new Map<string, string[]>()
  for (const { how, where, views, isLost } of moved) {
    // A way with one step has no viewpoint after the lift; the held one stands in, so nothing is
    // said of running on.
    const [first, held, after = held] = views
    const runsOn = movedIn(held, after)
    const result = `${where}: ${movedIn(first, held) || 'nothing'}${runsOn && `; then runs on ${runsOn}`}${isLost ? '; the app offers to lead back' : ''}`
    lines.set(result, [...(lines.get(result) ?? []), how])
  }
  return [...[...lines].map(([result, ways]) => `${ways.join(', ')}, ${result}\n`), ...shown].join('')
}

/** How the camera has moved, for somebody who holds it. */
function movedIn(was: Viewpoint, is: Viewpoint): string {
  // Both angles come from the line between eye and sight: heading in the plane of the floor, pitch
  // as the rise against the level distance.
  const [before, after] = [was, is].map(({ eye, sight }) => {
    const [x, y, z] = [sight.x - eye.x, sight.y - eye.y, sight.z - eye.z]
    return { heading: Math.atan2(y, x), pitch: Math.atan2(z, Math.hypot(x, y)) }
  })
  const [x, y] = [is.eye.x - was.eye.x, is.eye.y - was.eye.y]
  // The way is split along the old line of sight and across it. At a heading of 90° these are 0
  // and 1, so 500 mm along y are 50 cm forward, and -500 mm along x are 50 cm to the right.
  const [ahead, aside] = [Math.cos(before.heading), Math.sin(before.heading)]
  const turn = after.heading - before.heading
  const inDegrees = (angle: number) => (angle * 180) / Math.PI
  const amounts: [number, string, more: string, less: string][] = [
    [(x * ahead + y * aside) / 10, 'cm', 'forward', 'back'],
    [(y * ahead - x * aside) / 10, 'cm', 'right', 'left'],
    [(is.eye.z - was.eye.z) / 10, 'cm', 'up', 'down'],
    [inDegrees(Math.atan2(Math.sin(turn), Math.cos(turn))), '°', 'turned right', 'turned left'],
    [inDegrees(after.pitch - before.pitch), '°', 'tilted up', 'tilted down'],
  ]
  // Rounding comes before the choice, so that 4 mm count as 0 cm and are left out. Turns were
  // brought between -180° and 180° above: from 170° to -170° is 20° to the right, not 340° to the
  // left.
  return amounts
    .map(([amount, unit, more, less]) => ({ size: Math.abs(Math.round(amount)), unit, way: amount > 0 ? more : less }))
    .flatMap(({ size, unit, way }) => (size ? `${size} ${unit} ${way}` : []))
    .join(', ')
}
