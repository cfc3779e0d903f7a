import { isByDimensions, type RoomArgs } from './resolveRoomArgs'

/** The attributes of a room, in the order in which they are asked for. */
const ATTRIBUTES = ['type', 'shape', 'size'] as const
export type RoomAttribute = (typeof ATTRIBUTES)[number]
/** Attributes that the user has answered (true) or opened again (false); the others are as the model told them. */
export type Answered = Partial<Record<RoomAttribute, boolean>>

const isTold = (told: RoomArgs, attribute: RoomAttribute): boolean =>
  ({
    type: told.roomType !== undefined,
    shape: told.roomShape !== undefined,
    size: told.surface !== undefined || isByDimensions(told),
  })[attribute]

/** The attributes to ask for. A room of a given width and length needs no shape. */
export const shownAttributes = (told: RoomArgs): RoomAttribute[] =>
  ATTRIBUTES.filter(attribute => attribute !== 'shape' || !isByDimensions(told))
/** Whether an attribute can be changed on the card: a width and length that the user has said can't. */
export const canChange = (told: RoomArgs, attribute: RoomAttribute): boolean =>
  attribute !== 'size' || !isByDimensions(told)

export const isAnswered = (told: RoomArgs, answered: Answered, attribute: RoomAttribute): boolean =>
  answered[attribute] ?? isTold(told, attribute)
export const nextQuestion = (told: RoomArgs, answered: Answered): RoomAttribute | undefined =>
  shownAttributes(told).find(attribute => canChange(told, attribute) && !isAnswered(told, answered, attribute))

/** A user who changes one attribute is asked again for all that follow. */
export const askedAgainFrom = (told: RoomArgs, answered: Answered, attribute: RoomAttribute): Answered => {
  const attributes = shownAttributes(told)
  const again = attributes.slice(attributes.indexOf(attribute)).filter(own => canChange(told, own))
  return { ...answered, ...Object.fromEntries(again.map(own => [own, false])) }
}
