/*
 * Draws the card of a tutorial step: an icon, a title, a description and, where the step asks for
 * them, a button to go on, a button to close and a bar for the time left. It keeps no state and
 * runs no timer. Presses go to the callbacks, and the parent drives the bar through its animated
 * style.
 */
import type { ComponentProps } from 'react'
import { StyleSheet, View, type ViewStyle } from 'react-native'
import Animated, { type AnimatedStyle, SlideInDown, SlideOutRight } from 'react-native-reanimated'

import { IImage, TText } from '@/components'
import type { OnboardingStep } from '@/plannerHost/OnboardingStep'
import { MainColor, Style, TABLET_MAX_WIDTH, WhiteColor } from '@/theme'
import { pictures } from '@/theme/icons/pictures'
import { plannerPictures } from '@/theme/icons/plannerPictures'

import { CloseButton, NextButton } from './buttons'

/**
 * One table for both sets of pictures, so that a step's `icon` can be looked up directly by its
 * name.
 */
const icons = { ...pictures, drag: plannerPictures.drag }

/**
 * Picked from the step's own type, so a parent can spread a whole step into the card and the types
 * stay in line.
 */
type Texts = Pick<OnboardingStep, 'title' | 'description' | 'buttonText' | 'icon' | 'autoSkipDelay' | 'hideCloseBT'>
interface BottomOnboardingContentProps extends Texts {
  /** Style of the bar that shows how long the step stays. */
  indicatorAnimatedStyle?: AnimatedStyle<ViewStyle>
  /**
   * Without it the card slides out to the right.
   */
  exitAnimation?: ComponentProps<typeof Animated.View>['exiting']
  /**
   * Called only by the button, which appears only with a `buttonText`. A delay in `autoSkipDelay`
   * makes the bar visible here but doesn't call this.
   */
  onNext: () => void
  onClose: () => void
}

/** A card with one step of a tutorial. */
export function BottomOnboardingContent({
  title,
  description,
  buttonText,
  icon,
  autoSkipDelay,
  hideCloseBT = false,
  indicatorAnimatedStyle,
  exitAnimation = SlideOutRight,
  onNext,
  onClose,
}: BottomOnboardingContentProps) {
  // The delay is compared with undefined, so a delay of 0 would still draw the bar. The close
  // button floats over the corner and takes no room in the row, which is why the title gets a
  // margin on the right whenever that button is shown.
  return (
    <Animated.View accessibilityRole="alert" entering={SlideInDown} exiting={exitAnimation} style={styles.card}>
      {autoSkipDelay !== undefined && <Animated.View style={[styles.indicator, indicatorAnimatedStyle]} />}
      <View style={styles.row}>
        <View style={styles.icon}>
          {icon !== undefined && <IImage source={icons[icon]} size={25} tintColor={WhiteColor} />}
        </View>
        <View style={styles.texts}>
          <TText category="h3" color={WhiteColor} style={!hideCloseBT && styles.besideClose}>
            {title}
          </TText>
          <TText category="desc" color={WhiteColor} style={styles.description}>
            {description}
          </TText>
          {buttonText !== undefined && <NextButton title={buttonText} onPress={onNext} />}
        </View>
      </View>
      {!hideCloseBT && <CloseButton onPress={onClose} style={styles.close} />}
    </Animated.View>
  )
}

const { small } = Style.spacing
/**
 * The indicator has no width of its own, so it stays invisible unless the animated style gives it
 * one.
 */
const styles = StyleSheet.create({
  card: {
    width: '100%',
    maxWidth: TABLET_MAX_WIDTH,
    paddingVertical: 16,
    paddingHorizontal: small.x6,
    borderRadius: 12,
    backgroundColor: MainColor,
  },
  indicator: { position: 'absolute', top: 10, left: small.x6, height: 1, backgroundColor: WhiteColor },
  row: { flexDirection: 'row', alignItems: 'center', gap: small.x6 },
  icon: {
    width: 48,
    height: 48,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 8,
    backgroundColor: '#FFFFFF1A',
  },
  texts: { flex: 1, gap: small.x2 },
  // On a strong colour, thin letters are hard to read.
  description: { fontWeight: '400', lineHeight: 18 },
  besideClose: { marginRight: 28 },
  close: { position: 'absolute', top: 8, right: 8 },
})
