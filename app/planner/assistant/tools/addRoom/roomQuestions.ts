import { isByDimensions, type RoomArgs } from './resolveRoomArgs'

/** What makes a room, in the order in which it is asked. */
const ATTRIBUTES = ['type', 'shape', 'size'] as const
export type RoomAttribute = (typeof ATTRIBUTES)[number]
/** Attributes that the user has settled, or opened again; the others stand as they were told. */
export type Answered = Partial<Record<RoomAttribute, boolean>>

const isTold = (told: RoomArgs, attribute: RoomAttribute): boolean =>
  ({
    type: told.roomType !== undefined,
    shape: told.roomShape !== undefined,
    size: told.surface !== undefined || isByDimensions(told),
  })[attribute]

/** A room of a given width and length needs no shape. */
export const shownAttributes = (told: RoomArgs): RoomAttribute[] =>
  ATTRIBUTES.filter(attribute => attribute !== 'shape' || !isByDimensions(told))
/** Width and length were said as they are to be. */
export const canChange = (told: RoomArgs, attribute: RoomAttribute): boolean =>
  attribute !== 'size' || !isByDimensions(told)

export const isAnswered = (told: RoomArgs, answered: Answered, attribute: RoomAttribute): boolean =>
  answered[attribute] ?? isTold(told, attribute)
export const nextQuestion = (told: RoomArgs, answered: Answered): RoomAttribute | undefined =>
  shownAttributes(told).find(attribute => canChange(told, attribute) && !isAnswered(told, answered, attribute))

/** Whoever changes their mind about one is asked for all that follow, too. */
export const askedAgainFrom = (told: RoomArgs, answered: Answered, attribute: RoomAttribute): Answered => {
  const attributes = shownAttributes(told)
  const again = attributes.slice(attributes.indexOf(attribute)).filter(own => canChange(told, own))
  return { ...answered, ...Object.fromEntries(again.map(own => [own, false])) }
}
