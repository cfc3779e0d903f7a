/*
 * Turns a catalog product and the place where it stands into plain solids that the drawings can
 * project. Each product type has a list of blocks in parts of the product's size, so one entry
 * serves any width, depth and height. solidsOf looks up the list by type, scales, turns and moves
 * each block, and colours it from the product or from paints. The lists are built once as the
 * module loads and shared between calls, so blocks must not be changed in place.
 */
import type { Solid } from './solids'
import type { CatalogProduct } from '../catalog'

/** Left, back, bottom, right, front and top in parts of the whole; then a colour, 'main' being the product's own. */
type Block = [number, number, number, number, number, number, Paint?, ('round' | 'tuft')?]
type Paint = keyof typeof paints | 'main'

const paints = {
  wood: '#b98a5e', white: '#f4f1ea', dark: '#3b3735', leaf: '#5f8051', pot: '#c98f6b', metal: '#8d9096', glass: '#cfe3e8', glow: '#ffe7b3', water: '#a9d3de', inner: '#d9d3c8', screen: '#22252b',
} as const

/** What the catalog's colours look like. */
export const colors: Record<number, string> = {
  5: '#ddcfb8', 10: '#37363a', 15: '#5b7fa8', 20: '#a4744c', 25: '#71896a', 30: '#a9aaad', 35: '#d98a4e', 40: '#dba8a4', 45: '#b0493f', 50: '#f1ede4', 55: '#e0b54f', 60: '#8d7aa6', 65: '#cfe3e8', 70: '#7d93a8',
}
/**
 * A product without a classification or a first colour tag counts as 50, and a tag missing from
 * the table falls back to that same entry.
 */
export const colorOf = ({ classification }: CatalogProduct) => colors[classification?.colorTagIDs[0] ?? 50] ?? colors[50]

/**
 * Four posts inside the corners, reaching from the floor up to top. With size 0.05 the first runs
 * from -0.47 to -0.42 across and from -0.45 to -0.375 in depth.
 */
const legs = (top: number, size = 0.05): Block[] => [[-0.47, -0.45, 0, -0.47 + size, -0.45 + size * 1.5, top, 'wood'], [0.47 - size, -0.45, 0, 0.47, -0.45 + size * 1.5, top, 'wood'],
  [-0.47, 0.45 - size * 1.5, 0, -0.47 + size, 0.45, top, 'wood'], [0.47 - size, 0.45 - size * 1.5, 0, 0.47, 0.45, top, 'wood']]
/**
 * Base, back and two arms, then the cushions share the 0.78 between the arms. With two cushions
 * they run from -0.39 to -0.01 and from 0 to 0.38, so a gap of 0.01 keeps them apart.
 */
const seat = (cushions: number): Block[] => [[-0.5, -0.5, 0.1, 0.5, 0.5, 0.42], [-0.5, -0.5, 0.42, 0.5, -0.24, 1], [-0.5, -0.24, 0.42, -0.4, 0.5, 0.7], [0.4, -0.24, 0.42, 0.5, 0.5, 0.7],
  ...Array.from({ length: cushions }, (_, i): Block => [-0.39 + (0.78 / cushions) * i, -0.23, 0.43, -0.4 + (0.78 / cushions) * (i + 1), 0.48, 0.56])]
/**
 * Doors or drawers, row 0 being the lowest. With three columns and one row, the first spans -0.482
 * to about -0.171 across and 0.058 to 0.97 in height; the 0.008 taken off leaves the joints
 * visible.
 */
const fronts = (columns: number, rows: number, from = 0.05): Block[] => Array.from({ length: columns * rows }, (_, i): Block => {
  const [column, row] = [i % columns, Math.floor(i / columns)]
  const height = (0.97 - from) / rows
  return [-0.49 + (0.98 / columns) * column + 0.008, 0.46, from + height * row + 0.008, -0.49 + (0.98 / columns) * (column + 1) - 0.008, 0.5, from + height * (row + 1)]
})
/**
 * The body ends at 0.455, just behind the fronts at 0.46, so that the two never overlap and can be
 * put in order.
 */
const cabinet = (columns: number, rows: number): Block[] => [[-0.5, -0.5, 0, 0.5, 0.455, 1], ...fronts(columns, rows)]
/**
 * Here width is the number of pillows, not a length. For 2, each gets 0.44 of the width less 0.02
 * at either end: -0.42 to -0.02 and 0.02 to 0.42.
 */
