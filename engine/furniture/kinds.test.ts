/*
 * Builds every kind of furniture and checks the triangles that come out as geometry. The helpers
 * at the top each build a kind anew and reduce it to a few numbers: extent, triangle count, holes,
 * faces turned the wrong way. The suite repeated for each kind holds these against limits in all
 * its styles. The tests after it look at single kinds or feed in values that do not fit. Values
 * given to `build` are in millimetres, while the positions that come back are in metres.
 */
import { describe, expect, it } from 'vitest'

import { kinds } from './kinds'
import { finishNames, material } from './materials'
import type { Detail, Kind, ShapeValues } from './types'

/**
 * One set of values for each option of the first choice parameter, whatever its id; all else stays
 * at its default. A kind without choices is built once from no values.
 */
const styles = (kind: Kind): ShapeValues[] => {
  const style = kind.parameters.find(p => p.type === 'choice')
  return style?.type === 'choice' ? style.options.map(o => ({ [style.id]: o.value })) : [{}]
}
/**
 * The default size in metres. A kind without this length gets 0, which leaves only the fixed
 * allowances below as its limits.
 */
const standard = (kind: Kind, id: string) => {
  const p = kind.parameters.find(q => q.id === id)
  return p?.type === 'length' ? p.default / 1000 : 0
}

function measure(kind: Kind, values: ShapeValues, detail: Detail) {
  const low = [Infinity, Infinity, Infinity],
    high = [-Infinity, -Infinity, -Infinity]
  let triangles = 0,
    agreeing = 0,
    broken = 0
  for (const { positions: p, normals: n, indices } of kind.build(values, detail).parts) {
    for (let i = 0; i < p.length; i += 3) {
      for (let c = 0; c < 3; c++) {
        const at = p[i + c]
        if (at < low[c]) low[c] = at
        if (at > high[c]) high[c] = at
        // One sum tests both: if the position or the normal is NaN or infinite, so is the result
        // or it is NaN.
        if (!Number.isFinite(at + n[i + c])) broken++
      }
    }
    // There are millions of triangles, so nothing in this loop makes a list.
    for (let i = 0; i < indices.length; i += 3, triangles++) {
      const a = indices[i] * 3,
        b = indices[i + 1] * 3,
        c = indices[i + 2] * 3
      const ux = p[b] - p[a],
        uy = p[b + 1] - p[a + 1],
        uz = p[b + 2] - p[a + 2],
        vx = p[c] - p[a],
        vy = p[c + 1] - p[a + 1],
        vz = p[c + 2] - p[a + 2]
      // The cross product of two edges, compared with the normal at the first corner. For (0,0,0),
      // (0,0,1), (1,0,0) it points along +y, so a normal (0,1,0) agrees. The small tolerance lets
      // triangles without area count as agreeing.
      if ((uy * vz - uz * vy) * n[a] + (uz * vx - ux * vz) * n[a + 1] + (ux * vy - uy * vx) * n[a + 2] > -1e-9)
        agreeing++
    }
  }
  // Without any triangle the share is NaN, which fails the comparison in the test.
  return { size: high.map((h, i) => h - low[i]), floor: low[1], triangles, agreeing: agreeing / triangles, broken }
}

