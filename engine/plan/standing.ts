import { add, rotate, sub, type P } from './geometry'
import { footprint, isFree, isOver } from './place'
import type { Item, Level } from './types'

/** What is this near to the top of a piece stands on it (mm). */
const near = 10

/**
 * The level with this piece in the place of the one with its id. All that stands on it or on a shelf of it goes along,
 * except what `stays` where it hangs.
 */
export function withItem(level: Level, item: Item, stays: (thing: Item) => boolean): Level {
  const { items } = level
  const moved = new Map(items.filter(({ id }) => id === item.id).map(was => [was, item]))
  // What is found on a piece is gone through in its turn: a lamp may stand on books.
  for (const [was, is] of moved)
    for (const thing of items)
      if (isOn(was, thing) && bearerOf(items, thing) === was && !stays(thing)) moved.set(thing, along(thing, was, is))
  return { ...level, items: items.map(i => moved.get(i) ?? i) }
}

export const topOf = ({ pos, size }: Item) => pos.z + size.z
const middleOf = ({ pos }: Item): P => [pos.x, pos.y]

const isOn = (piece: Item, thing: Item) =>
  thing.pos.z > piece.pos.z + near && thing.pos.z < topOf(piece) + near && isOver(middleOf(thing), piece)

/** Of all pieces around the foot of a thing, the one whose top is nearest: a bunk bed doesn't bear what stands on a desk. */
export function bearerOf(items: Item[], thing: Item): Item | undefined {
  const gap = (piece: Item) => Math.abs(topOf(piece) - thing.pos.z)
  return items
    .filter(piece => isOn(piece, thing))
    .sort((a, b) => gap(a) - gap(b))
    .at(0)
}

/** The piece on whose top a thing stands. */
export function tableOf(items: Item[], thing: Item): Item | undefined {
  const bearer = bearerOf(items, thing)
  return bearer && Math.abs(topOf(bearer) - thing.pos.z) < near ? bearer : undefined
}

/** The free place on a table that is nearest to a thing. */
export function freeOnTable(level: Level, thing: Item, table: Item): Item | undefined {
  const step = Math.min(thing.size.x, thing.size.y) / 2
  for (let ring = 1; ring * step < Math.hypot(table.size.x, table.size.y); ring++)
    for (let i = 0; i < ring * 6; i++) {
      const [x, y] = add(middleOf(thing), rotate([ring * step, 0], (i / (ring * 6)) * 2 * Math.PI))
      const placed = { ...thing, pos: { ...thing.pos, x, y } }
      if (footprint(placed).every(p => isOver(p, table)) && isFree(level, placed)) return placed
    }
  return undefined
}

/** Whether nothing bears a thing: near a wall, it hangs there. */
export const isInTheAir = (items: Item[], thing: Item) => thing.pos.z > near && !bearerOf(items, thing)

/** A thing after the piece under it has changed. On a smaller one things move together, on a lower one they come down. */
function along(thing: Item, was: Item, is: Item): Item {
  const turn = is.angle - was.angle
  const away = sub(middleOf(thing), middleOf(was))
  const [across, forward] = rotate(away, -was.angle)
  const inwards: P = [
    across * Math.min(0, is.size.x / was.size.x - 1),
    forward * Math.min(0, is.size.y / was.size.y - 1),
  ]
  // Sums of differences: what hasn't changed stays the same to the last digit.
  const by = [sub(middleOf(is), middleOf(was)), sub(rotate(away, turn), away), rotate(inwards, is.angle)]
  const [x, y] = by.reduce((p, step) => add(p, step), middleOf(thing))
  const isOnTop = thing.pos.z > topOf(was) - near
  const z = isOnTop ? thing.pos.z + (topOf(is) - topOf(was)) : Math.min(thing.pos.z + (is.pos.z - was.pos.z), topOf(is))
  return { ...thing, pos: { x, y, z }, angle: thing.angle + turn }
}
