import { BufferAttribute, BufferGeometry, ShapeUtils, Vector2 } from 'three'

import type { P } from '../geometry'

/**
 * The place of a point on a covered surface: metres to the right and up, and the distances to the inner corners around
 * it (start, end, floor, ceiling).
 */
export type RimPlace = readonly [u: number, v: number, rim: readonly [number, number, number, number]]

/** The place of a point far from every corner, where nothing darkens it. */
export const open: RimPlace[2] = [9, 9, 9, 9]

/** A corner of a triangle in space (mm), with its place on the covered surface. */
export interface Corner3 {
  p: P
  z: number
  cover: readonly number[]
}

/** Collects triangles in metres from outlines in mm; each layer is covered with one material. */
export class Triangles {
  private readonly position: number[] = []
  private readonly normal: number[] = []
  private readonly uv: number[] = []
  private readonly rim: number[] = []
  private readonly groups: { start: number; count: number; materialIndex: number }[] = []

  /** Gives this material to everything that is added inside `add`. */
  layer(materialIndex: number, add: () => void) {
    const start = this.position.length / 3
    add()
    const count = this.position.length / 3 - start
    if (count) this.groups.push({ start, count, materialIndex })
  }

  /**
   * An upright face above the line from a to b; it is seen from the side that lies clockwise of this direction. Where
   * others end beside it, at the heights `beside` a and b, it has corners too: without them, light shines through.
   */
  upright(
    a: P,
    b: P,
    z0: number,
    z1: number,
    at: (end: 0 | 1, z: number) => RimPlace,
    beside: readonly [readonly number[], readonly number[]] = [[], []],
  ) {
    const length = Math.hypot(b[0] - a[0], b[1] - a[1])
    if (length < 0.01 || z1 - z0 < 0.01) return
    const n = [-(b[1] - a[1]) / length, 0, (b[0] - a[0]) / length] as const
    const put = (end: 0 | 1, z: number) => this.vertex(end ? b : a, z, n, at(end, z))
    const [left, right] = beside.map(heights => [
      z0,
      ...heights.filter(z => z > z0 && z < z1).toSorted((y, z) => y - z),
      z1,
    ])
    for (let i = 0, j = 0; i < left.length - 1 || j < right.length - 1;) {
      put(0, left[i])
      put(1, right[j])
      if (i === left.length - 1 || right[j + 1] <= left[i + 1]) put(1, right[++j])
      else put(0, left[++i])
    }
  }

  /** A level face, or one whose height differs from place to place as a plane does. */
  flat(
    outline: readonly P[],
    holes: readonly (readonly P[])[],
    z: number | ((p: P) => number),
    facing: 'up' | 'down',
    at: (p: P) => RimPlace,
  ) {
    const rings = [outline, ...holes].map(withoutRepeats)
    const points = rings.flat()
    const [around, ...inner] = rings.map(ring => ring.map(([x, y]) => new Vector2(x, y)))
    const level = [0, facing === 'up' ? 1 : -1, 0] as const
    for (const corners of ShapeUtils.triangulateShape(around, inner)) {
      const [a, b, c] = corners.map(i => points[i])
      const turn = (b[0] - a[0]) * (c[1] - a[1]) - (b[1] - a[1]) * (c[0] - a[0])
      if (Math.abs(turn) < 1) continue
      const seen = turn > 0 === (facing === 'up') ? [a, c, b] : [a, b, c]
      const corners3 = seen.map(p => ({ p, z: typeof z === 'number' ? z : z(p) }))
      const normal = typeof z === 'number' ? level : normalOf(corners3)
      for (const { p, z: height } of corners3) this.vertex(p, height, normal, at(p))
    }
  }

  /** Any triangle, seen with its corners running counter-clockwise. */
  triangle(corners: readonly Corner3[]) {
    const normal = normalOf(corners)
    for (const { p, z, cover } of corners) {
      const [u, v, ...rim] = cover
      this.vertex(p, z, normal, [u, v, rim as [number, number, number, number]])
    }
  }

  /** Lets `cut` divide every triangle; what it makes flat is left out. */
  reshaped(cut: (triangle: Corner3[]) => Corner3[][]): Triangles {
    const result = new Triangles()
    for (const { start, count, materialIndex } of this.groups)
      result.layer(materialIndex, () => {
        for (let i = start; i < start + count; i += 3)
          for (const part of cut([i, i + 1, i + 2].map(k => this.corner(k))))
            if (sizeOf(part) > 1) result.triangle(part)
      })
    return result
  }

  private corner(i: number): Corner3 {
    const [x, z, y] = this.position.slice(i * 3, i * 3 + 3)
    return {
      p: [x * 1000, y * 1000],
      z: z * 1000,
      cover: [...this.uv.slice(i * 2, i * 2 + 2), ...this.rim.slice(i * 4, i * 4 + 4)],
    }
  }

  geometry(): BufferGeometry {
    const geometry = new BufferGeometry()
    geometry.setAttribute('position', new BufferAttribute(new Float32Array(this.position), 3))
    geometry.setAttribute('normal', new BufferAttribute(new Float32Array(this.normal), 3))
    geometry.setAttribute('uv', new BufferAttribute(new Float32Array(this.uv), 2))
    geometry.setAttribute('rim', new BufferAttribute(new Float32Array(this.rim), 4))
    for (const { start, count, materialIndex } of this.groups) geometry.addGroup(start, count, materialIndex)
    return geometry
  }

  private vertex(p: P, z: number, normal: readonly [number, number, number], [u, v, rim]: RimPlace) {
    this.position.push(p[0] / 1000, z / 1000, p[1] / 1000)
    this.normal.push(...normal)
    this.uv.push(u, v)
    this.rim.push(...rim)
  }
}

/** The normal of a triangle. Its length is twice the triangle's area. */
function acrossOf([a, b, c]: readonly Pick<Corner3, 'p' | 'z'>[]): [number, number, number] {
  const u = [b.p[0] - a.p[0], b.z - a.z, b.p[1] - a.p[1]]
  const v = [c.p[0] - a.p[0], c.z - a.z, c.p[1] - a.p[1]]
  return [u[1] * v[2] - u[2] * v[1], u[2] * v[0] - u[0] * v[2], u[0] * v[1] - u[1] * v[0]]
}

const sizeOf = (triangle: readonly Corner3[]) => Math.hypot(...acrossOf(triangle)) / 2

function normalOf(triangle: readonly Pick<Corner3, 'p' | 'z'>[]): [number, number, number] {
  const [x, y, z] = acrossOf(triangle)
  const length = Math.hypot(x, y, z) || 1
  return [x / length, y / length, z / length]
}

/** The triangulation drops a last point that repeats the first, and would then count the following ones wrongly. */
const withoutRepeats = (ring: readonly P[]) =>
  ring.filter((p, i) => {
    const before = ring[(i || ring.length) - 1]
    return Math.hypot(p[0] - before[0], p[1] - before[1]) > 0.01
  })
