import type { CatalogProduct } from './catalog'
import type { Interior } from './interiors'
import { productOf } from './products'
import type { P } from '../planner/model/geometry'
import { isWithin, rotate } from '../planner/model/geometry'
import { newId } from '../planner/model/ids'
import type { Face } from '../planner/model/outline'
import { roomFaces } from '../planner/model/outline'
import type { Item, Level, Ref, Room } from '../planner/model/types'

/**
 * Furnishes the rooms of ordinary plans: groups of things that belong together are set against the walls, where no door
 * is in the way. Metres; x runs along the wall, y from the wall into the room.
 */
interface Put {
  article: string
  x: number
  y: number
  /** Degrees. */ turn?: number
  /** Height of its lower edge. */ z?: number
  /** Hangs or lies flat: others may stand there too. */ light?: boolean
}
type Group = (size: (article: string) => { width: number; depth: number; height: number }, ceiling: number) => Put[]

const on = (article: string, base: Put, height: number, dx = 0): Put => ({
  article,
  x: base.x + dx,
  y: base.y,
  z: height,
  turn: base.turn,
  light: true,
})

const groups = {
  lounge: (size, ceiling) => {
    const sofa = size('sofa')
    return [
      { article: 'rug', x: 0, y: 1.95, light: true },
      { article: 'sofa', x: 0, y: sofa.depth / 2 + 0.04 },
      { article: 'coffeeTable', x: 0, y: 1.85 },
      { article: 'armchair', x: -1.75, y: 1.9, turn: -90 },
      { article: 'sideTable', x: sofa.width / 2 + 0.34, y: 0.4 },
      { article: 'floorLamp', x: -sofa.width / 2 - 0.35, y: 0.35 },
      ...pictures(1.35),
      { article: 'ceilingLamp', x: 0, y: 1.9, z: ceiling - size('ceilingLamp').height, light: true },
    ]
  },
  sofa: size => [
    { article: 'sofa', x: 0, y: size('sofa').depth / 2 + 0.04 },
    { article: 'coffeeTable', x: 0, y: 1.75 },
    ...pictures(1.35),
  ],
  screen: size => {
    const unit: Put = { article: 'tvUnit', x: 0, y: size('tvUnit').depth / 2 + 0.02 }
    return [unit, on('television', unit, size('tvUnit').height)]
  },
  shelves: size => [{ article: 'bookcase', x: 0, y: size('bookcase').depth / 2 + 0.01 }],
  sleeping: size => {
    const [bed, stand] = [size('bed'), size('nightstand')]
    const stands = [-1, 1].map((side): Put => ({
      article: 'nightstand',
      x: side * (bed.width / 2 + stand.width / 2 + 0.06),
      y: stand.depth / 2 + 0.03,
    }))
    return [
      { article: 'rug', x: 0, y: bed.depth - 0.35, light: true },
      { article: 'bed', x: 0, y: bed.depth / 2 + 0.02 },
      ...stands,
      ...stands.map(other => on('tableLamp', other, stand.height)),
      ...pictures(1.5),
    ]
  },
  wardrobe: size => [{ article: 'wardrobe', x: 0, y: size('wardrobe').depth / 2 + 0.01 }],
  dresser: size => {
    const dresser: Put = { article: 'dresser', x: 0, y: size('dresser').depth / 2 + 0.01 }
    return [
      dresser,
      on('vase', dresser, size('dresser').height, 0.3),
      { article: 'mirror', x: -0.1, y: 0.02, z: 1.15, light: true },
    ]
  },
  dining: (size, ceiling) => {
    const table = size('diningTable')
    const seats = Math.max(1, Math.floor(table.width / 0.62))
    const y = 1.75
    const chairs = [-1, 1].flatMap(side =>
      Array.from({ length: seats }, (_, i): Put => ({
        article: 'chair',
        x: (i - (seats - 1) / 2) * 0.64,
        y: y + side * (table.depth / 2 + 0.2),
        turn: side < 0 ? 0 : 180,
      })),
    )
    return [
      { article: 'diningTable', x: 0, y },
      ...chairs.map(chair => ({ ...chair, light: true })),
      { article: 'bowl', x: 0.1, y, z: table.height, light: true },
      { article: 'pendantLamp', x: 0, y, z: ceiling - size('pendantLamp').height, light: true },
    ]
  },
  sideboard: size => {
    const board: Put = { article: 'sideboard', x: 0, y: size('sideboard').depth / 2 + 0.01 }
    return [
      board,
      on('vase', board, size('sideboard').height, -0.5),
      on('books', board, size('sideboard').height, 0.4),
      ...pictures(1.3),
    ]
  },
  cooking: size => {
    let x = 0
    const row = ['refrigerator', 'baseCabinet', 'sinkCabinet', 'baseCabinet', 'baseCabinet'].map((article): Put => {
      const { width, depth } = size(article)
      x += width
      return { article, x: x - width / 2, y: depth / 2 + 0.01 }
    })
    const [, first, sink, last, end] = row.map(put => ({ ...put, x: put.x - x / 2 }))
    const top = size('baseCabinet').height
    const cupboard = size('wallCabinet')
    const above = [first, sink, end].map((put): Put => ({
      article: 'wallCabinet',
      x: put.x,
      y: cupboard.depth / 2,
      z: 1.45,
      light: true,
    }))
    return [
      ...row.map(put => ({ ...put, x: put.x - x / 2 })),
      on('cooktop', last, top - 0.005),
      { article: 'hood', x: last.x, y: size('hood').depth / 2, z: 1.6, light: true },
      ...above,
    ]
  },
  island: size => {
    const island: Put = { article: 'island', x: 0, y: 1.9 }
    return [
      island,
      ...[-0.45, 0.45].map((x): Put => ({
        article: 'barStool',
        x,
        y: 1.9 + size('island').depth / 2 + 0.25,
        turn: 180,
        light: true,
      })),
      on('bowl', island, size('island').height, 0.3),
    ]
  },
  tub: size => [{ article: 'bathtub', x: 0, y: size('bathtub').depth / 2 + 0.05 }],
  washing: size => [
    { article: 'vanity', x: 0, y: size('vanity').depth / 2 + 0.01 },
    { article: 'bathMirror', x: 0, y: 0.02, z: 1.2, light: true },
  ],
  toilet: size => [{ article: 'toilet', x: 0, y: size('toilet').depth / 2 + 0.01 }],
  shower: size => [{ article: 'shower', x: 0, y: size('shower').depth / 2 + 0.02 }],
  working: size => {
    const desk: Put = { article: 'desk', x: 0, y: size('desk').depth / 2 + 0.02 }
    return [
      desk,
      { article: 'officeChair', x: 0, y: size('desk').depth + 0.35, turn: 180 },
      on('tableLamp', desk, size('desk').height, -0.5),
      on('books', desk, size('desk').height, 0.5),
      ...pictures(1.35),
    ]
  },
  child: size => [
    { article: 'roundRug', x: 0.2, y: 1.7, light: true },
    { article: 'childBed', x: 0, y: size('childBed').depth / 2 + 0.03 },
    { article: 'bear', x: 0.9, y: 1.7 },
    { article: 'blocks', x: 0.3, y: 2 },
  ],
  coats: size => [
    { article: 'coatRack', x: 0, y: size('coatRack').depth / 2 + 0.01, z: 1.4, light: true },
    { article: 'bench', x: 0, y: size('bench').depth / 2 + 0.03 },
  ],
  plant: () => [{ article: 'ficus', x: 0, y: 0.45 }],
  washer: size => [-0.32, 0.32].map(x => ({ article: 'washer', x, y: size('washer').depth / 2 + 0.03 })),
  wine: size => [-0.6, 0.6].map(x => ({ article: 'wineRack', x, y: size('wineRack').depth / 2 + 0.02 })),
  garden: size => [
    { article: 'gardenSofa', x: 0, y: size('gardenSofa').depth / 2 + 0.4 },
    { article: 'lowGardenTable', x: 0, y: 1.9 },
  ],
  sunning: size => [
    { article: 'sunLounger', x: 0, y: size('sunLounger').depth / 2 + 0.6 },
    { article: 'planter', x: 1, y: 0.6 },
  ],
  tree: size => [{ article: 'tree', x: 0, y: size('tree').depth / 2 }],
} satisfies Record<string, Group>

