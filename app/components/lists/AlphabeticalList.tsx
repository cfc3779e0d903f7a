/*
 * Groups values into lettered sections and lets the user reach one by scrolling, searching or
 * jumping. The search text, values and suggestions become sections; these feed the list, and their
 * letter indexes feed the strip beside it. The search field and the strip both move the list
 * through `goToSection`. One of three bodies shows: loading rows, a notice that nothing was found,
 * or the list with its strip. Rows and headers have one fixed height, so that the list can jump to
 * rows it has not drawn yet.
 */
import { memo, useCallback, useMemo, useRef, useState } from 'react'
import { SectionList, StyleSheet, View, type SectionListProps, type StyleProp, type ViewStyle } from 'react-native'
import { Gesture, GestureDetector } from 'react-native-gesture-handler'
import { scheduleOnRN } from 'react-native-worklets'

import { NimoButton } from '@/components/buttons/NimoButton'
import { PPressable, type PPressableProps } from '@/components/buttons/PPressable'
import { Input } from '@/components/fields/Input'
import { Placeholder } from '@/components/pictures/Placeholder'
import { TText } from '@/components/texts/TText'
import { VStack } from '@/components/texts/stacks'
import { translate } from '@/i18n/translate'
import { onKeys } from '@/platform/keys'
import { GlobalStyles, useThemedColors, type ThemeColors } from '@/theme'

import {
  alphabeticalSections,
  DEFAULT_CHAR_INDEX,
  getItemSectionLayout,
  letterAt,
  LetterHeight,
  NbLetters,
  ROW_HEIGHT,
  sectionOfLetter,
  type AlphabeticalSection,
} from './alphabet'

export interface AlphabeticalListProps<Item> extends Omit<
  SectionListProps<Item, AlphabeticalSection<Item>>,
  'sections' | 'style'
> {
  values: readonly Item[]
  /** The label of an item: shown, searched and grouped by. */
  valueExtractor?: (item: Item) => string
  suggestedValues?: readonly Item[]
  suggestedTitle?: string
  isLoading?: boolean
  useSearch?: boolean
  searchPlaceholder?: string
  onSelectValue: (item: Item) => void
  style?: StyleProp<ViewStyle>
}

/**
 * Suits strings and numbers; plain objects would all get the same label and need a
 * `valueExtractor` of their own.
 */
const itself = (item: unknown) => String(item)
/**
 * One shared array: an empty literal as the default would be new at each render and make the
 * sections be built again each time.
 */
const NONE: readonly never[] = []

