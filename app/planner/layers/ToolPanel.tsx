/*
 * Slides a panel in at the lower edge, with a title bar and centred content, and moves the plan up
 * for as long as it is mounted. The caller decides what the bar holds and how the tool ends; the
 * panel only lays it out.
 */
import type { ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'
import Animated, { SlideInDown, SlideOutDown } from 'react-native-reanimated'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import { NavigationBar } from '@/components'
import { TABLET_MAX_WIDTH, useThemedColors } from '@/theme'

import { usePlanAside } from './usePlanAside'

interface ToolPanelProps {
  title: string
  /**
   * Optional, as a caller can put its own way out in leftComponent, as PlaceRoomPanel does.
   */
  close?: () => void
  leftComponent?: ReactNode
  rightComponent?: ReactNode
  children: ReactNode
}

/** A panel at the lower edge, for a tool that is worked on the plan itself. */
export function ToolPanel({ title, close, leftComponent, rightComponent, children }: ToolPanelProps) {
  const colors = useThemedColors()
  // Added to the padding instead of set around the panel, so its background reaches the screen's
  // edges while the content keeps clear of them. With a bottom inset of 34, the padding there is
  // 12 + 34 = 46.
  const { left, right, bottom } = useSafeAreaInsets()
  usePlanAside(150)
  return (
    <Animated.View
      entering={SlideInDown}
      exiting={SlideOutDown}
      style={[styles.panel, { backgroundColor: colors.backgroundPaperPanel }]}
    >
      <NavigationBar
        modalMode
        title={title}
        close={close}
        leftComponent={leftComponent}
        rightComponent={rightComponent}
        style={{ backgroundColor: colors.backgroundSelector }}
      />
      <View
        style={[
          styles.body,
          { paddingLeft: PADDING + left, paddingRight: PADDING + right, paddingBottom: PADDING + bottom },
        ]}
      >
        <View style={styles.content}>{children}</View>
      </View>
    </Animated.View>
  )
}

/**
 * Read by the component only when it renders, after the module has loaded, so it may be declared
 * below it. The styles read it at once and must follow it.
 */
const PADDING = 12
/**
 * The bar has its own background, and without the hidden overflow its square corners would cover
 * the panel's rounded ones.
 */
const styles = StyleSheet.create({
  panel: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 0,
    borderTopLeftRadius: 8,
    borderTopRightRadius: 8,
    overflow: 'hidden',
  },
  body: { alignItems: 'center', paddingTop: PADDING },
  content: { width: '100%', maxWidth: TABLET_MAX_WIDTH },
})
