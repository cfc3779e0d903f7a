/*
 * Holds the catalog's tree of families and categories and builds it once, as the module loads. The
 * entries are written in short form, with plain tag numbers; family and categories turn them into
 * the objects the app reads, and tagText makes each number into text with its name. Order matters,
 * since families and categories come out in the order in which they are written. The same number
 * may stand in several places, as 357 does under decoration and publicationMaterial, and nothing
 * here checks for duplicates.
 */
import { nameIn } from './tags'
import type { Category, Family, FamilyFile } from '../../app/services/api/types'

/** The shelves of the catalog. The app translates their names, so they are keys, spelled as it knows them. */
export const familyFiles: Record<string, FamilyFile> = {
  furniture: {
    families: [
      family(
        'living_room',
        'living_room',
        {
          sofas: [204, 412, 413, 414, 328],
          armchairs: [7, 377],
          coffee_tables: 92,
          side_tables: 200,
          bookcases: 67,
          wall_shelves: 222,
          tv_media_furniture: 214,
          poufs: [261, 375],
          fireplaces: [132, 84],
          electronics_entertainment: [120, 122, 124],
          bars: 17,
        },
        71,
      ),
      family('bedroom', 'bedroom', {
        double_beds: [108, 416],
        simple_beds: 202,
        wardrobes: 12,
        chest_of_drawers: 110,
        nightstands: 236,
        headboards: 142,
        dressing_table: 264,
        benches: 380,
      }),
      family(
        'kitchen',
        'kitchen',
        {
          base_cabinets: 22,
          sinks: 47,
          cooktops: 94,
          hoods: 154,
          refrigerators_freezers: [188, 140],
          wall_cabinets: 216,
          high_cabinets: 144,
          oven_cabinets: 267,
          islands: 156,
          shelves: 192,
          tableware: 317,
          kitchenware: [316, 420],
        },
        61,
      ),
      family(
        'bathroom',
        'bathroom',
        {
          bathtubs: 57,
          showers: 198,
          mirrors: 32,
          toilets: 210,
          bathroom_vanities: 424,
          towel_holders_dryers: [233, 348],
          washer_dryers: 224,
          accessories: 425,
        },
        11,
      ),
      family('dining_room', 'dining', { tables: 104, chairs: 102, stools: 206, benches: 225, storage: [72, 323] }, 26),
      family('office', 'office', { desks: 100, office_chairs: 379 }, 75),
      family('baby_kids', 'baby', {
        beds_cribs: [168, 82],
        bunkbeds: 76,
        toys: 212,
        nursery: [166, 280],
        desks: 391,
        kids_activities: [231, 428],
      }),
      family('entertainment_room', 'entertainment', { fitness_equipments: 134 }, 31),
      family(
        'outdoors',
        'outdoors',
        {
          sun_loungers: 227,
          garden_lounge: 407,
          outdoor_furnitures: [384, 382, 431],
          barbecues: 295,
          outdoor_lighting: 430,
          vehicles: 237,
          do_it_yourself: 408,
        },
        78,
      ),
    ],
  },
  building: {
    families: [
      family('doors', 'doors', {
        front_doors: 240,
        swinging_patio_door: 388,
        sliding_patio_door: 389,
        garage_doors: 249,
        sliding_doors: 246,
        simple_doors: 244,
        double_doors: 245,
        opening: 248,
      }),
      family('windows', 'windows', {
        simple_windows: 251,
        double_windows: 252,
        sliding_windows: [253, 254],
        fixed_windows: 256,
      }),
      family('staircases', 'staircases', {
        quarterTurn_staircases: 300,
        straight_staircases: 299,
        helical_staircases: 298,
      }),
      family('technical_equipments', 'technical_equipments', {
        radiators: 184,
        electrical_equipment: { electricity: [118, 116] },
        heating_and_cooling: 289,
      }),
      family('construction', 'construction', { beams: 232, columns: 286, balustrades: 318, wallpanels: [559, 394] }),
    ],
  },
  decoration: {
    families: [
      family('decoration_accessories', 'decoration_accessories', {
        lighting: { ceiling_lights: 79, suspended_lamps: 325, wall_lamps: 220, table_lamps: 208, floor_lamps: 136 },
        home_decor: {
          rugs: 190,
          wall_decorations: [278, 291, 218, 419, 290],
          decorative_accessories: [230, 98, 279, 277, 276, 385, 326, 52],
          coat_stands: [229, 27],
          aquarium: 228,
        },
        plants_flowers: 176,
        trees: [239, 296],
        curtains_blinds: [96, 62],
      }),
      family('paint_wallpaper', 'paint_wallpaper', { paint: 357, wallpaper: 356 }),
      family('tiles_stone', 'tiles_stone', { tiles: 361, stone: 364 }),
      family('flooring', 'flooring', { hardwood: 355, carpet: 354 }),
    ],
  },
  // One tab per family, of its first category.
  publicationMaterial: {
    families: [
      family('wood', 'wood', { wood: 701 }),
      family('fabric', 'fabric', { fabric: [707, 704, 705, 706, 708] }),
      family('metal', 'metal', { metal: 702 }),
      family('paint', 'paint', { paint: 357 }),
      family('wallpaper', 'wallpaper', { wallpaper: 356 }),
      family('hardwood', 'hardwood', { hardwood: 355 }),
      family('carpet', 'carpet', { carpet: 354 }),
      family('tiles', 'tiles', { tiles: 361 }),
      family('stone', 'stone', { stone: 364 }),
    ],
  },
  panelFreeShapes: { families: [family('all', 'all', { all: 138 })] },
}

/** A category of a family: one tag, several tags, or categories of its own. */
type Shelf = number | number[] | { [name: string]: number | number[] }

/**
 * Called from the table above its own definition, which works because function declarations are
 * ready before the module's first line runs. Turning it into a const arrow function would make
 * loading fail, and the same goes for the two helpers below.
 */
function family(familyName: string, picto: string, shelves: Record<string, Shelf>, room?: number): Family {
  // Without a room the spread adds nothing, so the tag key is absent rather than undefined. With
  // 71, as for the living room, the family gets a tag text that starts with "71;".
  return { familyName, picto, ...(room && { tag: tagText(room) }), categories: categories(shelves) }
}

/**
 * Calls itself for a shelf that holds categories of its own, as lighting does with its lamps. The
 * Shelf type allows one such level, so the recursion ends there. A category gets either tags or
 * categories, never both.
 */
function categories(shelves: Record<string, Shelf>): Category[] {
  // Arrays must be tested for by name, since typeof calls them objects too; otherwise their
  // positions would become category names. Wrapping and flattening treats both short forms alike:
  // 92 becomes one tag, and [7, 377] becomes two. An empty array would give a category with an
  // empty list of tags.
  return Object.entries(shelves).map(([categoryName, shelf]) =>
    typeof shelf === 'number' || Array.isArray(shelf)
      ? { categoryName, tags: [shelf].flat().map(tagText) }
      : { categoryName, categories: categories(shelf) },
  )
}

/**
 * Used directly as a callback of map, which also passes the index. A second parameter added here
 * would silently receive that index.
 */
function tagText(id: number) {
  // The number comes first and holds no semicolon, so the first semicolon always ends it, whatever
  // the name contains.
  return `${id};${nameIn(id, 2)}`
}
