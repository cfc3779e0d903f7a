import type { ShapeValues } from '../../../engine/furniture/types'
import type { Furnishing, PutThing, Side } from '../Furnishing'
import { hanging } from './layout'

/** What stands side by side along a wall without a gap: article, width in metres, and what else is special. */
export type Unit = [article: string, width: number, values?: ShapeValues]

/** Units in a row; `from` is where it begins. Their open ends have the colour of their fronts. */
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

/** Height of worktops: a sink's tap reaches higher. */
export const worktop = 0.9

/** A lamp on its cord, its lower edge at `z`. Bars with globes are longer than shades are wide. */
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

/** A hood that reaches the ceiling, over what cooks below. */
export function hood(f: Furnishing, side: Side, at: number, z = 1.6): PutThing {
  const height = (f.size.height - z) * 1000,
    plastered = f.interior.kitchen.style === 'framed'
  return f.against(side, 'hood', at, { gap: 0, z, values: plastered ? { height, width: 950, depth: 480 } : { height } })
}

/** Chairs around a table: from its middle, in metres; each looks at it. */
export function seats(
  f: Furnishing,
  table: PutThing,
  places: [along: number, forward: number, turn: number][],
  article = 'chair',
) {
  for (const [along, forward, turn] of places) f.on(table, article, along, forward, { top: 0, turn })
}
