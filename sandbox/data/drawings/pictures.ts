import { colorOf, solidsOf } from './furniture'
import type { Solid } from './solids'
import { inDrawingOrder, polygon, project, shade, svgOf } from './solids'
import { emptyLevel } from '../../planner/model/level'
import { outlineOf, isInFace } from '../../planner/model/outline'
import type { RoomCut } from '../../planner/model/types'
import type { CatalogProduct } from '../catalog'

interface Frame { width: number; height: number }
type Find = (id: string) => CatalogProduct | undefined

const backdrops = ['#e9e3d8', '#dfe5e2', '#e6dedb', '#dde2ea', '#ece6d3', '#e2dfe8']
const paperWhite = '#f3efe7'

/** A model of a room with two of its walls taken away, turned by quarter turns. */
export function drawRoom(cut: RoomCut, find: Find, { width, height }: Frame, turn = 0) {
  const level = { ...emptyLevel('', '', 0), ...cut, rooms: [cut.room] }
  const face = outlineOf(level).faces.find(candidate => isInFace(cut.room.inside, candidate))
  if (!face) return { svg: drawNothing({ width, height }), boxes: new Map<string, Box>() }
  const [midX, midY] = cut.room.inside
  const place = ([x, y]: readonly [number, number]): [number, number] => {
    const [u, v] = [(x - midX) / 1000, (y - midY) / 1000]
    return [[u, v], [-v, u], [-u, -v], [v, -u]][turn % 4] as [number, number]
  }
  const colorOfRef = (id?: string) => { const product = id ? find(id) : undefined; return product ? colorOf(product) : undefined }

  const floor = face.outline.map(place)
  const floorColor = colorOfRef(cut.room.floor.material?.dbId) ?? '#c9a77f'
  const walls = face.sides.flatMap(({ wall, index, line, axis }) => {
    const [from, to] = [place(line[0]), place(line[line.length - 1])]
    const normal = [to[1] - from[1], from[0] - to[0]]
    // Walls that would stand between the eye and the room are left out.
    if (normal[0] + normal[1] >= 0 || wall.kind !== 'wall') return []
    const paint = colorOfRef(wall.sides[index].material?.dbId) ?? paperWhite
    const lit = shade(paint, Math.abs(normal[1]) > Math.abs(normal[0]) ? 0.99 : 0.88)
    const high = 2.5
    const length = Math.hypot(normal[0], normal[1])
    const along = (distance: number, z: number) => project(from[0] + ((to[0] - from[0]) * distance) / length, from[1] + ((to[1] - from[1]) * distance) / length, z)
    const openings = cut.openings.filter(opening => opening.wall === wall.id).map(opening => {
      const middle = (index === 0 ? opening.at : axis.length - opening.at) / 1000 - (axis.length / 1000 - length) / 2
      const [left, right, low, top] = [middle - opening.width / 2000, middle + opening.width / 2000, opening.altitude / 1000, (opening.altitude + opening.height) / 1000]
      const quad = (inset: number, fill: string) => polygon([along(left + inset, low + (low ? inset : 0)), along(right - inset, low + (low ? inset : 0)), along(right - inset, top - inset), along(left + inset, top - inset)], fill)
      return low > 0
        ? quad(-0.04, '#fbfaf7') + quad(0.03, 'url(#sky)') + polygon([along((left + right) / 2 - 0.02, low), along((left + right) / 2 + 0.02, low), along((left + right) / 2 + 0.02, top), along((left + right) / 2 - 0.02, top)], '#fbfaf7')
        : quad(-0.05, '#fbfaf7') + quad(0.02, '#d8c3a5')
    })
    return [polygon([along(0, 0), along(length, 0), along(length, high), along(0, high)], lit)
      + polygon([along(0, 0), along(length, 0), along(length, 0.09), along(0, 0.09)], '#faf8f3')
      + polygon([along(0, high), along(length, high), along(length, high + 0.05), along(0, high + 0.05)], '#ffffff') + openings.join('')]
  })

  const solids = cut.items.flatMap(item => {
    const product = find(item.product.dbId)
    const [x, y] = place([item.pos.x, item.pos.y])
    return product ? solidsOf(product, {
      x, y, z: item.pos.z / 1000, angle: item.angle + (turn % 4) * Math.PI / 2, width: item.size.x / 1000, depth: item.size.y / 1000, height: item.size.z / 1000,
    }, item.id) : []
  })
  const flat = solids.filter(({ top }) => top < 0.03)
  const shadows = solids.filter(({ top, bottom }) => top >= 0.03 && bottom < 0.4)
    .map(({ outline }) => polygon(outline.map(([x, y]) => project(x + 0.06, y + 0.1, 0)), '#40362c', 0.32))

  const corners = [...floor.map(([x, y]) => project(x, y, 0)), ...floor.map(([x, y]) => project(x, y, 2.55))]
  const view = fit(corners, { width, height }, 0.07)
  const boards = boardsOf(floor, floorColor)
  const svg = picture({ width, height }, view, backdrops[Math.abs(Math.round(midX + midY + turn)) % backdrops.length], [
    polygon(floor.map(([x, y]) => project(x, y, -0.12)), shade(floorColor, 0.6)),
    polygon(floor.map(([x, y]) => project(x, y, 0)), floorColor), boards, ...walls,
    ...flat.map(svgOf), `<g filter="url(#soft)">${shadows.join('')}</g>`, ...inDrawingOrder(solids.filter(solid => !flat.includes(solid))).map(svgOf),
  ])
  return { svg, boxes: boxesOf(solids, view, { width, height }) }
}

