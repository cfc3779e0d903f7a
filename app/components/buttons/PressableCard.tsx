import { useState, type ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'

import { PPressable, pressableLook, type PPressableProps } from './PPressable'
import { PartOfPressable } from './partOfPressable'

interface PressableCardProps extends Omit<PPressableProps, 'children'> {
  accessibilityLabel: string | undefined
  /**
   * Buttons of the card itself, drawn over the rest. Rows of them must let touches pass between (`pointerEvents:
   * 'box-none'`).
   */
  controls?: ReactNode
  children: ReactNode
}

/**
 * A pressable card that holds buttons. Screen readers and keys don't find a button inside another one, so the press
 * area is no parent of theirs: it lies between the card's content and its buttons.
 */
export function PressableCard({
  scaleTo,
  activeOpacity,
  disabledOpacity,
  onPressIn,
  onPressOut,
  style,
  controls,
  children,
  ...pressable
}: PressableCardProps) {
  const [isPressed, setPressed] = useState(false)
  const look = pressableLook({ scaleTo, activeOpacity, disabledOpacity }, pressable.disabled)
  return (
    <View style={[look(isPressed), style]}>
      <PartOfPressable value={true}>{children}</PartOfPressable>
      <PPressable
        {...pressable}
        activeOpacity={1}
        disabledOpacity={1}
        scaleTo={1}
        onPressIn={event => {
          setPressed(true)
          onPressIn?.(event)
        }}
        onPressOut={event => {
          setPressed(false)
          onPressOut?.(event)
        }}
        style={StyleSheet.absoluteFill}
      />
      {controls}
    </View>
  )
}
