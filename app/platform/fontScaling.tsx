import type { Text as NativeText, TextInput as NativeTextInput, TextInputProps, TextProps } from 'react-native'

// React has no default properties for functions any more, so every text that is drawn later gets this one.
// eslint-disable-next-line @typescript-eslint/no-require-imports
const native: { Text: typeof NativeText; TextInput: typeof NativeTextInput } = require('react-native')

/** Ignores the system's font size, for which the app's layouts aren't made. */
export function turnOffFontScaling(): void {
  const { Text, TextInput } = native
  const UnscaledText = (props: TextProps) => <Text allowFontScaling={false} {...props} />
  const UnscaledTextInput = (props: TextInputProps) => <TextInput allowFontScaling={false} {...props} />
  // The static members of text fields are used too.
  Object.assign(UnscaledTextInput, { State: TextInput.State })
  Object.defineProperties(native, { Text: { value: UnscaledText }, TextInput: { value: UnscaledTextInput } })
}
