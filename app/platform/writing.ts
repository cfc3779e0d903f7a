import { TextInput } from 'react-native'

/** Whether a text field has the focus: something that took it now would swallow what the user types. */
export const isWriting = (): boolean => TextInput.State.currentlyFocusedInput() !== null
