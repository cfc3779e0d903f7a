// Small furnished rooms, seen from above their front corner, as the wizard for new rooms shows them.

/** Pixels per metre: along the floor, and upwards. */
const UNIT = 46
/**
 * Heights are subtracted, since y grows downwards in an SVG. A point 1 m to the lower right and 1
 * m up lands at 246,149: 200 + 46 across, and 170 + 23 − 44 down.
 */
const RISE = 44
/**
 * The floor is a square with sides of this many metres. Its side corners land at 16 and 384
 * across; with 5 m they would be at −30 and 430, outside the 400 units.
 */
const SIDE = 4
const WALL = 2.7

/** @param {number} x to the lower right @param {number} y to the lower left @param {number} z upwards */
const at = (x, y, z = 0) => `${200 + (x - y) * UNIT},${170 + ((x + y) * UNIT) / 2 - z * RISE}`
/**
 * Corners are strings from at, in order around the outline. The thin stroke in the colour of the
 * fill covers hairlines between neighbouring faces.
 */
const face = (fill, ...corners) =>
  `<path fill="${fill}" stroke="${fill}" stroke-width=".6" stroke-linejoin="round" d="M${corners.join('L')}Z"/>`

/** @param {string} color @param {number} by −1 black … 1 white */
function shade(color, by) {
  // Each channel goes the given part of the way to white or black: 7C by 0.12 is 124 + 131 × 0.12,
  // rounded 140, or 8c. Colours must be # and six digits, because they are cut by position.
  const to = by > 0 ? 255 : 0
  const parts = [1, 3, 5].map(i => parseInt(color.slice(i, i + 2), 16))
  return `#${parts
    .map(part =>
      Math.round(part + (to - part) * Math.abs(by))
        .toString(16)
        .padStart(2, '0'),
    )
    .join('')}`
}

/** A box from its back corner: its width, depth and height. Things further back come first. */
const box = (x, y, z, w, d, h, color) =>
  face(shade(color, 0.18), at(x, y, z + h), at(x + w, y, z + h), at(x + w, y + d, z + h), at(x, y + d, z + h)) +
  face(color, at(x, y + d, z), at(x + w, y + d, z), at(x + w, y + d, z + h), at(x, y + d, z + h)) +
  face(shade(color, -0.16), at(x + w, y, z), at(x + w, y + d, z), at(x + w, y + d, z + h), at(x + w, y, z + h))

/** A cylinder around x, y; `top` is its upper radius. */
function round(x, y, z, radius, h, color, top = radius) {
  const [cx, low] = at(x, y, z).split(',').map(Number)
  const high = low - h * RISE
  // Radii become units of the drawing. The ellipses are half as high as wide, because at halves
  // the depth of the floor: a radius of 0.2 gives 11.5 by 5.75.
  const [r, t] = [radius * UNIT * 1.25, top * UNIT * 1.25]
  return (
    `<path fill="${shade(color, -0.06)}" d="M${cx - r} ${low}A${r} ${r / 2} 0 0 0 ${cx + r} ${low}L${cx + t} ${high}H${cx - t}Z"/>` +
    `<ellipse cx="${cx}" cy="${high}" rx="${t}" ry="${t / 2}" fill="${shade(color, 0.2)}"/>`
  )
}
/**
 * A darker face with the real colour 0.12 m inside it makes the border, so both sides must be
 * longer than 0.24 m. What stands on the rug has to be painted after it.
 */
const rug = (x, y, w, d, color) =>
  face(shade(color, -0.1), at(x, y), at(x + w, y), at(x + w, y + d), at(x, y + d)) +
  face(
    color,
    at(x + 0.12, y + 0.12),
    at(x + w - 0.12, y + 0.12),
    at(x + w - 0.12, y + d - 0.12),
    at(x + 0.12, y + d - 0.12),
  )
/**
 * The left wall is the plane x = 0 and the right one y = 0. Both functions take the same
 * arguments, so windowIn can work with either.
 */
const onLeft = (y, z, w, h, color) => face(color, at(0, y, z), at(0, y + w, z), at(0, y + w, z + h), at(0, y, z + h))
const onRight = (x, z, w, h, color) => face(color, at(x, 0, z), at(x + w, 0, z), at(x + w, 0, z + h), at(x, 0, z + h))
/**
 * The two panes leave 0.08 m of frame at the sides and between them: in a width of 1.7 they reach
 * from 0.08 to 0.81 and from 0.89 to 1.62.
 */
