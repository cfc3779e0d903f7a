/*
 * Builds and caches the geometry of shapes at several levels: near models with a part for each
 * material, a far form merged into one coloured geometry, and a coarser speck derived from the far
 * form. Callers supply the key, and things with equal keys get the same geometry back. The caches
 * own that geometry, so callers must not dispose it; keep clears out keys no longer in use, and
 * dispose releases the rest.
 */
import { BufferAttribute, BufferGeometry } from 'three'

import type { Surfaces, Surfacing } from './Surfaces'
import { coarser } from './coarser'
import { closing } from './sight'
import { build } from '../../furniture/kinds'
import type { Built, LightSource, Part, ShapeValues } from '../../furniture/types'

export interface Shape {
  kind: string
  values: ShapeValues
}

/** One shape in full, a part for each material. */
export interface NearModel {
  parts: { geometry: BufferGeometry; surfacing: Surfacing; isSolid: boolean }[]
  triangles: number
  lights: LightSource[]
}

/** What shapes look like, built once for all things that share them. */
export class Models {
  private readonly near = new Map<string, NearModel>()
  /**
   * The speck is made only when first asked for, and goes together with its far form.
   */
  private readonly far = new Map<string, { geometry: BufferGeometry; speck?: BufferGeometry }>()

  constructor(private readonly surfaces: Surfaces) {}

  nearOf(key: string, shape: Shape, detail: 'planner' | 'photo' = 'planner'): NearModel {
    // Planner and photo models of one key live side by side. The detail must stay free of spaces,
    // because keep cuts at the first one to get the key back. The shape is not compared, so a key
    // must stand for one shape only.
    const own = `${detail} ${key}`
    let model = this.near.get(own)
    if (!model) {
      const { parts, lights } = built(shape, detail)
      model = {
        lights,
        triangles: parts.reduce((sum, part) => sum + part.indices.length / 3, 0),
        parts: parts.map(part => ({
          geometry: geometryOf(part),
          surfacing: this.surfaces.of(part.material, closing.has(shape.kind) ? 'closing' : 'thing'),
          isSolid: part.material.opacity === 1 && !part.material.glow,
        })),
      }
      this.near.set(own, model)
    }
    return model
  }

  /** All parts in one, coloured by vertex. */
  farOf(key: string, shape: Shape): BufferGeometry {
    return this.farModel(key, shape).geometry
  }

  /** For a few pixels. */
  speckOf(key: string, shape: Shape): BufferGeometry {
    const model = this.farModel(key, shape)
    model.speck ??= coarser(model.geometry)
    return model.speck
  }

  private farModel(key: string, shape: Shape) {
    let model = this.far.get(key)
    if (!model) {
      model = { geometry: this.simple(built(shape, 'far').parts) }
      this.far.set(key, model)
    }
    return model
  }

  /** While a finger resizes a thing, each size is a shape of its own: what nobody uses any more goes. */
  keep(used: ReadonlySet<string>) {
    // Waits until unused entries pile up: with 40 keys in use, nothing goes before there are 180
    // far forms. Near models are not counted, but are cleared in the same pass.
    if (this.far.size < used.size * 2 + 100) return
    for (const [key, { geometry, speck }] of this.far)
      if (!used.has(key)) discard(this.far, key, speck ? [geometry, speck] : [geometry])
    for (const [key, { parts }] of this.near)
      if (!used.has(key.slice(key.indexOf(' ') + 1)))
        discard(
          this.near,
          key,
          parts.map(p => p.geometry),
        )
  }

  dispose() {
    // The maps keep their entries, so this is meant as the last call.
    for (const { parts } of this.near.values()) for (const { geometry } of parts) geometry.dispose()
    for (const { geometry, speck } of this.far.values()) {
      geometry.dispose()
      speck?.dispose()
    }
  }

