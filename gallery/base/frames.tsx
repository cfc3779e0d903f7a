/*
 * Demos of whole screens and of the states that replace their content, such as errors and
 * unavailability, each set in a `Phone`. Two of them imitate slow work with a timer of 1.5
 * seconds, so that their waiting state can be seen without a server. The others are static, and
 * their handlers do nothing.
 */
import { useState } from 'react'
import { ScrollView, View } from 'react-native'

import {
  ContentBottomBar,
  ListError,
  NavigationBar,
  NetworkError,
  NimoButton,
  ScreenContainer,
  ScrollableScreenContainer,
  TText,
  UnavailabilityComponent,
  UnavailabilityScreen,
  useRefresher,
} from '@/components'
import { useThemedColors } from '@/theme'

import type { Family } from '../families'
import { Phone } from '../parts'

const nothing = () => {}

function ScreenDemo() {
  const colors = useThemedColors()
  // Not absolute: the container receives the bar through its `bottomBar` prop.
  const save = <ContentBottomBar absolute={false} rightComponent={<NimoButton colors={colors} title="Save" />} />
  // Twelve blocks of 80 with a margin of 12 make 12 × 92 = 1104 of content for the container to
  // scroll.
  return (
    <Phone>
      <ScrollableScreenContainer
        name="demoScreen"
        navBar={<NavigationBar title="A scrolling screen" goBack={nothing} />}
        bottomBar={save}
      >
        {Array.from({ length: 12 }, (_, i) => (
          <View key={i} style={{ height: 80, marginTop: 12, borderRadius: 7, backgroundColor: colors.card }} />
        ))}
      </ScrollableScreenContainer>
    </Phone>
  )
}

/**
 * The control returned by the hook has to be handed to the `ScrollView`, which is what notices the
 * pull. The text switches on `refreshing` and then shows the new count.
 */
function PullDemo() {
  const colors = useThemedColors()
  const [count, setCount] = useState(0)
  const { refreshControl, refreshing } = useRefresher(async () => {
    // The promise stays pending for 1.5 seconds, and the count goes up only after it.
    await new Promise(resolve => setTimeout(resolve, 1500))
    // Counts from the latest value, as the callback may come from an earlier render than the one
    // on screen.
    setCount(before => before + 1)
  })
  return (
    <Phone>
      <ScreenContainer navBar={<NavigationBar title="Pull to refresh" goBack={nothing} />}>
        <ScrollView refreshControl={refreshControl}>
          <TText color={colors.text} style={{ padding: 16 }}>
            {refreshing ? 'Refreshing' : `Refreshed ${count} times`}
          </TText>
          {Array.from({ length: 12 }, (_, i) => (
            <View key={i} style={{ height: 80, margin: 6, borderRadius: 7, backgroundColor: colors.card }} />
          ))}
        </ScrollView>
      </ScreenContainer>
    </Phone>
  )
}

/**
 * The action turns `isLoading` on and the timer turns it off again, so the screen returns to its
 * first state and can be tried repeatedly.
 */
function UnavailableDemo() {
  const [isLoading, load] = useState(false)
  return (
    <Phone>
      <UnavailabilityScreen
        isLoading={isLoading}
        action={() => {
          load(true)
          setTimeout(() => load(false), 1500)
        }}
      />
    </Phone>
  )
}

/**
 * The last three need no state or hooks, so their demos are written in place.
 */
export const frames: Family = {
  title: 'Screens',
  entries: [
    { name: 'ScrollableScreenContainer', Demo: ScreenDemo },
    { name: 'useRefresher', Demo: PullDemo },
    { name: 'UnavailabilityScreen', Demo: UnavailableDemo },
    {
      name: 'NetworkError',
      Demo: () => (
        <Phone>
          <NetworkError close={nothing} />
        </Phone>
      ),
    },
    {
      name: 'ListError',
      Demo: () => (
        <Phone height={360}>
          <ListError retry={nothing} />
        </Phone>
      ),
    },
    {
      name: 'UnavailabilityComponent',
      Demo: () => (
        <Phone height={360}>
          <UnavailabilityComponent />
        </Phone>
      ),
    },
  ],
}
