import type { Packed } from './packed'
import { raysCode } from './raysCode'

export interface Rays {
  /** The first triangle in the way, -1 for none. */
  first(ox: number, oy: number, oz: number, dx: number, dy: number, dz: number): number
  /** How much light comes through on the way: 0 behind solid things, less than 1 behind glass. */
  open(ox: number, oy: number, oz: number, dx: number, dy: number, dz: number, far: number): number
  /** The details of the hit that `first` found: its distance, and its place on the triangle. */
  met: Float32Array
}

const known = new WeakMap<Packed, Rays>()

/** Rays through a scene. Each thread has its own. */
export function raysIn(scene: Packed): Rays {
  const rays = known.get(scene) ?? begin(scene)
  known.set(scene, rays)
  return rays
}

function begin({ tree, blocksAt, looks, materials }: Packed): Rays {
  // The compiled code keeps its notes in front, see rays.as.ts.
  const start = 65536
  const opacitiesAt = start + tree.length * 4
  const memory = new WebAssembly.Memory({ initial: Math.ceil((opacitiesAt + looks.length * 4) / 65536) })
  new Float32Array(memory.buffer, start).set(tree)
  const opacities = new Float32Array(memory.buffer, opacitiesAt)
  // Light passes freely through a surface that throws no shadow.
  looks.forEach((look, t) => {
    opacities[t] = materials[look].castsShadow ? materials[look].opacity : 0
  })
  const code = new WebAssembly.Module(raysCode())
  const { exports } = new WebAssembly.Instance(code, { env: { memory } })
  const { place, first, open } = exports as unknown as Compiled
  place(start, start + blocksAt * 4, opacitiesAt)
  return { first, open, met: new Float32Array(memory.buffer, 0, 3) }
}

interface Compiled extends Pick<Rays, 'first' | 'open'> {
  place(boxes: number, blocks: number, opacities: number): void
}
