import type { Piece } from '../Piece'
import type { Point } from './mesh'
import type { Material } from '../types'

// Parts that users exchange for others: each form is a product of its own, built by kinds/accessories.ts.

/** What a door or drawer is opened by, on a face that looks to the front. */
export function grip(p: Piece, form: string, metal: string, [x, y, z]: Point, long: number, wide: boolean) {
  if (form === 'bar') {
    p.block(metal, wide ? [long, 0.01, 0.01] : [0.01, long, 0.01], [x, y, z + 0.024], { r: 0.004 })
    if (p.fine)
      for (const s of [-0.42, 0.42])
        p.block(
          metal,
          [0.008, 0.008, 0.024],
          wide ? [x + s * long, y + 0.001, z + 0.012] : [x, y + long / 2 + s * long, z + 0.012],
          { r: 0.002 },
        )
  } else if (form === 'edge') p.block(metal, [long, 0.016, 0.012], [x, y, z + 0.004], { r: 0.003 })
  else if (form === 'ring') {
    p.cylinder(metal, [0.012, 0.01, 0.008], [x, y, z], { turn: [Math.PI / 2, 0, 0], sides: p.fine ? 24 : 6 })
    p.ring(metal, [0.022, 0.0028], [x, y - 0.022, z + 0.01], {
      turn: [Math.PI / 2, 0, 0],
      sides: p.fine ? 40 : 8,
      round: p.fine ? 12 : 5,
    })
  } else if (form === 'strap') {
    p.block('leather #8f5f3c', [0.024, 0.062, 0.014], [x, y - 0.05, z], { r: 0.005, grain: 'y' })
    p.cylinder(metal, [0.006, 0.005, 0.003], [x, y, z + 0.013], { turn: [Math.PI / 2, 0, 0], sides: p.fine ? 20 : 6 })
  } else p.cylinder(metal, [0.006, 0.013, 0.024], [x, y, z], { turn: [Math.PI / 2, 0, 0], sides: p.fine ? 20 : 6 })
}

/** Under a sofa, `x` and `z` from its middle. */
export function feet(p: Piece, form: string, finish: string, { x, z, h }: { x: number; z: number; h: number }) {
  for (const sx of [-1, 1]) {
    if (form === 'runner') {
      p.block(finish, [0.045, h + 0.005, z * 2 + 0.1], [sx * x, 0, 0], { r: 0.004 })
      continue
    }
    for (const sz of [-1, 1]) {
      const at: Point = [sx * x, 0, sz * z]
      if (form === 'block') p.block(finish, [0.07, h + 0.01, 0.07], at, { grain: 'y' })
      else if (form === 'turned')
        p.turned(
          finish,
          [
            [0, 0],
            [0.018, 0],
            [0.032, h * 0.3],
            [0.024, h * 0.6],
            [0.034, h + 0.005],
            [0, h + 0.005],
          ],
          at,
          { sides: p.fine ? 24 : 6 },
        )
      else p.cylinder(finish, [0.013, 0.021, h + 0.01], at, { sides: p.fine ? 20 : 6 })
    }
  }
}

/** Cloth or paper without a bottom; a cone is `low` wide below and `high` above, the others keep within that. */
export function shade(
  p: Piece,
  look: Material,
  [low, high, h]: [low: number, high: number, h: number],
  at: Point,
  form = 'cone',
) {
  const sides = { far: 10, planner: 20, photo: 64 }[p.detail]
  const steps = p.fine ? 24 : 6
  const bent = (radius: (v: number) => number) =>
    Array.from({ length: steps + 1 }, (_, i): [number, number] => [radius(i / steps), (i / steps) * h])
  const profile: Record<string, () => [number, number][]> = {
    drum: () => [
      [low * 0.9, 0],
      [low * 0.9, h],
    ],
    dome: () => bent(v => low * Math.sqrt(1 - (v * 0.97) ** 2)),
    ball: () => bent(v => low * Math.sqrt(1 - ((v * 2 - 1) * 0.95) ** 2)),
  }
  p.turned(
    look,
    profile[form]?.() ?? [
      [low, 0],
      [high, h],
    ],
    at,
    { sides },
  )
}
