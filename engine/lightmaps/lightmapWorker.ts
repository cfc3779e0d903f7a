import { HomeLightmap, type Camera } from './HomeLightmap'
import type { Layout } from './Layout'
import type { Team } from './bakeLight'
import { bakeWorker } from './bakeTasks'
import { bringModel, type BroughtModel } from '../furniture/kinds/uploaded'
import { bringPicture, type Pixels } from '../furniture/textures/brought'
import type { ProductInfo } from '../plan/products'
import type { Level } from '../plan/types'

export type Question =
  /** Models and pictures that users brought, sent before a home that has them. */
  | { kind: 'own'; models: ReadonlyMap<string, BroughtModel>; pictures: ReadonlyMap<string, Pixels> }
  /** The home as it is shown now. The light that was baked before may be answered at once, and better ones follow. */
  | {
      kind: 'home'
      level: Level
      isInside: boolean
      /** Whether the page still has the light that was sent last. */
      isLit: boolean
      shapes: ReadonlyMap<string, ProductInfo['shape']>
      camera: Camera
    }
  | { kind: 'camera'; camera: Camera }
  /** Baking stops while the view moves, which needs all of the device. */
  | { kind: 'pause'; isPaused: boolean }

export type Answer =
  /** `level` is the id of the level that is lit. `layout` comes with the first answer of each newly baked light. */
  | ({ kind: 'light'; level: string; isInside: boolean; layout?: Layout; picture: Uint16Array<ArrayBuffer> } & Seen)
  | { kind: 'exposure'; exposure: number }

interface Seen {
  exposure: number
  surroundings: readonly number[]
  /** The exposure for a picture of each room, by the room's id. Only fine light tells it. */
  exposures?: ReadonlyMap<string, number>
  /** How strongly the shades of lamps shine. */
  glow: number
}

/** How long the work goes on before the page's questions are read (ms). */
const longest = 50

type Home = Extract<Question, { kind: 'home' }>
let home: Home | undefined
let camera: Camera
let isPaused = false
let isAtWork = false
const lights = new Map<boolean, HomeLightmap>()

/** Thrown when the plan has changed since its light was asked for. */
class Outdated extends Error {}

self.onmessage = ({ data }: MessageEvent<Question>) => {
  if (data.kind === 'own') {
    for (const own of data.models) bringModel(...own)
    for (const own of data.pictures) bringPicture(...own)
  } else if (data.kind === 'pause') isPaused = data.isPaused
  else if (data.kind === 'camera') look(data.camera)
  else {
    if (home?.level.id !== data.level.id) lights.clear()
    home = data
    camera = data.camera
    const light = lights.get(data.isInside)
    if (light) show(light, data, data.isLit ? undefined : light.layout)
    void work()
  }
}

const answer = (data: Answer, transfer: Transferable[] = []) => self.postMessage(data, { transfer })
const shapeOf =
  ({ shapes }: Pick<Home, 'shapes'>) =>
  ({ dbId }: { dbId: string }) =>
    shapes.get(dbId)

function look(from: Camera) {
  camera = from
  const light = home && lights.get(home.isInside)
  if (light) answer({ kind: 'exposure', exposure: light.exposureFrom(from) })
}

function show(light: HomeLightmap, { level, isInside }: Home, layout?: Layout) {
  const picture = light.pictureFor(level)
  const { surroundings, lampStrength: glow } = light.lighting
  const exposure = light.exposureFrom(camera)
  const exposures = isInside && light.care === 'fine' ? light.exposures() : undefined
  answer({ kind: 'light', level: level.id, isInside, layout, picture, exposure, exposures, surroundings, glow }, [
    picture.buffer,
  ])
}

async function work() {
  if (isAtWork) return
  isAtWork = true
  while (home && !isDone(home)) {
    const now = home
    await turn(now).catch((error: unknown) => {
      if (error instanceof Outdated) return
      // The page is told by this error, and ends the worker.
      reportError(error)
      throw error
    })
  }
  isAtWork = false
}

function isDone({ isInside, level, shapes }: Home) {
  const light = lights.get(isInside)
  return light?.care === 'fine' && light.isOf(level, shapeOf({ shapes })) && light.isOfHour(level)
}

async function turn(now: Home) {
  const { isInside } = now
  const known = lights.get(isInside)
  if (known?.care === 'fine' && known.isOf(now.level, shapeOf(now))) {
    const { azimuth, polarAngle } = now.level.light
    const isOfHour = ({ light }: Level) => light.azimuth === azimuth && light.polarAngle === polarAngle
    const team = teamFor(now, other => isOfHour(other.level) && known.isOf(other.level, shapeOf(other)))
    await known.turnSun(team, now.level)
    show(known, home?.isInside === isInside ? home : now)
    return
  }
  // While fine light of the home before the change is shown, a rough one would be a step back: only the fine one is
  // baked.
  for (const care of known?.care === 'fine' ? (['fine'] as const) : (['first', 'fine'] as const)) {
    const light = new HomeLightmap(now.level, isInside, shapeOf(now), care)
    await light.workOut(teamFor(now, other => light.isOf(other.level, shapeOf(other))))
    lights.set(isInside, light)
    show(light, home?.isInside === isInside ? home : now, light.layout)
  }
}

/** Does the work of all threads by itself, and reads new questions now and then. */
function teamFor({ isInside }: Home, isStillFor: (other: Home) => boolean): Team {
  const thread = bakeWorker()
  let heardAt = performance.now()
  let checked = home
  const rest = async () => {
    do await new Promise(resolve => setTimeout(resolve, isPaused ? longest : 0))
    while (isPaused)
    heardAt = performance.now()
    if (home === checked) return
    checked = home
    if (home && (home.isInside !== isInside || !isStillFor(home))) throw new Outdated()
  }
  return {
    all: async task => thread(task),
    async share(tasks) {
      for (const task of tasks) {
        thread(task)
        if (performance.now() - heardAt > longest) await rest()
      }
    },
  }
}
