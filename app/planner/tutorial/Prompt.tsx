/*
 * Lays out an optional picture, a title, a description and two stacked buttons, for the tutorial's
 * popins and its offer sheet. It holds no state and closes nothing itself: what an answer does is
 * entirely up to the onPress its caller hands in.
 */
import type { ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'

import { NimoButton, testProp, TText } from '@/components'
import { Style, useThemedColors } from '@/theme'

interface Answer {
  testID: string
  title: string
  onPress: () => void
}
interface PromptProps {
  /**
   * Left out, it takes no room, and the title comes first.
   */
  picture?: ReactNode
  title: string
  description: string
  yes: Answer
  no: Answer
}

/** A question of the tutorial with its two answers. */
export function Prompt({ picture, title, description, yes, no }: PromptProps) {
  const colors = useThemedColors()
  // Takes testID out, as it belongs to testProp, and passes title and onPress on to the button.
  // The title also serves as testProp's label.
  const button = ({ testID, ...answer }: Answer) => ({ ...testProp(testID, answer.title), ...answer, colors })
  return (
    <View style={styles.prompt}>
      {picture}
      <TText category="h2" textAlign="center" accessibilityRole="header" color={colors.text}>
        {title}
      </TText>
      <TText category="normal" textAlign="center" color={colors.text}>
        {description}
      </TText>
      <View style={styles.answers}>
        <NimoButton {...button(yes)} />
        <NimoButton {...button(no)} variant="text" />
      </View>
    </View>
  )
}

const { small, medium } = Style.spacing
const styles = StyleSheet.create({
  prompt: { width: '100%', alignItems: 'center', gap: medium.x8 },
  answers: { width: '100%', gap: small.x4 },
})
