/*
 * Draws titled groups of suggestions in a scroll view, either as a panel that hangs below its
 * parent or filling the space it gets. A pressed row hands its value to the onClick of its group,
 * so the caller decides what a choice does. The part of a name that matches the typed text is
 * bold, at the place that placeOfWord finds.
 */
import type { ReactNode } from 'react'
import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native'

import { Icon, PPressable, testProp, TText } from '@/components'
import { GlobalStyles, GreyColor, Style, TABLET_MAX_WIDTH, useThemedColors } from '@/theme'

import { placeOfWord } from './useSuggestions'

/**
 * The values are React keys within a group, so a value must not occur twice in it; testKey does
 * the same among the groups and must differ too.
 */
export interface SuggestionGroup {
  title: string
  values: readonly string[]
  onClick: (value: string) => void
  /** The beginning of the group's test ids. */
  testKey: string
}
interface Props {
  searchValue: string
  suggestions: readonly SuggestionGroup[]
  isConnected?: boolean
  /** Fills the screen below the field, instead of covering a part of it. */
  fullScreenMode?: boolean
  /** Shown above the groups. */
  children?: ReactNode
}

/** Groups of suggestions below a search field. */
export function SelectComponent({
  searchValue,
  suggestions,
  isConnected = true,
  fullScreenMode = false,
  children,
}: Props) {
  const colors = useThemedColors()
  // The hook redraws after a rotation, so the panel's limit follows the window: a height of 800
  // allows 480.
  const { height } = useWindowDimensions()
  // Empty groups go before the map, so that place counts only those drawn. If the first of three
  // is empty, the second gets place 0 and no line above it.
  const groups = suggestions.filter(({ values }) => values.length > 0)
  return (
    <ScrollView
      keyboardShouldPersistTaps="handled"
      keyboardDismissMode="on-drag"
      showsVerticalScrollIndicator={false}
      style={
        fullScreenMode
          ? GlobalStyles.flex
          : [styles.panel, { maxHeight: 0.6 * height, backgroundColor: colors.backgroundSelector }]
      }
      contentContainerStyle={[styles.content, fullScreenMode && styles.wide]}
    >
      {children}
      {groups.map(({ title, values, onClick, testKey }, place) => (
        <View key={testKey} style={place > 0 && [styles.next, { borderColor: colors.border }]}>
          <Heading id={`${testKey}ResultsTitle`} title={title} />
          {values.map((value, index) => (
            <PPressable
              key={value}
              {...testProp(`${testKey}Result${index}BT`, value)}
              scaleTo={1}
              disabled={!isConnected}
              onPress={() => onClick(value)}
              style={styles.row}
            >
              <Suggestion name={value} typed={searchValue.trim()} />
              <Icon name="chevronRight" size={18} color={colors.grey500} />
            </PPressable>
          ))}
        </View>
      ))}
    </ScrollView>
  )
}

/**
 * Cuts the name into three pieces around the match. For "Corner Sofa" and "so", start is 7 and end
 * is 9, so "So" is bold and keeps its capital.
 */
function Suggestion({ name, typed }: { name: string; typed: string }) {
  // placeOfWord gives -1 if no word fits. Without the lower limit of 0, slice would count from the
  // end of the name and repeat letters.
  const start = Math.max(placeOfWord(name, typed), 0)
  const end = start + typed.length
  return (
    <TText category="normal" color={useThemedColors().text} numberOfLines={1} style={GlobalStyles.flex}>
      {name.slice(0, start)}
      <TText style={styles.typed}>{name.slice(start, end)}</TText>
      {name.slice(end)}
    </TText>
  )
}

export function Heading({ id, title }: { id: string; title: string }) {
  const colors = useThemedColors()
  return (
    <TText {...testProp(id, title)} category="detail" color={colors.description} style={styles.heading}>
      {title.toUpperCase()}
    </TText>
  )
}

const { small, medium } = Style.spacing
/**
 * With top at 100% the panel begins at the lower edge of its parent and takes no room in the
 * layout, so the page below does not move when it opens.
 */
const styles = StyleSheet.create({
  panel: {
    position: 'absolute',
    top: '100%',
    left: 0,
    right: 0,
    maxWidth: TABLET_MAX_WIDTH,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderTopColor: GreyColor,
    borderBottomLeftRadius: 8,
    borderBottomRightRadius: 8,
  },
  content: { paddingHorizontal: small.x6, paddingBottom: small.x4 },
  wide: { paddingHorizontal: medium.x8 },
  heading: { paddingTop: medium.x8, paddingBottom: small.x2 },
  next: { marginTop: small.x4, borderTopWidth: 1 },
  row: { flexDirection: 'row', alignItems: 'center', gap: small.x4, minHeight: 44 },
  typed: { fontWeight: '700' },
})
