import { StyleSheet } from 'react-native'

import { BlackColor } from '@/theme'

/** The flow is dark from its beginning: the camera's picture follows. */
export const scanStyles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: BlackColor },
  middle: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  picture: { width: 300, height: 300, flexShrink: 1 },
  bar: { paddingBottom: 16 },
})
