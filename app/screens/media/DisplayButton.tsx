import { useEffect, useState } from 'react'
import { StyleSheet, View } from 'react-native'
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated'

import { PinIconOutline, PPressable, testProp, TText } from '@/components'
import { isHidden } from '@/components/frames/useComputedLayout'
import { translate } from '@/i18n/translate'
import { buttonsSize, MainColor, useThemedColors } from '@/theme'

interface Props {
  pinVisibility: boolean
  /** Id of the product whose pin is open; empty for none. */
  selectedPin: string
  onPress: () => void
}

const FOLDS_AFTER_MS = 5000
const FOLDING_MS = 300
const GAP = 10

/** Shows or hides the pins. Its label folds away after it was read, or when it is no longer needed. */
export function DisplayButton({ pinVisibility, selectedPin, onPress }: Props) {
  const colors = useThemedColors()
  const [isExpanded, setExpanded] = useState(true)
  // Kept larger than measured, as a browser rounds the width down and would cut the label.
  const [labelWidth, setLabelWidth] = useState<number>()
  const expansion = useSharedValue(1)

  useEffect(() => {
    const timer = setTimeout(() => setExpanded(false), FOLDS_AFTER_MS)
    return () => clearTimeout(timer)
  }, [])
  useEffect(() => {
    if (selectedPin) setExpanded(false)
  }, [selectedPin])
  useEffect(() => {
    expansion.set(withTiming(isExpanded ? 1 : 0, { duration: FOLDING_MS }))
  }, [expansion, isExpanded])

  const label = useAnimatedStyle(() => ({
    width: labelWidth === undefined ? undefined : expansion.get() * labelWidth,
    marginRight: expansion.get() * GAP,
    marginLeft: (expansion.get() * GAP) / 2,
  }))
  return (
    <PPressable
      {...testProp('showPinsBT', translate('pinProducts.display'))}
      aria-pressed={pinVisibility}
      scaleTo={0.98}
      onPress={() => {
        setExpanded(false)
        onPress()
      }}
      style={[styles.button, { backgroundColor: colors.backgroundSelector }]}
    >
      <View style={styles.icon}>
        {PinIconOutline({ width: 20, height: 20, tintColor: pinVisibility ? MainColor : colors.text })}
      </View>
      <Animated.View
        onLayout={({ nativeEvent: { layout } }) => {
          // On a page that was turned while scrolled down, the button isn't shown yet.
          if (!isHidden(layout.width)) setLabelWidth(known => known ?? layout.width + 1)
        }}
        style={[styles.label, label]}
      >
        <TText category="desc" numberOfLines={1} ellipsizeMode="clip" color={colors.text} style={styles.text}>
          {translate('pinProducts.display')}
        </TText>
      </Animated.View>
    </PPressable>
  )
}

const styles = StyleSheet.create({
  button: { flexDirection: 'row', alignItems: 'center', alignSelf: 'flex-start', borderRadius: 10 },
  icon: { width: buttonsSize, height: buttonsSize, alignItems: 'center', justifyContent: 'center' },
  label: { overflow: 'hidden' },
  text: { fontWeight: '500' },
})
