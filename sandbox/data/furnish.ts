/*
 * Furnishes a room by trying out groups of things along its walls. The type of the room selects
 * the groups, each of which lists its pieces in metres relative to a wall; `ways` turns such a
 * list into candidate positions on the plan in millimetres, and `place` picks one of them. Groups
 * are placed in order and share a list of occupied rectangles, so earlier ones have first claim on
 * the floor. The outcome isn't returned as it is: it becomes the model that `furnishLike` works
 * from, and its zones and curtains are the result.
 */
import { loadProducts, type CatalogProduct } from './catalog'
import type { Interior } from './interiors'
import { productOf, refOf } from './products'
import { furnishLike } from '../../engine/furnish/furnishLike'
import { overlaps, rectOf, type Rect } from '../../engine/furnish/rect'
import { isInside, spaceOf, type Space } from '../../engine/furnish/space'
import { cutOut } from '../../engine/plan/cut'
import { rotate } from '../../engine/plan/geometry'
import { newId } from '../../engine/plan/ids'
import type { Item, Level, Ref, Room } from '../../engine/plan/types'

/**
 * One thing of a group that stands together along a wall. Metres: x runs along the wall, y from the wall into the room.
 */
interface Put {
  /**
   * Name that `productOf` resolves to a product in the style of the interior.
   */
  article: string
  /**
   * Middle of the thing, measured from the middle of the group, so it is negative on one side.
   */
  x: number
  /**
   * Distance of its middle, not of its back: something against the wall has half its depth here.
   */
  y: number
  /** Degrees. */
  turn?: number
  /** Height of its lower edge. */
  z?: number
  /** It hangs or lies flat, so other things may stand in the same place. */
  light?: boolean
  /** Metres, where it isn't as large as usual. */
  size?: ReturnType<typeof sizeOf>
  /** It stands in a corner rather than in the middle of a wall. */
  cornered?: boolean
}
/**
 * `ceiling` is the height of the level and `breadth` the shorter side of the room, both in metres.
 */
type Group = (
  size: (article: string) => { width: number; depth: number; height: number },
  ceiling: number,
  breadth: number,
) => Put[]

/**
 * Puts something on top of `base`, whose upper edge the caller passes as `height`. `dx` runs along
 * the wall even if the base is turned.
 */
const on = (article: string, base: Put, height: number, dx = 0): Put => ({
  article,
  x: base.x + dx,
  y: base.y,
  z: height,
  turn: base.turn,
  light: true,
})

/** In a narrower room (m), a kitchen is a short row of cupboards without an island. */
const narrowKitchen = 3.5

/**
 * Lines the cupboards up without gaps, centred on 0. `x` starts at minus half the total width and
 * moves on by each width: five pieces of 0.6 m start at -1.5 and have their middles at -1.2, -0.6,
 * 0, 0.6 and 1.2.
 */
const cooking: Group = (size, _ceiling, breadth) => {
  const articles = ['refrigerator', 'baseCabinet', 'sinkCabinet', 'baseCabinet', 'baseCabinet']
  const wanted = breadth < narrowKitchen ? articles.slice(0, -1) : articles
  let x = wanted.reduce((sum, article) => sum + size(article).width, 0) / -2
  const row = wanted.map((article): Put => {
    const { width, depth } = size(article)
    x += width
    return { article, x: x - width / 2, y: depth / 2 + 0.01 }
  })
  // The refrigerator is skipped, as nothing hangs above it. `last` carries cooktop and hood and so
  // gets no wall cabinet; in a broad kitchen it is the fourth of five, and `others` holds the
  // fifth.
  const [, first, sink, last, ...others] = row
  const cupboard = size('wallCabinet')
  // The cooktop is sunk 5 mm into the cabinet below it.
  return [
    ...row,
    on('cooktop', last, size('baseCabinet').height - 0.005),
    { article: 'hood', x: last.x, y: size('hood').depth / 2, z: 1.6, light: true },
    ...[first, sink, ...others].map((put): Put => ({
      article: 'wallCabinet',
      x: put.x,
      y: cupboard.depth / 2,
      z: 1.45,
      light: true,
    })),
  ]
}

/**
 * Things are listed with their backs to the wall at turn 0 and facing it at 180. Each group needs
 * at least one piece that isn't `light`, because `ways` measures the group by those.
 */
