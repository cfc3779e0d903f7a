import * as Clipboard from 'expo-clipboard'

export const clipboard = {
  /** Empty when it holds no text, or when the user doesn't let the app look. */
  read: (): Promise<string> => Clipboard.getStringAsync().catch(() => ''),
  write: async (text: string): Promise<void> => void (await Clipboard.setStringAsync(text).catch(() => false)),
}
