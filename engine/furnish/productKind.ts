import type { ProductInfo } from '../plan/products'

/** What placing a product needs to know: its kind, and its style where that tells left from right. */
export interface ProductKind {
  kind: string
  style?: unknown
}

export const productKind = ({ shape, typeID }: Pick<ProductInfo, 'shape' | 'typeID'>): ProductKind => ({
  kind: shape?.kind ?? kindOfType.get(typeID ?? 0) ?? '',
  style: shape?.values.style,
})

/**
 * Models that users uploaded have no shape of ours, but a type tag. Small things do without: they go with their
 * neighbour.
 */
const types: Record<string, number[]> = {
  sofa: [204, 412],
  cornerSofa: [413, 414],
  daybed: [328],
  armchair: [7, 377, 415],
  pouf: [261, 375],
  coffeeTable: [92],
  sideTable: [200],
  diningTable: [104],
  chair: [102, 158],
  barStool: [206],
  bench: [225, 380],
  officeChair: [379],
  desk: [100],
  childTable: [391],
  bed: [106, 108, 202, 416],
  bunkBed: [76, 417],
  childBed: [82],
  crib: [168, 427],
  nightstand: [236],
  headboard: [142],
  wardrobe: [12, 320],
  dresser: [110],
  dressingTable: [264],
  changingTable: [166],
  sideboard: [72, 376],
  barCabinet: [17],
  bookcase: [67, 192],
  tvUnit: [214],
  television: [120],
  fireplace: [132, 266],
  wineRack: [323],
  aquarium: [228],
  floorLamp: [136],
  ceilingLamp: [79],
  pendantLamp: [325],
  rug: [190],
  plant: [176],
  tree: [239],
  mirror: [32, 419],
  picture: [278, 291],
  curtain: [96],
  blind: [62],
  sinkCabinet: [37, 42, 47, 269],
  baseCabinet: [22, 235],
  tallCabinet: [144],
  wallCabinet: [216],
  ovenCabinet: [186, 267],
  refrigerator: [140, 188],
  kitchenIsland: [156],
  cooktop: [94],
  cookerHood: [154],
  washer: [112, 224],
  toilet: [210],
  vanity: [422, 424],
  bathtub: [57],
  shower: [198],
  gardenSofa: [381, 407],
  gardenChair: [382],
  gardenTable: [384],
  sunLounger: [227],
  parasol: [431],
  beam: [232],
  column: [286],
  radiator: [184],
  boiler: [289],
  stairs: [259, 299],
  quarterTurnStairs: [300, 301],
  spiralStairs: [298],
  railing: [318],
}
const kindOfType = new Map(Object.entries(types).flatMap(([kind, tags]) => tags.map(tag => [tag, kind] as const)))
