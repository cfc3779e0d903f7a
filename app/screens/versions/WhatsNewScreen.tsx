/*
 * Presents the new features of one version in a popin, all taken from the route: the version picks
 * its entry among the release notes, and the news of that entry become pages. A single item is
 * drawn alone, while several go into a pager whose scroll position drives the indicators below.
 * Nothing is fetched here, so whoever opens the screen has to pass the notes along.
 */
import type { NavigationProp, RouteProp } from '@react-navigation/native'
import { useRef } from 'react'
import { StyleSheet } from 'react-native'
import Animated, { useAnimatedScrollHandler, useSharedValue } from 'react-native-reanimated'

import { HStack, NimoButton, POPIN_MAX_WIDTH, PopinContainer, testProp } from '@/components'
import { Text } from '@/components/legacy'
import { AnimatedPagerIndicator } from '@/components/tabs/AnimatedPagerIndicator'
import { pagedScroll } from '@/components/tabs/pagedScroll'
import { translate } from '@/i18n/translate'
import type { RootRoutes } from '@/navigation/routes'
import { links } from '@/platform/links'
import { trackAction } from '@/services/analytics/Analytics'
import type { News } from '@/services/release/appUpdate'
import { useThemedColors } from '@/theme'

import { NewsPage } from './NewsPage'

/**
 * Both the pager's width and its scroll step. NewsPage gives its pages the same POPIN_MAX_WIDTH -
 * 30, and the two have to change together.
 */
const PAGE_WIDTH = POPIN_MAX_WIDTH - 30

/** Shown once after an update, with the new features. */
export function WhatsNewScreen({
  navigation,
  route,
}: {
  navigation: NavigationProp<RootRoutes>
  route: RouteProp<RootRoutes, 'whatsNew'>
}) {
  const colors = useThemedColors()
  const { version, releaseNotes } = route.params
  // Notes, the entry for this version or its news can each be missing. The list is then empty: the
  // title takes its singular form and no page is drawn, but the button stays.
  const news = releaseNotes?.[version]?.news ?? []
  const close = () => navigation.goBack()
  const showMore = () => {
    trackAction('application_inspiration_page', 'show_more')
    // Closes before the link is opened, as going back afterwards could remove the page that the
    // link has just brought up.
    close()
    void links.open('rvl://en/profile/latestNews').catch(() => {})
  }
  return (
    <PopinContainer {...testProp('whatsNewScreen')} onDismiss={close} onClose={close} style={styles.card}>
      <Text category="h2" accessibilityRole="header" style={styles.title}>
        {translate(`versionCheck.whatsNew.title${news.length > 1 ? 'Plural' : 'Singular'}`)}
      </Text>
      {news.length > 1 ? <Pager news={news} /> : news[0] && <NewsPage {...news[0]} />}
      <NimoButton
        title={translate('button.showMore')}
        onPress={showMore}
        colors={colors}
        style={styles.button}
        {...testProp('showMore', translate('button.showMore'))}
      />
      <Text
        category="label"
        style={styles.label}
      >{`${translate('versionCheck.whatsNew.label')} > ${translate('myAccount.latestNews.title')}`}</Text>
    </PopinContainer>
  )
}

/**
 * Scrolling writes pageOffset and the indicators read it. Pressing an indicator only scrolls the
 * view, and the scroll handler then updates the offset, so the position has a single source.
 */
function Pager({ news }: { news: News[] }) {
  const pager = useRef<Animated.ScrollView>(null)
  // The position counted in pages, with fractions: if a page were 300 wide, a scroll of 450 would
  // give 1.5, halfway between the second and third page.
  const pageOffset = useSharedValue(0)
  // Runs on the UI thread and writes a shared value, so the indicators can follow the finger
  // without a React render for each scroll event.
  const onScroll = useAnimatedScrollHandler(({ contentOffset }) => pageOffset.set(contentOffset.x / PAGE_WIDTH))
  return (
    <>
      <Animated.ScrollView ref={pager} {...pagedScroll(PAGE_WIDTH)} onScroll={onScroll} style={styles.pager}>
        {news.map(item => (
          <NewsPage key={item.title} {...item} />
        ))}
      </Animated.ScrollView>
      <HStack>
        {news.map((item, i) => (
          <AnimatedPagerIndicator
            key={item.title}
            index={i}
            progression={pageOffset}
            itemSize={12}
            hitSlop={{ top: 10, bottom: 10, left: 5, right: 5 }}
            goToIndex={index => pager.current?.scrollTo({ x: index * PAGE_WIDTH, y: 0, animated: true })}
            {...testProp(`news${i + 1}BT`, item.title)}
          />
        ))}
      </HStack>
    </>
  )
}

/**
 * A ScrollView grows into free space by default; flexGrow 0 keeps the pager as high as its pages.
 * In card, paddingTop overrides the 16 of paddingVertical at the top alone.
 */
const styles = StyleSheet.create({
  card: { paddingVertical: 16, paddingTop: 38 },
  title: { textAlign: 'center', paddingBottom: 8 },
  pager: { width: PAGE_WIDTH, flexGrow: 0 },
  button: { alignSelf: 'center', marginTop: 16, marginBottom: 6 },
  label: { textAlign: 'center' },
})
