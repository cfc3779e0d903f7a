import type { ViewStyle } from 'react-native'

/*
 * Import for its effect: a mouse moves rows that scroll sideways, as a finger does.
 * The styles make a row stop on its cards where the list's own setting for that does nothing.
 */
export const snapCard: ViewStyle = {}
export const snapRow = (_inset: number): ViewStyle => ({})

/** On a phone, a finger that drags has given up its press already. */
export const noPressAfterDrag = (): void => {}

/** For what moves by itself: a browser would scroll it as well, to show whatever takes the focus. */
export const neverScrolled: ViewStyle = { overflow: 'hidden' }

/** For a picture that two fingers enlarge: a browser would enlarge the whole page, and only scrolls there. */
export const leftToFingers: ViewStyle = {}
