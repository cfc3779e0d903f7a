import { StyleSheet } from 'react-native'

import { BlackColor } from '@/theme'

/** Styles of the scan. Its screens are dark from the start, as the camera's picture follows. */
export const scanStyles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: BlackColor },
  middle: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  picture: { width: 300, height: 300, flexShrink: 1 },
  bar: { paddingBottom: 16 },
})
