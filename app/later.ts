import { type ComponentType, createElement, useEffect, useState } from 'react'

import type { LaterScreens } from '@/navigation/routes'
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

type Loaded = Awaited<ReturnType<typeof laterScreens>>
let loaded: Loaded | undefined

/**
 * A component that comes with the others. Suspense would keep each one back for 300 ms the first time, even when all
 * are there.
 */
const later = (pick: (loaded: Loaded) => ComponentType<never>) =>
  function Later(props: object) {
    const [all, setAll] = useState(loaded)
    useEffect(() => {
      if (all) return
      laterScreens().then(
        arrived => setAll((loaded = arrived)),
        // As if the screen itself had failed.
        error =>
          setAll(() => {
            throw error
          }),
      )
    }, [all])
    return all ? createElement(pick(all) as ComponentType<object>, props) : null
  }

export const laterScreen = (route: keyof LaterScreens) => later(({ screens }) => screens[route])
/** What the app asks by itself can wait until the screens are there. */
export const Checkers = later(all => all.Checkers)
