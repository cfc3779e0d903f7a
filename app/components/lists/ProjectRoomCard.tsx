/*
 * Draws a room as a row: an icon chosen by the room's type on a tinted square, then its name above
 * its surface. Pressing it reports the room together with its level. The icon's colours follow
 * dark mode, while background, border and texts follow the colours the parent may pass.
 */
import { StyleSheet, View } from 'react-native'

import { PPressable, type PPressableProps } from '@/components/buttons/PPressable'
import { Icon } from '@/components/pictures/Icon'
import { getRoomIconFromType } from '@/components/pictures/getRoomIconFromType'
import { TText } from '@/components/texts/TText'
import { MainColor, PrimaryLightColor, Style, useIsDark, type ThemeColors } from '@/theme'

export interface ProjectRoomCardProps extends Omit<PPressableProps, 'id' | 'onPress' | 'children'> {
  id: string
  /**
   * Not shown; it goes back with the id, so the handler knows the level without searching for the
   * room.
   */
  levelIndex: number
  name: string
  typeID: string
  surfaceText: string
  onRoomPress: (id: string, levelIndex: number) => void
  /**
   * Without these the card sets no background or border colour, and the texts get no colour from
   * here.
   */
  colors?: ThemeColors
}

export function ProjectRoomCard({
  id,
  levelIndex,
  name,
  typeID,
  surfaceText,
  onRoomPress,
  colors,
  style,
  ...pressable
}: ProjectRoomCardProps) {
  // The two tones change places in dark mode, so the glyph keeps its contrast with the ground
  // either way.
  const [ground, glyph] = useIsDark() ? [MainColor, PrimaryLightColor] : [PrimaryLightColor, MainColor]
  // The icon turns to the disabled colour only when the card is disabled and `colors` is given; in
  // any other case the expression falls through to `glyph`.
  return (
    <PPressable
      {...pressable}
      onPress={() => onRoomPress(id, levelIndex)}
      style={[styles.card, colors && { backgroundColor: colors.backgroundSelector, borderColor: colors.border }, style]}
    >
      <View style={styles.row}>
        <View style={[styles.glyph, { backgroundColor: ground }]}>
          <Icon
            name={getRoomIconFromType(typeID)}
            size={34}
            color={(pressable.disabled && colors?.textDisabled) || glyph}
          />
        </View>
        <View style={styles.texts}>
          <TText category="desc" color={colors?.text} numberOfLines={2} style={styles.name}>
            {name}
          </TText>
          <TText category="detail" color={colors?.text}>
            {surfaceText}
          </TText>
        </View>
      </View>
    </PPressable>
  )
}

/**
 * `flex: 1` gives the texts the width left beside the icon, so a long name wraps within the card
 * and is cut after two lines.
 */
const styles = StyleSheet.create({
  card: { borderWidth: Style.border.standard, borderRadius: Style.borderRadius.x3 },
  row: { flexDirection: 'row', alignItems: 'center', padding: 4, gap: Style.spacing.small.x2 },
  glyph: { padding: 10, borderRadius: Style.borderRadius.x2 },
  texts: { flex: 1, justifyContent: 'center', alignItems: 'flex-start', gap: 4 },
  name: { fontWeight: '700' },
})
