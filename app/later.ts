import { type ComponentType, lazy } from 'react'

import { checkInternetConnection } from '@/services/reachability'

/** Everything behind the first tab comes in one piece: apart, what the screens share would load at the start. */
async function laterScreens() {
  try {
    return await import('./laterScreens')
  } catch {
    // A browser fetches it. Without a network it waits for one: a part that failed to load is never asked for again.
    while ((await checkInternetConnection()) !== true) await new Promise(resolve => setTimeout(resolve, 1000))
    return import('./laterScreens')
  }
}

export const later = (name: keyof Awaited<ReturnType<typeof laterScreens>>) =>
  lazy(async () => ({ default: (await laterScreens())[name] as ComponentType<object> }))
