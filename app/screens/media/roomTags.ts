/** The planner's room type for each room tag of pictures. */
const roomTypes: Record<string, number> = {
  1: 1,
  6: 2,
  11: 3,
  16: 4,
  21: 20,
  26: 7,
  31: 8,
  36: 16,
  41: 9,
  46: 30,
  51: 11,
  56: 17,
  61: 12,
  66: 13,
  71: 15,
  75: 18,
  78: 30,
  81: 8,
}

export const convertRoomTagToRoomType = (roomTag: string): number => roomTypes[roomTag] ?? 0
