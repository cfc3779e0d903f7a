import type { tabBarPlace as phone } from './tabBar'

/** Before the screens, as a feed has hundreds of stops for the Tab key, and no end. */
export const tabBarPosition = 'top'
export const tabBarPlace: typeof phone = bottomInset => ({
  order: 1,
  paddingBottom: bottomInset,
  borderBottomWidth: 0,
})
