import * as Clipboard from 'expo-clipboard'

import { device } from './device'

export const clipboard = {
  /**
   * The address on the clipboard, or another text. Empty when there is none, or when the user refuses: an iPhone asks
   * for each reading, but tells without asking whether there is an address.
   */
  async read(): Promise<string> {
    if (device.platform === 'ios' && !(await Clipboard.hasUrlAsync())) return ''
    return Clipboard.getStringAsync().catch(() => '')
  },
  /** Copies a text, and answers whether that succeeded. */
  write: (text: string): Promise<boolean> => Clipboard.setStringAsync(text).catch(() => false),
}
