/*
 * Gives the upload screens a common look, with their content centred in the safe area and a
 * picture in a ring for the outcome. Neither component holds state.
 */
import type { ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'

import { type AssetName, AssetImage, SafeContainer, testProp } from '@/components'
import { GlobalStyles, Style, useThemedColors } from '@/theme'

/** The result of an upload, in the middle of the screen. */
export function ResultPage({ name, children }: { name: string; children: ReactNode }) {
  const { backgroundPaperPanel: backgroundColor } = useThemedColors()
  return (
    <SafeContainer {...testProp(name)} style={[GlobalStyles.flex, styles.page, { backgroundColor }]}>
      {children}
    </SafeContainer>
  )
}

/**
 * One colour tints both ring and picture, so success and failure differ only in what is passed in.
 */
export const RingedPicture = ({ asset, color }: { asset: AssetName; color: string }) => (
  <View style={[styles.ring, { borderColor: color }]}>
    <AssetImage asset={asset} size={100} tintColor={color} />
  </View>
)

/**
 * The radius is far more than half the ring's width, which makes it a circle.
 */
const styles = StyleSheet.create({
  page: {
    alignItems: 'center',
    justifyContent: 'center',
    gap: Style.spacing.medium.x8,
    padding: Style.spacing.medium.x8,
  },
  ring: { padding: Style.spacing.medium.x8, borderWidth: 5, borderRadius: 999 },
})
