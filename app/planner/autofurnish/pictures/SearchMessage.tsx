/*
 * Lays out the page that stands in for the grid while there are no pictures to show: an optional
 * picture, two texts, the search field and whatever the caller adds below. The loading state
 * passes a spinner as children, and the empty state passes a picture. Nothing is decided here; the
 * caller picks the words.
 */
import type { ReactNode } from 'react'
import { ScrollView, StyleSheet, View } from 'react-native'

import { TText } from '@/components'
import { Style, TABLET_MAX_WIDTH, useThemedColors } from '@/theme'

import { PictureSearch } from './PictureSearch'
import type { RoomPictures } from './useRoomPictures'

interface SearchMessageProps {
  pictures: RoomPictures
  title: string
  subtitle: string
  /** Above the texts. */
  picture?: ReactNode
  /** Below the search. */
  children?: ReactNode
}

/** A message in place of results. The search stays above, so that it can be changed at once. */
export function SearchMessage({ pictures, title, subtitle, picture, children }: SearchMessageProps) {
  const colors = useThemedColors()
  return (
    <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.page}>
      <View style={styles.column}>
        {picture}
        <TText category="h3" textAlign="center" color={colors.text}>
          {title}
        </TText>
        <TText category="desc" textAlign="center" color={colors.text}>
          {subtitle}
        </TText>
        <PictureSearch {...pictures} />
        {children}
      </View>
    </ScrollView>
  )
}

const { small, medium } = Style.spacing
/**
 * With flexGrow the content fills at least the height of the screen, so a short message sits in
 * the middle and a longer one can still scroll.
 */
const styles = StyleSheet.create({
  page: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', padding: medium.x8, paddingBottom: 88 },
  column: { width: '100%', maxWidth: TABLET_MAX_WIDTH, alignItems: 'center', gap: small.x6 },
})
