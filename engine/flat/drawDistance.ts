import type { Palette } from './palette'
import { add, cross, distance, dot, middle, sub, unit, type P } from '../plan/geometry'
import type { Measure } from '../plan/types'
import { shownLength } from '../plan/units'
import type { Look } from '../view'

/**
 * A length that matters right now: a line from end to end (`a`, `b` on the screen) and its text on a label. A
 * `grip` on the line doesn't cover the label.
 */
export function drawDistance(
  context: CanvasRenderingContext2D,
  { accent, handle }: Palette,
  { imperial, language }: Look,
  { from, to }: Pick<Measure, 'from' | 'to'>,
  a: P,
  b: P,
  grip?: P,
) {
  const across = Math.atan2(b[1] - a[1], b[0] - a[0]) + Math.PI / 2
  const [tx, ty] = [Math.cos(across) * 4, Math.sin(across) * 4]
  context.strokeStyle = accent
  context.lineWidth = 1.5
  context.beginPath()
  context.moveTo(...a)
  context.lineTo(...b)
  for (const [x, y] of [a, b]) {
    context.moveTo(x - tx, y - ty)
    context.lineTo(x + tx, y + ty)
  }
  context.stroke()
  const text = shownLength(distance(from, to), imperial, language)
  context.font = '600 11px Inter, system-ui, sans-serif'
  const width = context.measureText(text).width + 12
  const [x, y] = labelPlace(a, b, width, grip)
  context.fillStyle = accent
  context.beginPath()
  context.roundRect(x - width / 2, y - 9, width, 18, 9)
  context.fill()
  context.fillStyle = handle
  context.textAlign = 'center'
  context.textBaseline = 'middle'
  context.fillText(text, x, y + 0.5)
}

/** The place of the label: in the middle of the line, or as near to it as the grip allows. */
function labelPlace(a: P, b: P, width: number, grip?: P): P {
  const centre = middle(a, b)
  if (!grip) return centre
  const along = unit(sub(b, a))
  const off = sub(centre, grip)
  const needed = 16 + (Math.abs(along[0]) * width + Math.abs(along[1]) * 18) / 2
  const away = dot(off, along)
  if (Math.abs(cross(off, along)) > 1 || Math.abs(away) >= needed) return centre
  return add(grip, along, away < 0 ? -needed : needed)
}
