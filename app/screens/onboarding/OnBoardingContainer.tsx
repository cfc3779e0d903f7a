/*
 * Shows the onboarding as a pager with a row of indicators below it, and tracks the moves between
 * pages. Scrolling writes the position to pageOffset, which drives the indicators and a reaction
 * that settles which page has been reached. A tap is tracked at once in goToIndex, which leaves
 * its goal in targetIndex so that the reaction doesn't report the same trip as a scroll.
 * lastTrackedIndex holds the page from which the next move is counted.
 */
import type { RouteProp } from '@react-navigation/native'
import { useRef } from 'react'
import { StyleSheet, useWindowDimensions } from 'react-native'
import Animated, { useAnimatedReaction, useAnimatedScrollHandler, useSharedValue } from 'react-native-reanimated'
import { scheduleOnRN } from 'react-native-worklets'

import { HStack, SafeContainer, testProp } from '@/components'
import { AnimatedPagerIndicator } from '@/components/tabs/AnimatedPagerIndicator'
import { pagedScroll } from '@/components/tabs/pagedScroll'
import { translate } from '@/i18n/translate'
import type { RootRoutes } from '@/navigation/routes'
import { Analytics } from '@/services/analytics/Analytics'
import { GlobalStyles, useThemedColors } from '@/theme'

import { OnBoardingFinalSlide } from './OnBoardingFinalSlide'
import { OnBoardingSlide } from './OnBoardingSlide'
import { pageAt } from './pageAt'
import { getSlides } from './slides'

/**
 * One id for each page, in page order: the three slides and then the final one. The position in
 * this list is the index that a tap scrolls to, so a new slide needs an id here too.
 */
const indicators = ['onBoarding-firstBT', 'onBoarding-secondBT', 'onBoarding-thirdBT', 'onBoarding-finalBT']

/** The first launch: three slides, then three ways into the app. */
export function OnBoardingContainer({ route }: { route: RouteProp<RootRoutes, 'onBoardingContainer'> }) {
  const colors = useThemedColors()
  const { width } = useWindowDimensions()
  // The ref keeps the slides of the first render; later renders call getSlides again but drop the
  // result.
  const [slides] = useRef([getSlides()]).current
  const pager = useRef<Animated.ScrollView>(null)

  // Counted in pages: an offset of 600 on a page 400 wide is 1.5.
  const pageOffset = useSharedValue(0)
  const lastTrackedIndex = useSharedValue(0)
  /** The page that a tap on an indicator scrolls to; -1 when none. */
  const targetIndex = useSharedValue(-1)

  const onScroll = useAnimatedScrollHandler({
    onScroll: ({ contentOffset }) => pageOffset.set(contentOffset.x / width),
    // A drag cancels the scrolling that an indicator has started.
    onBeginDrag: () => targetIndex.set(-1),
  })
  const trackStepScroll = (from: number, to: number) =>
    void Analytics()?.track('scroll_to_step', { level1: from, level2: to })
  // The final slide comes after the three others, so slides.length, 3, is the index of the last
  // page.
  useAnimatedReaction(
    () => pageAt(pageOffset.get(), slides.length),
    page => {
      const target = targetIndex.get()
      // Waits while the pager is between pages, and ignores those it passes on the way to a tapped
      // one: from 0 to 3, pages 1 and 2 aren't counted.
      if (page === null || (target !== -1 && page !== target)) return
      const from = lastTrackedIndex.get()
      targetIndex.set(-1)
      if (page === from) return
      lastTrackedIndex.set(page)
      // Only a move without a matching tap is tracked here, such as a drag from 0 to 1. The
      // reaction runs on the UI thread, so the tracking has to be scheduled on the JS one. The
      // target was read before its reset, so the comparison still holds.
      if (page !== target) scheduleOnRN(trackStepScroll, from, page)
    },
  )

  const goToIndex = (index: number) => {
    const from = lastTrackedIndex.get()
    // Tracked before the scrolling starts, while lastTrackedIndex still names the page being left.
    Analytics()?.track('navigate_to_step', { level1: from, level2: index })
    if (index !== from) targetIndex.set(index)
    pager.current?.scrollTo({ x: index * width, y: 0, animated: true })
  }

  // A browser wraps each page in a column, so it needs an explicit height.
  const page = { width, flexGrow: 1, flexShrink: 1 }
  return (
    <SafeContainer
      {...testProp('onBoardingScreen')}
      edges={['top', 'bottom']}
      style={[GlobalStyles.flex, { backgroundColor: colors.backgroundPaperPanel }]}
    >
      <Animated.ScrollView
        ref={pager}
        {...pagedScroll(width)}
        onScroll={onScroll}
        style={GlobalStyles.flex}
        contentContainerStyle={GlobalStyles.fullHeight}
      >
        {slides.map(slide => (
          <OnBoardingSlide key={slide.key} slide={slide} style={page} />
        ))}
        <OnBoardingFinalSlide goToTabName={route.params.goToTabName} style={page} />
      </Animated.ScrollView>
      <HStack style={styles.indicators}>
        {indicators.map((id, index) => (
          <AnimatedPagerIndicator
            key={id}
            {...testProp(id, slides[index]?.title ?? translate('onBoardingScreen.slide4.title'))}
            index={index}
            progression={pageOffset}
            goToIndex={goToIndex}
            hitSlop={10}
          />
        ))}
      </HStack>
    </SafeContainer>
  )
}

const styles = StyleSheet.create({ indicators: { alignSelf: 'center' } })
