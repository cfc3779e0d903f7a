/*
 * Feeds the list, grid, card and carousel components with generated data, so that they can be
 * scrolled and pressed without a server. Records are mere ids from numbers(), and address() turns
 * an id into one of six catalogue pictures, over and over. The layout hooks supply the list props,
 * the item styles and a key, which the demos pass on together to the list. What the user chose or
 * opened is kept in the demo and, in several of them, written out in a text with a testID.
 */
import { useMemo, useState } from 'react'
import { View } from 'react-native'

import { images } from '@/assets/images'
import {
  AlphabeticalList,
  GridItem,
  IImage,
  NimoCarousel,
  NimoImageSelector,
  ProgressiveStaticFlatList,
  ProjectFlooplansCard,
  ProjectMediasCard,
  ProjectRoomCard,
  RVLHorizontalList,
  TText,
  useColumnsLayout,
  useFeedGrid,
  useHorizontalLayout,
} from '@/components'
import { useThemedColors } from '@/theme'

import type { Family } from '../families'
import { Group, Phone } from '../parts'

const PICTURES = [
  images.imageCatalogLivingRoom,
  images.imageCatalogKitchen,
  images.imageCatalogBedroom,
  images.imageCatalogBathroom,
  images.imageCatalogOffice,
  images.imageCatalogDinningRoom,
].map(({ src }) => src)
/**
 * Wraps around the six pictures: place 7 gives 7 % 6 = 1, the kitchen. The place must be a whole
 * number from 0 up. The cast tells the compiler that a picture is an object with a uri, which
 * nothing checks at run time.
 */
const address = (place: number) => (PICTURES[place % PICTURES.length] as unknown as { uri: string }).uri
/**
 * Makes records with ids from 0: numbers(3) gives ids 0, 1 and 2. Each call returns a new array,
 * so a caller that needs the same one between renders has to memoize it.
 */
const numbers = (count: number) => Array.from({ length: count }, (_, id) => ({ id }))

const FIRST = ['Arm', 'Bath', 'Book', 'Coffee', 'Desk', 'Garden', 'Hall', 'Kitchen', 'Lounge', 'Office', 'Side', 'Wall']
const SECOND = ['bench', 'cabinet', 'chair', 'lamp', 'rack', 'shelf', 'stool', 'table']
/**
 * The two word lists have 12 and 8 entries, so a pair of words comes back every 24 items, and the
 * number at the end is what keeps the names unique. For n = 13 the words are at 13 % 12 = 1 and 13
 * % 8 = 5, which gives "Bath shelf 13". The result is not in alphabetical order. Built once with
 * the module, it stays the same array on every render.
 */
const CATEGORIES = Array.from(
  { length: 5000 },
  (_, n) => `${FIRST[n % FIRST.length]} ${SECOND[n % SECOND.length]} ${n}`,
)

function AlphabetDemo() {
  const colors = useThemedColors()
  // The empty string means that nothing is chosen yet, and the text above the list then falls back
  // to its prompt.
  const [chosen, choose] = useState('')
  return (
    <>
      <TText category="desc" color={colors.text} testID="chosen">
        {chosen || 'Choose one of 5000'}
      </TText>
      <Phone height={640}>
        <AlphabeticalList
          values={CATEGORIES}
          suggestedValues={['Armchair', 'Sofa']}
          useSearch
          searchPlaceholder="Search a category in the list"
          onSelectValue={choose}
          testID="alphabet"
        />
      </Phone>
    </>
  )
}

/**
 * The loading state together with an empty list, as before the first values arrive.
 */
const LoadingAlphabetDemo = () => (
  <Phone height={400}>
    <AlphabeticalList values={[]} isLoading useSearch onSelectValue={() => {}} />
  </Phone>
)

function LongListDemo() {
  const colors = useThemedColors()
  // The key is taken out and passed by itself after the spread props. When it changes, React drops
  // the list and mounts a new one, so the layout starts afresh and the scroll position is lost.
  // Passing the props without the key would leave the old list in place.
  const { key, cardStyle, flatlistProps } = useColumnsLayout()
  // Memoized so that a render of this demo doesn't hand 5000 new records to the list.
  const data = useMemo(() => numbers(5000), [])
  return (
    <Phone height={640}>
      <ProgressiveStaticFlatList
        {...flatlistProps}
        key={key}
        data={data}
        testID="longList"
        renderItem={({ item }) => (
          <View style={cardStyle}>
            <GridItem
              source={{ uri: address(item.id) }}
              colors={colors}
              accessibilityLabel={`Product ${item.id}`}
              testID={`product${item.id}`}
              style={{ height: 150, borderRadius: 8, overflow: 'hidden' }}
            />
            <TText category="desc" color={colors.text} numberOfLines={1}>{`Product ${item.id}`}</TText>
          </View>
        )}
      />
    </Phone>
  )
}

function FeedDemo() {
  const colors = useThemedColors()
  // The style of an item depends on its index in the feed, so it is asked for per item. The
  // records themselves are not read here; they only set how many items there are.
  const { key, flatlistProps, getItemStyle } = useFeedGrid({ marginTop: 0 })
  return (
    <Phone height={640}>
      <ProgressiveStaticFlatList
        {...flatlistProps}
        key={key}
        data={numbers(40)}
        renderItem={({ index }) => (
          <GridItem
            source={{ uri: address(index) }}
            colors={colors}
            accessibilityLabel={`Picture ${index}`}
            style={[getItemStyle(index), { borderRadius: 8, overflow: 'hidden' }]}
          />
        )}
      />
    </Phone>
  )
}

