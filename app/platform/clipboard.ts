import * as Clipboard from 'expo-clipboard'

import { device } from './device'

export const clipboard = {
  /**
   * The address that lies on it, or another text. Empty when there is none, or when the user doesn't let the app look:
   * iPhones ask at every look, but say unasked whether there is an address.
   */
  async read(): Promise<string> {
    if (device.platform === 'ios' && !(await Clipboard.hasUrlAsync())) return ''
    return Clipboard.getStringAsync().catch(() => '')
  },
  /** Answers whether it took the text. */
  write: (text: string): Promise<boolean> => Clipboard.setStringAsync(text).catch(() => false),
}
