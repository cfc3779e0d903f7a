/*
 * Draws a pressable card: the caller's pictures in a framed 16:9 box with a one-line name below.
 * It keeps no state of its own. The owner passes in the selection, which colours both border and
 * name and reaches assistive technology as aria-pressed, and a press only calls back to the owner.
 */
import type { ReactNode } from 'react'
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'

import { PPressable, testProp, TText } from '@/components'
import { Style, useThemedColors } from '@/theme'

interface PanelCardProps {
  id?: string
  name: string
  isSelected: boolean
  /**
   * A disabled card keeps its full opacity, so a waiting look has to come from the children.
   */
  disabled?: boolean
  onPress: () => void
  /** Style of the frame around the pictures. */
  frameStyle: StyleProp<ViewStyle>
  /**
   * Applies to the whole pressable, frame and name together, unlike frameStyle.
   */
  style?: StyleProp<ViewStyle>
  /** The pictures. */
  children: ReactNode
}

/** A card with pictures in a frame and a text below them. */
export function PanelCard({
  id,
  name,
  isSelected,
  disabled = false,
  onPress,
  frameStyle,
  style,
  children,
}: PanelCardProps) {
  const colors = useThemedColors()
  return (
    <PPressable
      {...testProp(id, name)}
      aria-pressed={isSelected}
      disabled={disabled}
      disabledOpacity={1}
      scaleTo={0.97}
      activeOpacity={0.8}
      onPress={onPress}
      style={style}
    >
      <View
        style={[
          styles.frame,
          { borderColor: isSelected ? colors.primaryMain : colors.backgroundPaperPanel },
          frameStyle,
        ]}
      >
        {children}
      </View>
      <TText numberOfLines={1} color={isSelected ? colors.primaryMain : colors.text} style={styles.name}>
        {name}
      </TText>
    </PPressable>
  )
}

/**
 * The border keeps its width in both states and only changes colour, so selecting a card moves
 * nothing. A frame 160 wide is 90 high.
 */
const styles = StyleSheet.create({
  frame: { aspectRatio: 16 / 9, borderWidth: Style.border.larger, overflow: 'hidden' },
  name: { marginTop: 4, fontFamily: 'Inter', fontSize: 13, lineHeight: 18, textAlign: 'center' },
})
