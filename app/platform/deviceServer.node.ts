import type { deviceServer as phone } from './deviceServer'

export const SERVED_FOLDER = 'served'

/** Tests run no pages: they only need an address. */
export const deviceServer: typeof phone = {
  start: async () => 'http://127.0.0.1:3030',
  stop: async () => {},
}
