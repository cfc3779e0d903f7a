/*
 * Puts two project lists side by side in a pager, with a tab bar that carries the number of
 * projects in each. Both the pager and the bar read the counts from the same store and redraw when
 * these change. A count is null until it is known, and the code treats that differently from 0:
 * the bar is hidden only when both are known to be 0.
 */
import { observer } from 'mobx-react-lite'
import { useRef } from 'react'
import { View } from 'react-native'

import { NimoTabs } from '@/components'
import { KeptClear } from '@/components/banners/KeptClear'
import { translate } from '@/i18n/translate'
import { useProjectsStoreV2 } from '@/models/projects/ProjectsStoreV2'
import { createTabPager } from '@/navigation/createTabPager'
import type { ProjectsRoutes } from '@/navigation/routes'
import { TransparentColor, useThemedColors } from '@/theme'

import { Shimmer } from './Shimmer'
import { UserProjectsListScreen } from './UserProjectsListScreen'
import { UserSharedProjectsListScreen } from './UserSharedProjectsListScreen'

/**
 * Made once, outside the component: a new navigator on each render would be a new component type,
 * and React would throw away the pages and their state.
 */
const { Navigator, Screen } = createTabPager<ProjectsRoutes>()

/** Tabs for the user's own projects and for the shared ones. */
export const ProjectTabs = observer(function ProjectTabs() {
  // Swiping stays off until this is known to be above 0, so a user can't swipe to an empty list.
  // The tab itself is disabled only at a known 0.
  const { userSharedProjectsCount } = useProjectsStoreV2()
  return (
    <Navigator
      id="ProjectsListTabNavigator"
      initialRouteName="userProjectsList"
      tabBar={props => <Tabs {...props} />}
      swipeEnabled={(userSharedProjectsCount ?? 0) > 0}
      renderLazyPlaceholder={() => <Shimmer />}
    >
      <Screen name="userProjectsList" component={UserProjectsListScreen} />
      <Screen name="userSharedProjects" component={UserSharedProjectsListScreen} />
    </Navigator>
  )
})

/** There are no tabs until there is a project. */
const Tabs = observer(function Tabs({
  selectedIndex,
  onPress,
}: {
  selectedIndex: number
  onPress: (index: number) => void
}) {
  const colors = useThemedColors()
  const { userProjectsCount, userSharedProjectsCount } = useProjectsStoreV2()
  // Both badges are worked out before the early exit below, since each call uses a hook. It also
  // lets them remember earlier projects while the bar is hidden.
  const badges = [useBadge(userProjectsCount), useBadge(userSharedProjectsCount)]
  if (userProjectsCount === 0 && userSharedProjectsCount === 0) return null
  return (
    <View>
      <NimoTabs
        items={[
          {
            key: 'userProjectsList',
            testID: 'userProjectsListTab',
            title: translate('project.list.myProjects'),
            pastille: badges[0],
          },
          {
            key: 'userSharedProjects',
            testID: 'userSharedProjectsTab',
            title: translate('project.list.sharedWithMe'),
            pastille: badges[1],
            disabled: userSharedProjectsCount === 0,
          },
        ]}
        selectedIndex={selectedIndex}
        onPress={onPress}
        isScrollable={false}
        horizontalMargin={SIDE}
        fullWidthIndicator={false}
        activeBGColor={TransparentColor}
        listenToIndexChange
        colors={colors}
        style={{ flexDirection: 'row', paddingTop: SIDE }}
      />
      <KeptClear />
    </View>
  )
})

/** The badge: "0" for users who never had a project, none for those who have just deleted their last one. */
function useBadge(count: number | null): string | undefined {
  // A ref, because remembering this needs no redraw of its own. It lasts as long as the tab bar is
  // mounted and then starts again.
  const hadSome = useRef(false)
  if (count) hadSome.current = true
  // Counts of null, 0 and 3 give no badge, "0" and "3"; if the count then falls back to 0, there
  // is none.
  return count === null || (count === 0 && hadSome.current) ? undefined : String(count)
}

/**
 * Space at the sides of the tabs and above them.
 */
const SIDE = 20
