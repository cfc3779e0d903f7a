import { Text as HostText, type TextProps } from 'react-native'
import Animated, { type AnimatedProps } from 'react-native-reanimated'

import { useStyle } from '@/theme'
import { textStyle } from '@/theme/sheets'

type Sheet = ReturnType<typeof textStyle>
type InSheet = keyof Sheet extends `corText_${infer Category}` ? Category : never
// Callers also name categories that no sheet has ("h1"): those draw in the caller's style alone.
export type TextCategory = InSheet | (string & {})

export function Text({ category = 'p1', style, ...text }: TextProps & { category?: TextCategory }) {
  return <HostText {...text} style={[useCategory(category), style]} />
}

/** The same for animated styles. It is made before the start turns font scaling off for other texts. */
export function AText({ category = 'p1', style, ...text }: AnimatedProps<TextProps> & { category?: TextCategory }) {
  return <Animated.Text allowFontScaling={false} {...text} style={[useCategory(category), style]} />
}

function useCategory(category: TextCategory) {
  const sheet: Partial<Record<string, Sheet[keyof Sheet]>> = useStyle(textStyle)
  return sheet[`corText_${category}`]
}
