import { type ComponentType, createElement, useEffect, useState } from 'react'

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

type Screens = Awaited<ReturnType<typeof laterScreens>>
let loaded: Screens | undefined

/**
 * A screen that comes with the others. Suspense would keep each one back for 300 ms the first time, even when all are
 * there.
 */
export const later = (name: keyof Screens) =>
  function Later(props: object) {
    const [screens, setScreens] = useState(loaded)
    useEffect(() => {
      if (screens) return
      laterScreens().then(
        arrived => setScreens((loaded = arrived)),
        // As if the screen itself had failed.
        error =>
          setScreens(() => {
            throw error
          }),
      )
    }, [screens])
    return screens ? createElement(screens[name] as ComponentType<object>, props) : null
  }