/** Picks one value out of many: searchable, grouped by first letter, with a strip of letters that jumps to them. */
export function AlphabeticalList<Item>({
  values,
  valueExtractor = itself,
  suggestedValues = NONE,
  suggestedTitle = translate('geometryEditor.suggested'),
  isLoading = false,
  useSearch = false,
  searchPlaceholder,
  onSelectValue,
  style,
  ...list
}: AlphabeticalListProps<Item>) {
  const colors = useThemedColors()
  const [search, setSearch] = useState('')
  const rows = useRef<SectionList<Item, AlphabeticalSection<Item>>>(null)
  const ground = { backgroundColor: colors.backgroundPaperPanel }

  // The inputs are compared by reference, so a `values` array or a `valueExtractor` made anew at
  // each render costs a full regrouping each time. An empty result while loading also keeps the
  // list and its strip off the screen.
  const sections = useMemo(
    () =>
      isLoading
        ? []
        : alphabeticalSections({ values, labelOf: valueExtractor, search, suggestedValues, suggestedTitle }),
    [isLoading, values, valueExtractor, search, suggestedValues, suggestedTitle],
  )
  // Position i holds the letter index of section i, so a position found in this array can go
  // straight to `goToSection`.
  const letterIndexes = useMemo(() => sections.map(({ letterIndex }) => letterIndex), [sections])
  // The ref is null while the list is not mounted, and the jump then does nothing.
  const goToSection = useCallback((sectionIndex: number) => {
    // Row 0 is the header: it is pinned above the first item.
    rows.current?.scrollToLocation({ sectionIndex, itemIndex: 1, animated: false })
  }, [])

  /** Results show from the top, however far the user had scrolled. */
  const searchFor = (text: string) => {
    // The jump comes before the new text because it aims at the sections now on screen. The guard
    // is needed as there is no section 0 to aim at after a search without results.
    if (sections.length > 0) goToSection(0)
    setSearch(text)
  }

  // Keeps its identity between renders, so that typing in the search field does not by itself give
  // the memoized rows new props.
  const renderItem = useCallback(
    ({ item }: { item: Item }) => (
      <AlphabeticalListItem
        item={item}
        onItemPress={onSelectValue}
        valueExtractor={valueExtractor}
        color={colors.text}
        backgroundColor={colors.backgroundSelector}
      />
    ),
    [onSelectValue, valueExtractor, colors],
  )
  const renderSectionHeader = useCallback(
    ({ section }: { section: AlphabeticalSection<Item> }) => (
      <View style={[GlobalStyles.shadow, styles.header, { backgroundColor: colors.backgroundSelector }]}>
        <TText category="h2" color={colors.text} numberOfLines={1}>
          {section.title}
        </TText>
      </View>
    ),
    [colors],
  )

  // Props in `list` are spread after the defaults of the `SectionList` and can replace them,
  // `getItemLayout` and `renderItem` included; a replaced row must keep the height that the layout
  // function reports. `style` is added to the list's own instead. The button that clears the
  // search sets the text directly, as no list is mounted then that would have to scroll up.
  return (
    <View style={GlobalStyles.flex}>
      {useSearch && (
        <View style={[styles.search, ground]}>
          <Input
            value={search}
            onChangeText={searchFor}
            onClear={() => searchFor('')}
            editable={!isLoading}
            headIcon="Search"
            placeholder={searchPlaceholder}
            accessibilityLabel={searchPlaceholder ?? translate('catalog.search')}
            placeholderTextColor={colors.grey500}
            color={colors.text}
            backgroundColor={colors.backgroundSelector}
          />
        </View>
      )}
      {isLoading && <LoadingRows colors={colors} />}
      {!isLoading && sections.length === 0 && (
        <VStack flex gap={16} style={ground}>
          <TText category="h2" textAlign="center" color={colors.text}>
            {translate('search.noResult')}
          </TText>
          {search !== '' && values.length > 0 && (
            <NimoButton
              title={translate('search.clear')}
              variant="contained"
              colors={colors}
              onPress={() => setSearch('')}
            />
          )}
        </VStack>
      )}
      {sections.length > 0 && (
        <>
          <SectionList
            ref={rows}
            sections={sections}
            renderItem={renderItem}
            renderSectionHeader={renderSectionHeader}
            keyExtractor={(item, index) => `${valueExtractor(item)} ${index}`}
            getItemLayout={getItemSectionLayout}
            stickySectionHeadersEnabled
            showsVerticalScrollIndicator={false}
            decelerationRate="normal"
            keyboardShouldPersistTaps="handled"
            // One screen of rows beyond what is seen, half of it at each end; the first rows always stay.
            windowSize={2}
            {...list}
            style={[GlobalStyles.flex, ground, style]}
          />
          <LetterStrip letterIndexes={letterIndexes} goToSection={goToSection} />
        </>
      )}
    </View>
  )
}

interface AlphabeticalListItemProps<Item> extends Omit<PPressableProps, 'onPress' | 'children'> {
  item: Item
  /**
   * Receives the item, so that one callback serves all rows; a closure for each row would defeat
   * the memo.
   */
  onItemPress: (item: Item) => void
  valueExtractor: (item: Item) => string
  color: string
  backgroundColor: string
}

function Row<Item>({
  item,
  onItemPress,
  valueExtractor,
  color,
  backgroundColor,
  style,
  ...pressable
}: AlphabeticalListItemProps<Item>) {
  return (
    <PPressable
      {...pressable}
      onPress={() => onItemPress(item)}
      style={[styles.item, { borderColor: backgroundColor }, style]}
    >
      <TText category="h3" color={color} numberOfLines={1}>
        {valueExtractor(item)}
      </TText>
    </PPressable>
  )
}
/**
 * `memo` loses the type parameter of a generic component, and the cast gives it back.
 */
export const AlphabeticalListItem = memo(Row) as typeof Row

/**
 * Touch and keys reach the same jump by different ways. A touch turns its height into a letter and
 * the letter into a section; keys and accessibility actions move `letter` by a number of steps and
 * look up the section from there.
 */