const groups = {
  // The side table and the floor lamp follow the width of the sofa, on opposite sides: a sofa of
  // 2.2 m puts the table at 1.44. The ceiling lamp is lowered by its own height, so that its top
  // meets the ceiling.
  lounge: (size, ceiling) => {
    const sofa = size('sofa')
    return [
      { article: 'rug', x: 0, y: 1.95, light: true },
      { article: 'sofa', x: 0, y: sofa.depth / 2 + 0.04 },
      { article: 'coffeeTable', x: 0, y: 1.85 },
      { article: 'armchair', x: -1.75, y: 1.9, turn: -90 },
      { article: 'sideTable', x: sofa.width / 2 + 0.34, y: 0.4 },
      { article: 'floorLamp', x: -(sofa.width + size('floorLamp').width) / 2 - 0.04, y: 0.35 },
      ...pictures(1.35),
      { article: 'ceilingLamp', x: 0, y: 1.9, z: ceiling - size('ceilingLamp').height, light: true },
    ]
  },
  screen: size => {
    const unit: Put = { article: 'tvUnit', x: 0, y: size('tvUnit').depth / 2 + 0.02 }
    return [unit, on('television', unit, size('tvUnit').height)]
  },
  shelves: size => {
    // Pictures of a small room show it whole.
    const low = { ...size('bookcase'), height: 1.7 }
    // The lower height has to go along as `size`, or `ways` would take that of the product.
    return [{ article: 'bookcase', x: 0, y: low.depth / 2 + 0.01, size: low }]
  },
  sleeping: size => {
    const [bed, stand] = [size('bed'), size('nightstand')]
    // 6 cm are left between bed and nightstand: 1.8 m and 0.45 m wide, they give 0.9 + 0.225 +
    // 0.06 = 1.185 m to either side.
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
    // One chair per 0.8 m on each long side, and at least one: a table of 1.8 m gets two, at -0.39
    // and 0.39.
    const seats = Math.max(1, Math.floor(table.width / 0.8))
    const y = 1.75
    // Side -1 is between wall and table, where chairs look into the room; those opposite are
    // turned round to face them.
    const chairs = [-1, 1].flatMap(side =>
      Array.from({ length: seats }, (_, i): Put => ({
        article: 'chair',
        x: (i - (seats - 1) / 2) * 0.78,
        y: y + side * (table.depth / 2 + 0.2),
        turn: side < 0 ? 0 : 180,
      })),
    )
    // As `light` things, the chairs neither need free floor nor occupy any; only the table does.
    // They still count when `place` looks for things in front of doors and windows.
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
  kitchen: (size, ceiling, breadth) => {
    const row = cooking(size, ceiling, breadth)
    // `row[1]` is the base cabinet next to the refrigerator, so the bowl depends on the order in
    // `cooking`.
    if (breadth < narrowKitchen) return [...row, on('bowl', row[1], size('baseCabinet').height)]
    // Leaves about a metre to walk between the cupboards and the island.
    const island: Put = { article: 'island', x: 0, y: size('baseCabinet').depth + 1 + size('island').depth / 2 }
    return [
      ...row,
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
    { article: 'vanity', x: 0, y: size('vanity').depth / 2 + 0.01, size: { ...size('vanity'), width: 0.9 } },
    { article: 'bathMirror', x: 0, y: 0.02, z: 1.06, size: { width: 0.65, height: 0.65, depth: 0.03 }, light: true },
  ],
  toilet: size => [{ article: 'toilet', x: 0, y: size('toilet').depth / 2 + 0.01 }],
  // Being `cornered`, it is tried at both ends of a wall before the middle.
  shower: size => [{ article: 'shower', x: 0, y: size('shower').depth / 2 + 0.02, cornered: true }],
  // The chair isn't `light`, so the group only fits where there is floor for it in front of the
  // desk.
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
    { article: 'lowChildBed', x: 0, y: size('lowChildBed').depth / 2 + 0.03 },
    { article: 'bear', x: 0.5, y: size('lowChildBed').depth + 0.35 },
    { article: 'blocks', x: 0.1, y: size('lowChildBed').depth + 0.3 },
  ],
  // Narrow enough for a hallway with a door in each wall.
  entrance: () => [
    { article: 'bench', x: 0, y: 0.17, size: { width: 0.85, depth: 0.3, height: 0.45 }, cornered: true },
    { article: 'bathMirror', x: 0, y: 0.02, z: 0.68, size: { width: 0.5, height: 0.5, depth: 0.03 }, light: true },
    { article: 'shoes', x: 0.1, y: 0.2, light: true },
    { article: 'rug', x: 0, y: 0.75, size: { width: 1.5, depth: 0.7, height: 0.018 }, light: true },
  ],
  plant: () => [{ article: 'ficus', x: 0, y: 0.45 }],
  washer: size => [
    ...[-0.32, 0.32].map((x): Put => ({ article: 'washer', x, y: size('washer').depth / 2 + 0.03 })),
    { article: 'wallCabinet', x: -0.32, y: size('wallCabinet').depth / 2, z: 1.45, light: true },
    { article: 'wallCabinet', x: 0.32, y: size('wallCabinet').depth / 2, z: 1.45, light: true },
    { article: 'basket', x: 0.32, y: 0.33, z: size('washer').height, light: true },
  ],
  wine: size => {
    const board: Put = { article: 'sideboard', x: 0, y: size('sideboard').depth / 2 + 0.01 }
    // Half of both widths and 10 cm of air: a sideboard of 1.6 m and racks of 0.6 m give 1.2 m.
    const [height, reach] = [size('sideboard').height, (size('sideboard').width + size('wineRack').width) / 2 + 0.1]
    return [
      board,
      on('vase', board, height, -0.5),
      ...[-reach, reach].map((x): Put => ({ article: 'wineRack', x, y: size('wineRack').depth / 2 + 0.02 })),
    ]
  },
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

/**
 * Two pictures side by side, their middles 0.9 m apart; `z` is their lower edge.
 */
const pictures = (z: number): Put[] =>
  ['picture', 'picture2'].map((article, i) => ({ article, x: i * 0.9 - 0.45, y: 0.015, z, light: true }))

/** The groups that each type of room gets, the most important first. */
const contents: Record<number, (keyof typeof groups)[]> = {
  3: ['shower', 'washing', 'toilet', 'tub'],
  4: ['sleeping', 'wardrobe', 'dresser', 'plant'],
  7: ['dining', 'sideboard', 'plant'],
  10: ['sleeping', 'wardrobe', 'plant'],
  11: ['entrance'],
  12: ['kitchen', 'plant'],
  13: ['washer'],
  15: ['lounge', 'screen', 'shelves', 'sideboard', 'plant'],
  17: ['child', 'wardrobe', 'shelves'],
  18: ['working', 'shelves', 'plant'],
  20: ['wine'],
  30: ['garden', 'sunning', 'tree', 'tree'],
  31: ['garden', 'sunning'],
}

/** Types of rooms whose windows get curtains: those to sit, sleep or work in. */
const curtained = [4, 7, 10, 15, 17, 18]

/**
 * Degrees by which a group is turned to stand at each of the four walls. Neighbours in this list
 * are adjacent walls, and entries two apart are opposite ones.
 */
const directions = [0, 90, 180, 270]

/** Furnishes a room with the groups that suit its type, and leaves a free way from every door to all that is used. */
export function furnish(level: Level, room: Room, { id: style }: Interior, way: number): Item[] {
  // A room for which no space is found stays empty.
  const space = spaceOf(level, room.id)
  if (!space) return []
  const taken: Rect[] = []
  const breadth = Math.min(space.frame.width, space.frame.depth) / 1000
  // Each group starts one wall further than the one before, which spreads them around the room.
  // `way` has to be a whole number from 0 up, since it ends up in an index. Types that `contents`
  // doesn't list get no groups.
  const items = (contents[room.type] ?? []).flatMap((name, n) => {
    const group = groups[name](article => sizeOf(productOf(style, article)), level.height / 1000, breadth)
    return place(group, space, taken, way + n, style)
  })
  // The copy of the level holds only the new things, in place of whatever stood there; `level`
  // itself isn't changed.
  const source = cutOut({ ...level, items: [...items, ...curtains(room, space, style)] }, room.id)
  const found = source && furnishLike(level, room.id, source, catalog)
  return found ? [...found.zones.flat(), ...found.curtains] : []
}

/** Chooses one curtain; all windows of the room get the same. */
const curtains = ({ type }: Room, space: Space, style: string): Item[] =>
  curtained.includes(type) ? ways([{ article: 'curtain', x: 0, y: 0.5 }], space, 0, style)[0] : []

/**
 * Tries one wall after the other, beginning in its middle. Where no wall is free of doors and windows, parts of the
 * group are moved aside.
 */
function place(group: Put[], space: Space, taken: Rect[], way: number, style: string): Item[] {
  // Pairs things with their pieces by index, so `ways` has to keep the order of the group.
  const standing = (items: readonly Item[]) => items.filter((_, i) => !group[i].light).map(item => rectOf(item))
  const fitting = ways(group, space, way, style).filter(items =>
    standing(items).every(rect => isInside(space, rect) && !taken.some(other => overlaps(rect, other))),
  )
  // Prefers a position with nothing in front of a door or window, then accepts the first that fits
  // at all. If none fits, the group is left out and occupies nothing.
  const items = fitting.find(all => !all.some(item => isBeforeOpening(item, space))) ?? fitting.at(0) ?? []
  taken.push(...standing(items))
  return items
}

/**
 * Lists positions in order of preference, without checking whether they are free: nine for each
 * wall, or eleven if something is `cornered`.
 */
function ways(group: Put[], { frame }: Space, way: number, style: string): Item[][] {
  const [midX, midY] = [frame.left + frame.width / 2, frame.top + frame.depth / 2]
  // How far a piece extends from the middle of the group along the wall. Turned by a quarter, it
  // lies with its depth along it: an armchair 0.9 m deep at -1.75 reaches 2.2 m.
  const reachOf = ({ article, x, turn = 0, size = sizeOf(productOf(style, article)) }: Put) =>
    Math.abs(x) + size[turn % 180 ? 'depth' : 'width'] / 2
  // Without any piece that isn't `light`, this would be -Infinity and the positions below NaN.
  const widest = Math.max(...group.filter(({ light }) => !light).map(reachOf)) * 1000
  const corners = group.some(({ cornered }) => cornered) ? [1, -1] : []
  // The first wall is followed by the one opposite, then by the two at the sides.
  return [0, 2, 1, 3].flatMap(k => {
    const turn = directions[(k + way) % 4]
    const [length, depth] = turn % 180 ? [frame.depth, frame.width] : [frame.width, frame.depth]
    return [...corners, 0, -0.25, 0.25, -0.5, 0.5, -0.75, 0.75, -1, 1].map(share => {
      // Millimetres that the group can move before it comes within 20 mm of the end of the wall.
      // On a wall of 4000 with a reach of 1500 that is 480, so a share of 0.5 moves it by 240. A
      // group too wide for the wall stays in the middle.
      const shift = share * Math.max(0, length / 2 - widest - 20)
      return group.map((put): Item => {
        const product = productOf(style, put.article)
        const size = put.size ?? sizeOf(product)
        // Counted from the middle of the room, with the wall at minus half the depth, so that one
        // rotation takes the group to any of the walls.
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
    })
  })
}

/**
 * Heights count too: something 800 mm high may stand below an area that is kept free from 900 mm
 * up.
 */
const isBeforeOpening = (item: Item, { keep }: Space) =>
  keep.some(
    ({ rect, low, high }) => low < item.pos.z + item.size.z && high > item.pos.z && overlaps(rect, rectOf(item)),
  )

/**
 * Filled at the first lookup and kept from then on, so the products are loaded only once for it
 * and later changes to them don't show here.
 */
let shapes: ReadonlyMap<string, CatalogProduct['shape']> | undefined
const shapeOf = ({ dbId }: Ref) =>
  (shapes ??= new Map(loadProducts().map(({ productID, shape }) => [productID, shape]))).get(dbId)
const kindOf = ({ product }: Item) => shapeOf(product)?.kind ?? ''
/**
 * A style set on the thing itself wins over that of its shape.
 */
const catalog = { kindOf, styleOf: ({ product, values }: Item) => values.style ?? shapeOf(product)?.values.style }

/** Metres. */
export function sizeOf({ parameters, shape }: CatalogProduct) {
  // The parameter of the product comes first, then the value of its shape, then 500 mm. Only null
  // or undefined falls through, so a 0 is kept.
  const length = (name: string) =>
    Number(parameters?.definition[name]?.defaultValue ?? shape?.values[name] ?? 500) / 1000
  return { width: length('width'), depth: length('depth'), height: length('height') }
}
