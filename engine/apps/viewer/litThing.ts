import { refined } from './refined'
import { type Places, lit } from '../../furniture/light/lamps'
import { type Sitting, sittingOf } from '../../furniture/light/studio'
import { gather } from '../../furniture/light/triangles'
import { isPainted, texture } from '../../furniture/textures/textures'
import type { Part, Standing, Texture } from '../../furniture/types'

/** Four numbers for each corner: the light that reaches it, in three colours, and how open it lies. */
export type LitPart = Part & { light: Float32Array }
export interface LitThing {
  parts: LitPart[]
  place: Standing
  sitting: Omit<Sitting, 'ground'>
  shadow?: Shadow
  /** Textures by name. Pictures that users brought are added by `Lighting`. */
  textures: Record<string, Texture>
}
/** A square picture that darkens the ground, and where its corners lie. */
export interface Shadow {
  side: number
  pixels: Uint8Array
  corners: Float32Array
}

export interface Fineness {
  /** In how many steps light changes across the thing's largest side. */
  steps: number
  /** Pixels of the shadow's side. */
  shadow: number
  /** Pixels of the side of what each lamp sees. */
  lampShadow: number
  /** Pixels of a texture's side. */
  texture: number
}

/**
 * A thing in the light of its portrait. Where the many lamps reach it is worked out once and kept in its corners: then
 * it turns as fast as if it were not lit at all.
 */
export function litThing(parts: readonly Part[], place: Standing, fineness: Fineness): LitThing {
  const { ground, ...sitting } = sittingOf(parts, place, 1)
  const reach = Math.max(...sitting.high.map((value, axis) => value - sitting.low[axis]))
  const fine = parts.map(part => refined(part, reach / fineness.steps))
  const grid = ground && gridOn(ground, sitting, reach, fineness.shadow)
  const places = joined([...fine.map(placesOf), ...(grid ? [grid] : [])])
  // The unrefined parts throw the same shadows and are faster.
  const light = lit(gather([{ parts }]), places, sitting.studio, fineness.lampShadow)
  let taken = 0
  const take = (places: number) => light.slice(taken, (taken += places * 4))
  const names = new Set(parts.flatMap(({ material }) => material.texture ?? []))
  return {
    parts: fine.map(part => ({ ...part, light: take(part.positions.length / 3) })),
    place,
    sitting,
    shadow: grid && shadowOf(grid, take(grid.count), fineness.shadow),
    textures: Object.fromEntries([...names].filter(isPainted).map(name => [name, texture(name, fineness.texture)])),
  }
}

// ---- Where light is asked for ----

const placesOf = ({ positions, normals, material: { thin } }: Part): Places => {
  const count = positions.length / 3
  return { count, at: positions, facing: normals, isThin: new Uint8Array(count).fill(thin ? 1 : 0) }
}

function joined(all: readonly Places[]): Places {
  const count = all.reduce((sum, places) => sum + places.count, 0)
  const together = {
    count,
    at: new Float32Array(count * 3),
    facing: new Float32Array(count * 3),
    isThin: new Uint8Array(count),
  }
  let from = 0
  for (const places of all) {
    together.at.set(places.at, from * 3)
    together.facing.set(places.facing, from * 3)
    together.isThin.set(places.isThin, from)
    from += places.count
  }
  return together
}

// ---- The shadow ----

/** How far the shadow's picture reaches from the middle, in sizes of the thing. */
const SPREAD = 1.8

/** Places on the ground around the thing, row by row. */
function gridOn(
  { at, normal }: NonNullable<Sitting['ground']>,
  { low, high }: Pick<Sitting, 'low' | 'high'>,
  reach: number,
  side: number,
): Places {
  const isFloor = normal[1] === 1
  const middle = [(low[0] + high[0]) / 2, isFloor ? (low[2] + high[2]) / 2 : (low[1] + high[1]) / 2]
  const count = side * side
  const away = (i: number) => (((i + 0.5) / side) * 2 - 1) * SPREAD * reach
  const points = Array.from({ length: count }, (_, i) =>
    at(middle[0] + away(i % side), middle[1] + away(Math.floor(i / side))),
  )
  return {
    count,
    at: Float32Array.from(points.flat()),
    facing: Float32Array.from({ length: count * 3 }, (_, i) => normal[i % 3]),
    isThin: new Uint8Array(count),
  }
}

function shadowOf({ at }: Places, light: Float32Array, side: number): Shadow {
  const pixels = new Uint8Array(side * side * 4)
  for (let i = 0; i < side * side; i++) {
    const [x, y] = [i % side, Math.floor(i / side)].map(n => (2 * n + 1) / side - 1)
    // The shadow fades out before its picture ends, so that no edge shows.
    const fading = Math.min(1, Math.max(0, (Math.hypot(x, y) - 0.7) / 0.28))
    for (let k = 0; k < 3; k++) {
      const shade = Math.min(1, Math.max(0.08, light[i * 4 + k]) ** (1 / 2.2))
      pixels[i * 4 + k] = 255 * (shade + (1 - shade) * fading)
    }
    pixels[i * 4 + 3] = 255
  }
  const corners = [0, side - 1, side * side - 1, side * (side - 1)]
  return {
    side,
    pixels,
    corners: Float32Array.from(corners.flatMap(corner => [...at.subarray(corner * 3, corner * 3 + 3)])),
  }
}