export function drawProduct(product: CatalogProduct, size: number) {
  const length = (name: string) => (product.parameters?.definition[name]?.defaultValue ?? 500) / 1000
  const frame = { width: size, height: size }
  if (product.categoryID === 3) return drawCovering(product, size)
  const solids = solidsOf(product, { x: 0, y: 0, z: 0, angle: 0, width: length('width'), depth: length('depth'), height: length('height') })
  const points = solids.flatMap(({ outline, bottom, top }) => outline.flatMap(([x, y]) => [project(x, y, bottom), project(x, y, top)]))
  const shadow = solids.filter(({ bottom }) => bottom < 0.2).map(({ outline }) => polygon(outline.map(([x, y]) => project(x + 0.02, y + 0.04, 0)), '#40362c', 0.25))
  return picture(frame, fit(points, frame, 0.14), '#ffffff', [`<g filter="url(#soft)">${shadow.join('')}</g>`, ...inDrawingOrder(solids).map(svgOf)])
}

function drawCovering(product: CatalogProduct, size: number) {
  const color = colorOf(product)
  const type = product.definition.typeID ?? 0
  const tile = (content: string, width: number, height: number) =>
    `<pattern id="p" width="${width}" height="${height}" patternUnits="userSpaceOnUse"><rect width="${width}" height="${height}" fill="${color}"/>${content}</pattern>`
  const line = shade(color, 0.86)
  const pattern = type === 355 ? tile(`<path d="M0 0H128M0 32H128M0 64H128M40 0V32M96 32V64" stroke="${shade(color, 0.72)}" stroke-width="1.5"/><path d="M4 10Q60 16 124 8M6 46Q70 40 122 50" stroke="${line}" fill="none"/>`, 128, 64)
    : type === 361 ? tile(`<path d="M0 0H64V64H0Z" fill="none" stroke="${shade(color, 0.78)}" stroke-width="4"/>`, 64, 64)
      : type === 356 ? tile(`<path d="M32 52C20 36 20 22 32 10C44 22 44 36 32 52Z" fill="${line}"/><path d="M0 84C-12 68 -12 54 0 42C12 54 12 68 0 84M64 84C52 68 52 54 64 42C76 54 76 68 64 84" fill="${shade(color, 1.1)}"/>`, 64, 84)
        : type === 364 ? tile(`<path d="M0 20Q40 0 80 30T160 20M0 90Q50 60 90 100T160 80" stroke="${line}" stroke-width="3" fill="none"/>`, 160, 120)
          : type === 354 ? tile(`<path d="M0 3H8M4 0V8" stroke="${line}" stroke-width="1"/>`, 8, 8) : tile('', 8, 8)
  return `<svg xmlns="http://www.w3.org/2000/svg" width="${size}" height="${size}" viewBox="0 0 256 256"><defs>${pattern}<linearGradient id="l" x2="1" y2="1"><stop stop-color="#fff" stop-opacity=".18"/><stop offset="1" stop-opacity=".1"/></linearGradient></defs><rect width="256" height="256" fill="url(#p)"/><rect width="256" height="256" fill="url(#l)"/></svg>`
}

