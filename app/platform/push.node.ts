/*
 * Plays a device's messaging service in memory. `push` reads `messaging` anew at each call, so a
 * permission or token that a test changes counts from then on. Listeners gather in its sets, and a
 * test delivers a message or a new token by calling them.
 */
import type { push as phone, PushMessage } from './push'

/** The state of a device's messaging service, which tests read and change. */
export const messaging = {
  permission: true,
  token: 'device-token',
  topics: new Set<string>(),
  launching: undefined as PushMessage | undefined,
  inFront: new Set<(message: PushMessage) => void>(),
  opened: new Set<(message: PushMessage) => void>(),
  renewed: new Set<(token: string) => void>(),
}
/**
 * A set holds the same function only once, so after registering it twice, the first removal
 * already ends both.
 */
const follow = <T>(listeners: Set<T>, listener: T) => {
  listeners.add(listener)
  return () => {
    listeners.delete(listener)
  }
}

export const push: typeof phone = {
  connect() {},
  isAvailable: async () => true,
  hasPermission: async () => messaging.permission,
  requestPermission: async () => messaging.permission,
  token: async () => messaging.token,
  systemToken: async () => null,
  onToken: listener => follow(messaging.renewed, listener),
  onMessage: listener => follow(messaging.inFront, listener),
  onOpened: listener => follow(messaging.opened, listener),
  launchingMessage: async () => messaging.launching,
  onBackgroundMessage() {},
  subscribe: async topic => void messaging.topics.add(topic),
  unsubscribe: async topic => void messaging.topics.delete(topic),
}
