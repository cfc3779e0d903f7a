import type { PressableProps } from 'react-native'

/**
 * Properties with which a view handles the keys pressed on it or inside it; `true` means that the key was used. Phones
 * have no keys.
 */
export const onKeys = (_handle: (key: string) => boolean): object => ({})

/** Properties of what is moved, not pressed: gestures would take Enter and Space for a tap on its middle. */
export const notPressedByKeys: object = {}

/**
 * Properties that make a pressable work by keys, which a browser doesn't do by itself: Space, and for a long press the
 * key for the context menu or Shift and F10.
 */
export const pressedByKeys = (_longPress: PressableProps['onLongPress']): object => ({})
