import { ClosedTagsType as Type } from './ClosedTagsType'
import type { Clause, SearchBody } from './searchBodies'
import type { FeedFilters } from '../api/feed'

const SOURCE = ['id', 'creationDate', 'name', 'path', 'typeID', 'user', 'project', 'search_score']
const CELLS = 'frustumData.cells'
const FURNITURE = `${CELLS}.furnitureInfos`
const DECORATION = `${CELLS}.decorationInfos`

const term = (field: string, value: unknown): Clause => ({ term: { [field]: value } })
const terms = (field: string, values: readonly unknown[]): Clause => ({ terms: { [field]: values } })
const range = (field: string, bounds: object): Clause => ({ range: { [field]: bounds } })
const atLeast = (field: string, least: number): Clause => range(field, { gte: least })
const nested = (path: string, query: Clause): Clause => ({ nested: { path, query } })
const when = (condition: unknown, clause: Clause): Clause[] => (condition ? [clause] : [])

/** The share of the room that the products of a tag cover. In a furnished room it lies within these limits. */
const TAG_WEIGHT = { gte: 0.03, lte: 0.5 }
const HQ = 2
const [IMAGE_4K, IMAGE_FULL_HD] = ['10', '9']
/** Versions of the analysis that measured rooms wrongly. Written as decimals, as 1.2 comes after 1.11 there. */
const WRONG_VERSIONS = [1.2, 1.3, 1.4, 1.5, 1.6, 1.7, 1.8, 1.9]
const unwantedTypes = [Type.People, Type.Toilets, Type.Toys, Type.Vehicles, Type.Washers]

/** Typical furniture of a room, by the room's tag. */
const furnitureTypes: Partial<Record<string, Type[]>> = {
  // Living room
  71: [Type.Sofas, Type.StraightSofas, Type.CornerSofas, Type.ModularSofas, Type.CoffeeTables, Type.Meridians],
  // Kitchen
  61: [
    Type.Sinks,
    Type.SingleSinks,
    Type.DoubleSinks,
    Type.Cooktops,
    Type.Hoods,
    Type.Microwaves,
    Type.Refrigerators,
    Type.Ovens,
    Type.Dishwashers,
    Type.KitchenSets,
    Type.Kitchenware,
  ],
  // Bedroom
  16: [Type.Beds, Type.DoubleBeds, Type.Dressers, Type.Headboards, Type.Mattresses],
  // Dining room
  26: [Type.Tables, Type.Chairs],
  // Office
  75: [Type.Desks, Type.OfficeChairs],
  // Babies and kids
  56: [Type.Toys, Type.KidsMobiles, Type.ChildrensBeds, Type.BedsAndCribs, Type.ChangingTables, Type.BunkBeds],
  // Bathroom
  11: [Type.Bathtubs, Type.BabyBathtubs, Type.ShowerColumns, Type.Showers],
}

export interface MediaSearch extends FeedFilters {
  /** In square metres. If given, only rooms are found whose furniture can be taken over. */
  maxFloorArea?: number | null
  /** Sorts by date even if everybody's pictures are searched. */
  noScoreSort?: boolean
  mediaIdToExclude?: number
}

/** Finished pictures of well-furnished rooms, one for each room. */
export function searchMedias(from: number, size: number, search: MediaSearch): SearchBody {
  const { staffPicksOnly, maxFloorArea, noScoreSort, mediaIdToExclude } = search
  return {
    query: {
      bool: {
        filter: [
          ...when(staffPicksOnly, atLeast('search_score', 2)),
          term('status', 'success'),
          term('isDeleted', 'false'),
          term('project.isDeleted', 'false'),
          term('typeID', HQ),
          atLeast('frustumData.version', maxFloorArea ? 1.11 : 1),
        ],
        should: [terms('quality', ['High', 'FourK']), terms('offerID', [IMAGE_4K, IMAGE_FULL_HD])],
        minimum_should_match: 1,
        must: [nested(CELLS, wantedCell(search))],
        must_not: [
          ...when(mediaIdToExclude, { bool: { filter: [term('id', mediaIdToExclude)] } }),
          ...when(maxFloorArea, terms('frustumData.version', WRONG_VERSIONS)),
          nested(CELLS, unwantedCell),
        ],
      },
    },
    from,
    size,
    collapse: { field: 'frustumData.uuidMainRoom' },
    _source: SOURCE,
    sort: [
      ...when(staffPicksOnly === false && !noScoreSort, { search_score: { order: 'desc' } }),
      { creationDate: { order: 'desc' } },
    ],
  }
}

function wantedCell(search: MediaSearch): Clause {
  const { roomTagFilter: room, colorTagFilter: color, styleTagFilter: style, brandTagFilter: brand } = search
  const count = (what: string, least: number) => atLeast(`${CELLS}.count.${what}`, least)
  const types = room ? furnitureTypes[room] : undefined
  return {
    bool: {
      filter: [
        count('furniture', 7),
        count('decoration', 1),
        count('decorationFloor', 1),
        count('accessory', 5),
        ...(search.maxFloorArea
          ? [
              range(`${CELLS}.floorArea`, { lte: search.maxFloorArea }),
              range(`${CELLS}.autoFurnishCapability`, { gt: 0.1 }),
              term(`${CELLS}.type`, 'Room'),
            ]
          : [count('bay', 1)]),
        ...['room', 'color', 'style'].map(kind =>
          nested(`${FURNITURE}.${kind}`, range(`${FURNITURE}.${kind}.weight`, TAG_WEIGHT)),
        ),
        ...when(room, tagged(`${FURNITURE}.room`, room, 0.1)),
        ...when(types, nested(`${FURNITURE}.products`, terms(`${FURNITURE}.products.type`, types ?? []))),
        ...when(color, tagged(`${FURNITURE}.color`, color, 0.1)),
        ...when(style, tagged(`${FURNITURE}.style`, style, 0.1)),
      ],
      // Walls and floors in the same colour or style only raise the score.
      should: [
        ...when(color, tagged(`${DECORATION}.color`, color, 0.02)),
        ...when(style, tagged(`${DECORATION}.style`, style, 0.02)),
      ],
      must: when(brand, {
        bool: { should: [ofBrand(FURNITURE, brand), ofBrand(DECORATION, brand)], minimum_should_match: 1 },
      }),
    },
  }
}

/** Rooms with something large that users don't want to see, or that a user made. */
const unwantedCell: Clause = {
  bool: {
    must: [
      terms(`${FURNITURE}.products.type`, unwantedTypes),
      atLeast(`${FURNITURE}.products.area.weight`, 0.3),
      term(`${FURNITURE}.products.flags`, 'isUserProduct'),
    ].map(clause => nested(`${FURNITURE}.products`, clause)),
  },
}

const tagged = (path: string, tag: unknown, weight: number): Clause =>
  nested(path, {
    bool: {
      must: [{ match: { [`${path}.key`]: tag } }],
      filter: [term(`${path}.key`, tag), atLeast(`${path}.weight`, weight)],
    },
  })
const ofBrand = (infos: string, brand: unknown): Clause =>
  nested(`${infos}.products`, {
    bool: {
      filter: [{ match: { [`${infos}.products.brandID`]: brand } }, atLeast(`${infos}.products.area.weight`, 0.0005)],
    },
  })
