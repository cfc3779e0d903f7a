/*
 * Draws a picture card that can be chosen, with or without its name below. The card keeps no
 * selection: it reports its id when pressed, and the parent answers through isSelected, which
 * colours the border and adds the badge.
 */
import { StyleSheet, View } from 'react-native'

import { IImage, PPressable, testProp, TText } from '@/components'
import { MainColor, useThemedColors } from '@/theme'

import { CheckBadge } from './CheckBadge'

/**
 * Exported with the margin because a list that snaps card by card needs their sum, 150 + 16 = 166.
 */
export const PHOTO_CARD_WIDTH = 150
export const PHOTO_CARD_MARGIN = 16

interface PhotoCardProps {
  id: string
  /** Said by screen readers, too. */
  name: string
  /**
   * Without a title the picture fills the card; the name is then left to screen readers.
   */
  hasTitle: boolean
  url: string
  isSelected: boolean
  onPressItem: (id: string) => void
}

export function PhotoCard({ id, name, hasTitle, url, isSelected, onPressItem }: PhotoCardProps) {
  const colors = useThemedColors()
  return (
    <PPressable
      {...testProp(`${id}BackplateBT`, name)}
      aria-pressed={isSelected}
      onPress={() => onPressItem(id)}
      style={[styles.card, { borderColor: isSelected ? MainColor : colors.border }]}
    >
      <View style={hasTitle ? styles.titled : styles.whole}>
        <IImage source={url} resizeMode="cover" style={styles.whole} />
        {isSelected && <CheckBadge />}
      </View>
      {hasTitle && (
        <TText color={colors.text} numberOfLines={1} textAlign="center" style={styles.title}>
          {name}
        </TText>
      )}
    </PPressable>
  )
}

/**
 * Inside its borders the card is 146 by 116, so a 16:9 picture takes about 82 and leaves about 34
 * for the title.
 */
const styles = StyleSheet.create({
  card: {
    width: PHOTO_CARD_WIDTH,
    height: 120,
    marginLeft: PHOTO_CARD_MARGIN,
    borderWidth: 2,
    borderRadius: 8,
    overflow: 'hidden',
  },
  titled: { width: '100%', aspectRatio: 16 / 9 },
  whole: { width: '100%', height: '100%' },
  title: { flex: 1, paddingTop: 6, fontFamily: 'Inter', fontSize: 14, fontWeight: '700' },
})
