/*
 * Draws a room as one wide SVG picture, seen from a point inside it. Plan lengths are divided by
 * 1000 and moved so that the eye is at x = 0 and y = 0, which the later steps rely on. Floor,
 * ceiling, walls and openings become flat patches first; furniture becomes solids, sorted from far
 * to near and cut down to the faces that look at the eye. pathOf then bends each patch onto the
 * sphere, and later patches cover earlier ones, so the order of the lists decides what is visible.
 */
import { colorOf, solidsOf } from './furniture'
import { shade } from './solids'
import type { Solid } from './solids'
import { emptyLevel } from '../../planner/model/level'
import { isInFace, outlineOf } from '../../planner/model/outline'
import type { RoomCut } from '../../planner/model/types'
import type { CatalogProduct } from '../catalog'

type Point = [x: number, y: number, z: number]
interface Patch { points: Point[]; color: string; opacity?: number }

const eyeHeight = 1.5
const ceiling = 2.5

/** The room from its middle, all around: twice as wide as high, as 360° viewers want it. */
export function drawPanorama(cut: RoomCut, find: (id: string) => CatalogProduct | undefined, width: number) {
  const level = { ...emptyLevel('', '', 0), ...cut, rooms: [cut.room] }
  // Without a face around the room's inner point, the floor and ceiling have no points and there
  // are no walls; the furniture is still drawn.
  const face = outlineOf(level).faces.find(candidate => isInFace(cut.room.inside, candidate))
  const [eyeX, eyeY] = cut.room.inside
  const place = (x: number, y: number): [number, number] => [(x - eyeX) / 1000, (y - eyeY) / 1000]
  const paint = (id: string | undefined, otherwise: string) => {
    const product = id ? find(id) : undefined
    return product ? colorOf(product) : otherwise
  }

  const outline = (face?.outline ?? []).map(([x, y]) => place(x, y))
  const shell: Patch[] = [
    { points: outline.map(([x, y]) => [x, y, 0]), color: paint(cut.room.floor.material?.dbId, '#c9a77f') },
    { points: outline.map(([x, y]) => [x, y, ceiling]), color: '#f7f5f0' },
    ...(face?.sides ?? []).flatMap(({ wall, index, line, axis }): Patch[] => {
      const [[x1, y1], [x2, y2]] = [place(line[0][0], line[0][1]), place(line[line.length - 1][0], line[line.length - 1][1])]
      const length = Math.hypot(x2 - x1, y2 - y1)
      const at = (along: number, z: number, inwards = 0): Point => {
        const [x, y] = [x1 + ((x2 - x1) * along) / length, y1 + ((y2 - y1) * along) / length]
        return [x * (1 - inwards), y * (1 - inwards), z]
      }
      const panel = (from: number, to: number, low: number, high: number, color: string): Patch => ({ points: [at(from, low), at(to, low), at(to, high), at(from, high)], color })
      // A wall along x keeps its full colour and one along y gets 0.9 of it, so that corners show
      // even where both have the same paint.
      const color = shade(paint(wall.sides[index].material?.dbId, '#f3efe7'), 0.9 + 0.1 * Math.abs((x2 - x1) / length))
      const openings = cut.openings.filter(opening => opening.wall === wall.id).flatMap(opening => {
        // The opening is measured along the wall's axis, from the other end for the second side.
        // Half of what the axis is longer than this side is then taken off: axis 4000, side 3.8
        // and at 1000 give 0.9 on side 0 and 2.9 on side 1.
        const middle = (index === 0 ? opening.at : axis.length - opening.at) / 1000 - (axis.length / 1000 - length) / 2
        const [left, right, low, high] = [middle - opening.width / 2000, middle + opening.width / 2000, opening.altitude / 1000, (opening.altitude + opening.height) / 1000]
        // Above the floor it is a window: frame, green up to 30% of its height, sky, then the
        // middle bar. With altitude 900 and height 1200, green meets sky at 1.26. Otherwise it is
        // a door. The frame comes first, as the rest is painted over it.
        return low > 0
          ? [panel(left - 0.05, right + 0.05, low - 0.05, high + 0.05, '#fbfaf7'), panel(left, right, low, low + (high - low) * 0.3, '#b9cfa6'), panel(left, right, low + (high - low) * 0.3, high, '#cfe4ee'), panel(middle - 0.02, middle + 0.02, low, high, '#fbfaf7')]
          : [panel(left - 0.06, right + 0.06, 0, high + 0.06, '#fbfaf7'), panel(left, right, 0, high, '#d8c3a5')]
      })
      // Openings come last so that a door covers the skirting board.
      return [panel(0, length, 0, ceiling, color), panel(0, length, 0, 0.09, '#faf8f3'), ...openings]
    }),
  ]

  const solids = cut.items.flatMap(item => {
    const product = find(item.product.dbId)
    const [x, y] = place(item.pos.x, item.pos.y)
    return product ? solidsOf(product, { x, y, z: item.pos.z / 1000, angle: item.angle, width: item.size.x / 1000, depth: item.size.y / 1000, height: item.size.z / 1000 }) : []
  })
  // The farthest goes first, so that nearer things hide it. A solid counts by the distance of its
  // middle, not of its nearest corner.
  const things = solids.map(solid => ({ solid, distance: Math.hypot(...middleOf(solid)) })).sort((a, b) => b.distance - a.distance).flatMap(({ solid }) => facesOf(solid))
  const content = [...shell, ...things].map(patch => pathOf(patch, width)).join('')
  return `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${width / 2}">${content}</svg>`
}

