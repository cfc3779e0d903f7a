import type { Piece } from '../Piece'
import { grip } from './accessories'
import type { Point } from './mesh'

export type FrontStyle = 'modern' | 'framed' | 'slatted'

interface Front {
  x: number
  y: number
  z: number
  w: number
  h: number
  style: FrontStyle
  finish: string
  /** a form of the kind "handle", or "none" */
  handle?: string
  metal?: string
  side?: -1 | 1
  wide?: boolean
}

/** A door or drawer front with its handle. `z` is the plane it sits on; x, y its lower middle. */
export function front(
  p: Piece,
  { x, y, z, w, h, style, finish, handle = 'knob', metal = 'brass', side = 1, wide = false }: Front,
) {
  const gap = 0.003,
    t = 0.019,
    [fw, fh] = [w - gap, h - gap]
  if (style === 'slatted' && !p.far) {
    const n = Math.max(4, Math.round(fw / (p.fine ? 0.026 : 0.07))),
      step = fw / n
    p.block(finish, [fw, fh, t * 0.5], [x, y, z + t * 0.25], { r: 0.001 })
    for (let i = 0; i < n; i++)
      p.block(finish, [step * 0.72, fh, t * 0.6], [x - fw / 2 + step * (i + 0.5), y, z + t * 0.75], {
        r: 0.004,
        grain: 'y',
      })
  } else if (style === 'framed' && !p.far) {
    const f = Math.min(0.065, fh * 0.28, fw * 0.28)
    p.block(finish, [fw - f, fh - f, t * 0.6], [x, y + f / 2, z + t * 0.3], { r: 0.001 })
    for (const s of [-1, 1])
      p.block(finish, [f, fh, t], [x + (s * (fw - f)) / 2, y, z + t / 2], { r: 0.002, grain: 'y' })
    for (const at of [y, y + fh - f]) p.block(finish, [fw - f * 2, f, t], [x, at, z + t / 2], { r: 0.002 })
  } else p.block(finish, [fw, fh, t], [x, y, z + t / 2], { r: 0.002, grain: wide ? 'x' : 'y' })
  if (p.far || handle === 'none') return
  const face = z + t + (style === 'slatted' ? 0.002 : 0),
    long = wide ? Math.min(0.22, fw * 0.4) : Math.min(0.2, fh * 0.4)
  const at: Record<string, Point> = {
    bar: wide ? [x, y + fh - 0.05, face] : [x + side * (fw / 2 - 0.035), y + fh / 2 - long / 2, face],
    // a little higher than the front, or the two would flicker
    edge: [x, y + fh - 0.015, face],
  }
  // a wide front has it in its middle, where a framed one lies deeper
  const middle = style === 'framed' ? face - t * 0.4 : face,
    besideOpening: Point = wide ? [x, y + fh / 2, middle] : [x + side * (fw / 2 - 0.045), y + fh * 0.55, face]
  grip(p, handle, metal, at[handle] ?? besideOpening, handle === 'edge' ? Math.min(fw * 0.4, 0.16) : long, wide)
}

/** Four round or square legs near the corners. */
export function legs(
  p: Piece,
  finish: string,
  {
    w,
    d,
    h,
    inset = 0.06,
    form = 'round' as 'round' | 'square',
    r = 0.016,
  }: { w: number; d: number; h: number; inset?: number; form?: 'round' | 'square'; r?: number },
) {
  for (const x of [-1, 1]) {
    for (const z of [-1, 1]) {
      const at: [number, number, number] = [x * (w / 2 - inset), 0, z * (d / 2 - Math.min(inset, d * 0.2))]
      if (form === 'square') p.block(finish, [r * 1.8, h, r * 1.8], at, { r: 0.002, grain: 'y' })
      else p.cylinder(finish, [r * 0.65, r, h], at, { sides: p.fine ? 20 : 6 })
    }
  }
}
