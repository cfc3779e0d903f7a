import { type ComponentType, createElement, useEffect, useState } from 'react'

import { loadShared } from '@/platform/sharedScript'

import { checkInternetConnection } from './reachability'

const MOST_TRIES = 4

/**
 * A part of the app that is loaded after the start, in one piece. Everything that is imported later and shares code
 * with other such parts must use this.
 */
export function later<Content>(load: () => Promise<Content>) {
  let arrived: Content | undefined

  async function bring(): Promise<Content> {
    await loadShared()
    return (arrived = await load())
  }

  async function arrive(): Promise<Content> {
    for (let tries = 1; ; tries++) {
      try {
        return await bring()
      } catch (error) {
        // A browser has to download it, which may break off more than once on a train. Without a network this waits for
        // one, and then reports a failure.
        if (tries === MOST_TRIES) throw error
        while ((await checkInternetConnection()) !== true) await new Promise(resolve => setTimeout(resolve, 1000))
      }
    }
  }
  /**
   * A component of this part. `Waiting` shows until it is loaded. Suspense would delay each component by 300 ms the
   * first time, even if all are loaded.
   */
  const component = (pick: (content: Content) => ComponentType<never>, Waiting?: ComponentType<never>) =>
    function Later(props: object) {
      const [content, setContent] = useState(arrived)
      useEffect(() => {
        if (content) return
        arrive().then(setContent, error =>
          // Thrown while drawing, so that the screen's error boundary handles it.
          setContent(() => {
            throw error
          }),
        )
      }, [content])
      const Shown = (content ? pick(content) : Waiting) as ComponentType<object> | undefined
      return Shown ? createElement(Shown, props) : null
    }
  return { arrive, component }
}