const windowIn = (wall, from, z, w, h) =>
  wall(from, z, w, h, '#F7F1E7') +
  wall(from + 0.08, z + 0.09, w / 2 - 0.12, h - 0.18, '#CFE6F5') +
  wall(from + w / 2 + 0.04, z + 0.09, w / 2 - 0.12, h - 0.18, '#CFE6F5')
function plant(x, y, z = 0, scale = 1) {
  const [cx, low] = at(x, y, z + 0.42 * scale)
    .split(',')
    .map(Number)
  const leaves = [-64, -38, -14, 12, 36, 62]
    .map((turn, i) => {
      // Lengths are in units of the drawing, not metres, and short and long leaves take turns:
      // 25.2 and 31.2 at a scale of 0.6.
      const long = (i % 2 ? 52 : 42) * scale
      return `<path transform="rotate(${turn} ${cx} ${low})" fill="${i % 2 ? '#5E7A4B' : '#75905A'}" d="M${cx} ${low}q${-13 * scale} ${-long * 0.55} 0 ${-long}q${13 * scale} ${long * 0.45} 0 ${long}Z"/>`
    })
    .join('')
  return round(x, y, z, 0.18 * scale, 0.42 * scale, '#C9673F', 0.23 * scale) + leaves
}

/**
 * Names and colours are matched by position, so a new colour needs its name in the same place.
 */
const [wood, cloth, white, dark, blue, terracotta, sand] = [
  '#C79A6B',
  '#EFE6D8',
  '#F5F3EF',
  '#4A4650',
  '#7C93DB',
  '#D07A55',
  '#E3CDB0',
]

/**
 * Painted from back to front: the outside of the walls, the front edge of the floor, the floor,
 * its seams, and the inner walls. The outside reaches 0.13 m beyond the room, so a rim of it stays
 * visible as the thickness of the walls.
 */
const shell =
  face(
    '#1652A7',
    at(-0.13, SIDE + 0.02, -0.12),
    at(-0.13, SIDE + 0.02, WALL + 0.1),
    at(-0.13, -0.13, WALL + 0.1),
    at(SIDE + 0.02, -0.13, WALL + 0.1),
    at(SIDE + 0.02, -0.13, -0.12),
    at(SIDE, SIDE, -0.12),
  ) +
  face(
    '#8F796D',
    at(0, SIDE),
    at(SIDE, SIDE),
    at(SIDE, 0),
    at(SIDE, 0, -0.12),
    at(SIDE, SIDE, -0.12),
    at(0, SIDE, -0.12),
  ) +
  face('#DDBB92', at(0, 0), at(SIDE, 0), at(SIDE, SIDE), at(0, SIDE)) +
  Array.from({ length: 9 }, (_, i) => {
    // Nine seams from 0.4 to 3.6 m part the floor into ten boards. These numbers don't follow
    // SIDE.
    const x = (i + 1) * 0.4
    return `<path stroke="#C39D73" stroke-width="1" d="M${at(x, 0)}L${at(x, SIDE)}"/>`
  }).join('') +
  face('#0C5EA0', at(0, 0), at(0, SIDE), at(0, SIDE, WALL), at(0, 0, WALL)) +
  face('#0F7CCC', at(0, 0), at(SIDE, 0), at(SIDE, 0, WALL), at(0, 0, WALL))

/**
 * back names the side where the backrest stands. At x or y that is the far side of the seat, so it
 * is painted first; at −x or −y it is the near side and painted last. There 0.38 + 0.07 makes it
 * flush with the seat of 0.45 m.
 */
const chair = (x, y, back) =>
  (back === 'x'
    ? box(x, y, 0.45, 0.07, 0.45, 0.55, wood)
    : back === 'y'
      ? box(x, y, 0.45, 0.45, 0.07, 0.55, wood)
      : '') +
  box(x, y, 0, 0.45, 0.45, 0.45, sand) +
  (back === '-x'
    ? box(x + 0.38, y, 0.45, 0.07, 0.45, 0.55, wood)
    : back === '-y'
      ? box(x, y + 0.38, 0.45, 0.45, 0.07, 0.55, wood)
      : '')

/**
 * Nothing sorts by depth: what is joined later covers what came before. So a piece that moves
 * forward may have to move down in its list too. In the dining room the chairs at the back come
 * first, then the table, then the chairs in front of it. The keys become the names of the
 * drawings.
 */
