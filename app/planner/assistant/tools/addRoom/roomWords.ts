/*
 * Translates between the planner's keys for room types and shapes and the words of the user's
 * language. One factory builds both vocabularies, which serve the chips and lines of the card, the
 * list of words offered to the model, and the way back from the model's word to a key.
 */
import { translate, type TextKey } from '@/i18n/translate'
import type { DescribedRoom } from '@/services/planner/records'
import type { RoomWord } from '@/services/planner/vocabulary'

import { fold } from './fold'

export type RoomShape = NonNullable<DescribedRoom['roomShape']>

/**
 * The order matters: chips and model words follow it, and a word that belongs to two keys is read
 * as the earlier one.
 */
export const ROOM_TYPES = [
  'living',
  'bedroom',
  'kitchen',
  'bathroom',
  'toilets',
  'office',
  'dining',
  'entrance',
  'hallway',
  'garage',
  'other',
] as const satisfies readonly RoomWord[]
export const ROOM_SHAPES = [
  'square',
  'rectangle',
  'l_shape',
  't_shape',
  'u_shape',
] as const satisfies readonly RoomShape[]

/** What the model answers when the user named no room. */
export const unspecifiedWord = (): string => translate('plannerAssistant.tools.add_room.values.unspecified')

/** The words for room types or shapes in the user's language. Read anew each time, as the language may change. */
function vocabulary<Key extends string>(group: 'types' | 'shapes', keys: readonly Key[]) {
  // The cast is needed for a key put together at run time, so the compiler won't report a missing
  // text.
  const labelOf = (key: Key): string => translate(`assistant.room.${group}.${key}` as TextKey)
  // One text holds all synonyms, separated by "|"; blank pieces are dropped.
  const wordsOf = (key: Key): string[] =>
    translate(`plannerAssistant.tools.add_room.values.${group}.${key}` as TextKey)
      .split('|')
      .flatMap(word => word.trim() || [])
  return {
    labelOf,
    wordsOf,
    items: () => keys.map(key => ({ key, text: labelOf(key) })),
    /** All words that the model may answer. */
    llmWords: () => [...new Set([unspecifiedWord(), ...keys.flatMap(wordsOf)])],
    // An exact key wins over a synonym. In English "Lounge" folds to "lounge", which is no key but
    // a word for `living`. Empty or unknown words give undefined.
    fromWord(word: string | undefined): Key | undefined {
      const meant = fold(word ?? '')
      if (!meant) return undefined
      return keys.find(key => key === meant) ?? keys.find(key => wordsOf(key).some(own => fold(own) === meant))
    },
  }
}

/**
 * These can be taken out of the object because they rely on the closure and not on `this`.
 */
export const {
  labelOf: typeLabel,
  wordsOf: roomTypeWords,
  items: roomTypeItems,
  llmWords: llmRoomTypeWords,
  fromWord: roomTypeFromWord,
} = vocabulary('types', ROOM_TYPES)
export const {
  labelOf: shapeLabel,
  wordsOf: roomShapeWords,
  items: roomShapeItems,
  llmWords: llmRoomShapeWords,
  fromWord: roomShapeFromWord,
} = vocabulary('shapes', ROOM_SHAPES)
