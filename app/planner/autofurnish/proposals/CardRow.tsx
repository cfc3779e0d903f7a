/*
 * Lays out cards of any kind in a horizontal list that snaps from card to card. The caller draws
 * the cards through renderCard and must apply the style it is given, since that carries the size
 * worked out by useHorizontalLayout. A parent can scroll the row through the ref, which offers
 * scrollTo and nothing else of the list.
 */
import { type ReactNode, type Ref, useImperativeHandle, useRef } from 'react'
import { FlatList, StyleSheet, View, type ViewStyle } from 'react-native'

import { useHorizontalLayout } from '@/components'

/** At this width a card is 110 high. */
const WIDEST_CARD = 1760 / 9

export interface CardRowHandle {
  scrollTo: (place: number) => void
}
interface CardRowProps<Item> {
  items: readonly Item[]
  keyOf: (item: Item) => string
  renderCard: (item: Item, style: ViewStyle) => ReactNode
  /** After the items. */
  renderLast?: (style: ViewStyle) => ReactNode
  ref?: Ref<CardRowHandle>
}

/** A row of cards that are as high as the row allows. */
export function CardRow<Item>({ items, keyOf, renderCard, renderLast, ref }: CardRowProps<Item>) {
  const list = useRef<FlatList<Item>>(null)
  const { key, cardStyle, flatlistProps } = useHorizontalLayout({
    key: 'autoChoicesGrid',
    marginVertical: 0,
    spaceBetween: 12,
    maxWidth: WIDEST_CARD,
  })
  // Taken out of the props so that the list can join this style with its own; a plain
  // contentContainerStyle after the spread would replace it.
  const { snapToInterval, contentContainerStyle } = flatlistProps
  useImperativeHandle(ref, () => ({
    // Places count from 0 and are multiplied by the snap interval: with an interval of 200, place
    // 3 scrolls to 600. Before the list is mounted the call does nothing.
    scrollTo: place => list.current?.scrollToOffset({ offset: place * snapToInterval, animated: true }),
  }))
  return (
    <View style={styles.place}>
      <FlatList
        key={key}
        ref={list}
        {...flatlistProps}
        data={items}
        keyExtractor={keyOf}
        renderItem={({ item }) => <>{renderCard(item, cardStyle)}</>}
        ListFooterComponent={renderLast && <>{renderLast(cardStyle)}</>}
        decelerationRate="fast"
        showsHorizontalScrollIndicator={false}
        contentContainerStyle={[contentContainerStyle, styles.cards]}
      />
    </View>
  )
}

const styles = StyleSheet.create({ place: { flex: 1 }, cards: { alignItems: 'center' } })
