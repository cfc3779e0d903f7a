import { TextInput } from 'react-native'

/** Whether somebody is at a text field: what takes the screen then would take their words. */
export const isWriting = (): boolean => TextInput.State.currentlyFocusedInput() !== null
