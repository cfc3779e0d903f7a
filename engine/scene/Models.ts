/*
 * Turns shapes into geometries and keeps them by key, so that things with the same key share one.
 * Close up, a shape has a geometry and a surfacing for each part; from afar its opaque parts are
 * merged into one geometry with vertex colours, from which the roughest form is derived. Each form
 * is built when it is first asked for. The geometries belong to the cache, which frees them in
 * `keep` or `dispose`, so users must not dispose of them.
 */
import { BufferAttribute, BufferGeometry } from 'three'

import type { Surfaces, Surfacing } from './Surfaces'
import { coarser } from './coarser'
import { build } from '../furniture/kinds'
import { boxOf } from '../furniture/plainBox'
import type { LightSource, Part, ShapeValues } from '../furniture/types'
import { closing } from '../plan/built/sight'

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
  private readonly far = new Map<string, { geometry: BufferGeometry; speck?: BufferGeometry }>()

  constructor(private readonly surfaces: Surfaces) {}

  /**
   * The key must stand for kind and values alike: once a model is stored under it, the given shape
   * isn't looked at again.
   */
  nearOf(key: string, shape: Shape, detail: 'planner' | 'photo' = 'planner'): NearModel {
    const own = `${detail} ${key}`
    // Both details of one shape can be cached side by side, as "planner k" and "photo k".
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

  /** The roughest form, for a few pixels. */
  speckOf(key: string, shape: Shape): BufferGeometry {
    const model = this.farModel(key, shape)
    // Made from the far geometry, and at most once as long as that one is cached.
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

  /** Frees shapes that nothing uses any more: while a finger resizes a thing, each size is a shape of its own. */
  keep(used: ReadonlySet<string>) {
    // Lets leftovers pile up before it cleans: with 50 shapes in use, nothing is freed below 200
    // far models. Beyond that, geometries of keys missing from `used` are disposed of, so it must
    // name all that still show.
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
    for (const { parts } of this.near.values()) for (const { geometry } of parts) geometry.dispose()
    for (const { geometry, speck } of this.far.values()) {
      geometry.dispose()
      speck?.dispose()
    }
  }

  private simple(parts: Part[]): BufferGeometry {
    // See-through parts are left out, because the merged geometry has colours but no opacity.
    const solid = parts.filter(p => p.material.opacity === 1)
    const count = solid.reduce((sum, p) => sum + p.positions.length / 3, 0)
    const positions = new Float32Array(count * 3)
    const normals = new Float32Array(count * 3)
    const colors = new Float32Array(count * 3)
    const indices: number[] = []
    // Counts the corners already written. After a part with 24 corners, index 0 of the next part
    // becomes 24.
    let at = 0
    for (const part of solid) {
      positions.set(part.positions, at * 3)
      normals.set(part.normals, at * 3)
      const color = this.surfaces.colorOf(part.material)
      for (let i = 0; i < part.positions.length / 3; i++) color.toArray(colors, (at + i) * 3)
      for (const index of part.indices) indices.push(index + at)
      at += part.positions.length / 3
    }
    const geometry = new BufferGeometry()
    geometry.setAttribute('position', new BufferAttribute(positions, 3))
    geometry.setAttribute('normal', new BufferAttribute(normals, 3))
    geometry.setAttribute('color', new BufferAttribute(colors, 3))
    // Given a plain array, three.js picks 16 or 32 bits for the indices by their size.
    geometry.setIndex(indices)
    return geometry
  }
}

/**
 * Deleting the current entry while a Map is being iterated is allowed, and `keep` relies on that.
 */
function discard(from: Map<string, unknown>, key: string, geometries: BufferGeometry[]) {
  for (const geometry of geometries) geometry.dispose()
  from.delete(key)
}

/**
 * Boxes look the same at any detail, since `boxOf` gets just the values.
 */
const built = (shape: Shape, detail: 'far' | 'planner' | 'photo') =>
  shape.kind === 'box' ? boxOf(shape.values) : build(shape, detail)

/**
 * The attributes wrap the part's own arrays without a copy, so those must not be changed
 * afterwards.
 */
function geometryOf({ positions, normals, uvs, indices }: Part): BufferGeometry {
  const geometry = new BufferGeometry()
  geometry.setAttribute('position', new BufferAttribute(positions, 3))
  geometry.setAttribute('normal', new BufferAttribute(normals, 3))
  geometry.setAttribute('uv', new BufferAttribute(uvs, 2))
  geometry.setIndex(new BufferAttribute(indices, 1))
  return geometry
}
