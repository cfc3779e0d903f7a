/*
 * Checks that setLength writes the typed text and passes a new width or height on to the picture's
 * context.
 */
import { expect, test } from 'vitest'

import { ParameterTypes } from '@/services/planner/vocabulary'

import { type EditedParameter, setLength, workingCopy } from './editedParameter'

test.each([
  ['width', '90', { width: 90, height: 50 }],
  ['height', '35.5', { width: 70, height: 35.5 }],
  ['depth', '4', { width: 70, height: 50 }],
])('a user’s picture is fitted to its frame, also once that has another %s', (id, text, context) => {
  // The real working copy is used, with just the fields that setLength reads.
  const parameter = (more: Partial<EditedParameter>) =>
    workingCopy({ type: ParameterTypes.LENGTH, displayName: '', possibleValues: {}, ...more } as EditedParameter)
  const image = parameter({ id: 'image', context: { width: 70, height: 50 } })
  // Starting from '10', no text counts as unchanged; depth changes too, but leaves the context
  // alone.
  const length = parameter({ id, currentValue: '10' })
  setLength(length, text, { parameters: [length, image], isMetric: true })
  expect([length.currentValue, image.context]).toEqual([text, context])
})
