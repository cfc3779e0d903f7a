/*
 * Makes a slider's cursor operable by keys and by screen readers. Both paths end in `moveTo`,
 * which clamps the wanted value, writes it to the shared value and then tells `onMove`. In the
 * other direction, a reaction copies every change of the shared value, a finger's included, into
 * React state, from which the spoken value is rendered.
 */
import { useState } from 'react'
import type { AccessibilityActionEvent } from 'react-native'
import { useAnimatedReaction, type SharedValue } from 'react-native-reanimated'
import { scheduleOnRN } from 'react-native-worklets'

import { notPressedByKeys, onKeys } from '@/platform/keys'

import { clamp, keyStep, type Range } from './sliderRules'

interface Adjustable {
  value: SharedValue<number>
  range: Range
  label: string | undefined
  disabled?: boolean
  formatValue: (value: number) => string
  /** Called with the value that a key or a screen reader has set. */
  onMove?: (value: number) => void
}

/** Properties for the cursor of a slider, with which keys and screen readers move it as a finger does. */
export function useAdjustable({ value, range, label, disabled = false, formatValue, onMove }: Adjustable) {
  const [min, max] = range
  const [announced, setAnnounced] = useState(min)
  // The reaction runs on the UI thread, so the state must be set through `scheduleOnRN`. On its
  // first run `before` is null, so the starting value replaces `min`.
  useAnimatedReaction(
    () => value.get(),
    (now, before) => {
      if (now !== before) scheduleOnRN(setAnnounced, now)
    },
  )
  // With a range of 0 to 100, a wish for 108 sets 100, and `onMove` gets 100 too.
  const moveTo = (wanted: number) => {
    const now = clamp(wanted, min, max)
    value.set(now)
    onMove?.(now)
    return true
  }
  const step = keyStep(range)
  const keys = onKeys(key => {
    const now = value.get()
    switch (key) {
      case 'ArrowRight':
      case 'ArrowUp':
        return moveTo(now + step)
      case 'ArrowLeft':
      case 'ArrowDown':
        return moveTo(now - step)
      case 'PageUp':
        return moveTo(now + 10 * step)
      case 'PageDown':
        return moveTo(now - 10 * step)
      case 'Home':
        return moveTo(min)
      case 'End':
        return moveTo(max)
      default:
        return false
    }
  })
  return {
    ...notPressedByKeys,
    ...keys,
    accessible: true,
    tabIndex: disabled ? -1 : 0,
    accessibilityRole: 'adjustable',
    accessibilityLabel: label,
    'aria-disabled': disabled,
    'aria-valuemin': min,
    'aria-valuemax': max,
    'aria-valuenow': announced,
    'aria-valuetext': formatValue(announced),
    accessibilityActions: [{ name: 'increment' }, { name: 'decrement' }],
    // Every action but `increment` counts as a step down.
    onAccessibilityAction: ({ nativeEvent }: AccessibilityActionEvent) => {
      if (!disabled) moveTo(value.get() + (nativeEvent.actionName === 'increment' ? step : -step))
    },
  } as const
}
