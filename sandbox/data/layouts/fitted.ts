import type { ShapeValues } from '../../../engine/furniture/types'
import type { Furnishing, PutThing, Side } from '../Furnishing'
import { hanging } from './layout'

/** One of the units that stand side by side along a wall: article, width in metres, and other values. */
export type Unit = [article: string, width: number, values?: ShapeValues]

/** Places units in a row that begins at `from`. The open ends of the row have the colour of the fronts. */
export function row(f: Furnishing, side: Side, from: number, units: Unit[]): PutThing[] {
  const { front } = f.interior.kitchen
  let at = from
  return units.map(([article, width, values]) => {
    at += width
    return f.against(side, article, at - width / 2, {
      gap: 0,
      values: { width: width * 1000, ...(article.endsWith('Cabinet') && { body: front }), ...values },
    })
  })
}

/** Height of worktops in metres. A sink is higher than that because of its tap. */
export const worktop = 0.9

/** Hangs a lamp on its cord with its lower edge at `z`. Bars with globes are longer than shades are wide. */
export function hung(
  f: Furnishing,
  x: number,
  y: number,
  z: number,
  width: number,
  { turn = 0, style = f.interior.forms.pendantLamp } = {},
): PutThing {
  const bar = style === 'modern'
  return hanging(f, x, y, z, { style, width: width * (bar ? 2200 : 1000), depth: bar ? 160 : width * 1000 }, turn)
}

/** Puts a hood that reaches the ceiling over the hob. */
export function hood(f: Furnishing, side: Side, at: number, z = 1.6): PutThing {
  const height = (f.size.height - z) * 1000,
    plastered = f.interior.kitchen.style === 'framed'
  return f.against(side, 'hood', at, { gap: 0, z, values: plastered ? { height, width: 950, depth: 480 } : { height } })
}

/** Puts chairs around a table, each facing it. Positions are in metres from the table's middle. */
export function seats(
  f: Furnishing,
  table: PutThing,
  places: [along: number, forward: number, turn: number][],
  article = 'chair',
) {
  for (const [along, forward, turn] of places) f.on(table, article, along, forward, { top: 0, turn })
}
