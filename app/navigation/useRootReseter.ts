import { useCallback } from 'react'

import { container, type TabName } from './routes'

type Reset = {
  /** Closes every screen above the tabs. */
  removeModals?: boolean
  /** Brings these tabs back to their first screen. */
  tabsToReset?: TabName[]
  selectedTab?: TabName
}
type Route = { name: string; key?: string; state?: { index?: number; routes: Route[] } }

/** Rearranges the whole navigation in one step, so that no screen in between is shown. */
export function useRootReseter(): (wanted: Reset) => void {
  return useCallback(wanted => {
    const state = container.isReady() ? container.getRootState() : undefined
    const next = state && afterReset(state, wanted)
    if (next) container.reset(next)
  }, [])
}

/** The root state after the reset; undefined when the tabs have never been shown. */
export function afterReset(
  state: { index?: number; routes: Route[] },
  { removeModals, tabsToReset = [], selectedTab }: Reset,
) {
  const root = removeModals ? { ...state, index: 0, routes: state.routes.slice(0, 1) } : state
  const stack = root.routes.find(({ name }) => name === 'mainTabsStack')
  const main = stack?.state?.routes.find(({ name }) => name === 'main')
  const tabs = main?.state
  if (!stack || !main || !tabs) return undefined

  const routes = tabs.routes.map(tab =>
    tabsToReset.includes(tab.name as TabName) && (tab.state?.routes.length ?? 0) > 1
      ? { name: tab.name, key: tab.key }
      : tab,
  )
  const selected = selectedTab ? routes.findIndex(({ name }) => name === selectedTab) : -1
  const inner = { ...tabs, routes, ...(selected >= 0 && { index: selected }) }
  return replaced(root, stack, {
    ...stack,
    state: replaced(stack.state ?? { routes: [] }, main, { ...main, state: inner }),
  })
}

const replaced = <State extends { routes: Route[] }>(state: State, old: Route, next: Route): State => ({
  ...state,
  routes: state.routes.map(route => (route === old ? next : route)),
})
