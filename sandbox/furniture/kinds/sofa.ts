/*
 * Describes a sofa and builds it part by part: base and back, two arms, a row of seat and back
 * cushions, feet, and scatter cushions last. The style sets the thickness of the arms and the
 * height of the feet, and much of the rest is placed by these two. As the arms narrow the space
 * between them, the style also has a say in how many seats there are.
 */
import { choice, finish, flag, kind, length } from '../kind'
import { pillow } from '../shapes/cloth'

export const sofa = kind('sofa', ['Sofa', 'Canapé', 'Sofá', 'Sofa', 'Sofá'], 'floor', {
  width: length(2300, 1300, 3400), depth: length(960, 760, 1200), height: length(800, 650, 1000),
  style: choice('soft', 'slim', 'classic'), fabric: finish('boucle #e8dfd0'), legs: finish('oak'), cushions: flag(true), accent: finish('linen #b0653f'),
}, ({ width: w, depth: d, height: h, style, fabric, legs, cushions, accent }, p) => {
  const arm = style === 'slim' ? 0.1 : style === 'classic' ? 0.19 : 0.21
  const foot = style === 'slim' ? 0.17 : style === 'classic' ? 0.09 : 0.07
  // With w = 2.3 and soft arms of 0.21, inner is 1.88, which makes two seats of 0.94 each, centred
  // on x = -0.47 and 0.47.
  const inner = w - arm * 2, seats = inner > 2.1 ? 3 : inner > 1.05 ? 2 : 1, each = inner / seats
  const seat = 0.42, back = style === 'slim' ? 0.13 : 0.16, base = foot + 0.02

  // Its top comes to seat - 0.17 whatever the foot, which is the height the seat cushions are laid
  // at.
  p.cushion(fabric, [w - 0.03, seat - 0.17 - foot, d - 0.05], [0, foot, 0], { r: 0.045, crown: 0, crease: 0 })
  p.cushion(fabric, [w - 0.04, h - 0.09 - base, back], [0, base, -d / 2 + back / 2], { r: 0.065, crown: 0.004, crease: 0.002 })
  for (const side of [-1, 1]) {
    const x = side * (w / 2 - arm / 2)
    if (style === 'classic') {
      // a rolled arm: a straight side under a fat roll
      p.cushion(fabric, [arm * 0.72, 0.42, d - 0.04], [x, foot, 0.01], { r: 0.04, crown: 0, crease: 0.002 })
      // The profile starts and ends at radius 0, which closes the ends of the roll, and the
      // quarter turn lays its axis along the depth.
      p.turned(fabric, [[0, 0], [0.085, 0], [0.102, 0.02], [0.102, d - 0.04], [0.085, d - 0.02], [0, d - 0.02]], [x, 0.52, -d / 2 + 0.01], { turn: [Math.PI / 2, 0, 0], sides: p.fine ? 36 : 10 })
    } else {
      p.cushion(fabric, [arm, style === 'slim' ? 0.5 : 0.52, d], [x, foot, 0], { r: style === 'slim' ? 0.035 : 0.09, crown: 0.006, crease: 0.004, seed: side + 2 })
    }
  }
  for (let i = 0; i < seats; i++) {
    const x = -inner / 2 + each * (i + 0.5)
    p.cushion(fabric, [each - 0.008, 0.18, d - back - 0.04], [x, seat - 0.17, back / 2 + 0.01], { r: 0.06, crown: 0.026, crease: 0.007, seed: i + 3 })
    p.cushion(fabric, [each - 0.014, h - seat - 0.005, 0.2], [x, seat, -d / 2 + back + 0.13], { r: 0.085, crown: 0.01, crease: 0.009, seed: i + 7, turn: [-0.17, 0, 0] })
  }
  for (const x of [-1, 1]) {
    for (const z of [-1, 1]) {
      if (style === 'soft') p.block(legs, [0.07, foot + 0.01, 0.07], [x * (w / 2 - 0.13), 0, z * (d / 2 - 0.13)], { grain: 'y' })
      else p.cylinder(legs, [0.013, 0.021, foot + 0.01], [x * (w / 2 - 0.1), 0, z * (d / 2 - 0.1)], { sides: p.fine ? 20 : 6 })
    }
  }
  if (!cushions || p.far) return
  const put = (x: number, size: number, cloth: string, tilt: number, forward = 0) =>
    p.add(cloth, pillow(p.detail, size, size, 0.16, { seed: x * 9 + 3 }), [x, seat + 0.015, -d / 2 + back + 0.29 + forward], { turn: [-0.3, -x * 0.12, tilt] })
  put(-inner / 2 + 0.26, 0.48, accent, 0.08)
  if (seats > 1) {
    // Measured from the arm, the first cushion spans 0.02 to 0.5 and this one 0.36 to 0.76, so it
    // stands 0.09 further forward where they overlap.
    put(-inner / 2 + 0.56, 0.4, 'linen #d9c7a9', -0.1, 0.09)
    put(inner / 2 - 0.28, 0.48, 'linen #7b7c5e', -0.07)
  }
})