const bed = (width: number): Block[] => [[-0.5, -0.5, 0, 0.5, -0.46, 1], [-0.5, -0.455, 0.08, 0.5, 0.5, 0.3, 'wood'], [-0.48, -0.45, 0.3, 0.48, 0.48, 0.48, 'white'], [-0.49, -0.12, 0.481, 0.49, 0.49, 0.54],
  ...Array.from({ length: width }, (_, i): Block => [-0.44 + (0.88 / width) * i + 0.02, -0.42, 0.481, -0.44 + (0.88 / width) * (i + 1) - 0.02, -0.2, 0.62, 'white'])]
const table: Block[] = [...legs(0.94), [-0.5, -0.5, 0.94, 0.5, 0.5, 1]]
/**
 * Sizes and colours follow from row and index, so the shelf looks the same each time. The tallest
 * book of the top row ends at or below 0.948, under the board at 0.97.
 */
const books: Block[] = [0, 1, 2, 3].flatMap(row => Array.from({ length: 5 }, (_, i): Block =>
  [-0.44 + i * 0.15 + (row % 2) * 0.1, -0.2, 0.05 + row * 0.24, -0.44 + i * 0.15 + (row % 2) * 0.1 + 0.1, 0.3, 0.05 + row * 0.24 + 0.13 + ((i * 3 + row) % 4) * 0.016, (['main', 'pot', 'white', 'leaf', 'dark'] as const)[(i + row) % 5]]))

/**
 * Keyed by the typeID of the product's definition. Parts may go beyond the product's own box: the
 * screen of 214 reaches 2.7 times its height.
 */
const shapes: Record<number, Block[]> = {
  204: seat(2), 412: seat(3), 413: seat(3), 414: seat(3), 7: seat(1), 381: seat(2), 407: seat(3),
  92: table, 104: table, 200: table, 384: table, 100: [...table, [-0.15, -0.3, 1, 0.15, -0.26, 1.45, 'screen']],
  102: [...legs(0.5, 0.08), [-0.5, -0.5, 0.5, 0.5, 0.5, 0.56], [-0.5, -0.5, 0.56, 0.5, -0.42, 1]],
  379: [[-0.1, -0.1, 0.05, 0.1, 0.1, 0.42, 'metal', 'round'], [-0.4, -0.4, 0, 0.4, 0.4, 0.05, 'dark', 'round'], [-0.45, -0.4, 0.42, 0.45, 0.45, 0.5], [-0.42, -0.5, 0.5, 0.42, -0.4, 1]],
  108: bed(2), 202: bed(1), 82: bed(1), 168: [...legs(0.9, 0.05), [-0.5, -0.5, 0.3, 0.5, 0.5, 0.45, 'white'], [-0.5, -0.5, 0.45, 0.5, -0.44, 1], [-0.5, 0.44, 0.45, 0.5, 0.5, 0.8]],
  12: cabinet(3, 1), 110: cabinet(2, 3), 72: cabinet(3, 1), 236: cabinet(1, 2), 22: cabinet(2, 1), 424: [...cabinet(2, 2), [-0.3, -0.25, 1, 0.3, 0.3, 1.06, 'white']],
  47: [...cabinet(2, 1), [-0.35, -0.25, 1, 0.35, 0.3, 1.01, 'metal'], [-0.03, -0.4, 1, 0.03, -0.34, 1.35, 'metal']], 188: cabinet(1, 2), 140: cabinet(1, 2), 94: [...cabinet(1, 1), [-0.42, -0.35, 1, 0.42, 0.35, 1.01, 'screen']],
  214: [...cabinet(3, 1), [-0.38, -0.2, 1.1, 0.38, -0.14, 2.7, 'screen']],
  67: [[-0.5, -0.5, 0, 0.5, -0.42, 1], [-0.5, -0.42, 0, -0.46, 0.5, 1], [0.46, -0.42, 0, 0.5, 0.5, 1], ...[0, 0.24, 0.48, 0.72, 0.97].map((z): Block => [-0.46, -0.42, z, 0.46, 0.5, z + 0.03]), ...books],
  190: [[-0.5, -0.5, 0, 0.5, 0.5, 1], [-0.44, -0.42, 1, 0.44, 0.42, 1.2, 'inner']], 354: [[-0.5, -0.5, 0, 0.5, 0.5, 1]],
  136: [[-0.35, -0.35, 0, 0.35, 0.35, 0.02, 'dark', 'round'], [-0.04, -0.04, 0.02, 0.04, 0.04, 0.75, 'dark', 'round'], [-0.5, -0.5, 0.75, 0.5, 0.5, 1, 'glow', 'round']],
  208: [[-0.3, -0.3, 0, 0.3, 0.3, 0.5, 'main', 'round'], [-0.5, -0.5, 0.5, 0.5, 0.5, 1, 'glow', 'round']], 79: [[-0.04, -0.04, 0.5, 0.04, 0.04, 1, 'dark', 'round'], [-0.5, -0.5, 0, 0.5, 0.5, 0.5, 'glow', 'round']],
  176: [[-0.3, -0.3, 0, 0.3, 0.3, 0.35, 'pot', 'round'], [-0.6, -0.6, 0.3, 0.6, 0.6, 1.1, 'leaf', 'tuft']], 239: [[-0.06, -0.06, 0, 0.06, 0.06, 0.5, 'wood', 'round'], [-0.5, -0.5, 0.4, 0.5, 0.5, 1, 'leaf', 'tuft']],
  57: [[-0.5, -0.5, 0, 0.5, 0.5, 1], [-0.44, -0.4, 1, 0.44, 0.4, 1.01, 'water']], 198: [[-0.5, -0.5, 0, 0.5, 0.5, 0.04, 'white'], [-0.5, 0.47, 0.04, 0.5, 0.5, 1, 'glass'], [0.47, -0.5, 0.04, 0.5, 0.47, 1, 'glass']],
  210: [[-0.5, -0.5, 0, 0.5, -0.2, 1, 'white'], [-0.35, -0.2, 0, 0.35, 0.5, 0.5, 'white', 'round'], [-0.45, -0.2, 0.5, 0.45, 0.5, 0.56, 'white', 'round']],
  227: [[-0.5, -0.5, 0.3, 0.5, 0.5, 0.6], [-0.5, -0.5, 0.6, 0.5, -0.2, 1], ...legs(0.3, 0.08)], 228: [[-0.5, -0.5, 0, 0.5, 0.5, 0.3, 'dark'], [-0.48, -0.48, 0.3, 0.48, 0.48, 0.95, 'water']],
  212: [[-0.5, -0.5, 0, 0, 0, 0.5], [0.05, -0.3, 0, 0.5, 0.2, 0.4, 'pot'], [-0.4, -0.4, 0.5, -0.05, -0.05, 0.9, 'leaf']],
}

