/** Triangles on their way to a part. Corners that share a position but not a normal make a hard edge. */
export interface Mesh {
  positions: number[]
  normals: number[]
  indices: number[]
  /** in metres; without them the texture is laid on from the six sides */
  uvs?: number[]
}

export type Point = [x: number, y: number, z: number]
export type Axis = 'x' | 'y' | 'z'

export const clamp = (value: number, low = 0, high = 1) => Math.min(high, Math.max(low, value))
export const mix = (from: number, to: number, share: number) => from + (to - from) * share
export const smoothstep = (from: number, to: number, value: number) => {
  const t = clamp((value - from) / (to - from))
  return t * t * (3 - 2 * t)
}

export const cross = (a: Point, b: Point): Point => [
  a[1] * b[2] - a[2] * b[1],
  a[2] * b[0] - a[0] * b[2],
  a[0] * b[1] - a[1] * b[0],
]
export const unit = (v: Point): Point => {
  const length = Math.hypot(...v) || 1
  return [v[0] / length, v[1] / length, v[2] / length]
}

/** Corners at one place become one, and light runs smoothly over them. */
export function smoothed(positions: number[], indices: number[]): Mesh {
  const places = new Map<string, number>()
  const merged: number[] = []
  const renamed: number[] = []
  for (let i = 0; i < positions.length; i += 3) {
    const key = `${Math.round(positions[i] * 1e5)},${Math.round(positions[i + 1] * 1e5)},${Math.round(positions[i + 2] * 1e5)}`
    let at = places.get(key)
    if (at === undefined) {
      at = merged.length / 3
      places.set(key, at)
      merged.push(positions[i], positions[i + 1], positions[i + 2])
    }
    renamed.push(at)
  }
  const kept: number[] = []
  for (let i = 0; i < indices.length; i += 3) {
    const a = renamed[indices[i]],
      b = renamed[indices[i + 1]],
      c = renamed[indices[i + 2]]
    if (a !== b && b !== c && c !== a) kept.push(a, b, c)
  }
  return { positions: merged, normals: normalsOf(merged, kept), indices: kept }
}

/** Each triangle counts by its area. */
export function normalsOf(positions: number[], indices: number[]): number[] {
  const normals = new Array<number>(positions.length).fill(0)
  for (let i = 0; i < indices.length; i += 3) {
    const n = facing(positions, indices[i], indices[i + 1], indices[i + 2])
    for (let k = 0; k < 3; k++) for (let c = 0; c < 3; c++) normals[indices[i + k] * 3 + c] += n[c]
  }
  for (let i = 0; i < normals.length; i += 3) {
    const length = Math.hypot(normals[i], normals[i + 1], normals[i + 2]) || 1
    for (let c = 0; c < 3; c++) normals[i + c] /= length
  }
  // A tip of nothing but slivers has no direction of its own and would be drawn as a white speck: it takes its
  // neighbour's.
  const isBare = (v: number) => !normals[v * 3] && !normals[v * 3 + 1] && !normals[v * 3 + 2]
  for (let i = 0; i < indices.length; i += 3) {
    const corners = [indices[i], indices[i + 1], indices[i + 2]]
    const lit = corners.find(v => !isBare(v))
    if (lit === undefined) continue
    for (const v of corners) if (isBare(v)) for (let c = 0; c < 3; c++) normals[v * 3 + c] = normals[lit * 3 + c]
  }
  return normals
}

function facing(p: number[], a: number, b: number, c: number): Point {
  const ux = p[b * 3] - p[a * 3],
    uy = p[b * 3 + 1] - p[a * 3 + 1],
    uz = p[b * 3 + 2] - p[a * 3 + 2]
  const vx = p[c * 3] - p[a * 3],
    vy = p[c * 3 + 1] - p[a * 3 + 1],
    vz = p[c * 3 + 2] - p[a * 3 + 2]
  return [uy * vz - uz * vy, uz * vx - ux * vz, ux * vy - uy * vx]
}