function LetterStrip({
  letterIndexes,
  goToSection,
}: {
  letterIndexes: readonly number[]
  goToSection: (section: number) => void
}) {
  const { primaryMain } = useThemedColors()
  const [letter, setLetter] = useState(0)
  const goToLetterSectionFromIndex = (index: number) => {
    'worklet'
    // Gesture callbacks run on the UI thread, while `goToSection` uses a React ref and has to run
    // on the JavaScript thread. The section is worked out before the call is handed over.
    scheduleOnRN(goToSection, sectionOfLetter(letterIndexes, index))
  }
  // `y` counts from the top of the letters, because the detector wraps them and not the taller
  // place around them.
  const goToLetterSectionFromPosition = ({ y }: { y: number }) => {
    'worklet'
    goToLetterSectionFromIndex(letterAt(y))
  }
  // The first gesture to activate cancels the other: a moving finger runs through the letters, and
  // a still one jumps once when it lifts. The tap gives up after straying by more than the height
  // of a letter.
  const touch = Gesture.Race(
    Gesture.Pan().onStart(goToLetterSectionFromPosition).onUpdate(goToLetterSectionFromPosition),
    Gesture.Tap().maxDistance(LetterHeight).onEnd(goToLetterSectionFromPosition),
  )

  // Steps go by letter and not by section, so a letter without a section of its own still counts
  // as one. The ends hold: from 0, a step of -1 stays at 0 and jumps there again.
  const step = (by: number) => {
    const next = Math.min(Math.max(letter + by, 0), NbLetters - 1)
    setLetter(next)
    goToSection(sectionOfLetter(letterIndexes, next))
    return true
  }
  const keys = onKeys(key => {
    if (key === 'ArrowDown') return step(1)
    if (key === 'ArrowUp') return step(-1)
    // A typed letter becomes a step by the difference: with `letter` at 2, typing the one at index
    // 7 calls `step(5)` and lands on 7. A key that is not in the table gives -1, so the handler
    // returns false and nothing moves.
    const typed = DEFAULT_CHAR_INDEX.indexOf(key.toUpperCase())
    return typed >= 0 && step(typed - letter)
  })

  // The place spans the full height of the right edge, but "box-none" lets touches above and below
  // the letters through to the list.
  return (
    <View style={styles.stripPlace}>
      <GestureDetector gesture={touch}>
        <View
          {...keys}
          accessible
          tabIndex={0}
          accessibilityRole="adjustable"
          accessibilityLabel="A–Z"
          aria-valuemin={0}
          aria-valuemax={NbLetters - 1}
          aria-valuenow={letter}
          aria-valuetext={DEFAULT_CHAR_INDEX[letter]}
          accessibilityActions={[{ name: 'increment' }, { name: 'decrement' }]}
          onAccessibilityAction={({ nativeEvent }) => {
            // Only the two actions declared above arrive here, so whatever is not an increment is
            // a decrement.
            step(nativeEvent.actionName === 'increment' ? 1 : -1)
          }}
        >
          {DEFAULT_CHAR_INDEX.map(char => (
            <TText
              key={char}
              category="detail"
              textAlign="center"
              color={primaryMain}
              numberOfLines={1}
              style={styles.letter}
            >
              {char}
            </TText>
          ))}
        </View>
      </GestureDetector>
    </View>
  )
}

/**
 * Draws one row for each letter of the table and clips those that run past the bottom. Odd rows
 * shimmer in reverse.
 */
const LoadingRows = ({ colors }: { colors: ThemeColors }) => (
  <View style={[GlobalStyles.flex, styles.clip, { backgroundColor: colors.backgroundPaperPanel }]}>
    {DEFAULT_CHAR_INDEX.map((char, row) => (
      <Placeholder
        key={char}
        colors={[colors.placeholder1, colors.placeholder2, colors.placeholder1]}
        reverse={row % 2 === 1}
        style={[styles.loadingRow, { borderColor: colors.backgroundSelector }]}
      />
    ))}
  </View>
)

/**
 * `header` and `item` must keep the shared `ROW_HEIGHT`, and `letter` its `LetterHeight`: jumps
 * and touches are computed from these constants and not measured, so another height here would
 * make them land beside their target.
 */
const styles = StyleSheet.create({
  search: { padding: 10 },
  clip: { overflow: 'hidden' },
  header: { width: '100%', height: ROW_HEIGHT, paddingLeft: 10, justifyContent: 'center' },
  item: { height: ROW_HEIGHT, maxWidth: '92%', marginLeft: 10, justifyContent: 'center', borderBottomWidth: 1 },
  loadingRow: { width: '100%', maxWidth: '100%', height: 38, borderBottomWidth: 1 },
  stripPlace: {
    position: 'absolute',
    top: 0,
    right: 0,
    bottom: 0,
    justifyContent: 'center',
    alignItems: 'flex-end',
    pointerEvents: 'box-none',
  },
  letter: { width: 28, height: LetterHeight, fontSize: 12, lineHeight: LetterHeight, fontWeight: '900' },
})
