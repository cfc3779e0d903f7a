import { Alert } from 'react-native'

export type Choice = { text: string; style?: 'default' | 'cancel' | 'destructive'; onPress?: () => void }
export type Question = { title: string; message?: string; choices: Choice[] } & Options
/** `onDismiss`: the user closed it without a choice, which only a cancelable alert allows. */
type Options = { cancelable?: boolean; onDismiss?: () => void }

/** The device's own alert. Without choices it has one button that closes it. */
export const alert = (title: string, message?: string, choices?: Choice[], options?: Options): void =>
  Alert.alert(title, message, choices, options)

/** Phones draw alerts themselves; a browser hands them to the app, newest last. */
export const onQuestion =
  (_draw: (questions: Question[]) => void): (() => void) =>
  () => {}
export const answer = (_question: Question, _choice?: Choice): void => {}
