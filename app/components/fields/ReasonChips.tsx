/*
 * Draws one chip for each key of `reasons` and reports a press as a whole new list through
 * `onChange`. It keeps no state: the caller stores that list and passes it back as `chosen`, which
 * then decides the colours and the checked state.
 */
import { StyleSheet, View } from 'react-native'

import { Chip } from '@/components/buttons/Chip'
import { testProp } from '@/components/testProp'
import { TransparentColor, useThemedColors } from '@/theme'

interface ReasonChipsProps<Reason extends string> {
  /** All reasons, each with its text. */
  reasons: Readonly<Record<Reason, string>>
  /** The last chosen first. */
  chosen: readonly Reason[]
  onChange: (chosen: readonly Reason[]) => void
}

/** Chips for what could be better, of which any number can be chosen. */
export function ReasonChips<Reason extends string>({ reasons, chosen, onChange }: ReasonChipsProps<Reason>) {
  const { primaryMain } = useThemedColors()
  return (
    <View style={styles.chips}>
      {(Object.keys(reasons) as Reason[]).map(reason => {
        const isChosen = chosen.includes(reason)
        // Taking the reason out first keeps it from standing in the list twice and leaves `chosen`
        // itself unchanged. With ['b', 'a'] chosen, pressing c gives ['c', 'b', 'a'], and pressing
        // b gives ['a'].
        const others = chosen.filter(other => other !== reason)
        const color = isChosen ? primaryMain : 'rgb(127, 127, 127)'
        return (
          <Chip
            key={reason}
            {...testProp(`${reason}BT`, reasons[reason])}
            accessibilityRole="checkbox"
            aria-checked={isChosen}
            text={reasons[reason]}
            color={color}
            borderColor={color}
            borderRadius={8}
            backgroundColor={isChosen ? 'rgba(21, 145, 221, 0.1)' : TransparentColor}
            textStyle={styles.text}
            onPress={() => onChange(isChosen ? others : [reason, ...others])}
          />
        )
      })}
    </View>
  )
}

const styles = StyleSheet.create({
  chips: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', gap: 8 },
  text: { fontSize: 11 },
})
