/*
 * Draws a round picture of a person and falls back in steps: the avatar if there is a URL, the
 * initials if there is a name, and otherwise a placeholder face. A null person ends at the
 * placeholder.
 */
import { StyleSheet, View } from 'react-native'

import { AssetImage, NetworkImage, TText } from '@/components'
import type { ProjectUser } from '@/models/projects/people'
import { BlackColor, useThemedColors } from '@/theme'

interface Props {
  person: ProjectUser | null
  size: number
  /** Adds a ring that sets the picture apart from its surroundings. */
  ringed?: boolean
}

/** The picture of a person, or their initials. */
export function PersonPicture({ person, size, ringed = false }: Props) {
  const colors = useThemedColors()
  // Half the size as radius makes a circle: 25 gives 12.5. The initials scale along at 0.4 of the
  // size, here 10.
  const round = { width: size, height: size, borderRadius: size / 2 }
  // The ringed form shows only the first initial, in fixed colours that ignore the theme. `ground`
  // also serves as the background of a loaded avatar.
  const letters = ringed
    ? { text: person?.initials.charAt(0), color: BlackColor, ground: '#c6e4f6' }
    : { text: person?.initials, color: colors.primaryMain, ground: colors.primaryLight }
  const picture = person?.avatarFullURL ? (
    <NetworkImage uri={person.avatarFullURL} backgroundColor={letters.ground} style={[styles.picture, round]} />
  ) : person?.name ? (
    <View style={[styles.plate, round, { backgroundColor: letters.ground }]}>
      <TText color={letters.color} style={[styles.letters, { fontSize: size * 0.4 }]}>
        {letters.text}
      </TText>
    </View>
  ) : (
    <AssetImage asset="PlaceholderFace" size={size} style={[styles.picture, round]} />
  )
  // The ring's padding adds 2.5 on each side, so a picture of size 40 takes up 45.
  return ringed ? <View style={[styles.ring, { borderRadius: size }]}>{picture}</View> : picture
}

const styles = StyleSheet.create({
  ring: { padding: 2.5, backgroundColor: 'rgba(255,255,255,0.25)' },
  picture: { overflow: 'hidden' },
  plate: { alignItems: 'center', justifyContent: 'center' },
  letters: { fontFamily: 'Roboto Serif', fontWeight: '700' },
})
