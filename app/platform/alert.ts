import { Alert } from 'react-native'

export type Choice = { text: string; style?: 'default' | 'cancel' | 'destructive'; onPress?: () => void }
export type Question = { title: string; message?: string; choices: Choice[] } & Options
/** `onDismiss`: the user closed it without a choice, which only a cancelable alert allows. */
type Options = { cancelable?: boolean; onDismiss?: () => void }

/** Shows the device's own alert. Without choices it has one button that closes it. */
export const alert = (title: string, message?: string, choices?: Choice[], options?: Options): void =>
  Alert.alert(title, message, choices, options)

/** Calls with the open alerts, newest last. Only a browser needs that, as the app draws them there. */
export const onQuestion =
  (_draw: (questions: Question[]) => void): (() => void) =>
  () => {}
export const answer = (_question: Question, _choice?: Choice): void => {}
