import { StyleSheet } from 'react-native'
import Animated, { type SharedValue, useAnimatedStyle } from 'react-native-reanimated'

import { FocusComponent, IImage, PPressable, testProp } from '@/components'
import { Text } from '@/components/legacy'
import { translate } from '@/i18n/translate'
import { MainColor } from '@/theme'

import { useIsPointedAt } from '../useIsPointedAt'
import type { ToolbarButton } from './toolbarButtons'
import { contentWidthOf, HANDLE_SIZE, ITEM_SIZE } from './toolbarPlace'

interface ToolbarButtonCellProps {
  button: ToolbarButton
  onPress: () => void
  /** The bar has no other button, so there is room for the whole text. */
  isAlone: boolean
  tintColor: string
  /** Rotation of the bar in degrees. */
  rotation: SharedValue<number>
}

/** A button that stays upright when the bar is turned. */
export function ToolbarButtonCell({
  button: { key, source, testID, selected },
  onPress,
  isAlone,
  tintColor,
  rotation,
}: ToolbarButtonCellProps) {
  const text = translate(key)
  const isPointedAt = useIsPointedAt()
  const upright = useAnimatedStyle(() => ({ transform: [{ rotate: `${-rotation.get()}deg` }] }))
  return (
    <Animated.View style={upright}>
      <PPressable
        {...testProp(testID, text)}
        aria-pressed={selected}
        scaleTo={0.95}
        onPress={onPress}
        style={[styles.cell, isAlone ? styles.alone : styles.square]}
      >
        <IImage source={source} size={24} tintColor={selected ? MainColor : tintColor} />
        <Text
          category="h5"
          numberOfLines={isAlone ? 4 : 2}
          ellipsizeMode="tail"
          style={[
            styles.text,
            isAlone ? styles.textAlone : styles.textBelow,
            !isAlone && LONG_WORD.test(text) && styles.tight,
          ]}
        >
          {text}
        </Text>
      </PPressable>
      {isPointedAt(key) && <FocusComponent />}
    </Animated.View>
  )
}

/** A word that would break in the middle, such as the French "Ameublement", unless its letters stand closer. */
const LONG_WORD = /[^ ]{11}/

const styles = StyleSheet.create({
  cell: { alignItems: 'center', justifyContent: 'center' },
  square: { width: ITEM_SIZE, height: ITEM_SIZE },
  // Beside the handle and the line after it.
  alone: { minHeight: ITEM_SIZE, width: contentWidthOf(1) - HANDLE_SIZE - 1 },
  text: { textAlign: 'center' },
  textBelow: { marginTop: 5, maxWidth: 62, fontSize: 10, lineHeight: 11 },
  tight: { letterSpacing: -0.4 },
  textAlone: { marginHorizontal: 4, fontSize: 12, lineHeight: 13 },
})
