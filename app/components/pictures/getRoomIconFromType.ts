import type { IconName } from './Icon'

const ICONS: Partial<Record<string, IconName>> = {
  1: 'attic',
  2: 'basement',
  3: 'bathroom',
  4: 'bedroom',
  5: 'boilerRoom',
  6: 'diningroom',
  7: 'diningroom',
  8: 'entertainment',
  9: 'garage',
  10: 'bedroom',
  11: 'hallway',
  12: 'kitchen',
  13: 'laundryRoom',
  14: 'library',
  15: 'livingroom',
  16: 'hallway',
  17: 'childRoom',
  18: 'office',
  19: 'pantry',
  20: 'wineCellar',
  30: 'exteriors',
  31: 'exteriors',
  32: 'exteriors',
}

/** The glyph of a room type's id, which comes as a text. */
export const getRoomIconFromType = (typeID: string): IconName => ICONS[typeID] ?? 'cutCornerRoom'