function pictures(z: number): Put[] {
  return [
    { article: 'picture', x: -0.45, y: 0.015, z, light: true },
    { article: 'picture2', x: 0.45, y: 0.015, z, light: true },
  ]
}

/** By room type, the most important first; of those in brackets only the first that fits. */
const contents: Record<number, (keyof typeof groups)[][]> = {
  3: [['tub'], ['washing'], ['toilet'], ['shower']],
  4: [['sleeping'], ['wardrobe'], ['dresser'], ['plant']],
  7: [['dining'], ['sideboard'], ['plant']],
  10: [['sleeping'], ['wardrobe'], ['plant']],
  11: [['coats'], ['plant']],
  12: [['cooking'], ['island', 'dining'], ['plant']],
  13: [['washer']],
  15: [['lounge', 'sofa'], ['screen'], ['shelves'], ['sideboard'], ['plant']],
  17: [['child'], ['wardrobe'], ['shelves']],
  18: [['working'], ['shelves'], ['plant']],
  20: [['wine']],
  30: [['garden'], ['sunning'], ['tree'], ['tree']],
  31: [['garden'], ['sunning']],
}

interface Box {
  left: number
  top: number
  right: number
  bottom: number
}
const directions = [0, 90, 180, 270]

export function furnish(level: Level, room: Room, { id: style }: Interior, way: number): Item[] {
  const face = roomFaces(level).get(room.id)
  if (!face) return []
  const occupied = { taken: doorways(level, face), windows: windowsOf(level, face) }
  return (contents[room.type] ?? []).flatMap((choices, n) => {
    for (const name of choices) {
      const put = place(
        groups[name](article => sizeOf(productOf(style, article)), level.height / 1000),
        face,
        occupied,
        way + n,
        style,
      )
      if (put) return put
    }
    return []
  })
}

