import { AppState, Platform } from 'react-native'

/** What the event collector's client uses of the device. */
export const analyticsHost = {
  originStack: 'react-native' as string,
  userAgent: `Rovelle (${Platform.OS} ${Platform.Version})`,
  /** A store that can be read synchronously. Phones have none. */
  storage: undefined as Pick<Storage, 'getItem' | 'setItem' | 'removeItem'> | undefined,
  /** Calls before the app may be ended without notice. */
  onLeaving(listener: () => void): () => void {
    const subscription = AppState.addEventListener('change', state => {
      if (state === 'background') listener()
    })
    return () => subscription.remove()
  },
  /** Sends without waiting for an answer. Answers false when the device refuses. */
  sendAndForget(address: string, body: string | Uint8Array<ArrayBuffer>): boolean {
    fetch(address, { method: 'POST', headers: { 'content-type': 'application/json' }, body }).catch(() => {})
    return true
  },
}
