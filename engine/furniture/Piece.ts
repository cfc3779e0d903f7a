/*
 * Collects the meshes of one thing by material and merges them into flat arrays. The shape methods
 * make a mesh at the piece's level of detail and hand it to `add`, which textures it, places it
 * and files it under the key of its material. `lay` and `fit` work on what has been gathered up to
 * then, so their position among the calls decides what they affect. `built` comes last and turns
 * each material's meshes into one part, with the lights beside them.
 */
import { material } from './materials'
import { block, cushion } from './shapes/blocks'
import { laid } from './shapes/cloth'
import { placed, withTexture, type Axis, type Mesh, type Point } from './shapes/mesh'
import { heightsOf } from './shapes/settle'
import { cylinder, ring, tube, turned } from './shapes/turned'
import type { Built, Detail, Finish, LightSource, Material, Part } from './types'

/**
 * Without a grain `add` takes x, while `turned`, `cylinder` and `tube` take y and `block` goes by
 * its sizes.
 */
export interface Placing {
  turn?: Point
  grain?: Axis
}

/** A thing while it is put together. Everything stands on the middle of its underside; `at` is where that goes. */
export class Piece {
  /**
   * By the key of the material, so a finish given by name and the same one given as a material end
   * in one part.
   */
  private readonly meshes = new Map<string, { material: Material; list: Required<Mesh>[] }>()
  private readonly lights: LightSource[] = []
  /**
   * Meshes added so far. It shifts the texture: 0, 0.377, 0.754 and so on, with the seventh back
   * at 0.362, so the order of the calls shows in the look.
   */
  private count = 0

  constructor(
    readonly detail: Detail,
    /** Colour of its light, if it has any. */
    private readonly bulb: number,
  ) {}

  /** Small things that only a photograph shows. */
  get fine() {
    return this.detail === 'photo'
  }
  get far() {
    return this.detail === 'far'
  }

  add(
    finish: Finish | Material,
    mesh: Mesh,
    at: Point = [0, 0, 0],
    { turn = [0, 0, 0], grain = 'x' }: Placing = {},
  ): this {
    const look = typeof finish === 'string' ? material(finish) : finish
    // each board gets its own part of the wood, or neighbours would repeat each other
    const textured = withTexture(mesh, grain, (this.count++ * 0.377) % 1.9)
    const group = this.meshes.get(look.key) ?? { material: look, list: [] }
    // A mesh without texture coordinates gets an empty list; its places in the part's `uvs` then
    // stay 0.
    group.list.push({ ...placed(textured, at, turn), uvs: textured.uvs ?? [] })
    this.meshes.set(look.key, group)
    return this
  }

  block(
    finish: Finish | Material,
    [w, h, d]: Point,
    at: Point,
    { r, ...placing }: Placing & { r?: number } = {},
  ): this {
    // The grain follows the longest side: 0.05 × 0.7 × 0.05 gives y, 0.8 × 0.02 × 0.3 gives x. A
    // grain given by the caller wins, as it is spread last.
    return this.add(finish, block(this.detail, w, h, d, r), at, {
      grain: h > w && h > d ? 'y' : d > w ? 'z' : 'x',
      ...placing,
    })
  }
  cushion(
    finish: Finish,
    [w, h, d]: Point,
    at: Point,
    { turn, ...stuffing }: Placing & Parameters<typeof cushion>[4] = {},
  ): this {
    return this.add(finish, cushion(this.detail, w, h, d, stuffing), at, { turn })
  }
  turned(
    finish: Finish | Material,
    profile: [number, number][],
    at: Point = [0, 0, 0],
    { curved, sides, ...placing }: Placing & { curved?: boolean; sides?: number } = {},
  ): this {
    // Looked up here already, because the shape depends on whether one can see through the
    // material.
    const look = typeof finish === 'string' ? material(finish) : finish
    const isSolid = !look.thin && look.opacity === 1
    return this.add(look, turned(this.detail, profile, { curved, sides, isSolid }), at, { grain: 'y', ...placing })
  }
  cylinder(
    finish: Finish | Material,
    [bottom, top, height]: Point,
    at: Point = [0, 0, 0],
    { sides, ...placing }: Placing & { sides?: number } = {},
  ): this {
    return this.add(finish, cylinder(this.detail, bottom, top, height, sides), at, { grain: 'y', ...placing })
  }
  tube(
    finish: Finish | Material,
    points: Point[],
    r: number | [number, number],
    at: Point = [0, 0, 0],
    { turn, grain = 'y', ...shape }: Placing & { sides?: number; steps?: number } = {},
  ): this {
    return this.add(
      finish,
      tube(this.detail, points, r, {
        ...(shape.sides ? { sides: shape.sides } : {}),
        ...(shape.steps ? { steps: shape.steps } : {}),
      }),
      at,
      { turn, grain },
    )
  }

