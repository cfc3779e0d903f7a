/*
 * Draws a bar at the top of a screen: a row with a title between two optional slots, and room for
 * more below it. It also holds a `KeptClear`, which fills the bar and has banners look for a place
 * elsewhere while the screen is in front.
 */
import type { ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'

import { KeptClear } from '@/components/banners/KeptClear'
import { ContainerSafeTopHorizontal, type AnimatedSafeAreaViewProps } from '@/components/frames/AnimatedSafeAreaView'
import { barEdges } from '@/components/frames/insets'
import { Text } from '@/components/legacy/Text'

export interface ContentTopBarProps extends Omit<AnimatedSafeAreaViewProps, 'children'> {
  /**
   * Null or undefined draws no title, while an empty string still draws an empty header line.
   */
  title?: string | null
  titleNbOfLines?: number
  /**
   * An empty string draws its line too, but doesn't bring the bottom padding that a subtitle with
   * text gets.
   */
  subTitle?: string | null
  /** In place of title and subtitle. */
  titleComponent?: ReactNode
  /**
   * A slot is drawn only when it has content. If `flexer` names a side that is empty, no part
   * grows.
   */
  leftComponent?: ReactNode
  rightComponent?: ReactNode
  /** Below the row. */
  subComponent?: ReactNode
  /** Floats over the content. */
  stickyDesign?: boolean
  /** The part that takes the free width. */
  flexer?: 'left' | 'center' | 'right'
  /**
   * Goes to `barEdges` along with `edges`, and sets the top padding to 10. That also holds with
   * `stickyDesign`, whose 16 comes earlier in the style list.
   */
  modalMode?: boolean
}

/** A large title between two slots. */
export function ContentTopBar({
  title,
  titleNbOfLines = 1,
  subTitle,
  titleComponent,
  leftComponent,
  rightComponent,
  subComponent,
  stickyDesign = false,
  flexer = 'center',
  modalMode = false,
  edges,
  style,
  ...container
}: ContentTopBarProps) {
  // `edges` and `style` are taken out of the container's props, so that they are combined with the
  // bar's own values instead of replacing them.
  return (
    <ContainerSafeTopHorizontal
      {...container}
      edges={barEdges(edges, modalMode)}
      style={[
        styles.bar,
        stickyDesign && styles.sticky,
        modalMode && styles.modal,
        Boolean(subTitle) && styles.withSubTitle,
        style,
      ]}
    >
      <KeptClear />
      <View style={styles.row}>
        {leftComponent && <View style={[styles.left, flexer === 'left' && styles.grow]}>{leftComponent}</View>}
        <View style={[styles.centre, flexer === 'center' && styles.grow]}>
          {titleComponent ?? (
            <>
              {title != null && (
                <Text category="h2" accessibilityRole="header" numberOfLines={titleNbOfLines} ellipsizeMode="tail">
                  {title}
                </Text>
              )}
              {subTitle != null && (
                <Text category="h4" numberOfLines={1} ellipsizeMode="tail">
                  {subTitle}
                </Text>
              )}
            </>
          )}
        </View>
        {rightComponent && <View style={[styles.right, flexer === 'right' && styles.grow]}>{rightComponent}</View>}
      </View>
      {subComponent}
    </ContainerSafeTopHorizontal>
  )
}

/**
 * `box-none` on the row and its parts lets touches beside the controls reach the content below,
 * which matters once the bar floats. The centre's least height keeps the row from collapsing
 * without a title.
 */
const styles = StyleSheet.create({
  bar: { width: '100%', pointerEvents: 'box-none' },
  sticky: { paddingTop: 16, position: 'absolute', zIndex: 1 },
  modal: { paddingTop: 10 },
  withSubTitle: { paddingBottom: 10 },
  row: { flexDirection: 'row', paddingHorizontal: 10, pointerEvents: 'box-none' },
  left: { marginRight: 10, justifyContent: 'center', pointerEvents: 'box-none' },
  centre: { minHeight: 38, justifyContent: 'center', pointerEvents: 'box-none' },
  right: { marginLeft: 10, justifyContent: 'center', pointerEvents: 'box-none' },
  grow: { flex: 1 },
})
