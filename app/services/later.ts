import { type ComponentType, createElement, useEffect, useState } from 'react'

import { loadShared } from '@/platform/sharedScript'

import { checkInternetConnection } from './reachability'

/**
 * A part of the app that comes after its start, in one piece, and then stays. Whatever is imported later and shares code
 * of the app with other such parts comes by this.
 */
export function later<Content>(load: () => Promise<Content>) {
  let arrived: Content | undefined

  async function bring(): Promise<Content> {
    await loadShared()
    return (arrived = await load())
  }

  async function arrive(): Promise<Content> {
    try {
      return await bring()
    } catch {
      // A browser fetches it. Without a network it waits for one, and then tells what fails.
      while ((await checkInternetConnection()) !== true) await new Promise(resolve => setTimeout(resolve, 1000))
      return bring()
    }
  }
  /**
   * A component that comes with the others. Suspense would keep each one back for 300 ms the first time, even when all
   * are there. `Waiting` stands in for it until then.
   */
  const component = (pick: (content: Content) => ComponentType<never>, Waiting?: ComponentType<never>) =>
    function Later(props: object) {
      const [content, setContent] = useState(arrived)
      useEffect(() => {
        if (content) return
        arrive().then(setContent, error =>
          // As if the screen itself had failed.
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
