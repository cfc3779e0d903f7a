/*
 * Draws a proposed room as a pressable card: its picture on one side, and on the other its name,
 * date of change, author and review status. Everything under `SCdata` is optional, so each use has
 * its own fallback. A press reports the proposal's ID to the parent, which decides what to open.
 */
import { StyleSheet, View } from 'react-native'

import { AssetImage, NetworkImage, PPressable, type PPressableProps, TText } from '@/components'
import { localDate } from '@/i18n/dates'
import type { RoomIntent } from '@/models/projects/intents'
import { GlobalStyles, Style, type ThemeColors } from '@/theme'

import { PersonPicture } from './PersonPicture'
import { StatusChip } from './StatusChip'
import { useNameOf } from './useNameOf'

/**
 * `onPress` is left out because the card sets its own, which calls `onDetails` with the ID. Other
 * pressable props pass through.
 */
interface CollabUpdateCardProps extends Omit<PPressableProps, 'children' | 'onPress'> {
  collabUpdate: RoomIntent
  backgroundColor: string
  /**
   * Without it the title block has no background of its own and shows the card's.
   */
  titleBackgroundColor?: string
  colors: ThemeColors
  onDetails: (id: string) => void
}

/** A proposed room in the list of its project. */
export function CollabUpdateCard({
  collabUpdate: { id, userID, name, dateUpdate, SCdata },
  backgroundColor,
  titleBackgroundColor,
  colors,
  onDetails,
  style,
  ...pressable
}: CollabUpdateCardProps) {
  // The hook gets the user's ID as well as the optional user info, which may be missing from the
  // proposal.
  const author = useNameOf(userID, SCdata?.userInfo)
  // The caller's `style` comes last and so overrides the card's own styles. Without a thumbnail,
  // an icon on a plate of the same size takes the picture's place, which keeps the cards aligned.
  // Missing user info or review status is passed on as null.
  return (
    <PPressable
      {...pressable}
      onPress={() => onDetails(id)}
      style={[styles.card, { backgroundColor, borderColor: colors.border }, style]}
    >
      {SCdata?.thumbnail ? (
        <NetworkImage uri={SCdata.thumbnail} backgroundColor={colors.card} style={styles.picture} />
      ) : (
        <View style={[styles.picture, styles.noPicture, { backgroundColor: colors.card }]}>
          <AssetImage asset="Image" size={PICTURE / 2} tintColor={colors.description} />
        </View>
      )}
      <View style={styles.about}>
        <View style={[styles.title, { backgroundColor: titleBackgroundColor }]}>
          <TText category="h3" color={colors.text} numberOfLines={1} style={styles.name}>
            {name}
          </TText>
          <TText category="detail" color={colors.grey600}>
            {localDate(dateUpdate, 'shortWithTime')}
          </TText>
        </View>
        <View style={styles.author}>
          <PersonPicture person={SCdata?.userInfo ?? null} size={25} />
          <TText category="desc" color={colors.text} numberOfLines={1} style={styles.authorName}>
            {author}
          </TText>
        </View>
        <StatusChip status={SCdata?.reviewStatus ?? null} />
      </View>
    </PPressable>
  )
}

/**
 * Side of the square picture. The icon that replaces a missing one is half as large, 66.5.
 */
const PICTURE = 133
/**
 * Shared by the picture and the title block, so that their corners match.
 */
const RADIUS = 13.72
const { small } = Style.spacing
/**
 * The author's line height of 25 equals the size of the person's picture beside it. `flexShrink`
 * lets a long name be cut to one line instead of pushing out of the row.
 */
const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    gap: small.x4,
    padding: small.x6,
    borderWidth: Style.border.standard,
    borderRadius: Style.borderRadius.x2,
  },
  picture: { width: PICTURE, height: PICTURE, borderRadius: RADIUS, overflow: 'hidden' },
  noPicture: { alignItems: 'center', justifyContent: 'center' },
  about: { ...GlobalStyles.flex, gap: small.x6 },
  title: { gap: small.x2, padding: small.x4, borderRadius: RADIUS },
  name: { fontFamily: 'Roboto Serif', fontWeight: '700' },
  author: { flexDirection: 'row', gap: small.x4, paddingTop: small.x4 },
  authorName: { flexShrink: 1, lineHeight: 25 },
})
