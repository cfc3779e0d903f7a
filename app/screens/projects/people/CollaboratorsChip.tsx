/*
 * Draws a project's people as a row of circles that overlap. Someone with an avatar gets a
 * `Picture`, someone without a `Plate` with initials, and a further `Plate` counts the rest. The
 * row's width is worked out from the number of circles.
 */
import { observer } from 'mobx-react-lite'
import { StyleSheet, View } from 'react-native'

import { HStack, NetworkImage, TText } from '@/components'
import type { ProjectCollaborator, ProjectOwner } from '@/models/projects/people'
import { BlackColor, Style, WhiteColor } from '@/theme'

/**
 * Counts collaborators only. With the owner before them and the count after them there are at most
 * four circles.
 */
const SHOWN = 2
/**
 * Used for the margin and for the row's width, which must agree. `size` has to be larger, or
 * further circles add no width.
 */
const OVERLAP = 20

interface CollaboratorsChipProps {
  projectOwner: ProjectOwner
  collaborators: readonly ProjectCollaborator[]
  size?: number
}

/** The owner and the collaborators as overlapping circles. The last circle counts those for whom there is no room. */
export const CollaboratorsChip = observer(function CollaboratorsChip({
  projectOwner,
  collaborators,
  size = 40,
}: CollaboratorsChipProps) {
  const people = [projectOwner, ...collaborators.slice(0, SHOWN)]
  // Zero or less with up to two collaborators, and then there is no count. With 5 it is 3, shown
  // as +3.
  const others = collaborators.length - SHOWN
  const circles = [
    ...people.map(({ avatarFullURL, initials }, i) =>
      avatarFullURL ? (
        <Picture key={i} uri={avatarFullURL} size={size} />
      ) : (
        <Plate key={i} text={initials} size={size} />
      ),
    ),
    ...(others > 0 ? [<Plate key="others" text={`+${others}`} size={size} />] : []),
  ]
  // The first circle takes its full size and each further one adds what isn't covered: four
  // circles of 40 need 40 + 3 × 20 = 100.
  return (
    <HStack hAlignment="left" style={{ width: size + (circles.length - 1) * (size - OVERLAP) }}>
      {circles.map((circle, i) => (
        <View key={i} style={i > 0 && styles.over}>
          {circle}
        </View>
      ))}
    </HStack>
  )
})

interface Circle {
  size: number
}
const round = (size: number) => ({ width: size, height: size, borderRadius: size / 2 })

const Picture = ({ uri, size }: Circle & { uri: string }) => (
  <NetworkImage uri={uri} style={[styles.circle, round(size)]} />
)
/**
 * A line as high as the circle centres the text. The letters scale with it: a size of 40 gives 16.
 */
const Plate = ({ text, size }: Circle & { text: string }) => (
  <View style={[styles.circle, styles.plate, round(size)]}>
    <TText color={BlackColor} textAlign="center" style={[styles.initials, { lineHeight: size, fontSize: size * 0.4 }]}>
      {text}
    </TText>
  </View>
)

const styles = StyleSheet.create({
  over: { marginLeft: -OVERLAP },
  circle: { borderWidth: Style.border.standard, borderColor: WhiteColor, overflow: 'hidden' },
  plate: { backgroundColor: '#c6e4f6', alignItems: 'center', justifyContent: 'center' },
  initials: { fontFamily: 'Roboto Serif', fontWeight: '500' },
})