/** Lays the texture on from the six sides; its first direction (the grain of wood) runs along `grain`. */
export function withTexture(mesh: Mesh, grain: Axis, shift: number): Mesh {
  if (mesh.uvs) return mesh
  const out: Required<Mesh> = { positions: [], normals: [], indices: [], uvs: [] }
  const seen = new Map<number, number>()
  const { positions: p, normals: n } = mesh
  for (let i = 0; i < mesh.indices.length; i += 3) {
    const f = facing(p, mesh.indices[i], mesh.indices[i + 1], mesh.indices[i + 2]).map(Math.abs)
    const side = f[0] >= f[1] && f[0] >= f[2] ? 0 : f[1] >= f[2] ? 1 : 2
    const [s, t] = directions(side, grain)
    for (let k = 0; k < 3; k++) {
      const from = mesh.indices[i + k]
      let to = seen.get(from * 3 + side)
      if (to === undefined) {
        to = out.positions.length / 3
        seen.set(from * 3 + side, to)
        for (let c = 0; c < 3; c++) {
          out.positions.push(p[from * 3 + c])
          out.normals.push(n[from * 3 + c])
        }
        out.uvs.push(p[from * 3 + s] + shift, p[from * 3 + t] + shift * 1.7 + side * 0.31)
      }
      out.indices.push(to)
    }
  }
  return out
}

function directions(side: number, grain: Axis): [number, number] {
  const across: [number, number] = side === 0 ? [2, 1] : side === 1 ? [0, 2] : [0, 1]
  return across[1] === 'xyz'.indexOf(grain) ? [across[1], across[0]] : across
}

/** Turned about x, then z, then y, as one tilts a thing before turning it round; then moved. */
export function placed(mesh: Mesh, at: Point, [rx, ry, rz]: Point): Mesh {
  const [sx, cx, sy, cy, sz, cz] = [Math.sin(rx), Math.cos(rx), Math.sin(ry), Math.cos(ry), Math.sin(rz), Math.cos(rz)]
  const turn = (list: number[], offset: Point) => {
    const out = new Array<number>(list.length)
    for (let i = 0; i < list.length; i += 3) {
      const x1 = list[i] * cz - list[i + 1] * sz,
        y1 = list[i] * sz + list[i + 1] * cz
      const y2 = y1 * cx - list[i + 2] * sx,
        z2 = y1 * sx + list[i + 2] * cx
      out[i] = x1 * cy + z2 * sy + offset[0]
      out[i + 1] = y2 + offset[1]
      out[i + 2] = -x1 * sy + z2 * cy + offset[2]
    }
    return out
  }
  return { ...mesh, positions: turn(mesh.positions, at), normals: turn(mesh.normals, [0, 0, 0]) }
}

export function joined(meshes: Mesh[]): Mesh {
  const out: Mesh = { positions: [], normals: [], indices: [] }
  for (const mesh of meshes) {
    const base = out.positions.length / 3
    for (const v of mesh.positions) out.positions.push(v)
    for (const v of mesh.normals) out.normals.push(v)
    for (const i of mesh.indices) out.indices.push(i + base)
  }
  return out
}

/**
 * A sheet of `across` × `down` cells; `at` gives each corner's place for u and v from 0 to 1. Seen from where u runs
 * right and v runs down.
 */
export function sheet(across: number, down: number, at: (u: number, v: number) => Point, flip = false): Mesh {
  const positions: number[] = []
  const indices: number[] = []
  for (let j = 0; j <= down; j++) for (let i = 0; i <= across; i++) positions.push(...at(i / across, j / down))
  for (let j = 0; j < down; j++) {
    for (let i = 0; i < across; i++) {
      const a = j * (across + 1) + i,
        b = a + 1,
        c = a + across + 1,
        d = c + 1
      if (flip) indices.push(a, b, c, b, d, c)
      else indices.push(a, c, b, b, c, d)
    }
  }
  return { positions, normals: normalsOf(positions, indices), indices }
}

/** A bent board: `at` gives the places of its face (`side` 0) as for a sheet, and of its back (1). */
export function board(across: number, down: number, at: (u: number, v: number, side: number) => Point): Mesh {
  return joined([
    sheet(across, down, (u, v) => at(u, v, 0)),
    sheet(across, down, (u, v) => at(u, v, 1), true),
    sheet(across, 1, (u, side) => at(u, 0, side), true),
    sheet(across, 1, (u, side) => at(u, 1, side)),
    sheet(1, down, (side, v) => at(0, v, side), true),
    sheet(1, down, (side, v) => at(1, v, side)),
  ])
}
