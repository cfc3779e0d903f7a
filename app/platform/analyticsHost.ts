import { AppState, Platform } from 'react-native'

/** What the client of the event collector needs to know of the device, and of its own end. */
export const analyticsHost = {
  originStack: 'react-native' as string,
  userAgent: `Rovelle (${Platform.OS} ${Platform.Version})`,
  /** A store that can be read without waiting. Phones have none. */
  storage: undefined as Pick<Storage, 'getItem' | 'setItem' | 'removeItem'> | undefined,
  /** Calls when the app may be ended without a further word. */
  onLeaving(listener: () => void): () => void {
    const subscription = AppState.addEventListener('change', state => {
      if (state === 'background') listener()
    })
    return () => subscription.remove()
  },
  /** Sends without waiting for an answer; false when the device doesn't take it. */
  sendAndForget(address: string, body: string | Uint8Array<ArrayBuffer>): boolean {
    fetch(address, { method: 'POST', headers: { 'content-type': 'application/json' }, body }).catch(() => {})
    return true
  },
}
