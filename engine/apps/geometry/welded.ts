import type { Part } from '../../furniture/types'

/** Faces that meet at less than this are one round surface (cosine). */
const crease = Math.cos(0.6)
const steps = { position: 1e-5, normal: 1 / 40, uv: 1 / 4096 }

/**
 * The same part with fewer corners: those that are equal become one, so that its triangles know their neighbours. Where
 * normals are missing, they come from the faces around.
 */
export function welded(part: Part, size: number): Part {
  const whole = part.normals.some(Boolean) ? part : smoothed(part, size)
  const { positions, normals, uvs, indices } = whole
  const same = firstAlike(positions.length / 3, 8, (corner, value) =>
    value < 3
      ? positions[corner * 3 + value] / (steps.position * size)
      : value < 6
        ? normals[corner * 3 + value - 3] / steps.normal
        : uvs[corner * 2 + value - 6] / steps.uv,
  )
  const kept = indices.map(corner => same[corner])
  return compact({ ...whole, indices: withoutSlivers(kept) })
}

/** Removes the corners that no triangle uses. */
export function compact({ positions, normals, uvs, indices, material }: Part): Part {
  const places = new Int32Array(positions.length / 3).fill(-1)
  const corners: number[] = []
  const moved = indices.map(corner => {
    if (places[corner] < 0) places[corner] = corners.push(corner) - 1
    return places[corner]
  })
  const pick = (list: Float32Array, width: number) => {
    const picked = new Float32Array(corners.length * width)
    corners.forEach((corner, i) => picked.set(list.subarray(corner * width, (corner + 1) * width), i * width))
    return picked
  }
  return { positions: pick(positions, 3), normals: pick(normals, 3), uvs: pick(uvs, 2), indices: moved, material }
}

function withoutSlivers(indices: Uint32Array): Uint32Array {
  const kept = new Uint32Array(indices.length)
  let length = 0
  for (let i = 0; i < indices.length; i += 3) {
    const [a, b, c] = [indices[i], indices[i + 1], indices[i + 2]]
    if (a === b || b === c || c === a) continue
    kept.set([a, b, c], length)
    length += 3
  }
  return kept.slice(0, length)
}

/** Gives every triangle corners of its own. Their normals are averaged over the faces around, except at edges. */
function smoothed(part: Part, size: number): Part {
  const { positions, uvs, indices, material } = part
  const { normals: faces, around, likeness } = facesOf(part, size)
  const normals = new Float32Array(indices.length * 3)
  indices.forEach((_, i) => {
    const own = i - (i % 3)
    const sum = [0, 0, 0]
    for (const other of around(i))
      if (other === own || likeness(own, other) > crease) for (let k = 0; k < 3; k++) sum[k] += faces[other + k]
    const length = Math.hypot(...sum) || 1
    normals.set(
      sum.map(value => value / length),
      i * 3,
    )
  })
  const spread = (list: Float32Array, width: number) => {
    const result = new Float32Array(indices.length * width)
    indices.forEach((corner, i) => result.set(list.subarray(corner * width, (corner + 1) * width), i * width))
    return result
  }
  return { positions: spread(positions, 3), normals, uvs: spread(uvs, 2), indices: indices.map((_, i) => i), material }
}

/** The faces of triangles, each known by where its corners begin in the list of them. */
export function facesOf({ positions, indices }: Omit<Part, 'material'>, size: number) {
  const places = firstAlike(
    positions.length / 3,
    3,
    (corner, axis) => positions[corner * 3 + axis] / (steps.position * size),
  )
  /** As long as a face is large. */
  const normals = new Float32Array(indices.length)
  const known = new Map<number, number[]>()
  for (let t = 0; t < indices.length; t += 3) {
    const [a, b, c] = [0, 1, 2].map(k => indices[t + k] * 3)
    const [ux, uy, uz] = [0, 1, 2].map(k => positions[b + k] - positions[a + k])
    const [vx, vy, vz] = [0, 1, 2].map(k => positions[c + k] - positions[a + k])
    normals.set([uy * vz - uz * vy, uz * vx - ux * vz, ux * vy - uy * vx], t)
    for (let k = 0; k < 3; k++) {
      const place = places[indices[t + k]]
      const met = known.get(place)
      if (met) met.push(t)
      else known.set(place, [t])
    }
  }
  const lengths = Float32Array.from({ length: indices.length / 3 }, (_, t) =>
    Math.hypot(...normals.subarray(t * 3, t * 3 + 3)),
  )
  return {
    normals,
    /** The faces that meet at the place of a corner. */
    around: (i: number) => known.get(places[indices[i]]) ?? [],
    /** 1 for faces that look the same way, -1 for opposite ones. */
    likeness: (a: number, b: number) =>
      (normals[a] * normals[b] + normals[a + 1] * normals[b + 1] + normals[a + 2] * normals[b + 2]) /
      (lengths[a / 3] * lengths[b / 3]),
  }
}

/**
 * For each corner the first one with the same values, rounded to whole numbers. There are millions of corners: text
 * keys would be too slow.
 */
function firstAlike(count: number, width: number, valueOf: (corner: number, value: number) => number): Uint32Array {
  const values = new Int32Array(count * width)
  for (let i = 0; i < values.length; i++) values[i] = Math.round(valueOf(Math.floor(i / width), i % width))
  const room = 2 ** Math.ceil(Math.log2(count * 2 + 2))
  const table = new Int32Array(room).fill(-1)
  const first = new Uint32Array(count)
  const isAlike = (a: number, b: number) => {
    for (let k = 0; k < width; k++) if (values[a * width + k] !== values[b * width + k]) return false
    return true
  }
  for (let corner = 0; corner < count; corner++) {
    let hash = 0
    for (let k = 0; k < width; k++) hash = Math.imul(hash ^ values[corner * width + k], 0x9e3779b1) ^ (hash >>> 15)
    let slot = (hash >>> 0) & (room - 1)
    while (table[slot] >= 0 && !isAlike(table[slot], corner)) slot = (slot + 1) & (room - 1)
    if (table[slot] < 0) table[slot] = corner
    first[corner] = table[slot]
  }
  return first
}
