import { corners, marksEach, type FurnishedRoom } from './room'
import { doorOpensAt } from '../../plan/built/sight'
import { distance, type P } from '../../plan/geometry'
import { raysIn } from '../rays'
import { mostShifted } from '../view'

/** From the middle of a picture taken with the studio's usual lens to its edges, at a distance of 1. */
const half = { width: 0.7, height: 0.394 }
/** Things beyond this part of the way from the middle to an edge look as if they were cut. */
const air = 0.93
/** What is nearer than this is near (m). */
const nearby = 2
/** How well a thing is in sight behind the glass of a shower: nobody takes a picture through that if there is another way. */
const behindGlass = 0.4

/**
 * What is seen all around a place is kept in a grid, from which every picture taken there is cut: columns are directions,
 * rows are heights at a distance of 1.
 */
export const columns = 90
export const column = (2 * Math.PI) / columns
/** Columns of a picture to each side of its middle one. */
const aside = 9
const row = 0.045
/** From the lower edge of the lowest picture to the upper edge of the highest. */
const lowest = -half.height - mostShifted
const rows = Math.ceil((half.height - lowest) / row)

/** All that is seen from one place. */
export interface Around {
  /** What each cell of the grid shows: the house is 0, an open door 1, and things have the numbers from there on. */
  seen: Int16Array
  /** How far away that is (m). */
  far: Float32Array
  /**
   * For each thing in sight, its corners and then the points all over it, as seen from here: direction x and y, height at
   * a distance of 1, and how well it is in sight.
   */
  marks: (Float32Array | undefined)[]
}

const openDoor = 1

export function lookAround(at: P, z: number, { scene, things, doors }: FurnishedRoom): Around {
  const { owners, looks, materials } = scene
  const rays = raysIn(scene)
  const [x, y, up] = [at[0] / 1000, at[1] / 1000, z / 1000]
  let [first, met] = [0, 0]
  /** The number of the thing that is seen in a direction, from 1 on, also through glass. `met` is how far it is, and `first` how far the glass. */
  const look = (dx: number, dy: number, rise: number): number => {
    first = met = 0
    for (;;) {
      const t = rays.first(x + dx * met, up + rise * met, y + dy * met, dx, rise, dy)
      met = t < 0 ? Infinity : met + rays.met[0]
      first ||= met
      if (t < 0) return 0
      if (materials[looks[t]].opacity === 1) return owners[t]
      met += 0.001
    }
  }
  const seen = new Int16Array(columns * rows)
  const far = new Float32Array(columns * rows)
  for (let c = 0; c < columns * rows; c++) {
    const turn = Math.floor(c / rows) * column
    const thing = look(Math.cos(turn), Math.sin(turn), lowest + ((c % rows) + 0.5) * row)
    seen[c] = thing && thing + openDoor
    far[c] = first
  }
  // An open door shows its edge and a piece of the next room.
  for (const ends of doors
    .filter(door => distance(at, door.middle) < doorOpensAt)
    .flatMap(door => [door.shut, door.leaf])) {
    const [from, to] = ends.map(end => Math.atan2(end[1] - at[1], end[0] - at[0]))
    const sweep = Math.atan2(Math.sin(to - from), Math.cos(to - from))
    const start = Math.min(from, from + sweep)
    for (let i = Math.ceil(start / column); i <= (start + Math.abs(sweep)) / column; i++) {
      const c = ((i + columns) % columns) * rows
      seen.fill(openDoor, c, c + rows)
      far.fill(0, c, c + rows)
    }
  }
  const inSight = new Set(seen)
  const marks = things.map(({ marks: own }, n) => {
    if (!inSight.has(n + 1 + openDoor)) return undefined
    const found = new Float32Array((own.length / 3) * 4)
    for (let i = 0, to = 0; i < own.length; i += 3, to += 4) {
      const [dx, rise, dy] = [own[i] - x, own[i + 1] - up, own[i + 2] - y]
      const away = Math.hypot(dx, dy)
      found[to] = dx / away
      found[to + 1] = dy / away
      found[to + 2] = rise / away
      const isSeen = look(dx / away, dy / away, rise / away) === n + 1 || met >= away - 0.02
      found[to + 3] = !isSeen ? 0 : first < Math.min(met, away - 0.02) ? behindGlass : 1
    }
    return found
  })
  return { seen, far, marks }
}

/** How a thing is in a picture. Sizes are in cells of the grid. */
export interface Shown {
  /** Towards its edges, a picture shows the same angle larger. */
  size: number
  /** The same, but only what is near counts, and the more so the nearer it is. */
  near: number
  /** How much of the picture's edge it fills, and how much of the lower one. */
  edge: number
  lowerEdge: number
  /** How much of the thing is in sight: all of it in the middle of the picture is 1, and half of that at its sides. */
  part: number
  /** How many of its corners are well within the picture, and how many of its four feet lie below it. */
  corners: number
  feetBelow: number
}

const unseen: Shown = { size: 0, near: 0, edge: 0, lowerEdge: 0, part: 0, corners: 0, feetBelow: 0 }

/** Cuts a picture out of what is seen around a place: the house, open doors, and then all things. */
export function pictureIn({ seen, far, marks }: Around, middle: number, lowered: number): Shown[] {
  const picture = [{ ...unseen }, { ...unseen }, ...marks.map(own => (own ? { ...unseen } : unseen))]
  for (let k = -aside; k <= aside; k++) {
    const cos = Math.cos(k * column)
    const from = Math.max(0, Math.round(((-half.height * air - lowered) * cos - lowest) / row))
    const to = Math.min(rows, Math.round(((half.height - lowered) * cos - lowest) / row))
    const start = ((middle + k + columns) % columns) * rows
    const size = 1 / cos ** 3
    for (let c = start + from; c < start + to; c++) {
      const shown = picture[seen[c]]
      shown.size += size
      if (far[c] < nearby) shown.near += size * (1 - far[c] / nearby)
      if (Math.abs(k) < aside - 1 && c > start + from && c < start + to - 1) continue
      shown.edge++
      if (c === start + from) shown.lowerEdge++
    }
  }
  const [ahead, across] = [Math.cos(middle * column), Math.sin(middle * column)]
  marks.forEach((own, n) => {
    if (!own) return
    const shown = picture[n + 1 + openDoor]
    for (let m = 0; m < own.length; m += 4) {
      const depth = own[m] * ahead + own[m + 1] * across
      if (depth <= 0) continue
      const x = (own[m + 1] * ahead - own[m] * across) / depth / half.width
      const y = (own[m + 2] / depth + lowered) / half.height
      if (Math.abs(x) > 1 || y > 1) continue
      const isCorner = m < corners * 4
      if (y < -air) shown.feetBelow += isCorner && m % 8 === 0 ? 1 : 0
      else if (isCorner) shown.corners += Math.abs(x) < air ? 1 : 0
      else shown.part += (own[m + 3] * (1 - (x * x) / 2)) / marksEach
    }
  })
  return picture
}
