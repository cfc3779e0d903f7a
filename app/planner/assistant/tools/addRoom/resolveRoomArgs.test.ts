/*
 * Checks how the model's arguments are cut down to what the prompt confirms, which words the model
 * may choose from, and which questions the card asks as a result. Tests that deal with words set
 * the language and load its texts first, because the vocabulary is translated at the moment of the
 * call. The tests of the questions work on keys alone and need no language.
 */
import { expect, test } from 'vitest'

import { setI18nConfig } from '@/i18n/translate'
import { preferLanguages } from '@/platform/locale.node'

import { resolveRoomArgs, roomFootprintSchema, type RoomArgs, type ToldRoom } from './resolveRoomArgs'
import { type Answered, askedAgainFrom, canChange, nextQuestion, shownAttributes } from './roomQuestions'
import { llmRoomShapeWords, llmRoomTypeWords } from './roomWords'

/**
 * "Add two bedrooms" keeps nothing: "bedroom" isn't a whole word there, and the prompt has no 12.
 * A width of 3.5 without a spoken length is dropped too, since one dimension alone is no size. In
 * "25 by 4" the width exceeds the limit of 20 metres, and 80 m² exceeds the 60 allowed for a
 * surface. Without a prompt there is nothing to compare with, so the study and its 12 m² stay.
 */
const cases: [language: string, prompt: string | undefined, told: ToldRoom, kept: RoomArgs][] = [
  [
    'en',
    'Add a living room of 20 m²',
    { roomType: 'lounge', footprint: { surface: 20 } },
    { roomType: 'living', surface: 20 },
  ],
  ['en', 'I need a second bedroom of 12 m²', { roomType: 'bedroom', roomShape: 'square' }, { roomType: 'bedroom' }],
  ['en', 'Add two bedrooms', { roomType: 'bedroom', footprint: { surface: 12 } }, {}],
  ['en', 'Add an L-shaped room', { roomType: 'not stated', roomShape: 'L-shaped' }, { roomShape: 'l_shape' }],
  ['en', 'a 3,5 by 4 room', { footprint: { width: 3.5, length: 4 } }, { width: 3.5, length: 4 }],
  ['en', 'a 3.5 metre wide room', { footprint: { width: 3.5, length: 4 } }, {}],
  ['en', 'a room of 25 by 4', { footprint: { width: 25, length: 4 } }, {}],
  ['en', 'a garage of 80 m²', { roomType: 'garage', footprint: { surface: 80 } }, { roomType: 'garage' }],
  ['en', undefined, { roomType: 'study', footprint: { surface: 12 } }, { roomType: 'office', surface: 12 }],
  [
    'fr',
    'Ajoute une chambre CARRÉE de 12 m²',
    { roomType: 'chambre', roomShape: 'carré', footprint: { surface: 12 } },
    { roomType: 'bedroom', roomShape: 'square', surface: 12 },
  ],
  [
    'fr',
    'une salle a manger en l',
    { roomType: 'salle à manger', roomShape: 'en L' },
    { roomType: 'dining', roomShape: 'l_shape' },
  ],
  ['pt', 'uma sala de jantar', { roomType: 'sala' }, { roomType: 'living' }],
]

// The footprint goes through the schema first, as it does for a real call. There 80 m² already
// becomes undefined instead of failing the whole call.
test.each(cases)('%s: %s', async (language, prompt, told, kept) => {
  preferLanguages(language)
  await setI18nConfig()
  const footprint = roomFootprintSchema({ area: '', sizes: '' }).parse(told.footprint)
  expect(resolveRoomArgs({ ...told, footprint }, prompt)).toEqual(kept)
})

test('the model chooses among the words of the language, each once', async () => {
  preferLanguages('en')
  await setI18nConfig()
  expect(llmRoomTypeWords().slice(0, 4)).toEqual(['not stated', 'living room', 'lounge', 'bedroom'])
  expect(llmRoomShapeWords()).toContain('L-shaped')
  preferLanguages('pt')
  await setI18nConfig()
  expect(new Set(llmRoomTypeWords()).size).toBe(llmRoomTypeWords().length)
})

const measured = { width: 3, length: 4 }
// The last column lists what is asked once all has been answered and the type is then opened
// again.
test.each<[told: RoomArgs, asked: string, canChange: string, askedAfterType: string]>([
  [{}, 'type shape size', 'type shape size', 'type shape size'],
  [{ roomType: 'office', surface: 12 }, 'shape', 'type shape size', 'type shape size'],
  [{ roomShape: 'square' }, 'type size', 'type shape size', 'type shape size'],
  // Such a room is a rectangle.
  [measured, 'type', 'type', 'type'],
  [{ roomType: 'office', ...measured }, '', 'type', 'type'],
])('of %j the card asks for "%s"', (told, asked, changeable, again) => {
  /** Answers all questions, and tells which there were. */
  const ask = (answered: Answered): string[] => {
    // Each round marks one more attribute as answered, so the recursion ends when no question is
    // left.
    const question = nextQuestion(told, answered)
    return question ? [question, ...ask({ ...answered, [question]: true })] : []
  }
  expect(ask({}).join(' ')).toBe(asked)
  expect(
    shownAttributes(told)
      .filter(attribute => canChange(told, attribute))
      .join(' '),
  ).toBe(changeable)
  // For an office of 12 m², reopening the type sets all three to false, which outweighs what was
  // told, so all three are asked. For a measured room only the type is reopened, as its size can't
  // change.
  expect(ask(askedAgainFrom(told, { type: true, shape: true, size: true }, 'type')).join(' ')).toBe(again)
})
