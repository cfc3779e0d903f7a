import { useCallback, useEffect, useState } from 'react'
import type { SharedValue } from 'react-native-reanimated'

import { translateWithVars } from '@/i18n/translate'

import { corrected, type InputError, type Range, readTyped } from './sliderRules'

interface SliderText {
  value: SharedValue<number>
  range: Range
  unit?: string
  formatValue: (value: number) => string
  parseValue?: (text: string) => number
}

/** The text beside a slider: it shows the value, and what is typed there sets it. */
export function useSliderText({ value, range, unit, formatValue, parseValue }: SliderText) {
  const [text, setText] = useState('')
  const [error, setError] = useState<InputError>()
  /** The end of the range that counts in place of what was typed. It stays named after the field was left. */
  const [limit, setLimit] = useState<number>()

  useEffect(() => setText(formatValue(value.get())), [value, formatValue])
  const show = useCallback(
    (now: number) => {
      setError(undefined)
      setLimit(undefined)
      setText(formatValue(now))
    },
    [formatValue],
  )
  const type = (typed: string) => {
    const read = readTyped(typed, range, parseValue)
    setText(typed)
    setError(read.error)
    setLimit(read.error === 'out-of-boundaries' ? corrected(read.error, read.value ?? value.get(), range) : undefined)
    if (read.value !== undefined) value.set(read.value)
  }
  /** Puts right what is wrong with the text. */
  const correct = () => {
    if (!error) return
    const now = corrected(error, value.get(), range)
    value.set(now)
    show(now)
    setLimit(now)
  }

  const noteOn = (end: number) =>
    translateWithVars(end === range[1] ? 'common.limitedTo' : 'common.raisedTo', {
      limit: `${formatValue(end)}${unit ? ` ${unit}` : ''}`,
    })
  const note = limit === undefined ? undefined : noteOn(limit)
  return { text, hasError: error !== undefined, note, show, type, correct }
}
