/*
 * Holds the last written text in memory, empty before the first write.
 */
import type { clipboard as phone } from './clipboard'

let held = ''

export const clipboard: typeof phone = {
  read: async () => held,
  write: async text => {
    held = text
    return true
  },
}
