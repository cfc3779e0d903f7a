import { useSyncExternalStore } from 'react'

import { network, type Reachable } from '@/platform/network'

import { settings } from './settings'

/** The app counts as offline when the platform could not be reached for this long. */
const OFFLINE_AFTER_MS = 5000
/** Time limit for a last test before that. */
const LAST_CHANCE_MS = 1000

/** Whether the platform serves this device, according to its last answer. */
export type PlatformReachability = {
  /** The platform has blocked this device's address. */
  isBacklisted: boolean
  isUnderMaintenance: boolean
}

const listeners = new Set<(status: PlatformReachability) => void>()
let last: PlatformReachability | undefined

/**
 * Calls for each answer of the platform, and at once with the last one, as the first comes before anything is drawn.
 */
export function onPlatformReachability(listener: (status: PlatformReachability) => void): () => void {
  listeners.add(listener)
  if (last) listener(last)
  return () => {
    listeners.delete(listener)
  }
}

/** Evaluates the platform's answer to a ping. */
export async function reachabilityTest({ status }: { status: number }): Promise<boolean> {
  const answer = { isBacklisted: status === 403, isUnderMaintenance: status === 503 }
  last = answer
  listeners.forEach(listener => listener(answer))
  return status === 200
}

network.configure({
  address: `${settings.platformURL}/ping/`,
  requestTimeout: 10000,
  whileReachable: 30000,
  whileUnreachable: 5000,
  judge: reachabilityTest,
})

/** Tests the connection now. Actions that need the network should only start after true. */
export const checkInternetConnection = (): Promise<Reachable> => network.refresh()

/** Starts a new test after each failed request, so that the app notices a lost connection at once. */
export const globalNetworkStateRefresher = (response: { problem?: string | null }): void => {
  if (response.problem) void network.refresh()
}

/** True, false or null (not known). False comes only after the platform was out of reach for 5 s without a break. */
export const useIsConnected = (): Reachable => useSyncExternalStore(onConnected, () => connected)

// One subscription for all screens, so that a screen that opens while the app is offline shows it at once.
let connected: Reachable = null
const readers = new Set<() => void>()
function onConnected(reader: () => void): () => void {
  readers.add(reader)
  return () => {
    readers.delete(reader)
  }
}
followConnection(next => {
  connected = next
  readers.forEach(reader => reader())
})

export function followConnection(listener: (connected: Reachable) => void): () => void {
  let last: Reachable | undefined
  let timer: ReturnType<typeof setTimeout> | undefined
  const startAgain = () => {
    clearTimeout(timer)
    timer = undefined
  }
  // The network may be back without a report of the device, so a last test is made.
  const testOnceMore = async () => {
    const own = timer
    await Promise.race([network.refresh(), new Promise(resolve => setTimeout(resolve, LAST_CHANCE_MS))])
    if (own === timer && last === false) listener(false)
  }
  const end = network.subscribe(reachable => {
    if (reachable === last) return
    last = reachable
    startAgain()
    if (reachable === false) timer = setTimeout(() => void testOnceMore(), OFFLINE_AFTER_MS)
    else listener(reachable)
  })
  return () => {
    startAgain()
    end()
  }
}

/** Calls each time the platform can be reached again. */
export function onReconnection(listener: () => void): () => void {
  let wasLost = false
  return network.subscribe(reachable => {
    if (reachable && wasLost) listener()
    wasLost = reachable === false || (wasLost && !reachable)
  })
}

/**
 * Sends a request as soon as the platform can be reached. If the connection is lost meanwhile, it is sent once more.
 */
export async function onceConnected<Answer>(request: () => Promise<Answer>): Promise<Answer> {
  for (;;) {
    await untilReachable()
    try {
      return await request()
    } catch (error) {
      if ((await checkInternetConnection()) === true) throw error
    }
  }
}

const untilReachable = () =>
  new Promise<void>(resolve => {
    const end = network.subscribe(reachable => {
      if (!reachable) return
      resolve()
      // Ended later, as the first call may come before the subscription exists.
      queueMicrotask(() => end())
    })
  })