/**
 * The eye's height is taken off here, so the length of the result is the distance from the eye.
 */
const middleOf = ({ outline, bottom, top }: Solid): Point =>
  [outline.reduce((sum, [x]) => sum + x, 0) / outline.length, outline.reduce((sum, [, y]) => sum + y, 0) / outline.length, (bottom + top) / 2 - eyeHeight]

/** The faces that look to the eye, in the middle of everything. */
function facesOf({ outline, bottom, top, color, opacity }: Solid): Patch[] {
  const walls = outline.flatMap(([x, y], i): Patch[] => {
    const [nextX, nextY] = outline[(i + 1) % outline.length]
    const normal = [nextY - y, x - nextX]
    // The outline's direction makes the normal point outwards, and the eye is at zero, so a
    // negative product means the face looks at it. For a box from x = 1 to 2 straight ahead, the
    // near side gives -1 and stays, the far side gives 2 and goes.
    if (normal[0] * x + normal[1] * y >= 0) return []
    return [{ points: [[x, y, bottom], [nextX, nextY, bottom], [nextX, nextY, top], [x, y, top]], color: shade(color, 0.78 + 0.14 * Math.abs(normal[1]) / (Math.hypot(...normal) || 1)), opacity }]
  })
  // The top is seen from above and the underside from below; a solid that spans eye level shows
  // neither.
  const lid = top < eyeHeight ? top : bottom > eyeHeight ? bottom : undefined
  return lid === undefined ? walls : [...walls, { points: outline.map(([x, y]) => [x, y, lid]), color: shade(color, 1.04), opacity }]
}

const steps = 12

/** Straight edges bend on a sphere; what goes over its seam is drawn on both ends. */
function pathOf({ points, color, opacity = 1 }: Patch, width: number) {
  // Each edge gives its start and eleven points between, but not its end, which the next edge
  // brings. Four corners make 48 points.
  const edge = points.flatMap(([x, y, z], i) => {
    const [nextX, nextY, nextZ] = points[(i + 1) % points.length]
    return Array.from({ length: steps }, (_, k): Point => [x + ((nextX - x) * k) / steps, y + ((nextY - y) * k) / steps, z + ((nextZ - z) * k) / steps])
  })
  if (!edge.length) return ''
  const scale = width / (2 * Math.PI)
  let turn = Math.atan2(edge[0][1], edge[0][0])
  const first = turn
  const flat = [...edge, edge[0]].map(([x, y, z]): [number, number] => {
    const change = Math.atan2(y, x) - turn
    // Adds the shortest turn, so the angle runs on smoothly past half a circle. From 3.1 to -3.1
    // the change is -6.2, which becomes about 0.083 instead of a jump back across the picture.
    turn += Math.atan2(Math.sin(change), Math.cos(change))
    // The direction of x lands in the middle of the width and eye level at half the height. One
    // scale serves both axes, since the height covers half as many radians.
    return [(turn + Math.PI) * scale, (Math.PI / 2 - Math.atan2(z - eyeHeight, Math.hypot(x, y))) * scale]
  })
  // Floor and ceiling go all around: they reach to the edge of the picture.
  if (Math.abs(turn - first) > Math.PI) {
    // Such a path ends a full width from its start, so two corners on the picture's lower or upper
    // edge close it; the height of its first point tells which.
    const end = points[0][2] < eyeHeight ? width / 2 : 0
    flat.push([flat[flat.length - 1][0], end], [flat[0][0], end])
  }
  const path = `M${flat.map(([x, y]) => `${x.toFixed(1)} ${y.toFixed(1)}`).join('L')}Z`
  // The running angle may leave the picture on either side, so copies one width to the left and
  // right bring that part back in.
  return [-width, 0, width].map(offset => `<path d="${path}" transform="translate(${offset} 0)" fill="${color}" stroke="${color}" fill-opacity="${opacity}" stroke-opacity="${opacity}"/>`).join('')
}
