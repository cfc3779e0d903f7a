/*
 * Shows one demo at a time beside a list of the demos, and keeps the choice in the address. The
 * state `shown` drives everything: the heading, the highlighted line of the list, the demo itself
 * and the hash. It is read from the hash once, at the first render, and written back by an effect
 * after each change. In a window narrower than 800 the list takes the place of the demo while it
 * is open; in a wider one both stand side by side.
 */
import { useEffect, useRef, useState } from 'react'
import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native'

import { HStack, NimoButton, NimoIconButton, PPressable, SafeContainer, TText } from '@/components'
import { useIsDark, useTheme, useThemedColors } from '@/theme'

import { families, type Entry } from './families'

// The address names the control that is shown, so that a reload or a link comes back to it.
const named = () => decodeURIComponent(typeof location === 'undefined' ? '' : location.hash.slice(1))
/**
 * Keeps the order of the families, so the first entry of the first family is the one shown when
 * the address names none.
 */
const all = families.flatMap(family => family.entries)

export function Gallery() {
  const colors = useThemedColors()
  const isWide = useWindowDimensions().width >= 800
  // An empty or unknown hash falls back to the first entry, so there must be at least one. Names
  // should be unique across all families: `find` stops at the first match, and a reload would
  // bring back that one.
  const [shown, show] = useState(() => all.find(entry => entry.name === named()) ?? all[0])
  // Counts only in a narrow window. It survives a resize, so a list left open is there again when
  // the window narrows.
  const [isListOpen, openList] = useState(false)
  const content = useRef<ScrollView>(null)

  useEffect(() => {
    // Replacing the state adds no step to the browser's history, so going back leaves the gallery
    // at once. The name 'Colours, light' is written as `#Colours%2C%20light`, which `named`
    // decodes again. Platforms without `location` skip this.
    if (typeof location !== 'undefined') history.replaceState(history.state, '', `#${encodeURIComponent(shown.name)}`)
    content.current?.scrollTo({ y: 0, animated: false })
  }, [shown])

  const list = (
    <Index
      shown={shown}
      choose={entry => {
        // Both updates land in one render, so the demo is mounted again by the time the effect
        // scrolls it. Choosing the entry already shown only closes the list.
        show(entry)
        openList(false)
      }}
    />
  )
  return (
    <SafeContainer backgroundColor={colors.background} style={styles.fill}>
      <HStack
        fullWidth
        hAlignment="left"
        gap={8}
        padding={[12, 6]}
        style={{ borderBottomWidth: 1, borderColor: colors.border }}
      >
        {!isWide && (
          <NimoIconButton
            colors={colors}
            variant="text"
            color="standard"
            icon={isListOpen ? 'close' : 'menu'}
            accessibilityLabel="List of controls"
            onPress={() => openList(!isListOpen)}
          />
        )}
        <TText category="h2" color={colors.text} numberOfLines={1} style={styles.grow}>
          {shown.name}
        </TText>
        <ThemeSwitch />
      </HStack>
      <View style={styles.row}>
        {isWide && <View style={[styles.side, { borderColor: colors.border }]}>{list}</View>}
        {isListOpen && !isWide ? (
          list
        ) : (
          <ScrollView
            ref={content}
            key={shown.name}
            tabIndex={0}
            style={styles.fill}
            contentContainerStyle={styles.content}
          >
            <shown.Demo />
          </ScrollView>
        )}
      </View>
    </SafeContainer>
  )
}

/**
 * Entries are compared by identity, which works because `shown` is taken from the same `families`
 * objects that are listed here.
 */
function Index({ shown, choose }: { shown: Entry; choose: (entry: Entry) => void }) {
  const colors = useThemedColors()
  return (
    <ScrollView testID="controls" contentContainerStyle={styles.list}>
      {families.map(({ title, entries }) => (
        <View key={title} style={styles.family}>
          <TText category="detail" color={colors.grey700} style={styles.familyTitle}>
            {title}
          </TText>
          {entries.map(entry => (
            <PPressable
              key={entry.name}
              aria-current={entry === shown}
              onPress={() => choose(entry)}
              style={[styles.entry, entry === shown && { backgroundColor: colors.primaryLight }]}
            >
              <TText category="normal" color={colors.text}>
                {entry.name}
              </TText>
            </PPressable>
          ))}
        </View>
      ))}
    </ScrollView>
  )
}

/**
 * The icon and the title tell the mode a press leads to, not the current one: in the dark it reads
 * 'Light'. Where the theme offers no `setThemeMode`, a press does nothing.
 */
function ThemeSwitch() {
  const colors = useThemedColors()
  const isDark = useIsDark()
  const { setThemeMode } = useTheme()
  return (
    <NimoButton
      colors={colors}
      size="small"
      variant="outlined"
      color="standard"
      headIcon={isDark ? 'lightMode' : 'darkMode'}
      title={isDark ? 'Light' : 'Dark'}
      onPress={() => setThemeMode?.(isDark ? 'light' : 'dark')}
    />
  )
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  grow: { flex: 1 },
  row: { flex: 1, flexDirection: 'row' },
  side: { width: 264, borderRightWidth: 1 },
  list: { padding: 12, gap: 16 },
  family: { gap: 2 },
  familyTitle: { textTransform: 'uppercase', paddingHorizontal: 8, paddingBottom: 4 },
  entry: { paddingHorizontal: 8, paddingVertical: 6, borderRadius: 7 },
  content: { padding: 16, gap: 24, flexGrow: 1 },
})