// ---- Paper ----

interface View { scale: number; x: number; y: number }

function fit(points: [number, number][], { width, height }: Frame, margin: number): View {
  const xs = points.map(([x]) => x)
  const ys = points.map(([, y]) => y)
  const [left, right, top, bottom] = [Math.min(...xs), Math.max(...xs), Math.min(...ys), Math.max(...ys)]
  const scale = Math.min((width * (1 - 2 * margin)) / (right - left), (height * (1 - 2 * margin)) / (bottom - top))
  return { scale, x: width / 2 - ((left + right) / 2) * scale, y: height / 2 - ((top + bottom) / 2) * scale }
}

const picture = ({ width, height }: Frame, { scale, x, y }: View, backdrop: string, content: string[]) => `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}">
<defs><radialGradient id="b" cx=".5" cy=".35" r=".9"><stop stop-color="${shade(backdrop, 1.05)}"/><stop offset="1" stop-color="${shade(backdrop, 0.86)}"/></radialGradient>
<linearGradient id="sky" x2="0" y2="1"><stop stop-color="#bfdcee"/><stop offset=".7" stop-color="#eaf3f2"/><stop offset="1" stop-color="#b9cfa6"/></linearGradient>
<filter id="soft" x="-20%" y="-20%" width="140%" height="140%"><feGaussianBlur stdDeviation=".05"/></filter></defs>
<rect width="100%" height="100%" fill="${backdrop === '#ffffff' ? '#fff' : 'url(#b)'}"/><g transform="translate(${x.toFixed(1)} ${y.toFixed(1)}) scale(${scale.toFixed(2)})">${content.join('')}</g></svg>`

function drawNothing(frame: Frame) {
  return picture(frame, { scale: 1, x: 0, y: 0 }, backdrops[0], [])
}

function boardsOf(floor: [number, number][], color: string) {
  const xs = floor.map(([x]) => x)
  const ys = floor.map(([, y]) => y)
  const [left, right, top, bottom] = [Math.min(...xs), Math.max(...xs), Math.min(...ys), Math.max(...ys)]
  const lines: string[] = []
  for (let y = top + 0.2; y < bottom; y += 0.2) {
    const [[x1, y1], [x2, y2]] = [project(left, y, 0), project(right, y, 0)]
    lines.push(`M${x1.toFixed(3)} ${y1.toFixed(3)}L${x2.toFixed(3)} ${y2.toFixed(3)}`)
  }
  return `<path d="${lines.join('')}" stroke="${shade(color, 0.86)}" stroke-width=".01" fill="none"/>`
}

/** In parts of the picture. */
export interface Box { x: number; y: number; width: number; height: number }

function boxesOf(solids: Solid[], { scale, x, y }: View, frame: Frame) {
  const boxes = new Map<string, Box>()
  for (const owner of new Set(solids.map(solid => solid.owner))) {
    const points = solids.filter(solid => solid.owner === owner).flatMap(({ outline, bottom, top }) => outline.flatMap(([u, v]) => [project(u, v, bottom), project(u, v, top)]))
    const xs = points.map(([u]) => (u * scale + x) / frame.width)
    const ys = points.map(([, v]) => (v * scale + y) / frame.height)
    const [left, top] = [Math.min(...xs), Math.min(...ys)]
    if (owner) boxes.set(owner, { x: left, y: top, width: Math.max(...xs) - left, height: Math.max(...ys) - top })
  }
  return boxes
}
