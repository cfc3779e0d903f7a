import { StyleSheet, type StyleProp, type ViewStyle } from 'react-native'

/** What a style says of touches, as a property: in a browser an animated view forgets "box-none" when its style says it. */
export const touches = (style: StyleProp<ViewStyle>) => ({ pointerEvents: StyleSheet.flatten(style)?.pointerEvents })
