import { del, get, promisifyRequest, set } from 'idb-keyval'

import { browserStore } from './browserStore.web'
import type { secrets as phone } from './secrets'

/** An encrypted value. It can only be read on this device, as its key never leaves the browser. */
type Sealed = { iv: Uint8Array<ArrayBuffer>; data: ArrayBuffer }
const store = browserStore('secrets', 'values')

export const secrets: typeof phone = {
  async get(name) {
    const sealed = await get<Sealed>(name, store)
    if (!sealed) return null
    return new TextDecoder().decode(
      await crypto.subtle.decrypt({ name: 'AES-GCM', iv: sealed.iv }, await key(), sealed.data),
    )
  },
  async set(name, value) {
    const iv = crypto.getRandomValues(new Uint8Array(12))
    await set(
      name,
      { iv, data: await crypto.subtle.encrypt({ name: 'AES-GCM', iv }, await key(), new TextEncoder().encode(value)) },
      store,
    )
  },
  remove: name => del(name, store),
}

// If two tabs start at the same time, both use the key that was stored first.
async function key(): Promise<CryptoKey> {
  const held = await get<CryptoKey>('key', store)
  if (held) return held
  const fresh = await crypto.subtle.generateKey({ name: 'AES-GCM', length: 256 }, false, ['encrypt', 'decrypt'])
  try {
    await store('readwrite', values => promisifyRequest(values.add(fresh, 'key')))
    return fresh
  } catch (error) {
    const first = await get<CryptoKey>('key', store)
    if (first) return first
    throw error
  }
}