  /** Cloth that falls onto all that is there so far. */
  lay(finish: Finish, laying: Parameters<typeof laid>[2]): this {
    // Only what was added before counts; a later mesh is not under the cloth.
    const meshes = [...this.meshes.values()].flatMap(({ list }) => list)
    return this.add(finish, laid(this.detail, heightsOf(meshes, this.fine ? 0.015 : 0.04), laying))
  }

  /**
   * Stretches all that is there so far to these sizes, standing on the floor. For things whose parts depend on each
   * other, like a bicycle's.
   */
  fit(w: number, h: number, d: number): this {
    const low = [Infinity, Infinity, Infinity],
      high = [-Infinity, -Infinity, -Infinity],
      lists = [...this.meshes.values()].flatMap(({ list }) => list)
    for (const { positions } of lists)
      positions.forEach((v, i) => {
        low[i % 3] = Math.min(low[i % 3], v)
        high[i % 3] = Math.max(high[i % 3], v)
      })
    // A flat axis has extent 0 and is divided by 1 instead. Example: x from -0.2 to 0.6 with w =
    // 1.6 gives the factor 2 around 0.2, so the ends land on -0.8 and 0.8. Height is measured from
    // the lowest point, which lands on 0.
    const by = [w, h, d].map((size, i) => size / (high[i] - low[i] || 1)),
      from = [(low[0] + high[0]) / 2, low[1], (low[2] + high[2]) / 2]
    for (const mesh of lists) {
      mesh.positions = mesh.positions.map((v, i) => (v - from[i % 3]) * by[i % 3])
      // Normals are divided by the factors, not multiplied, to stay upright on slanted faces under
      // uneven stretching; then they are brought back to length 1.
      mesh.normals = mesh.normals.map((v, i) => v / by[i % 3])
      for (let i = 0; i < mesh.normals.length; i += 3) {
        const length = Math.hypot(mesh.normals[i], mesh.normals[i + 1], mesh.normals[i + 2]) || 1
        for (let c = 0; c < 3; c++) mesh.normals[i + c] /= length
      }
    }
    // Lights move along, or they would leave their lamp. Their radius stays.
    for (const light of this.lights)
      [light.x, light.y, light.z] = [light.x, light.y, light.z].map((v, i) => (v - from[i]) * by[i])
    return this
  }

  /** A ring around an axis along y; turn it for wheels. */
  ring(
    finish: Finish | Material,
    [r, thick]: [number, number],
    at: Point,
    { sides, round, ...placing }: Placing & { sides?: number; round?: number } = {},
  ): this {
    return this.add(
      finish,
      ring(this.detail, r, thick, { ...(sides ? { sides } : {}), ...(round ? { round } : {}) }),
      at,
      placing,
    )
  }

  light(x: number, y: number, z: number, watt: number, radius = 0.03, color = this.bulb): this {
    this.lights.push({ x, y, z, watt, radius, color })
    return this
  }

  /**
   * Parts come in the order in which their materials were first used.
   */
  built(): Built {
    return { parts: [...this.meshes.values()].map(({ material: look, list }) => part(look, list)), lights: this.lights }
  }
}

function part(look: Material, list: Required<Mesh>[]): Part {
  // `triangles` adds up indices, three to a triangle, and so is the length of the index array.
  const corners = list.reduce((sum, m) => sum + m.positions.length / 3, 0),
    triangles = list.reduce((sum, m) => sum + m.indices.length, 0)
  const out: Part = {
    positions: new Float32Array(corners * 3),
    normals: new Float32Array(corners * 3),
    uvs: new Float32Array(corners * 2),
    indices: new Uint32Array(triangles),
    material: look,
  }
  let corner = 0,
    index = 0
  for (const mesh of list) {
    out.positions.set(mesh.positions, corner * 3)
    out.normals.set(mesh.normals, corner * 3)
    out.uvs.set(mesh.uvs, corner * 2)
    // Each mesh counts its corners from 0. After a first mesh of 24 corners, index 0 of the second
    // becomes 24.
    for (const i of mesh.indices) out.indices[index++] = i + corner
    corner += mesh.positions.length / 3
  }
  return out
}
