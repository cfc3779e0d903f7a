/*
 * Draws a titled group of radio buttons that keeps no state of its own. A tap passes the line's
 * value to onChange, and the mark moves once the parent hands back a new value. The roles and
 * aria-checked tell screen readers what sighted users see from the colour alone.
 */
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'

import { PPressable, TText } from '@/components'
import { useThemedColors } from '@/theme'

/**
 * One type parameter ties choices, value and onChange together, so a caller with a union of
 * literals gets that union back. It is limited to strings and numbers because the value also
 * serves as the React key, so values must not repeat.
 */
interface Plan2DRadioButtonProps<Value extends string | number> {
  title: string
  /** The possible values, each with its text. */
  choices: readonly (readonly [value: Value, text: string])[]
  /**
   * If it matches none of the choices, no line is marked.
   */
  value: Value
  onChange: (value: Value) => void
  style?: StyleProp<ViewStyle>
}

/** One choice of several, each on a line of its own. */
export function Plan2DRadioButton<Value extends string | number>({
  title,
  choices,
  value,
  onChange,
  style,
}: Plan2DRadioButtonProps<Value>) {
  const colors = useThemedColors()
  return (
    <View role="radiogroup" aria-label={title} style={style}>
      <TText category="h3" color={colors.text} style={styles.title}>
        {title}
      </TText>
      {choices.map(([choice, text]) => (
        <PPressable
          key={choice}
          role="radio"
          aria-checked={choice === value}
          onPress={() => onChange(choice)}
          style={styles.choice}
        >
          <TText category="desc" color={choice === value ? colors.primaryMain : colors.description} style={styles.text}>
            {text}
          </TText>
        </PPressable>
      ))}
    </View>
  )
}

const styles = StyleSheet.create({
  title: { marginHorizontal: 10, marginBottom: 4 },
  choice: { minHeight: 36, alignItems: 'center', justifyContent: 'center' },
  text: { fontWeight: '500' },
})