  private simple(parts: Part[]): BufferGeometry {
    // See-through parts are left out; if nothing is opaque, the result is a geometry without
    // vertices.
    const solid = parts.filter(p => p.material.opacity === 1)
    const count = solid.reduce((sum, p) => sum + p.positions.length / 3, 0)
    const positions = new Float32Array(count * 3)
    const normals = new Float32Array(count * 3)
    const colors = new Float32Array(count * 3)
    const indices: number[] = []
    let at = 0
    for (const part of solid) {
      positions.set(part.positions, at * 3)
      normals.set(part.normals, at * 3)
      const color = this.surfaces.colorOf(part.material)
      for (let i = 0; i < part.positions.length / 3; i++) color.toArray(colors, (at + i) * 3)
      // Shifts each index by the vertices already written: after 24 of them, index 3 becomes 27.
      for (const index of part.indices) indices.push(index + at)
      at += part.positions.length / 3
    }
    const geometry = new BufferGeometry()
    geometry.setAttribute('position', new BufferAttribute(positions, 3))
    geometry.setAttribute('normal', new BufferAttribute(normals, 3))
    geometry.setAttribute('color', new BufferAttribute(colors, 3))
    // Given a plain array, three.js picks 16 or 32 bit indices by the largest value.
    geometry.setIndex(indices)
    return geometry
  }
}

function discard(from: Map<string, unknown>, key: string, geometries: BufferGeometry[]) {
  // Dropping the reference alone would not free the buffers on the graphics card.
  for (const geometry of geometries) geometry.dispose()
  from.delete(key)
}

const built = (shape: Shape, detail: 'far' | 'planner' | 'photo') =>
  shape.kind === 'box' ? boxOf(shape.values) : build(shape, detail)

function geometryOf({ positions, normals, uvs, indices }: Part): BufferGeometry {
  const geometry = new BufferGeometry()
  // The attribute keeps the given array without copying it, so the part's arrays must not be
  // changed afterwards.
  geometry.setAttribute('position', new BufferAttribute(positions, 3))
  geometry.setAttribute('normal', new BufferAttribute(normals, 3))
  geometry.setAttribute('uv', new BufferAttribute(uvs, 2))
  geometry.setIndex(new BufferAttribute(indices, 1))
  return geometry
}

/** Stands for a product that is still on its way, or that the user wants to see as a box. */
export function boxOf({ width, depth, height }: ShapeValues): Built {
  // Half sizes in metres, in scene order: height is in the middle because y points up.
  const half = [Number(width) / 2000, Number(height) / 2000, Number(depth) / 2000]
  const positions: number[] = []
  const normals: number[] = []
  const indices: number[] = []
  for (const axis of [0, 1, 2]) {
    for (const way of [-1, 1]) {
      const first = positions.length / 3
      for (const [i, j] of [
        [-1, -1],
        [1, -1],
        [1, 1],
        [-1, 1],
      ]) {
        const p = [0, 0, 0]
        p[axis] = way
        // Mirrors the corners for the side that faces the other way, which keeps its triangles
        // facing outwards.
        p[(axis + 1) % 3] = i * way
        p[(axis + 2) % 3] = j
        // Adding 1 puts the base on the floor: a height of 750 runs from 0 to 0.75, while a width
        // of 800 runs from -0.4 to 0.4.
        positions.push(p[0] * half[0], (p[1] + 1) * half[1], p[2] * half[2])
        normals.push(...[0, 1, 2].map(k => (k === axis ? way : 0)))
      }
      indices.push(first, first + 1, first + 2, first, first + 2, first + 3)
    }
  }
  // Opaque and without glow, so the box counts as solid in near models and is kept in the far
  // form.
  const material = {
    key: 'box',
    color: 0xc9c5be,
    relief: 0,
    roughness: 0.9,
    metalness: 0,
    sheen: 0,
    thin: 0,
    opacity: 1,
    glow: 0,
  }
  return {
    lights: [],
    parts: [
      {
        positions: new Float32Array(positions),
        normals: new Float32Array(normals),
        uvs: new Float32Array((positions.length / 3) * 2),
        indices: new Uint32Array(indices),
        material,
      },
    ],
  }
}
