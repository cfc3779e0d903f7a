/*
 * Shows a tab, turned upright, at the right edge of its parent. After a delay Entry is mounted,
 * and from then on animatedHidden drives one shared number between 0 and 1, which sets the
 * opacity, the slide and the display together. Two layouts are measured: the button's, which the
 * turn and the slide are computed from, and the edge strip's, which decides whether there is room
 * for the title.
 */
import { useState } from 'react'
import { Image, type LayoutRectangle, StyleSheet, View } from 'react-native'
import Animated, {
  type SharedValue,
  useAnimatedReaction,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated'

import { PPressable, type PPressableProps } from '@/components'
import { Text } from '@/components/legacy/Text'
import { translate } from '@/i18n/translate'
import { useHasPassed } from '@/services/useHasPassed'
import { useShadow, useThemedColors } from '@/theme'
import { pictures } from '@/theme/icons/pictures'

interface Props extends PPressableProps {
  /** While true, the tab is hidden. */
  animatedHidden: SharedValue<boolean>
}

/** The tab appears after this time (ms), as users look at the pictures first. */
const APPEARS_AFTER_MS = 2000
/** Beside a lower feed the tab shows only its sign, as its title would cover the hearts of the pictures. */
const LOWEST_WITH_TITLE = 480

/** The entrance to the community: a tab that slides out of the right edge and stands upright there. */
export function TavioCommunityDockedInput(props: Props) {
  const isDue = useHasPassed(APPEARS_AFTER_MS)
  return isDue && <Entry {...props} />
}

function Entry({ animatedHidden, style, ...pressable }: Props) {
  const colors = useThemedColors()
  const shadow = useShadow('up')
  const [size, setSize] = useState<LayoutRectangle>()
  const [isLow, setIsLow] = useState(false)
  const visibility = useSharedValue(0)

  useAnimatedReaction(
    () => !animatedHidden.get(),
    (isShown, before) => {
      // On the first run before is null and counts as not shown, which matches the initial
      // visibility of 0. So a tab that may show slides in at once, and a hidden one starts no
      // animation.
      if (isShown !== (before ?? false)) visibility.set(withTiming(isShown ? 1 : 0))
    },
  )
  const height = size?.height ?? 0
  // Once turned, the tab is as wide as the button is high. With a height of 50 it is shifted right
  // by 50 at visibility 0, by 25 at 0.5 and by nothing at 1.
  const slide = useAnimatedStyle(() => ({
    display: visibility.get() === 0 ? 'none' : 'flex',
    opacity: visibility.get(),
    transform: [{ translateX: height - height * visibility.get() }],
  }))

  // Until the button is measured it isn't turned, so it takes no presses; afterwards box-none
  // leaves the rest of the strip to the feed below. The button turns around its centre, so a
  // button of 200 by 50 must move right by 100 - 25 = 75 for its edge to meet the right side
  // again. Layouts are reported without transforms, so turning it doesn't alter the measured size.
  return (
    <Animated.View
      pointerEvents={size ? 'box-none' : 'none'}
      // While it is hidden, it has no height.
      onLayout={({ nativeEvent: { layout } }) => setIsLow(layout.height > 0 && layout.height < LOWEST_WITH_TITLE)}
      style={[styles.edge, slide]}
    >
      <View
        style={
          size && {
            transform: [
              { translateY: size.height },
              { translateX: size.width / 2 - size.height / 2 },
              { rotate: '90deg' },
            ],
          }
        }
      >
        <PPressable
          accessibilityLabel={translate('tavio.join')}
          {...pressable}
          activeOpacity={0.95}
          onLayout={({ nativeEvent: { layout } }) => setSize(layout)}
          style={[styles.entry, shadow, style, { backgroundColor: colors.backgroundSelector }]}
        >
          <View style={[styles.sign, { backgroundColor: colors.primaryLight }]}>
            <Image source={pictures.tavio} style={[styles.picture, { tintColor: colors.primaryMain }]} />
          </View>
          {!isLow && (
            <Text category="h2" style={styles.title}>
              {translate('tavio.join')}
            </Text>
          )}
        </PPressable>
      </View>
    </Animated.View>
  )
}

/**
 * The styles describe the tab before its turn of 90 degrees: its bottom corners end up on the
 * left, facing the feed, and the picture is turned back by 90 degrees to stand upright.
 */
const styles = StyleSheet.create({
  edge: { position: 'absolute', top: 0, right: 0, bottom: 0, justifyContent: 'center' },
  entry: {
    flexDirection: 'row',
    alignItems: 'center',
    padding: 4,
    borderBottomLeftRadius: 8,
    borderBottomRightRadius: 8,
  },
  sign: { padding: 4, borderBottomLeftRadius: 4, borderBottomRightRadius: 4 },
  picture: { width: 30, height: 30, marginHorizontal: 8, transform: [{ rotate: '-90deg' }] },
  title: { fontSize: 16, lineHeight: 18, marginHorizontal: 8 },
})
