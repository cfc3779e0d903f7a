/*
 * Puts the tab bar above a strip of swipeable pages and fills each page with its scene or a
 * placeholder. `shown` holds the keys of routes whose scenes may be made: the current one at once,
 * the others after the first render unless `lazy` is set.
 */
import { useEffect, useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { Pages } from './Pages'
import type { TabPagerProps } from './TabPager'

// The library's pager stops in a browser where the finger leaves it before it moves on, and reports the new page only
// when it has arrived.
export function TabPager<Route extends { key: string }>({
  routes,
  index,
  onIndexChange,
  renderScene,
  lazy = false,
  renderLazyPlaceholder,
  swipeEnabled,
  tabBar,
  initialWidth,
  style,
}: TabPagerProps<Route>) {
  const [width, setWidth] = useState(initialWidth)
  const [shown, setShown] = useState(new Set<string>())
  const current = routes[index]?.key
  // Set while rendering, so React renders again before the current page could appear with its
  // placeholder.
  if (current !== undefined && !shown.has(current)) setShown(new Set([...shown, current]))

  useEffect(() => {
    // Keeping the same set when it has every key leaves the state unchanged for a new but equal
    // `routes` array.
    if (!lazy)
      setShown(before => (routes.every(({ key }) => before.has(key)) ? before : new Set(routes.map(({ key }) => key))))
  }, [lazy, routes])

  return (
    <View style={[styles.pager, style]} onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}>
      {tabBar}
      <Pages
        count={routes.length}
        index={index}
        width={width}
        swipeEnabled={swipeEnabled}
        onIndexChange={onIndexChange}
        style={styles.scenes}
        renderPage={page => {
          const route = routes[page]
          if (!route) return null
          return shown.has(route.key) ? renderScene({ route }) : renderLazyPlaceholder()
        }}
      />
    </View>
  )
}

const styles = StyleSheet.create({
  pager: { flex: 1, overflow: 'hidden' },
  scenes: { flex: 1 },
})
