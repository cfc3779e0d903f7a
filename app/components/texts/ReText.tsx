import { TextInput, type TextInputProps } from 'react-native'
import Animated, { type AnimatedProps, useAnimatedProps, type SharedValue } from 'react-native-reanimated'

const AnimatedTextInput = Animated.createAnimatedComponent(TextInput)

/** Shows a text that changes while a finger moves, without work for the logic thread. */
export function ReText({
  text,
  color,
  style,
  ...input
}: Omit<TextInputProps, 'value' | 'defaultValue' | 'style'> & {
  text: SharedValue<string>
  color?: string
  style?: AnimatedProps<TextInputProps>['style']
}) {
  // The native view takes its shown text as `text`, which the toolkit doesn't declare.
  const animatedProps = useAnimatedProps(() => ({ text: text.value, defaultValue: text.value }) as TextInputProps)
  return (
    <AnimatedTextInput
      allowFontScaling={false}
      editable={false}
      tabIndex={-1}
      {...UNSPOKEN}
      underlineColorAndroid="transparent"
      {...input}
      animatedProps={animatedProps}
      style={[{ color }, style]}
    />
  )
}

/** Screen readers pass over this text: it changes too fast, and it lies in controls that have the focus themselves. */
const UNSPOKEN = { inert: true, 'aria-hidden': true } as const