const rooms = {
  livingroom:
    windowIn(onRight, 1.2, 0.9, 1.7, 1.3) +
    onLeft(1.5, 1.35, 1.1, 0.8, cloth) +
    onLeft(1.62, 1.45, 0.86, 0.6, terracotta) +
    rug(0.9, 0.8, 2.5, 2.5, cloth) +
    box(0.12, 0.9, 0, 0.3, 2.3, 0.95, blue) +
    box(0.12, 0.9, 0, 1.05, 0.28, 0.65, blue) +
    box(0.4, 1.18, 0, 0.8, 1.75, 0.42, shade(blue, 0.12)) +
    box(0.12, 2.93, 0, 1.05, 0.28, 0.65, blue) +
    box(0.45, 1.25, 0.42, 0.16, 0.5, 0.42, terracotta) +
    round(3.3, 0.5, 0, 0.2, 0.06, dark) +
    round(3.3, 0.5, 0.06, 0.03, 1.5, dark) +
    round(3.3, 0.5, 1.5, 0.32, 0.45, '#FFE9BF', 0.2) +
    box(1.9, 1.6, 0.28, 0.75, 1, 0.1, wood) +
    box(1.95, 1.65, 0, 0.65, 0.9, 0.28, shade(wood, -0.25)) +
    plant(0.55, 3.6),
  kitchen:
    windowIn(onRight, 2.2, 1.3, 1.3, 0.95) +
    box(0, 0, 0, 0.75, 0.75, 2.1, white) +
    onLeft(1, 1.55, 2.4, 0.75, '#0A5390') +
    box(0, 1, 1.55, 0.4, 2.4, 0.75, white) +
    box(0.75, 0, 0, 3.1, 0.7, 0.85, white) +
    box(0.75, 0, 0.85, 3.1, 0.72, 0.08, wood) +
    box(2.4, 0.14, 0.9, 0.8, 0.42, 0.04, '#BFC7CF') +
    box(0, 0.75, 0, 0.7, 2.9, 0.85, white) +
    box(0, 0.75, 0.85, 0.72, 2.9, 0.08, wood) +
    box(0.12, 1.9, 0.92, 0.48, 0.7, 0.03, dark) +
    round(0.36, 2.08, 0.96, 0.12, 0.14, terracotta) +
    box(1.9, 1.9, 0, 1.5, 0.8, 0.82, blue) +
    box(1.8, 1.8, 0.82, 1.7, 1, 0.08, wood) +
    round(2.2, 2.3, 0.9, 0.14, 0.1, white, 0.2) +
    round(2, 3.3, 0, 0.16, 0.6, sand) +
    round(2.9, 3.3, 0, 0.16, 0.6, sand),
  bedroom:
    windowIn(onRight, 1.9, 0.9, 1.5, 1.3) +
    rug(0.9, 0.5, 2.6, 3.1, cloth) +
    box(0.1, 0.75, 0, 0.14, 2.2, 1.15, wood) +
    box(0.1, 0.15, 0, 0.5, 0.5, 0.5, wood) +
    round(0.35, 0.4, 0.5, 0.06, 0.25, white) +
    round(0.35, 0.4, 0.72, 0.17, 0.28, '#FFE9BF', 0.11) +
    box(0.24, 0.8, 0, 2.35, 2.1, 0.3, shade(wood, -0.1)) +
    box(0.24, 0.85, 0.3, 2.3, 2, 0.28, white) +
    box(0.34, 1, 0.58, 0.5, 0.78, 0.14, cloth) +
    box(0.34, 1.95, 0.58, 0.5, 0.78, 0.14, cloth) +
    box(1.05, 0.82, 0.34, 1.52, 2.08, 0.3, blue) +
    box(0.1, 3.05, 0, 0.5, 0.5, 0.5, wood) +
    plant(0.35, 3.3, 0.5, 0.6),
  bathroom:
    onLeft(2.05, 1.25, 1.3, 1, '#CFE6F5') +
    windowIn(onRight, 1.3, 1.4, 1.4, 0.85) +
    box(0.15, 0.12, 0, 3, 1.15, 0.62, white) +
    face('#DCEFF7', at(0.3, 0.26, 0.62), at(3, 0.26, 0.62), at(3, 1.13, 0.62), at(0.3, 1.13, 0.62)) +
    round(2.8, 0.25, 0.62, 0.03, 0.3, '#9AA5B1') +
    box(0.02, 2, 0, 0.65, 1.4, 0.7, wood) +
    box(0.02, 2, 0.7, 0.67, 1.4, 0.06, white) +
    round(0.38, 2.7, 0.76, 0.2, 0.12, white, 0.27) +
    rug(1.2, 1.7, 1.5, 0.95, blue) +
    plant(3.5, 0.5, 0, 0.9) +
    box(2.9, 2.9, 0, 0.5, 0.5, 0.55, sand),
  diningroom:
    windowIn(onRight, 1, 0.9, 2, 1.3) +
    onLeft(1.2, 1.2, 0.7, 0.9, cloth) +
    onLeft(2.1, 1.2, 0.7, 0.9, cloth) +
    onLeft(1.3, 1.32, 0.5, 0.66, '#75905A') +
    onLeft(2.2, 1.32, 0.5, 0.66, terracotta) +
    rug(0.5, 0.6, 3, 2.9, cloth) +
    chair(1.25, 0.75, 'y') +
    chair(2.25, 0.75, 'y') +
    chair(0.55, 1.8, 'x') +
    box(1.2, 1.5, 0, 0.12, 0.12, 0.72, wood) +
    box(2.68, 1.5, 0, 0.12, 0.12, 0.72, wood) +
    box(1.2, 2.48, 0, 0.12, 0.12, 0.72, wood) +
    box(2.68, 2.48, 0, 0.12, 0.12, 0.72, wood) +
    box(1.1, 1.4, 0.72, 1.8, 1.3, 0.1, wood) +
    round(2, 2.05, 0.82, 0.13, 0.12, white, 0.2) +
    chair(1.25, 2.85, '-y') +
    chair(2.25, 2.85, '-y') +
    chair(3.05, 1.8, '-x'),
  garage:
    onRight(0.5, 0, 3, 2.1, '#DDE3EA') +
    [0.5, 1, 1.5].map(z => onRight(0.5, z, 3, 0.05, '#B4BFCB')).join('') +
    box(0.02, 0.4, 0.05, 0.45, 1.1, 0.06, wood) +
    box(0.02, 0.4, 0.75, 0.45, 1.1, 0.06, wood) +
    box(0.06, 0.5, 0.11, 0.36, 0.4, 0.35, terracotta) +
    box(0.06, 1, 0.11, 0.36, 0.36, 0.25, sand) +
    box(0.06, 0.6, 0.81, 0.36, 0.6, 0.3, blue) +
    box(0.02, 0.4, 1.45, 0.45, 1.1, 0.06, wood) +
    box(1.1, 0.55, 0.2, 1.6, 3.1, 0.5, terracotta) +
    box(1.22, 1.1, 0.7, 1.36, 1.75, 0.48, '#CFE6F5') +
    box(1.22, 1.15, 1.12, 1.36, 1.6, 0.08, terracotta) +
    wheel(2.7, 1.15) +
    wheel(2.7, 3) +
    box(1.2, 3.64, 0.42, 0.3, 0.03, 0.13, '#FFF3D0') +
    box(2.3, 3.64, 0.42, 0.3, 0.03, 0.13, '#FFF3D0'),
  other:
    windowIn(onRight, 1.1, 0.9, 1.8, 1.3) +
    onLeft(1.6, 0, 1, 2.05, '#F7F1E7') +
    onLeft(1.7, 0, 0.8, 1.95, wood) +
    box(0.5, 0.3, 0, 0.9, 0.8, 0.7, sand) +
    box(0.65, 0.4, 0.72, 0.6, 0.55, 0.45, shade(sand, -0.06)) +
    box(1.6, 0.4, 0, 0.75, 0.75, 0.55, shade(sand, -0.04)) +
    plant(3.3, 0.6, 0, 1.15) +
    rug(1.3, 1.6, 2.1, 1.7, cloth),
}

/** Drawn from the side. */
function wheel(x, y) {
  // The hub is 0.25 m above the floor. rooms calls this while the file loads, which works because
  // function declarations are hoisted and dark already has its value.
  const [cx, cy] = at(x, y, 0.25).split(',').map(Number)
  const disc = (r, color) =>
    `<ellipse cx="${cx}" cy="${cy}" rx="${r * 0.82}" ry="${r}" transform="rotate(18 ${cx} ${cy})" fill="${color}"/>`
  return disc(15, dark) + disc(7, '#D5DAE0')
}

/** The drawings by name, each 400 units wide and high. */
export const smallRooms = Object.entries(rooms).map(([name, things]) => [name, shell + things])
