import type { ReactNode } from 'react'
import type { StyleProp, ViewStyle } from 'react-native'
import { TabView } from 'react-native-tab-view'

export interface TabPagerProps<Route extends { key: string }> {
  routes: Route[]
  index: number
  onIndexChange: (index: number) => void
  renderScene: (scene: { route: Route }) => ReactNode
  /** Each scene is made when it is first shown; otherwise all are made right after the first. */
  lazy?: boolean
  renderLazyPlaceholder: () => ReactNode
  swipeEnabled: boolean
  tabBar: ReactNode
  /** The width until the pager is measured. */
  initialWidth: number
  style?: StyleProp<ViewStyle>
}

/** Scenes side by side under a bar of tabs. */
export function TabPager<Route extends { key: string }>({
  routes,
  index,
  tabBar,
  initialWidth,
  ...pager
}: TabPagerProps<Route>) {
  return (
    <TabView
      {...pager}
      navigationState={{ index, routes }}
      renderTabBar={() => tabBar}
      initialLayout={{ width: initialWidth }}
    />
  )
}
