import type { IconName } from '@/components'

/** A kind of room as the wizard offers it. */
export interface OfferedRoom {
  /** Its number in models/catalog/roomTypes. */
  type: number
  icon: IconName
}

/** The most wanted first. */
export const offeredRooms: readonly OfferedRoom[] = [
  { type: 15, icon: 'livingroom' },
  { type: 12, icon: 'kitchen' },
  { type: 4, icon: 'bedroom' },
  { type: 3, icon: 'bathroom' },
  { type: 7, icon: 'diningroom' },
  { type: 9, icon: 'garage' },
  { type: 18, icon: 'office' },
  { type: 2, icon: 'basement' },
  { type: 5, icon: 'boilerRoom' },
  { type: 17, icon: 'childRoom' },
  { type: 11, icon: 'hallway' },
  { type: 1, icon: 'attic' },
  { type: 10, icon: 'guestRoom' },
  { type: 13, icon: 'laundryRoom' },
  { type: 16, icon: 'mudRoom' },
  { type: 19, icon: 'pantry' },
  { type: 20, icon: 'wineCellar' },
  { type: 0, icon: 'cutCornerRoom' },
]
