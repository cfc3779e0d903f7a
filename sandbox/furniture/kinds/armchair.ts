/*
 * Describes an armchair by its measures, style and finishes, and builds it in one of three ways.
 * The floor is at y = 0, the back towards -z, and x runs from side to side. The classic and soft
 * styles each end in a return, so what stands after them makes the slim one alone, and a part
 * meant for all styles has to come before the first branch.
 */
import { choice, finish, kind, length } from '../kind'
import { tub } from '../shapes/blocks'

export const armchair = kind('armchair', ['Armchair', 'Fauteuil', 'Sillón', 'Sessel', 'Poltrona'], 'floor', {
  width: length(780, 600, 1100), depth: length(800, 650, 1100), height: length(800, 650, 1150),
  style: choice('soft', 'classic', 'slim'), fabric: finish('boucle #e6dccb'), legs: finish('walnut'),
}, ({ width: w, depth: d, height: h, style, fabric, legs }, p) => {
  if (style === 'classic') {
    // two cushions in an open frame of round wood
    const side = w / 2 - 0.03, seat = w - 0.14
    // At w = 0.78 the cushions end 0.32 from the middle and the tubes of the frame stand at 0.36,
    // which leaves room for the arm rests with their inner edges at 0.3325.
    p.cushion(fabric, [seat, 0.14, d * 0.78], [0, 0.33, 0.02], { r: 0.05, crown: 0.02, crease: 0.005, seed: 4, turn: [-0.1, 0, 0] })
    p.cushion(fabric, [seat, h - 0.36, 0.13], [0, 0.4, -d * 0.26], { r: 0.05, crown: 0.012, crease: 0.005, seed: 6, turn: [-0.3, 0, 0] })
    for (const s of [-1, 1]) {
      const x = s * side
      p.tube(legs, [[x, 0, d * 0.42], [x, 0.3, d * 0.4], [x, 0.57, d * 0.39]], 0.017)
      p.tube(legs, [[x, 0, -d * 0.42], [x, 0.35, -d * 0.37], [x * 0.98, h, -d * 0.5 + 0.012]], 0.017)
      p.block(legs, [0.055, 0.026, d * 0.93], [x, 0.57, -0.02], { r: 0.012 })
      p.block(legs, [0.024, 0.05, d * 0.8], [x, 0.27, 0], { r: 0.008 })
    }
    for (const z of [0.37, -0.4]) p.block(legs, [w - 0.08, 0.045, 0.024], [0, 0.275, z * d], { r: 0.008 })
    return
  }
  const foot = style === 'soft' ? 0.05 : 0.17, arm = style === 'soft' ? 0.17 : 0.07, seat = 0.42
  if (style === 'soft') {
    // a tub: the back runs round into the arms
    p.add(fabric, tub(p.detail, { w, d, h: h - foot, thick: arm, reach: 2.25, fall: (h - foot) * 0.24 }), [0, foot, 0])
    p.cushion(fabric, [w - arm * 1.5, 0.3, d * 0.72], [0, foot, 0.09], { r: 0.06, crown: 0, crease: 0 })
    p.cushion(fabric, [w - arm * 1.75, 0.15, d * 0.7], [0, seat - 0.13, 0.1], { r: 0.07, crown: 0.026, crease: 0.006, seed: 5 })
    // The extra 0.01 makes the foot reach into the body, so that no gap shows between them.
    p.cylinder(legs, [Math.min(w, d) * 0.3, Math.min(w, d) * 0.32, foot + 0.01])
    return
  }
  p.cushion(fabric, [w - 0.04, 0.16, d - 0.12], [0, seat - 0.2, 0.03], { r: 0.04, crown: 0, crease: 0 })
  p.cushion(fabric, [w - arm * 2 - 0.01, 0.14, d - 0.18], [0, seat - 0.09, 0.06], { r: 0.055, crown: 0.022, crease: 0.005, seed: 5 })
  p.cushion(fabric, [w - 0.09, h - 0.27, 0.14], [0, 0.28, -d / 2 + 0.17], { r: 0.06, crown: 0.01, crease: 0.005, seed: 8, turn: [-0.2, 0, 0] })
  for (const s of [-1, 1]) {
    p.cushion(fabric, [arm, 0.32, d - 0.16], [s * (w / 2 - arm / 2), 0.25, 0], { r: 0.032, crown: 0.003, crease: 0.002, seed: s + 3 })
    // Both signs go into the tilt, so the four legs lean as mirror images. They are 0.24 long and
    // the base begins at 0.22, which hides their tops.
    for (const z of [-1, 1]) p.cylinder(legs, [0.011, 0.019, 0.24], [s * (w / 2 - 0.08), 0, z * (d / 2 - 0.1)], { turn: [-z * 0.1, 0, s * 0.1], sides: p.fine ? 18 : 6 })
  }
})
