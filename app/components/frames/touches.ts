import { StyleSheet, type StyleProp, type ViewStyle } from 'react-native'

/**
 * Passes on a style's `pointerEvents` as a property: in a browser, an animated view ignores "box-none" in its style.
 */
export const touches = (style: StyleProp<ViewStyle>) => ({ pointerEvents: StyleSheet.flatten(style)?.pointerEvents })
