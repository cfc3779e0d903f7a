import {
  CommonActions,
  createNavigatorFactory,
  type ParamListBase,
  TabRouter,
  useNavigationBuilder,
} from '@react-navigation/native'
import type { ComponentType, ReactElement, ReactNode } from 'react'
import { useWindowDimensions } from 'react-native'

import { TabPager } from '@/platform/TabPager'

interface PagerProps<Name extends string> {
  id: string
  initialRouteName: Name
  /** "history": Back first returns through the screens that were seen. */
  backBehavior?: 'history'
  screenListeners?: { state: (event: { data: { state: { index: number } } }) => void }
  tabBar: (props: { selectedIndex: number; onPress: (index: number) => void }) => ReactElement
  swipeEnabled: boolean
  /** What a screen shows until it is opened for the first time. */
  renderLazyPlaceholder: () => ReactNode
  children: ReactNode
}

function PagerNavigator({ tabBar, swipeEnabled, renderLazyPlaceholder, ...tabs }: PagerProps<string>) {
  const { width } = useWindowDimensions()
  const { state, descriptors, navigation, render } = useNavigationBuilder(TabRouter, tabs)
  const show = (index: number) => {
    const route = state.routes[index]
    if (route) navigation.dispatch({ ...CommonActions.navigate(route.name, route.params), target: state.key })
  }
  return render(
    <TabPager
      routes={state.routes}
      index={state.index}
      onIndexChange={show}
      renderScene={({ route }) => descriptors[route.key]?.render()}
      lazy
      renderLazyPlaceholder={renderLazyPlaceholder}
      swipeEnabled={swipeEnabled}
      tabBar={tabBar({ selectedIndex: state.index, onPress: show })}
      initialWidth={width}
    />,
  )
}

/**
 * Screens below a bar of tabs, which also change by a swipe. The library's own navigator shows wrong pages after a
 * swipe in a browser.
 */
export const createTabPager = <Routes extends ParamListBase>() =>
  createNavigatorFactory(PagerNavigator)() as unknown as {
    Navigator: ComponentType<PagerProps<keyof Routes & string>>
    Screen: <Name extends keyof Routes & string>(
      props: { name: Name; initialParams?: Routes[Name] } & (
        { component: ComponentType<never> } | { children: () => ReactNode }
      ),
    ) => null
  }
