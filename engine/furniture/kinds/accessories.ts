/*
 * Describes three furniture parts by size limits and finishes, and hands the modelling to shared
 * shape functions. The limits are in millimetres, while the drawing callbacks work in metres
 * inside a box centred on x and z.
 */
import { choice, finish, kind, length } from '../kind'
import { material } from '../materials'
import { feet, grip, shade } from '../shapes/accessories'

// Each form is a product of its own, which users choose for the furniture that has such a part.

export const handle = kind(
  'handle',
  ['Handle', 'Poignée', 'Tirador', 'Griff', 'Puxador'],
  'wall',
  {
    width: length(160, 20, 300),
    depth: length(30, 10, 60),
    height: length(60, 10, 300),
    form: choice('knob', 'bar', 'edge', 'ring', 'strap'),
    metal: finish('brass'),
  },
  ({ width, depth, height, form, metal }, p) => grip(p, form, metal, [0, height - 0.01, -depth / 2], width, true),
)

/**
 * The offsets draw the feet in from the edges of the box: 240 by 200 mm gives x = 0.085 and z =
 * 0.05.
 */
export const foot = kind(
  'foot',
  ['Sofa feet', 'Pieds de canapé', 'Patas de sofá', 'Sofafüße', 'Pés de sofá'],
  'floor',
  {
    width: length(240, 100, 3000),
    depth: length(200, 100, 1200),
    height: length(120, 30, 200),
    form: choice('block', 'tapered', 'turned', 'runner'),
    wood: finish('oak'),
  },
  ({ width, depth, height, form, wood }, p) =>
    feet(p, form, wood, { x: width / 2 - 0.035, z: depth / 2 - 0.05, h: height - 0.01 }),
)

export const lampshade = kind(
  'lampshade',
  ['Lampshade', 'Abat-jour', 'Pantalla', 'Lampenschirm', 'Cúpula de abajur'],
  'top',
  {
    width: length(400, 100, 1000),
    depth: length(400, 100, 1000),
    height: length(270, 100, 800),
    form: choice('cone', 'drum', 'dome', 'ball'),
    shade: finish('shade #fff1dc'),
  },
  ({ width: w, depth: d, height: h, form, shade: cloth }, p) => {
    // One radius serves both directions, so the smaller side sets it: 400 by 300 mm gives 0.15,
    // and 0.0975 for the second radius.
    const low = Math.min(w, d) / 2
    shade(p, material(cloth), [low, low * 0.65, h], [0, 0, 0], form)
  },
)