/** How many bodies have a hole in their skin, and how many of the others are turned inside out. */
function bodiesOf(kind: Kind, values: ShapeValues) {
  let [torn, turned] = [0, 0]
  for (const {
    positions: p,
    indices,
    material: { thin },
  } of kind.build(values, 'planner').parts) {
    if (thin) continue
    const at = new Map<string, number>(),
      root: number[] = []
    // Finds the representative of a corner's body and stores it on the way, so that later searches
    // are short.
    const find = (i: number): number => (root[i] === i ? i : (root[i] = find(root[i])))
    const corner = [...indices].map(i => {
      // Corners that share a place to about 0.1 mm become one. Otherwise, neighbouring faces that
      // keep separate corners for their normals would look unconnected.
      const key = [0, 1, 2].map(k => Math.round(p[i * 3 + k] * 1e4)).join()
      // `push` returns the new length, so one less is the new corner's id, and the corner starts
      // as its own root.
      const id = at.get(key) ?? root.push(root.length) - 1
      at.set(key, id)
      return id
    })
    const volume = new Map<number, number>(),
      open = new Map<number, Set<string>>()
    // All corners must be joined before the next loop, because a body's root may change until then
    // and its sums would be split.
    for (let i = 0; i < corner.length; i += 3) for (const k of [1, 2]) root[find(corner[i])] = find(corner[i + k])
    for (let i = 0; i < corner.length; i += 3) {
      const body = find(corner[i]),
        edges = open.get(body) ?? new Set()
      open.set(body, edges)
      for (let k = 0; k < 3; k++) {
        const [a, b] = [corner[i + k], corner[i + ((k + 1) % 3)]]
        // In a closed skin each edge is walked once in either direction. The edge "3 7" waits
        // until a neighbour walks from 7 to 3 and removes it; what is left over borders a hole.
        // Edges that rounding shrank to a point are skipped.
        if (a !== b && !edges.delete(`${b} ${a}`)) edges.add(`${a} ${b}`)
      }
      const [a, b, c] = [0, 1, 2].map(k => p.slice(indices[i + k] * 3, indices[i + k] * 3 + 3))
      // Adds up six times the signed volume. A cube with sides of 0.1 gives 0.006, or -0.006 if
      // its faces look inwards.
      volume.set(
        body,
        (volume.get(body) ?? 0) +
          a[0] * (b[1] * c[2] - b[2] * c[1]) +
          a[1] * (b[2] * c[0] - b[0] * c[2]) +
          a[2] * (b[0] * c[1] - b[1] * c[0]),
      )
    }
    // A torn body is not tested for its direction, since the volume of an open skin depends on
    // where it stands.
    for (const [body, v] of volume)
      if (open.get(body)?.size) torn++
      else if (v < -1e-7) turned++
  }
  return { torn, turned }
}

/** The share of a thing through which one sees from above, as the planner draws solid faces from their front only. */
function holesFromAbove(kind: Kind, values: ShapeValues) {
  // Looks down on a grid of 60 × 60 cells that spans the thing's width and depth.
  const n = 60,
    parts = kind.build(values, 'planner').parts.filter(({ material: { thin, opacity } }) => !thin && opacity === 1),
    ends = [0, 2].map(axis => {
      const all = parts.flatMap(({ positions }) => [...positions.filter((_, i) => i % 3 === axis)])
      return [all.reduce((a, b) => Math.min(a, b), 9), all.reduce((a, b) => Math.max(a, b), -9)]
    }),
    top = new Float64Array(n * n).fill(-9),
    isBack = new Uint8Array(n * n)
  for (const { positions: p, indices } of parts)
    for (let i = 0; i < indices.length; i += 3) {
      // Each corner becomes its place on the grid, in cells, followed by its height.
      const [a, b, c] = [0, 1, 2].map(k => {
        const at = indices[i + k] * 3
        const [x, z] = ends.map(([low, high], e) => ((p[at + e * 2] - low) / (high - low || 1)) * n)
        return [x, z, p[at + 1]]
      })
      // Twice the area as seen from above, with a sign: negative if the face looks up, positive if
      // one sees its back.
      const area = (b[0] - a[0]) * (c[1] - a[1]) - (c[0] - a[0]) * (b[1] - a[1])
      // Upright faces cover nothing from above, and would lead to a division by nearly 0 below.
      if (Math.abs(area) < 1e-6) continue
      const [x0, x1, z0, z1] = [0, 1].flatMap(k => [Math.min(a[k], b[k], c[k]), Math.max(a[k], b[k], c[k])])
      // Visits the cells whose middle lies within the triangle's bounds: from 2.7 on, the first is
      // cell 3 with its middle at 3.5.
      for (let z = Math.ceil(z0 - 0.5); z + 0.5 < z1; z++)
        for (let x = Math.ceil(x0 - 0.5); x + 0.5 < x1; x++) {
          // q and r are the weights of corners b and c at the middle of the cell; they also give
          // the height there.
          const [dx, dz] = [x + 0.5 - a[0], z + 0.5 - a[1]],
            q = (dx * (c[1] - a[1]) - dz * (c[0] - a[0])) / area,
            r = (dz * (b[0] - a[0]) - dx * (b[1] - a[1])) / area,
            y = a[2] + q * (b[2] - a[2]) + r * (c[2] - a[2])
          // Keeps only the highest face over each cell, so a back hidden under a front does no
          // harm.
          if (q < 0 || r < 0 || q + r > 1 || y <= top[z * n + x]) continue
          top[z * n + x] = y
          isBack[z * n + x] = Number(area > 0)
        }
    }
  // Cells over which nothing lies, as around a round top, stay 0 and do not count as holes.
  return isBack.reduce((sum, back) => sum + back, 0) / (n * n)
}

