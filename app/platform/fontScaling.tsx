import type { Text as NativeText, TextInput as NativeTextInput, TextInputProps, TextProps } from 'react-native'

// React has no default properties for functions any more, so every text that is drawn later gets this one.
// eslint-disable-next-line @typescript-eslint/no-require-imports
const native: { Text: typeof NativeText; TextInput: typeof NativeTextInput } = require('react-native')

/** The system's font size has no effect on the app: its layouts are made for their own. */
export function turnOffFontScaling(): void {
  const { Text, TextInput } = native
  const UnscaledText = (props: TextProps) => <Text allowFontScaling={false} {...props} />
  const UnscaledTextInput = (props: TextInputProps) => <TextInput allowFontScaling={false} {...props} />
  // Text fields are also asked for their static members.
  Object.assign(UnscaledTextInput, { State: TextInput.State })
  Object.defineProperties(native, { Text: { value: UnscaledText }, TextInput: { value: UnscaledTextInput } })
}
