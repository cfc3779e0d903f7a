import { Logger } from '@/services/Logger'

export interface Topics {
  'event.added': { eventIdx: number; eventUUID: string }
  'batch.added': { batchIdx: number; eventCount: number; sync: boolean }
  'batch.sent': { batchIdx: number; sync: boolean }
  'batch.send.error': { batchIdx: number; sync: boolean; error: unknown }
  'batch.retry': { batchIdx: number; delay: number; error: unknown }
  'http.error': { status: number; statusText: string; body: string }
  'network.error': { error: unknown }
}
export type Topic = keyof Topics
export type Listener = (type: Topic, payload: Topics[Topic]) => void

const listeners = new Map<Topic | '*', Listener[]>()

/** Informs listeners about events and batches. Listeners to "*" get everything, after the others. */
export const SubscriptionManager = {
  Subscribe(type: Topic | '*', cb: Listener): void {
    listeners.set(type, [...(listeners.get(type) ?? []), cb])
  },
  /** Removes the oldest subscription of this callback. */
  Unsubscribe(type: Topic | '*', cb: Listener): void {
    const kept = [...(listeners.get(type) ?? [])]
    const place = kept.indexOf(cb)
    if (place >= 0) kept.splice(place, 1)
    listeners.set(type, kept)
  },
  Notify<T extends Topic>(type: T, payload: Topics[T]): void {
    for (const cb of [...(listeners.get(type) ?? []), ...(listeners.get('*') ?? [])]) {
      try {
        cb(type, payload)
      } catch (error) {
        // A listener that fails must not stop the others.
        Logger.devLog('SubscriptionManager.Notify', error)
      }
    }
  },
  Cleanup: (): void => listeners.clear(),
}
