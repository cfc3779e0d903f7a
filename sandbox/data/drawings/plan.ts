/*
 * Draws one level as an SVG plan, in the level's own units, and lets a viewBox scale it to the
 * size asked for. outlineOf gives the walls and their corner points, roomFaces the area of each
 * room; from these come separate lists of floors, walls, openings, furniture and names. The lists
 * are joined at the end in painting order, so openings cut into the walls and names stay readable
 * on top.
 */
import { escapeText } from './people'
import type { P } from '../../../engine/plan/geometry'
import { isSolid, outlineOf, roomFaces } from '../../../engine/plan/outline'
import { areaFloorOf } from '../../../engine/plan/rooms'
import type { Level } from '../../../engine/plan/types'
import type { CatalogProduct } from '../catalog'
import { colorOf, shade } from '../colors'

const line = (points: readonly P[]) => `M${points.map(([x, y]) => `${Math.round(x)} ${Math.round(y)}`).join('L')}Z`

/** Covers of more than this would keep all others waiting. */
const [mostItems, mostNames] = [2000, 100]
const longestName = 40
/**
 * Spreading the name cuts it between whole characters, so a surrogate pair is never split. A name
 * of 45 plain letters becomes 40 and the ellipsis.
 */
const shortened = (name: string) => (name.length > longestName ? `${[...name].slice(0, longestName).join('')}…` : name)

/** A level as architects draw it: floors, walls, openings, furniture from above, names and areas. */
export function drawPlan(
  level: Level,
  { width, height }: { width: number; height: number },
  find: (id: string) => CatalogProduct | undefined,
) {
  const { walls, at } = outlineOf(level)
  const faces = roomFaces(level)
  // A room without a face is left out here and among the names; a floor whose material is not
  // found gets a plain beige.
  const floors = level.rooms.flatMap(room => {
    const face = faces.get(room.id)
    const material = find(room.floor.material?.dbId ?? '')
    return face
      ? [
          `<path d="${line(face.outline)}" fill="${shade(material ? colorOf(material) : '#efe6d8', 1.05)}" fill-opacity=".55"/>`,
        ]
      : []
  })
  // The two sides are joined into one closed ring. This needs the second line to run back the
  // other way, or the shape would cross itself.
  const bodies = [...walls.values()]
    .filter(({ sides }) => isSolid(sides[0].wall))
    .map(
      ({ sides: [one, two] }) =>
        `<path d="${line([...one.line, ...two.line])}" fill="#2f3137" stroke="#2f3137" stroke-width="4"/>`,
    )
  const openings = level.openings.flatMap(opening => {
    const axis = walls.get(opening.wall)?.axis
    const wall = level.walls.find(({ id }) => id === opening.wall)
    // An opening whose wall is missing has no place to go and is skipped.
    if (!axis || !wall) return []
    const angle = (Math.atan2(axis.b[1] - axis.a[1], axis.b[0] - axis.a[0]) * 180) / Math.PI
    // Read from the right: move along the wall, turn, then go to the start of the axis. For an
    // axis from (1000, 0) to (1000, 4000) and at 1500, the middle lands at (1000, 1500).
    const place = `translate(${axis.a[0]} ${axis.a[1]}) rotate(${angle}) translate(${opening.at} 0)`
    const half = opening.width / 2
    // Only narrow openings that start at the floor get a door leaf. At a width of 900 it stands
    // from -450 up to -900, and the quarter circle ends at 450.
    const swing =
      opening.altitude === 0 && opening.width < 1200
        ? `<path d="M${-half} 0V${-opening.width}A${opening.width} ${opening.width} 0 0 1 ${half} 0" fill="none" stroke="#7b7e88" stroke-width="16"/>`
        : ''
    // The white rectangle is 4 wider than the wall on both sides, so that it also covers the
    // wall's stroke.
    return [
      `<g transform="${place}"><rect x="${-half}" y="${-wall.thickness / 2 - 4}" width="${opening.width}" height="${wall.thickness + 8}" fill="#fff" stroke="#2f3137" stroke-width="14"/>${swing}</g>`,
    ]
  })
  // slice makes a copy, so sorting leaves the level untouched. Low things come first and taller
  // ones cover them, such as a table on a rug.
  const items = level.items
    .slice(0, mostItems)
    .sort((a, b) => a.size.z - b.size.z)
    .map(({ product, pos, size, angle }) => {
      // An unknown product is still drawn, in white, at its stored size.
      const known = find(product.dbId)
      return `<g transform="translate(${pos.x} ${pos.y}) rotate(${(angle * 180) / Math.PI})"><rect x="${-size.x / 2}" y="${-size.y / 2}" width="${size.x}" height="${size.y}" rx="60" fill="${known ? colorOf(known) : '#fff'}" fill-opacity=".85" stroke="#5c5f69" stroke-width="14"/><path d="M${-size.x / 2 + 60} ${-size.y / 2 + 110}H${size.x / 2 - 60}" stroke="#5c5f69" stroke-width="10" opacity=".5"/></g>`
    })
  // Names are shortened before they are escaped; the other way round the cut could fall inside an
  // escape.
  const names = level.rooms
    .slice(0, mostNames)
    .flatMap(room =>
      faces.has(room.id)
        ? [
            `<text x="${room.inside[0]}" y="${room.inside[1]}" text-anchor="middle" font-family="Inter, DejaVu Sans, sans-serif" font-size="230" font-weight="600" fill="#20232b" stroke="#fff" stroke-width="60" paint-order="stroke">${escapeText(shortened(room.name))}<tspan x="${room.inside[0]}" dy="270" font-size="200" font-weight="400">${Math.round(areaFloorOf(level, room.id))} m²</tspan></text>`,
          ]
        : [],
    )

  const points = [...at.values()]
  const [xs, ys] = [points.map(([x]) => x), points.map(([, y]) => y)]
  const margin = 500
  // Corners from 0 to 6000 and 0 to 4000 give a box from -500, -500 that is 7000 by 5000. Without
  // points the minimum would be infinite, so the picture's own size is used.
  const box = points.length
    ? [
        Math.min(...xs) - margin,
        Math.min(...ys) - margin,
        Math.max(...xs) - Math.min(...xs) + 2 * margin,
        Math.max(...ys) - Math.min(...ys) + 2 * margin,
      ]
    : [0, 0, width, height]
  return `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}"><rect width="100%" height="100%" fill="#f8f7fa"/><svg width="${width}" height="${height}" viewBox="${box.join(' ')}">${[...floors, ...items, ...bodies, ...openings, ...names].join('')}</svg></svg>`
}