/** Against one wall after the other, in its middle first. */
function place(
  group: Put[],
  face: Face,
  { taken, windows }: { taken: Box[]; windows: Window[] },
  way: number,
  style: string,
): Item[] | undefined {
  const area = boxOf(face.outline)
  const [midX, midY] = [(area.left + area.right) / 2, (area.top + area.bottom) / 2]
  for (const k of [0, 2, 1, 3]) {
    const turn = directions[(k + way) % 4]
    const isUpright = turn % 180 === 90
    const [length, depth] = isUpright
      ? [area.bottom - area.top, area.right - area.left]
      : [area.right - area.left, area.bottom - area.top]
    for (const share of [0, -0.25, 0.25, -0.5, 0.5, -0.75, 0.75, -1, 1]) {
      const widest =
        Math.max(
          ...group
            .filter(({ light }) => !light)
            .map(
              ({ article, x, turn: own = 0 }) =>
                Math.abs(x) + sizeOf(productOf(style, article))[own % 180 ? 'depth' : 'width'] / 2,
            ),
        ) * 1000
      const shift = share * Math.max(0, length / 2 - widest - 20)
      const items = group.map((put): Item => {
        const product = productOf(style, put.article)
        const size = sizeOf(product)
        const [x, y] = rotate([put.x * 1000 + shift, put.y * 1000 - depth / 2], (turn * Math.PI) / 180)
        return {
          id: newId(),
          product: refOf(product),
          pos: { x: midX + x, y: midY + y, z: (put.z ?? 0) * 1000 },
          angle: ((turn + (put.turn ?? 0)) * Math.PI) / 180,
          size: { x: size.width * 1000, y: size.depth * 1000, z: size.height * 1000 },
          values: {},
        }
      })
      const boxes = items.filter((_, i) => !group[i].light).map(footprint)
      const fits = boxes.every(
        box =>
          corners(box).every(corner => isWithin(corner, face.outline)) && !taken.some(other => overlap(box, other)),
      )
      if (!fits) continue
      taken.push(...boxes)
      // Chairs that would stand outside stay away, and so does what would hang over a window.
      return items.filter(
        (item, i) =>
          !group[i].light ||
          (isWithin([item.pos.x, item.pos.y], face.outline) && !windows.some(window => covers(item, window))),
      )
    }
  }
  return undefined
}

function footprint({ pos, size, angle }: Item): Box {
  const [c, s] = [Math.abs(Math.cos(angle)), Math.abs(Math.sin(angle))]
  const [across, down] = [(size.x * c + size.y * s) / 2, (size.x * s + size.y * c) / 2]
  return { left: pos.x - across, right: pos.x + across, top: pos.y - down, bottom: pos.y + down }
}

interface Window extends Box {
  low: number
  high: number
}

/** Nothing stands in front of a door. */
const doorways = (level: Level, face: Face): Box[] => windowsOf(level, face, 40).filter(({ low }) => low === 0)

function windowsOf(level: Level, face: Face, margin = 0): Window[] {
  return face.sides.flatMap(({ wall, index, line, axis }) =>
    level.openings
      .filter(opening => opening.wall === wall.id)
      .map(({ at, width, altitude, height }) => {
        const place = (index === 0 ? at : axis.length - at) / axis.length
        const [from, to] = [line[0], line[line.length - 1]]
        const [x, y] = [from[0] + (to[0] - from[0]) * place, from[1] + (to[1] - from[1]) * place]
        const reach = width / 2 + margin
        return {
          left: x - reach,
          right: x + reach,
          top: y - reach,
          bottom: y + reach,
          low: altitude,
          high: altitude + height,
        }
      }),
  )
}

/** It hangs on the wall, before the glass. */
const covers = (item: Item, window: Window) =>
  item.pos.z > 900 && item.pos.z < window.high && item.size.y < 600 && overlap(footprint(item), window)

const corners = ({ left, right, top, bottom }: Box): P[] => [
  [left, top],
  [right, top],
  [right, bottom],
  [left, bottom],
]
const overlap = (a: Box, b: Box) => a.left < b.right && b.left < a.right && a.top < b.bottom && b.top < a.bottom
const boxOf = (outline: readonly P[]): Box => ({
  left: Math.min(...outline.map(([x]) => x)),
  right: Math.max(...outline.map(([x]) => x)),
  top: Math.min(...outline.map(([, y]) => y)),
  bottom: Math.max(...outline.map(([, y]) => y)),
})

export const refOf = (product: CatalogProduct): Ref => ({
  dbId: product.productID,
  type: product.categoryID === 3 ? 'productMaterial' : 'productFurniture',
})

/** Metres. */
export function sizeOf({ parameters, shape }: CatalogProduct) {
  const length = (name: string) =>
    Number(parameters?.definition[name]?.defaultValue ?? shape?.values[name] ?? 500) / 1000
  return { width: length('width'), depth: length('depth'), height: length('height') }
}
