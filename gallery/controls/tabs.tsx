/*
 * Shows the tab strip and the tab view, both driven from outside through a selected index kept in
 * state. The two pages draw their tabs from the one list `ROOMS`. `TabsDemo` lets two strips share
 * an index and changes a badge while they are on screen; `TabViewDemo` changes the number of tabs
 * and locks them.
 */
import { useState } from 'react'
import { View } from 'react-native'

import { NimoButton, NimoTabs, NimoTabView, TText } from '@/components'
import { useThemedColors } from '@/theme'

import type { Family } from '../families'
import { Group, Phone } from '../parts'

/**
 * The key is the first word of the title, "living" for "Living room", so first words must stay
 * distinct. Odd places get a badge of four times their place: "4", "12" and "20"; the others have
 * none.
 */
const ROOMS = ['Living room', 'Kitchen', 'Bedroom', 'Bathroom', 'Office', 'Hallway'].map((title, place) => ({
  key: title.split(' ')[0].toLowerCase(),
  title,
  pastille: place % 2 ? String(place * 4) : undefined,
}))

function TabsDemo() {
  const colors = useThemedColors()
  // Both strips read and set this index. The lower one has just two tabs and caps it with
  // `Math.min`: after "Select the fifth" the index is 4, and the lower strip marks its second tab.
  const [index, setIndex] = useState(0)
  const [loaded, setLoaded] = useState(false)
  // The third tab is disabled, and the first swaps its missing badge for a wide "1250" once
  // `loaded` is set, which changes the tab's width. The lower strip drops `testID` from its
  // copies, so that each ID occurs once on the page.
  const items = ROOMS.map((room, place) => ({
    ...room,
    testID: `strip${place}`,
    disabled: place === 2,
    pastille: loaded && place === 0 ? '1250' : room.pastille,
  }))
  return (
    <>
      <Group title="As wide as their titles">
        <NimoTabs
          items={items}
          selectedIndex={index}
          onPress={setIndex}
          colors={colors}
          horizontalMargin={16}
          listenToIndexChange
        />
      </Group>
      <Group>
        <NimoButton
          colors={colors}
          size="small"
          variant="outlined"
          title="Select the fifth"
          onPress={() => setIndex(4)}
        />
        <NimoButton
          colors={colors}
          size="small"
          variant="outlined"
          title="A count arrives"
          onPress={() => setLoaded(!loaded)}
        />
      </Group>
      <Group title="Sharing the width">
        <NimoTabs
          items={items.slice(0, 2).map(({ testID, ...item }) => item)}
          selectedIndex={Math.min(index, 1)}
          onPress={setIndex}
          colors={colors}
          isScrollable={false}
          style={{ flexDirection: 'row', flex: 1 }}
        />
      </Group>
    </>
  )
}

function TabViewDemo() {
  const colors = useThemedColors()
  const [index, setIndex] = useState(0)
  // The button counts down from 4 to 1 and then starts again at all six rooms, so the view never
  // gets an empty list of routes.
  const [count, setCount] = useState(4)
  // Goes to the view as `lockTabChange`. The index printed below the view tells whether a change
  // of tab got through.
  const [isLocked, lock] = useState(false)
  return (
    <>
      <Phone height={420}>
        <NimoTabView
          routes={ROOMS.slice(0, count)}
          selectedIndex={index}
          onIndexChange={setIndex}
          lazy
          lockTabChange={isLocked}
          renderScene={({ route }) => (
            <View
              style={{
                flex: 1,
                alignItems: 'center',
                justifyContent: 'center',
                gap: 16,
                backgroundColor: colors.paper,
              }}
            >
              <TText category="h2" color={colors.text}>{`Scene of ${route.title}`}</TText>
              <NimoButton colors={colors} variant="outlined" title={`Button of ${route.title}`} />
            </View>
          )}
        />
      </Phone>
      <Group>
        <NimoButton
          colors={colors}
          size="small"
          variant="outlined"
          title="One tab less"
          onPress={() => setCount(count > 1 ? count - 1 : ROOMS.length)}
        />
        <NimoButton
          colors={colors}
          size="small"
          variant="outlined"
          title={isLocked ? 'Unlock' : 'Lock'}
          onPress={() => lock(!isLocked)}
        />
        <TText category="desc" color={colors.text} testID="index">{`Index ${index}`}</TText>
      </Group>
    </>
  )
}

export const tabs: Family = {
  title: 'Tabs',
  entries: [
    { name: 'NimoTabs', Demo: TabsDemo },
    { name: 'NimoTabView', Demo: TabViewDemo },
  ],
}