describe.each(Object.values(kinds))('$id', kind => {
  const grows = ['plant', 'planter', 'hedge', 'tree'].includes(kind.id)
  it('has no hole through which one sees from above', () => {
    for (const values of styles(kind)) expect(holesFromAbove(kind, values), `${values.style}`).toBeLessThan(0.005)
  })

  it('fits its sizes in every style and detail, with faces that look outwards', () => {
    // In the order x, y, z, to match `size`.
    const wanted = [standard(kind, 'width'), standard(kind, 'height'), standard(kind, 'depth')]
    for (const values of styles(kind)) {
      expect(bodiesOf(kind, values).turned, `inside out: ${Object.values(values)}`).toBe(0)
      for (const detail of ['far', 'planner', 'photo'] as const) {
        const what = `${Object.values(values)} ${detail}`,
          { size, floor, triangles, agreeing, broken } = measure(kind, values, detail)
        expect(broken, what).toBe(0)
        // The coarsest shapes may have more faces that disagree with their normals.
        expect(agreeing, what).toBeGreaterThan(detail === 'far' ? 0.9 : 0.94)
        expect(triangles, what).toBeLessThanOrEqual({ far: 700, planner: 10_000, photo: 400_000 }[detail])
        expect(floor, what).toBeGreaterThan(-0.03)
        expect(floor, what).toBeLessThan(0.3)
        // The fixed 7 cm helps small things only: a width of 0.1 may reach 0.17, while one of 2
        // may reach 2.6.
        size.forEach((s, i) => {
          const where = `${what} ${'xyz'[i]}: ${s.toFixed(3)} for ${wanted[i]}`
          // cloth and leaves may stand out a little, a stair's rail reaches above the floor it leads to
          expect(s, where).toBeLessThan(
            Math.max(wanted[i] + 0.07, wanted[i] * (grows ? 1.7 : 1.3)) +
              (kind.id.endsWith('tairs') && i === 1 ? 0.95 : 0),
          )
          // The lower limit applies to width and height alone, and only in full detail: a width of
          // 2 must reach 1.395.
          if (detail === 'photo' && kind.place !== 'opening' && kind.id !== 'handle' && i < 2)
            expect(s, where).toBeGreaterThan(wanted[i] * (grows ? 0.5 : 0.7) - 0.005)
        })
      }
    }
  })
})

it('builds from half-filled and outdated values', () => {
  const { parts } = kinds.sofa.build({ width: 2000, style: 'gone', fabric: 7 }, 'planner')
  // The thing stands around its middle, so a valid width of 2000 ends at x = 1 although the other
  // values are refused.
  expect(Math.max(...parts.flatMap(p => [...p.positions].filter((_, i) => i % 3 === 0)))).toBeCloseTo(1, 1)
})

it('builds for the left what it builds for the right, mirrored', () => {
  const sided = Object.values(kinds).filter(kind => styles(kind).some(({ style }) => style === 'left'))
  // Without this, an empty list would let the loop below pass with nothing checked.
  expect(sided.map(({ id }) => id)).toContain('cornerSofa')
  for (const kind of sided) {
    // From afar, without what lies on it or hangs beside.
    const [left, right] = ['left', 'right'].map(style => {
      const { parts } = kind.build({ style }, 'far')
      const across = parts.flatMap(({ positions }) => [...positions.filter((_, i) => i % 3 === 0)])
      // The mean x of all corners. If it is -0.12 for the left, the right must give about 0.12.
      return across.reduce((sum, x) => sum + x, 0) / across.length
    })
    expect(left, kind.id).toBeCloseTo(-right, 2)
  }
})

