import { StyleSheet, View } from 'react-native'

import { Chip, testProp } from '@/components'
import { translate } from '@/i18n/translate'
import { MainColor, TransparentColor } from '@/theme'

const IMPROVEMENTS = ['detection_quality', 'retrieval_quality'] as const
export type Improvement = (typeof IMPROVEMENTS)[number]

interface Props {
  chosen: readonly Improvement[]
  onToggle: (improvement: Improvement) => void
}

/** What could be better about the search by picture. */
export const ImprovementChips = ({ chosen, onToggle }: Props) => (
  <View style={styles.chips}>
    {IMPROVEMENTS.map(improvement => {
      const isChosen = chosen.includes(improvement)
      const text = translate(`furnituredetectionRating.answers.${improvement}`)
      const color = isChosen ? MainColor : 'rgb(127, 127, 127)'
      return (
        <Chip
          key={improvement}
          {...testProp(`${improvement}BT`, text)}
          accessibilityRole="checkbox"
          aria-checked={isChosen}
          text={text}
          color={color}
          borderColor={color}
          backgroundColor={isChosen ? 'rgba(21, 145, 221, 0.1)' : TransparentColor}
          textStyle={styles.text}
          onPress={() => onToggle(improvement)}
        />
      )
    })}
  </View>
)

const styles = StyleSheet.create({
  chips: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', gap: 8 },
  text: { fontSize: 11 },
})
