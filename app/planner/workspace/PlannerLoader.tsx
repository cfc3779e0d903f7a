/*
 * A cover that fills its parent with the themed panel colour and shows a large spinner, with
 * whatever node the caller passes stacked below it.
 */
import type { ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'

import { Spinner, testProp, VStack } from '@/components'
import { MainColor, Style, useThemedColors } from '@/theme'

/** Covers the planner while something starts. */
export const PlannerLoader = ({ otherOverlay }: { otherOverlay?: ReactNode }) => (
  <View {...testProp('loader')} style={[styles.cover, { backgroundColor: useThemedColors().backgroundPaperPanel }]}>
    <VStack flex gap={Style.spacing.medium.x12}>
      <Spinner size="large" color={MainColor} />
      {otherOverlay}
    </VStack>
  </View>
)

const styles = StyleSheet.create({ cover: { ...StyleSheet.absoluteFill } })
