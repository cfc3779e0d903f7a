/*
 * Draws a titled section of room cards: a header that may offer the full list, then the caller's
 * children, then the cards in a wrapping row. The column hook gets its width from `onLayout` on
 * the grid around them and returns one `cardStyle` for all cards. Presses go back to the caller,
 * which receives the room object it passed in.
 */
import type { ReactNode } from 'react'
import { StyleSheet, useWindowDimensions, View } from 'react-native'

import { ProjectRoomCard, RVLHorizontalListHeader, testProp, useColumnsLayoutV2 } from '@/components'
import { translate } from '@/i18n/translate'
import type { Room } from '@/models/projects/plan'
import { useUserStore } from '@/models/stores'
import { useObserved } from '@/models/useObserved'
import { isTablet } from '@/navigation/orientation'
import { TABLET_MAX_WIDTH, useThemedColors } from '@/theme'

import { SECTION_INSET } from './section'

/**
 * Goes to the column hook as well as to the `rooms` style, so the gap the cards are sized for is
 * the gap that is drawn.
 */
const GAP = 4
const columns = { tabletLandscape: 3, tabletPortrait: 2, portrait: 2, landscape: 2 }
/** A list with no more rooms than this needs no "see all". */
const ALL_SEEN = 2

interface Props<Item extends Room> {
  testID: string
  title: string
  /** The beginning of each card's test id. */
  cardID: 'room' | 'roomIntent'
  gridKey: string
  rooms: readonly Item[]
  levelIndex: number
  open: (room: Item) => void
  showAll: () => void
  /** Shown above the grid. */
  children?: ReactNode
}

/** Rooms of a level in a row or a grid. */
export function RoomCards<Item extends Room>({
  testID,
  title,
  cardID,
  gridKey,
  rooms,
  levelIndex,
  open,
  showAll,
  children,
}: Props<Item>) {
  const colors = useThemedColors()
  const user = useUserStore()
  // Observed, so that a change of the unit renders the cards again with new surface texts.
  const isMetric = useObserved(() => user.isMetric)
  const { width, height } = useWindowDimensions()
  // The width is limited only on a tablet held upright: 800 x 1200 gets `TABLET_MAX_WIDTH`, 1200 x
  // 800 gets no limit. A square window counts as upright.
  const { key, cardStyle, onLayout } = useColumnsLayoutV2({
    key: gridKey,
    columnGap: GAP,
    numColumnsPerTarget: columns,
    paddingHorizontal: SECTION_INSET,
    maxWidth: isTablet && height >= width ? TABLET_MAX_WIDTH : undefined,
  })
  // Two rooms give the header null instead of a text, three give it the translation. Either way
  // every room passed in is drawn: nothing is cut off here.
  return (
    <View>
      <RVLHorizontalListHeader
        testID={testID}
        title={title}
        showMoreText={rooms.length > ALL_SEEN ? translate('project.showAll') : null}
        onShowMore={showAll}
        colors={colors}
        style={styles.header}
      />
      <View testID={testID} onLayout={onLayout} style={styles.grid}>
        {children}
        <View key={key} style={styles.rooms}>
          {rooms.map((room, place) => (
            <ProjectRoomCard
              {...testProp(`${cardID}${place}BT`)}
              key={room.id}
              id={room.id}
              levelIndex={levelIndex}
              name={room.name}
              typeID={room.typeID}
              surfaceText={room.displayAreaFloor(isMetric)}
              onRoomPress={() => open(room)}
              colors={colors}
              style={cardStyle}
            />
          ))}
        </View>
      </View>
    </View>
  )
}

const styles = StyleSheet.create({
  header: { paddingLeft: SECTION_INSET + 8, paddingRight: SECTION_INSET },
  grid: { marginTop: 8, paddingHorizontal: SECTION_INSET },
  rooms: { flexDirection: 'row', flexWrap: 'wrap', gap: GAP },
})
