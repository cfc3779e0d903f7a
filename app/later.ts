import { type ComponentType, createElement, useEffect, useState } from 'react'

import type { LaterScreens } from '@/navigation/routes'
import type { plannerScreens } from '@/planner/plannerScreens'
import { whenIdle } from '@/platform/idle'
import { checkInternetConnection } from '@/services/reachability'

/** A part of the app that comes after its start, in one piece, and then stays. */
function later<Content>(load: () => Promise<Content>) {
  let arrived: Content | undefined

  async function arrive(): Promise<Content> {
    try {
      return (arrived = await load())
    } catch {
      // A browser fetches it. Without a network it waits for one, and then tells what fails.
      while ((await checkInternetConnection()) !== true) await new Promise(resolve => setTimeout(resolve, 1000))
      return (arrived = await load())
    }
  }
  /**
   * A component that comes with the others. Suspense would keep each one back for 300 ms the first time, even when all
   * are there.
   */
  const component = (pick: (content: Content) => ComponentType<never>) =>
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
      return content ? createElement(pick(content) as ComponentType<object>, props) : null
    }
  return { arrive, component }
}

type PlannerRoute = keyof typeof plannerScreens.app
const plannerRoutes: Record<PlannerRoute, true> = {
  plannerContext: true,
  plannerContextForVisit: true,
  createProjectFrom: true,
  createRoom: true,
  uploadFloorPlan: true,
  uploadFloorPlanOptions: true,
}
const isOfPlanner = (route: keyof LaterScreens): route is PlannerRoute => route in plannerRoutes

const planner = later(() => import('./planner/plannerScreens'))
const tabs = later(async () => {
  const screens = await import('./laterScreens')
  // Whoever opens a plan shouldn't have to wait for its controls. What fails here, its screen tells.
  whenIdle(() => planner.arrive().catch(() => {}))
  return screens
})

export const laterScreen = (route: keyof LaterScreens) =>
  isOfPlanner(route)
    ? planner.component(({ plannerScreens }) => plannerScreens.app[route])
    : tabs.component(({ screens }) => screens[route])
/** What the app asks by itself can wait until the screens are there. */
export const Checkers = tabs.component(all => all.Checkers)