/**
 * x and y are the middle of the footprint, as blocks run from -0.5 to 0.5 around it; z is the
 * underside and angle is in radians.
 */
export interface Stand { x: number; y: number; z: number; angle: number; width: number; depth: number; height: number }

/** A product where it stands. Lengths in metres. */
export function solidsOf(product: CatalogProduct, stand: Stand, owner?: string): Solid[] {
  const { x, y, z, angle, width, depth, height } = stand
  const [cos, sin] = [Math.cos(angle), Math.sin(angle)]
  // A type without a shape becomes a plain cabinet, with two doors if it is wider than one metre.
  const blocks = shapes[product.definition.typeID ?? 0] ?? cabinet(width > 1 ? 2 : 1, 1)
  return blocks.map(([left, back, bottom, right, front, top, paint = 'main', form]) => {
    // Both forms go round in the same direction, left to right along the back first. The drawings
    // tell outer from inner sides by this order, so reversing it would show the wrong faces.
    const corners: [number, number][] = form === 'round'
      ? Array.from({ length: 16 }, (_, i) => [(left + right) / 2 + ((right - left) / 2) * Math.cos(i * Math.PI / 8), (back + front) / 2 + ((front - back) / 2) * Math.sin(i * Math.PI / 8)])
      : [[left, back], [right, back], [right, front], [left, front]]
    // Scaling comes before turning, so width and depth stay on the product's own axes. At a
    // quarter turn with width 2 and depth 1, the corner (0.5, 0.5) lands at x - 0.5, y + 1.
    return {
      outline: corners.map(([u, v]): [number, number] => [x + u * width * cos - v * depth * sin, y + u * width * sin + v * depth * cos]),
      bottom: z + bottom * height, top: z + top * height, color: paint === 'main' ? colorOf(product) : paints[paint], opacity: paint === 'glass' ? 0.4 : 1, tuft: form === 'tuft', owner,
    }
  })
}