it('gives a tufted sofa a closed back, as far as its corners', () => {
  const { parts } = kinds.sofa.build({ width: 2000, depth: 900, style: 'tufted', cushions: false }, 'planner')
  /** How far behind the middle the first thing stands that somebody behind the sofa sees there. */
  const seenAt = (x: number, y: number) => {
    // The middle is where the search starts, so a gap through which nothing is hit gives 0 and
    // fails.
    let nearest = 0
    for (const { positions, indices } of parts)
      for (let i = 0; i < indices.length; i += 3) {
        const [a, b, c] = [0, 1, 2].map(k => positions.slice(indices[i + k] * 3, indices[i + k] * 3 + 3))
        // Is 0 for a triangle seen edge-on; p and q are then NaN or infinite, and the condition
        // below drops it.
        const area = (b[0] - a[0]) * (c[1] - a[1]) - (c[0] - a[0]) * (b[1] - a[1])
        const p = ((x - a[0]) * (c[1] - a[1]) - (c[0] - a[0]) * (y - a[1])) / area
        const q = ((b[0] - a[0]) * (y - a[1]) - (x - a[0]) * (b[1] - a[1])) / area
        if (p >= 0 && q >= 0 && p + q <= 1) nearest = Math.min(nearest, a[2] + p * (b[2] - a[2]) + q * (c[2] - a[2]))
      }
    return -nearest
  }
  // The corners are round; the arms end at 0.35.
  for (const x of [0, 0.93, 0.97, -0.93, -0.97])
    for (const y of [0.2, 0.4, 0.6]) expect(seenAt(x, y), `${x} ${y}`).toBeGreaterThan(0.38)
})

it('builds a door that opens with the corners of the closed one, whose light it keeps', () => {
  for (const values of styles(kinds.door)) {
    // Only the first part is compared, and only by its number of coordinates, since the positions
    // themselves differ once the door is open.
    const [shut, opened] = [false, true].map(open => kinds.door.build({ ...values, open }, 'planner').parts[0])
    expect(opened.positions, `${values.style}`).toHaveLength(shut.positions.length)
  }
})

it('gives a bathtub sides all around', () => {
  // The suite above asks only that no closed body is inside out; here open skins are refused too.
  for (const values of styles(kinds.bathtub)) expect(bodiesOf(kinds.bathtub, values).torn, `${values.style}`).toBe(0)
})

it('knows a material for every finish name, and refuses others', () => {
  for (const name of finishNames) expect(material(name).key).toBe(name)
  expect(material('linen #a85c3e')).toMatchObject({ color: 0xa85c3e, texture: 'linen' })
  expect(() => material('nothing')).toThrow()
  // One piece in a finish that is gone must not keep the others from being drawn.
  const { sofa } = kinds
  // Every finish of the sofa is replaced at once, and the result must equal a sofa built from
  // defaults.
  const gone = Object.fromEntries(sofa.parameters.filter(p => p.type === 'material').map(({ id }) => [id, 'nothing']))
  expect(sofa.build(gone, 'far')).toEqual(sofa.build({}, 'far'))
})

it('a pile of books that is kilometres high keeps no home from opening', () => {
  // Ten kilometres in millimetres. The limit on lengths in `completed` keeps the number of books
  // finite in practice.
  const { parts } = kinds.books.build({ height: 1e7 }, 'planner')
  expect(parts.reduce((sum, { indices }) => sum + indices.length / 3, 0)).toBeLessThan(100_000)
})

it('texts that a plan from others gives in place of forms and finishes keep nothing from being built', () => {
  for (const kind of Object.values(kinds))
    for (const text of ['constructor', '__proto__', 'nothing']) {
      // Only parameters whose default is a text. The first two texts name things that every plain
      // object inherits, so a lookup that ignores this would find something that is no form or
      // finish.
      const values = Object.fromEntries(
        kind.parameters.filter(p => typeof p.default === 'string').map(({ id }) => [id, text]),
      )
      expect(kind.build(values, 'far').parts.length).toBeGreaterThan(0)
    }
})
