import type { PressableProps } from 'react-native'

/** Hands a view the keys pressed on it or inside it; `true` means the key was used. Phones have none. */
export const onKeys = (_handle: (key: string) => boolean): object => ({})

/**
 * What a browser leaves out for a pressable: Space presses only what is called a button, and no key stands for a long
 * press. The key for the context menu does, or Shift and F10.
 */
export const pressedByKeys = (_longPress: PressableProps['onLongPress']): object => ({})
