import type { ReactNode } from 'react'
import { View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import { GlobalStyles, useThemedColors } from '@/theme'

import { ITEM_WIDTH, MARGIN, MARGIN_H } from './sizes'

/** A panel that is as wide as one column of pictures, or as its `contentWidth`. */
export function StudioPanel({ contentWidth = ITEM_WIDTH, children }: { contentWidth?: number; children: ReactNode }) {
  const colors = useThemedColors()
  const { right } = useSafeAreaInsets()
  const width = contentWidth + 2 * MARGIN_H + right
  return <View style={[GlobalStyles.flex, { width, backgroundColor: colors.backgroundPaperPanel }]}>{children}</View>
}

/** The space around the list of a panel. */
export function useListPadding() {
  const { right, bottom } = useSafeAreaInsets()
  return {
    paddingTop: MARGIN,
    paddingBottom: MARGIN + bottom,
    paddingLeft: MARGIN_H,
    paddingRight: MARGIN_H + right,
  }
}