function RowsDemo() {
  const colors = useThemedColors()
  // Holds the last thing that was opened: "all" or "plans" from the headings, otherwise what a
  // card reports. The cards get their ids as strings, and "0" is truthy, so the first card's id
  // would still be shown instead of the fallback text.
  const [opened, open] = useState('')
  // Used by the last row alone, where cardStyle and flatlistProps have to come from the same call
  // to fit each other. The two rows above bring their own layout and take just a padding. The
  // plans add 3 to their id, so they show pictures 3 and 4 where the medias begin at picture 0.
  const { key, cardStyle, flatlistProps } = useHorizontalLayout({ marginVertical: 0 })
  return (
    <>
      <TText category="desc" color={colors.text} testID="opened">
        {opened || 'Nothing opened'}
      </TText>
      <RVLHorizontalList
        title="Medias"
        subtitle="Pictures of this level"
        onShowMore={() => open('all')}
        paddingHorizontal={20}
        data={numbers(24)}
        testID="medias"
        renderItem={({ item }) => (
          <ProjectMediasCard
            ID={String(item.id)}
            thumbnail={address(item.id)}
            asset="fourK"
            quality="4K"
            isProcessing={item.id === 1}
            onMediaPress={open}
            accessibilityLabel={`Media ${item.id}`}
          />
        )}
      />
      <RVLHorizontalList
        title="2D plans"
        paddingHorizontal={20}
        data={numbers(2)}
        onShowMore={() => open('plans')}
        renderItem={({ item }) => (
          <ProjectFlooplansCard
            ID={String(item.id)}
            thumbnail={address(item.id + 3)}
            onMediaPress={open}
            accessibilityLabel={`Plan ${item.id}`}
          />
        )}
      />
      <Group title="Stops on its cards">
        <View style={{ width: '100%' }}>
          <ProgressiveStaticFlatList
            {...flatlistProps}
            key={key}
            data={numbers(20)}
            testID="cards"
            showsHorizontalScrollIndicator={false}
            renderItem={({ item }) => (
              <GridItem
                source={{ uri: address(item.id) }}
                colors={colors}
                accessibilityLabel={`Card ${item.id}`}
                style={[cardStyle, { height: 150, borderRadius: 8, overflow: 'hidden' }]}
              />
            )}
          />
        </View>
      </Group>
    </>
  )
}

function CardsDemo() {
  const colors = useThemedColors()
  // The index of the selected picture. The place is also the key of a selector, because the third
  // one has no title to serve as key; its accessibility label falls back to "No title".
  const [chosen, choose] = useState(0)
  // What the three room cards have in common. It is spread first, so a prop written after it on a
  // card wins.
  const room = { levelIndex: 0, colors, onRoomPress: () => {}, style: { width: 165 } }
  return (
    <>
      <Group title="ProjectRoomCard">
        <ProjectRoomCard {...room} id="1" name="Living room" typeID="15" surfaceText="32 m²" />
        <ProjectRoomCard
          {...room}
          id="2"
          name="Kitchen with a very long name that goes on"
          typeID="12"
          surfaceText="14 m²"
        />
        <ProjectRoomCard {...room} id="3" name="Office" typeID="18" surfaceText="9 m²" disabled />
      </Group>
      <Group title="NimoImageSelector">
        {['Living room', 'Kitchen', undefined].map((title, place) => (
          <NimoImageSelector
            key={place}
            source={PICTURES[place]}
            title={title}
            accessibilityLabel={title ?? 'No title'}
            isSelected={chosen === place}
            colors={colors}
            onPress={() => choose(place)}
            style={{ width: 165 }}
          />
        ))}
      </Group>
    </>
  )
}

/**
 * The items are indexes into the pictures, not pictures. The carousel hands its item width to
 * renderItem, and the image takes it with a fixed height of 200, so the picture follows the frame
 * of 344 around it. The text below shows what onItemVisible reported last, starting from item 0.
 */
function CarouselDemo() {
  const colors = useThemedColors()
  const [seen, see] = useState(0)
  return (
    <Group>
      <View style={{ width: 344 }}>
        <NimoCarousel
          items={[0, 1, 2]}
          colors={colors}
          onItemVisible={see}
          renderItem={(place, width) => (
            <IImage
              source={PICTURES[place]}
              accessibilityLabel={`Picture ${place}`}
              resizeMode="cover"
              size={[width, 200]}
            />
          )}
        />
      </View>
      <TText category="desc" color={colors.text} testID="seen">{`Item ${seen}`}</TText>
    </Group>
  )
}

export const lists: Family = {
  title: 'Lists and cards',
  entries: [
    { name: 'AlphabeticalList', Demo: AlphabetDemo },
    { name: 'AlphabeticalList, loading', Demo: LoadingAlphabetDemo },
    { name: 'Long list', Demo: LongListDemo },
    { name: 'Feed', Demo: FeedDemo },
    { name: 'Rows', Demo: RowsDemo },
    { name: 'Cards', Demo: CardsDemo },
    { name: 'NimoCarousel', Demo: CarouselDemo },
  ],
}
