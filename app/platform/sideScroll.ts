import type { ViewStyle } from 'react-native'

/*
 * Import for its effect: rows that scroll sideways can be dragged with a mouse. The style makes a row stop on card
 * boundaries, where the list's own setting has no effect.
 */
export const snapCard: ViewStyle = {}
export const snapRow = (_inset: number): ViewStyle => ({})

/** Keeps the end of a drag from counting as a press. Phones do that by themselves. */
export const noPressAfterDrag = (): void => {}

/** For views that only scroll by themselves: a browser would also scroll them to show what takes the focus. */
export const neverScrolled: ViewStyle = { overflow: 'hidden' }

/**
 * For a list with a bar over its lower edge, by its height: a browser would scroll what takes the focus no further than
 * under the bar.
 */
export const focusAbove = (_bar: number): ViewStyle => ({})

/** For a picture that is enlarged with two fingers: a browser would enlarge the whole page, and scroll it. */
export const leftToFingers: ViewStyle = {}
