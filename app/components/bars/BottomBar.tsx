/*
 * Lays out up to two slots side by side, by default floating at the bottom over the content. An
 * empty slot isn't drawn, and the other then has the row to itself.
 */
import type { ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'

import {
  ContainerSafeBottompHorizontal,
  type AnimatedSafeAreaViewProps,
} from '@/components/frames/AnimatedSafeAreaView'
import { TABLET_MAX_WIDTH } from '@/theme'

interface BottomBarProps extends Omit<AnimatedSafeAreaViewProps, 'children'> {
  leftComponent?: ReactNode
  rightComponent?: ReactNode
  /** The slots that are only as wide as their content. */
  wrap?: 'Left' | 'Right' | 'Both'
  /** Floats over the content. */
  absolute?: boolean
  /**
   * Caps the row and not the bar, which stays as wide as its parent and centres the row.
   */
  withMaxWidth?: boolean
}

/** The actions at the bottom of a screen. */
export function BottomBar({
  leftComponent,
  rightComponent,
  wrap,
  absolute = true,
  withMaxWidth = true,
  style,
  ...container
}: BottomBarProps) {
  // Without `wrap`, the slots share the width 2 to 3: a row of 500 gives 200 and 300. `style`
  // comes last, so a caller can override the bar's own.
  return (
    <ContainerSafeBottompHorizontal {...container} style={[styles.bar, absolute && styles.floating, style]}>
      <View style={[styles.row, withMaxWidth && styles.capped]}>
        {leftComponent && (
          <View style={[styles.slot, wrap === 'Left' || wrap === 'Both' ? styles.wrapped : { flex: 2 }]}>
            {leftComponent}
          </View>
        )}
        {rightComponent && (
          <View style={[styles.slot, wrap === 'Right' || wrap === 'Both' ? styles.wrapped : { flex: 3 }]}>
            {rightComponent}
          </View>
        )}
      </View>
    </ContainerSafeBottompHorizontal>
  )
}

/**
 * `box-none` lets touches that miss both slots pass through the row.
 */
const styles = StyleSheet.create({
  bar: { padding: 16, paddingBottom: 8, alignItems: 'center', width: '100%' },
  floating: { position: 'absolute', bottom: 0 },
  row: { flexDirection: 'row', width: '100%', pointerEvents: 'box-none' },
  capped: { maxWidth: TABLET_MAX_WIDTH },
  slot: { justifyContent: 'center' },
  wrapped: { flexGrow: 0, flexShrink: 0 },
})
