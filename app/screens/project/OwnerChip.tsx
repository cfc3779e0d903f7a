/*
 * Draws a small pill with the owner's picture and name. It is an observer and reads the owner's
 * fields while rendering, so it can follow changes in them.
 */
import { observer } from 'mobx-react-lite'
import { StyleSheet, View, type ViewProps } from 'react-native'

import { NetworkImage, TText } from '@/components'
import type { ProjectOwner } from '@/models/projects/people'
import { MainColor, Style, useThemedColors } from '@/theme'

/**
 * Half of it is the corner radius, so 28 gives 14 and fully round ends.
 */
const HEIGHT = 28
/**
 * The picture and the circle that clips it share this size; a radius of 10 makes the square of 20
 * round.
 */
const AVATAR = 20

/** The owner of the project. */
export const OwnerChip = observer(function OwnerChip({
  owner,
  style,
}: Pick<ViewProps, 'style'> & { owner: ProjectOwner }) {
  const colors = useThemedColors()
  const { name, avatarFullURL, initials } = owner
  // One of the two is enough: without a picture the first initial takes its place, and without a
  // name the picture stands alone.
  if (!name && !avatarFullURL) return null
  return (
    <View style={[styles.place, style]}>
      <View style={[styles.chip, { backgroundColor: colors.backgroundSelector }]}>
        <View style={styles.avatar}>
          {avatarFullURL ? (
            <NetworkImage uri={avatarFullURL} size={AVATAR} />
          ) : (
            <TText category="detail" color={MainColor}>
              {initials.charAt(0)}
            </TText>
          )}
        </View>
        <TText category="desc" color={colors.text} numberOfLines={1} style={styles.name}>
          {name}
        </TText>
      </View>
    </View>
  )
})

/**
 * Touches pass through to what lies beneath, as the outer view takes no pointer events. The chip
 * is at most as wide as its place, and the name shrinks to one cut line within it.
 */
const styles = StyleSheet.create({
  place: { flexDirection: 'row', pointerEvents: 'none' },
  chip: {
    height: HEIGHT,
    maxWidth: '100%',
    flexDirection: 'row',
    alignItems: 'center',
    gap: Style.spacing.small.x2,
    paddingHorizontal: Style.spacing.small.x4,
    borderRadius: HEIGHT / 2,
  },
  avatar: {
    width: AVATAR,
    height: AVATAR,
    borderRadius: AVATAR / 2,
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
    backgroundColor: '#c6e4f6',
  },
  name: { flexShrink: 1 },
})
