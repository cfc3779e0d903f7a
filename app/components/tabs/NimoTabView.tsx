import { useEffect, type ReactNode } from 'react'
import { useWindowDimensions, View, type StyleProp, type ViewStyle } from 'react-native'

import { KeptClear } from '@/components/banners/KeptClear'
import { FullScreenLoaderActivity } from '@/components/frames/FullScreenLoaderActivity'
import { TabPager } from '@/platform/TabPager'
import { TransparentColor, useThemedColors } from '@/theme'

import { NimoTabs, type NimoTabsProps, type TabItem } from './NimoTabs'

type TabBarLook = Pick<
  NimoTabsProps,
  'horizontalMargin' | 'isScrollable' | 'activeBGColor' | 'inactiveBGColor' | 'backgroundColor' | 'fullWidthIndicator'
>

export interface NimoTabViewProps<Route extends TabItem> extends TabBarLook {
  routes: Route[]
  selectedIndex: number
  /** Called when the user picks a tab or swipes to another scene, or when the selected one is gone. */
  onIndexChange: (index: number) => void
  renderScene: (scene: { route: Route }) => ReactNode
  /** Makes a scene when it is first shown. */
  lazy?: boolean
  renderLazyPlaceholder?: () => ReactNode
  useDefaultLazyPlaceholder?: boolean
  lockTabChange?: boolean
  swipeEnabled?: boolean
  style?: StyleProp<ViewStyle>
}

/** Scenes that are changed by a swipe or by the tabs above them; a single scene has neither. */
export function NimoTabView<Route extends TabItem>({
  routes,
  selectedIndex,
  onIndexChange,
  renderScene,
  lazy,
  renderLazyPlaceholder,
  useDefaultLazyPlaceholder = true,
  lockTabChange = false,
  swipeEnabled = !lockTabChange,
  activeBGColor = TransparentColor,
  style,
  ...tabs
}: NimoTabViewProps<Route>) {
  const colors = useThemedColors()
  const { width } = useWindowDimensions()

  // Routes can go while the last one is shown: the pager never gets a page that doesn't exist.
  const last = Math.max(routes.length - 1, 0)
  const index = Math.min(selectedIndex, last)
  useEffect(() => {
    if (routes.length && selectedIndex > last) onIndexChange(last)
  }, [routes.length, selectedIndex, last, onIndexChange])

  return (
    <TabPager
      routes={routes}
      index={index}
      onIndexChange={onIndexChange}
      renderScene={renderScene}
      lazy={lazy}
      renderLazyPlaceholder={renderLazyPlaceholder ?? (() => useDefaultLazyPlaceholder && <FullScreenLoaderActivity />)}
      swipeEnabled={swipeEnabled && routes.length > 1}
      initialWidth={width}
      style={style}
      tabBar={
        routes.length > 1 && (
          <View>
            <NimoTabs
              {...tabs}
              items={routes.map(({ key, title, pastille, disabled, testID = `${key}Tab` }) => ({
                key,
                title,
                pastille,
                disabled,
                testID,
              }))}
              selectedIndex={index}
              onPress={lockTabChange ? nothing : onIndexChange}
              colors={colors}
              activeBGColor={activeBGColor}
              listenToIndexChange
            />
            <KeptClear />
          </View>
        )
      }
    />
  )
}

const nothing = () => {}
