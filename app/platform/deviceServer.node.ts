import type { deviceServer as phone } from './deviceServer'

export const SERVED_FOLDER = 'served'

/** Pages don't run here: an address to build others from. */
export const deviceServer: typeof phone = {
  start: async () => 'http://127.0.0.1:3030',
  stop: async () => {},
}
