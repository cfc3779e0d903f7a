/*
 * Controls with which the room card asks its questions: chips for a choice of words, a slider for
 * the surface, and the button that creates the room. They keep no answers themselves but report
 * through callbacks, and the slider works on a shared value that the card owns.
 */
import { StyleSheet, View } from 'react-native'
import type { SharedValue } from 'react-native-reanimated'

import { Chip, NimoButton, Slider } from '@/components'
import { translate } from '@/i18n/translate'
import { areaWithin } from '@/planner/rooms/wizard/sizeFields'
import { Style, useThemedColors } from '@/theme'

import { ROOM_SURFACE_MAX, ROOM_SURFACE_MIN } from './resolveRoomArgs'

interface WordChipsProps<Key> {
  items: readonly { key: Key; text: string }[]
  onPick: (key: Key) => void
}

/**
 * Generic over the key, so that `onPick` gets a room type or shape and not just a string.
 */
export function WordChips<Key extends string>({ items, onPick }: WordChipsProps<Key>) {
  const { text: color, card, border } = useThemedColors()
  return (
    <View style={styles.chips}>
      {items.map(({ key, text }) => (
        <Chip
          key={key}
          text={text}
          color={color}
          backgroundColor={card}
          borderColor={border}
          onPress={() => onPick(key)}
        />
      ))}
    </View>
  )
}

/**
 * One pair of bounds, 2 to 60 m², for both the slider and the final reading, so the two can't
 * drift apart.
 */
const limits = { min: ROOM_SURFACE_MIN, max: ROOM_SURFACE_MAX }

export function SurfaceQuestion({
  value,
  onAnswer,
}: {
  /**
   * Read at the press, so a change of the slider needs no render here.
   */
  value: SharedValue<number>
  onAnswer: (surface: number) => void
}) {
  return (
    <View style={styles.surface}>
      <Slider value={value} range={[limits.min, limits.max]} isWhole testID="assistant-room-surface" />
      {/* The text in the field counts even if the user presses the button before leaving it. */}
      <CreateRoomButton onPress={() => onAnswer(areaWithin(value.get(), limits))} />
    </View>
  )
}

export function CreateRoomButton({ onPress }: { onPress: () => void }) {
  const colors = useThemedColors()
  return <NimoButton title={translate('plannerAssistant.ui.createRoom')} colors={colors} onPress={onPress} />
}

const gap = Style.spacing.small.x4
const styles = StyleSheet.create({
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap },
  surface: { gap },
})
