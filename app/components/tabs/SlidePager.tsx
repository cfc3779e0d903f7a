import { type ComponentProps, useRef } from 'react'
import { StyleSheet, useWindowDimensions, View } from 'react-native'
import Animated, { useAnimatedScrollHandler, useSharedValue } from 'react-native-reanimated'

import { testProp } from '@/components/testProp'
import { HStack } from '@/components/texts/stacks'
import { GlobalStyles } from '@/theme'

import { AnimatedPagerIndicator } from './AnimatedPagerIndicator'
import { OnBoardingSlide, type Slide } from './OnBoardingSlide'
import { pagedScroll } from './pagedScroll'

const DOTS = ['onBoarding-firstBT', 'onBoarding-secondBT', 'onBoarding-thirdBT']

interface SlidePagerProps extends Omit<ComponentProps<typeof OnBoardingSlide>, 'slide'> {
  /** Up to three. */
  slides: readonly Slide[]
}

/** Explains something page by page, each as wide as the window. What else is given goes to every slide. */
export function SlidePager({ slides, style, ...look }: SlidePagerProps) {
  const { width } = useWindowDimensions()
  const pager = useRef<Animated.ScrollView>(null)
  const page = useSharedValue(0)
  const onScroll = useAnimatedScrollHandler(({ contentOffset }) => page.set(contentOffset.x / width))
  return (
    <View style={styles.frame}>
      <Animated.ScrollView
        ref={pager}
        // The Tab key stops here for the arrow keys, as the pages hold nothing that could have the focus.
        tabIndex={0}
        {...pagedScroll(width)}
        onScroll={onScroll}
        style={GlobalStyles.flex}
        contentContainerStyle={GlobalStyles.fullHeight}
      >
        {slides.map(slide => (
          <OnBoardingSlide key={slide.key} {...look} slide={slide} style={[{ width }, styles.slide, style]} />
        ))}
      </Animated.ScrollView>
      <HStack>
        {slides.map(({ key, title, text }, index) => (
          <AnimatedPagerIndicator
            key={key}
            {...testProp(DOTS[index], title ?? text)}
            index={index}
            progression={page}
            goToIndex={to => pager.current?.scrollTo({ x: to * width, y: 0, animated: true })}
          />
        ))}
      </HStack>
    </View>
  )
}

const styles = StyleSheet.create({
  frame: { flex: 1, width: '100%' },
  // A browser wraps each page in a column of its own, where the height has to be asked for.
  slide: { flexGrow: 1, flexShrink: 1 },
})
