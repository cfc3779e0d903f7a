import { type TextKey, translate } from '@/i18n/translate'
import { folded } from '@/screens/catalog/brandsNamed'

/** A tag of pictures. Its default name is used in the statistics and in file names. */
export interface FilterTag {
  tag: number
  defaultName: string
}
/** A value of a filter, as a list shows it. */
export interface FilterItem {
  tag: string
  name: string
  uri?: string
}
type TagKind = 'room' | 'style' | 'color'

const tags = (names: Record<string, number>): readonly FilterTag[] =>
  Object.entries(names).map(([defaultName, tag]) => ({ tag, defaultName }))

const tagsOfKind: Record<TagKind, readonly FilterTag[]> = {
  color: tags({
    Beige: 5,
    Black: 10,
    Blue: 15,
    Brown: 20,
    Green: 25,
    Grey: 30,
    Orange: 35,
    Pink: 40,
    Red: 45,
    White: 50,
    Yellow: 55,
    Purple: 60,
    Transparent: 65,
    Custom: 70,
  }),
  room: tags({
    Attic: 1,
    Basement: 6,
    Bathroom: 11,
    Bedroom: 16,
    Cellar: 21,
    DiningRoom: 26,
    EntertainmentRoom: 31,
    Entrance: 36,
    Garage: 41,
    Garden: 46,
    Hallway: 51,
    'Baby & Kids': 56,
    Kitchen: 61,
    LaundryRoom: 66,
    LivingRoom: 71,
    Office: 75,
    Outdoors: 78,
    Toilets: 81,
  }),
  style: tags({
    Artdeco: 592,
    Bohemian: 578,
    Bohochic: 582,
    Coastal: 579,
    Contemporary: 19,
    Ethnic: 581,
    Hollywoodregency: 583,
    Industrial: 34,
    Mediterranean: 39,
    Midcenturymodern: 584,
    Modern: 44,
    Minimalist: 590,
    Modernfarmhouse: 580,
    Scandinavian: 74,
    Traditional: 64,
    Tropical: 588,
    Antique: 4,
    Asian: 9,
    Casual: 14,
    Country: 24,
    Eclectic: 29,
    Retro: 49,
    Romantic: 54,
    Rustic: 59,
    Vintage: 69,
  }),
}

/** Rooms that people look for, most wanted first. */
const RoomTagShortList = ['71', '61', '16', '26', '11', '75', '56', '78']
const KITCHEN = '61'
const ColorTagShortList = ['5', '10', '15', '20', '25', '30', '35', '40', '45', '50', '55', '60']
/** Styles that have a picture. */
const StyleTagShortList = [592, 578, 582, 579, 19, 581, 583, 34, 39, 584, 44, 590, 580, 74, 64, 588].map(String)
const STYLES_IN_SHORT = 4
/** Brands to offer where there are no partners. */
export const BrandTagShortList = '170 425 164 149 163 167 435 255 99 16 419 23 24 25 300 351 295 213 245 66'.split(' ')

/** Finds a tag. Undefined for tags that pictures can have but for which there is no filter. */
export const findTag = (kind: TagKind, tag: string | null): FilterTag | undefined =>
  tagsOfKind[kind].find(row => String(row.tag) === tag)
export const itemOfTag = (kind: TagKind, tag: string | null): FilterItem | undefined =>
  tag && findTag(kind, tag) ? { tag, name: translate(`taxonomy.tag.${kind}.${tag}` as TextKey) } : undefined

const itemsOf = (kind: TagKind, wanted: readonly string[]): FilterItem[] =>
  wanted.flatMap(tag => itemOfTag(kind, tag) ?? [])
export const getListRoomItems = (withKitchen: boolean): FilterItem[] =>
  itemsOf(
    'room',
    RoomTagShortList.filter(tag => withKitchen || tag !== KITCHEN),
  )
export const getListColorItems = (): FilterItem[] => itemsOf('color', ColorTagShortList)
export const getListStyleItems = (): FilterItem[] => itemsOf('style', StyleTagShortList)
export const getShortListStyleItems = (): FilterItem[] => getListStyleItems().slice(0, STYLES_IN_SHORT)

/** Those whose names hold the text, whatever its capitals and accents. */
export const itemsNamed = (items: readonly FilterItem[], text: string): readonly FilterItem[] =>
  items.filter(({ name }) => folded(name).includes(folded(text)))
