/*
 * Shows reasons as chips that can be switched on and off. The selection belongs to the parent: a
 * press computes a new list and passes it to `onChange`, and the chips change when that list comes
 * back as `chosen`.
 */
import { StyleSheet, Text, View } from 'react-native'

import { PPressable } from '@/components'
import { MainColor } from '@/theme'

const GREY = 'rgb(127, 127, 127)'

interface ReasonChipsProps<Reason extends string> {
  reasons: Readonly<Record<Reason, string>>
  /** The last chosen first. */
  chosen: readonly Reason[]
  /**
   * Gets the complete new selection, not just the reason that was pressed.
   */
  onChange: (chosen: Reason[]) => void
}

/** What could be better: any number of these. */
export function ReasonChips<Reason extends string>({ reasons, chosen, onChange }: ReasonChipsProps<Reason>) {
  return (
    <View style={styles.chips}>
      {(Object.entries(reasons) as [Reason, string][]).map(([reason, text]) => {
        const isChosen = chosen.includes(reason)
        // Serves both cases: with `chosen` as [a, b], pressing b gives [a], and pressing c gives
        // [c, a, b], newest first.
        const others = chosen.filter(other => other !== reason)
        return (
          <PPressable
            key={reason}
            aria-pressed={isChosen}
            onPress={() => onChange(isChosen ? others : [reason, ...others])}
            style={[styles.chip, isChosen && styles.chosen]}
          >
            <Text style={[styles.text, isChosen && { color: MainColor }]}>{text}</Text>
          </PPressable>
        )
      })}
    </View>
  )
}

const styles = StyleSheet.create({
  chips: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', gap: 8 },
  chip: { padding: 8, borderWidth: 1, borderColor: GREY, borderRadius: 8 },
  chosen: { borderColor: MainColor, backgroundColor: 'rgba(21, 145, 221, 0.1)' },
  text: { fontFamily: 'Inter', fontSize: 11, color: GREY },
})
