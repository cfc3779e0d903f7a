/*
 * Places the controls for a cover picture over the view beneath: a square frame with the switch
 * for the ground, a back button, a hint and the shutter. It holds no state, as visibility and
 * ground come in as props and presses go out through callbacks. The containers let touches pass
 * between the controls. The frame stays mounted when hidden so that it can animate open, whereas
 * the other controls exist only while visible.
 */
import { StyleSheet, useWindowDimensions, View } from 'react-native'
import Animated, { SlideInDown, SlideOutDown } from 'react-native-reanimated'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import { Icon, PPressable, testProp, TText } from '@/components'
import { CornerButton } from '@/components/buttons/CornerButton'
import { translate } from '@/i18n/translate'
import { BlackColor, MainColor, Style, WhiteColor } from '@/theme'

import { AnimatedScreenShotFrame } from './AnimatedScreenShotFrame'

interface Props {
  isVisible: boolean
  /** Whether the cover picture has a dark ground. */
  isDarkGround: boolean
  /**
   * Passes no value, so the owner derives the new ground from the present one.
   */
  onChangeGround: () => void
  onBack: () => void
  onShoot: () => void
}

/** Lies over the model while the user turns it for its cover picture. */
export function Framing({ isVisible, isDarkGround, onChangeGround, onBack, onShoot }: Props) {
  // Added to the normal spacing, which keeps the shutter clear of the system's area at the lower
  // edge.
  const { bottom } = useSafeAreaInsets()
  const { width, height } = useWindowDimensions()
  // The square frame takes the shorter side. In a window of 390 by 844 it leaves a dark band of
  // (844 - 390) / 2 = 227 below for the hint and shutter. Turned to 844 by 390 it fills the whole
  // height, so both controls lie inside it and their colours must follow the ground.
  const isLandscape = width > height
  // On a phone on its side the text lies on the picture's own ground.
  const isOnLight = isLandscape && !isDarkGround
  // The view around the hint and shutter stays mounted when isVisible turns false; only its
  // children are removed, and they slide out.
  return (
    <View style={[StyleSheet.absoluteFill, styles.passTouches]}>
      <AnimatedScreenShotFrame aspectRatio={1} visible={isVisible}>
        <PPressable
          {...testProp('darkModeBT', translate('geometryEditor.dark'))}
          accessibilityRole="switch"
          aria-checked={isDarkGround}
          onPress={onChangeGround}
          style={[styles.ground, isDarkGround && styles.darkGround]}
        >
          <Icon name="darkMode" size={18} color={isDarkGround ? MainColor : WhiteColor} />
          <TText category="detail" color={isDarkGround ? MainColor : WhiteColor}>
            {translate('geometryEditor.dark')}
          </TText>
        </PPressable>
      </AnimatedScreenShotFrame>
      {isVisible && (
        <CornerButton {...testProp('backBT', translate('common.back'))} icon="chevronLeft" onPress={onBack} />
      )}
      <View style={[styles.bottom, { bottom: bottom + Style.spacing.medium.x8 }]}>
        {isVisible && (
          <>
            <Animated.View entering={SlideInDown} exiting={SlideOutDown} style={styles.untouchable}>
              <TText
                category="normal"
                textAlign="center"
                color={isOnLight ? BlackColor : WhiteColor}
                style={isLandscape && [styles.onPicture, { textShadowColor: isOnLight ? WhiteColor : BlackColor }]}
              >
                {translate('geometryEditor.screenshotDesc')}
              </TText>
            </Animated.View>
            <Animated.View entering={SlideInDown} exiting={SlideOutDown}>
              <PPressable
                {...testProp('screenshotBT', translate('geometryEditor.screenshotDesc'))}
                onPress={onShoot}
                style={[styles.shutter, isOnLight && styles.shutterOnLight]}
              >
                <View style={styles.ring}>
                  <View style={styles.disc} />
                </View>
              </PPressable>
            </Animated.View>
          </>
        )}
      </View>
    </View>
  )
}

/**
 * Used for both the fill and the edge of the shutter on a light ground.
 */
const translucent = 'rgba(38, 38, 38, 0.3)'
/**
 * The shutter on a light ground is 96 wide with margins of -8, so it takes 96 - 16 = 80 in the
 * layout, as the plain one does, and nothing shifts when the ground changes. Inside, the ring of
 * 78 with borders of 6 leaves 66 for the disc of 62, a gap of 2 all round.
 */
const styles = StyleSheet.create({
  passTouches: { pointerEvents: 'box-none' },
  untouchable: { pointerEvents: 'none' },
  ground: {
    position: 'absolute',
    right: 10,
    bottom: 10,
    flexDirection: 'row',
    alignItems: 'center',
    gap: Style.spacing.small.x2,
    minHeight: 32,
    paddingHorizontal: Style.spacing.small.x6,
    borderRadius: 16,
    backgroundColor: 'rgba(115, 115, 115, 0.85)',
  },
  // The brand's colour is only readable on a light grey.
  darkGround: { backgroundColor: 'rgba(222, 222, 226, 0.95)' },
  // The model may have the same brightness as the text over it, which therefore has a shadow.
  onPicture: { textShadowOffset: { width: 0, height: 0 }, textShadowRadius: 6 },
  bottom: {
    position: 'absolute',
    left: 0,
    right: 0,
    alignItems: 'center',
    gap: Style.spacing.medium.x8,
    paddingHorizontal: Style.spacing.medium.x12,
    pointerEvents: 'box-none',
  },
  shutter: { width: 80, height: 80, borderRadius: 40, alignItems: 'center', justifyContent: 'center' },
  // A white button on a white ground needs a visible edge.
  shutterOnLight: {
    width: 96,
    height: 96,
    margin: -8,
    borderRadius: 48,
    backgroundColor: translucent,
    borderWidth: 1,
    borderColor: translucent,
  },
  ring: {
    width: 78,
    height: 78,
    borderRadius: 39,
    borderWidth: 6,
    borderColor: WhiteColor,
    alignItems: 'center',
    justifyContent: 'center',
  },
  disc: { width: 62, height: 62, borderRadius: 31, backgroundColor: WhiteColor },
})
