/*
 * Shows a project's pictures and films, or its 2D drawings, in tabs that each hold a grid. The
 * outer screen opens the project and waits for its media; Medias then fixes which items may
 * appear, sorts them into tabs and leaves the screen if none remain. A pressed card opens the
 * single view with the same mode.
 */
import { type NavigationProp, type RouteProp, useNavigation } from '@react-navigation/core'
import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import { FlatList } from 'react-native'

import {
  BottomNavBarPlaceholderFooter,
  FullScreenLoaderActivity,
  NavigationBar,
  NimoTabView,
  ScreenContainer,
  useChosenTab,
  useColumnsLayout,
} from '@/components'
import { translate } from '@/i18n/translate'
import type { ProjectMedia } from '@/models/projects/ProjectMedia'
import type { ProjectV2 } from '@/models/projects/ProjectModelV2'
import type { ProjectPageRoutes } from '@/navigation/projectRoutes'
import { Shimmer } from '@/screens/projects/Shimmer'
import { GlobalStyles, useThemedColors } from '@/theme'

import { MediaCard } from './MediaCard'
import { WhenLoaded } from './WhenLoaded'
import { mediaTabs } from './mediaTabs'
import { useOpenedProject } from './useOpenedProject'

type Params = ProjectPageRoutes['projectSortedMedias']

/** All pictures and films of a project by their kinds, or all its drawings. */
export const ProjectSortedMediasScreen = observer(function ProjectSortedMediasScreen({
  route: { params },
}: {
  route: RouteProp<ProjectPageRoutes, 'projectSortedMedias'>
}) {
  const navigation = useNavigation()
  const colors = useThemedColors()
  // The navigation bar stays usable while the project or its media load, since both placeholders
  // sit inside the container.
  const { project } = useOpenedProject(params.projectID)
  return (
    <ScreenContainer
      name="projectMediasSortedScreen"
      navBar={<NavigationBar title={translate('projectScreen.photos')} goBack={navigation.goBack} transparent />}
      style={{ backgroundColor: colors.backgroundPaperPanel }}
    >
      {project ? (
        <WhenLoaded project={project} contents="medias">
          <Medias project={project} mode={params.mode} />
        </WhenLoaded>
      ) : (
        <Shimmer />
      )}
    </ScreenContainer>
  )
})

const Medias = observer(function Medias({ project, mode }: { project: ProjectV2; mode: Params['mode'] }) {
  const navigation = useNavigation<NavigationProp<ProjectPageRoutes>>()
  // Read again on each render, so removals show up at once. Any mode other than 'plan2D' gives the
  // pictures and films.
  const present = mode === 'plan2D' ? project.filteredPlan2D : project.filteredMedias
  // New pictures would push the others about, so only those are listed that were there when the screen opened.
  const [listed] = useState(() => new Set(present.map(({ id }) => id)))
  // Opened with 1, 2 and 3, the list becomes 1 and 3 if 2 is deleted and 4 is added. The set is
  // filled once on mounting, so this component must not be mounted before the media are loaded, or
  // later arrivals stay hidden.
  const medias = present.filter(({ id }) => listed.has(id))
  const isEmpty = medias.length === 0
  // Covers a screen that opens empty and one whose last picture is deleted. Navigating belongs in
  // an effect, as it changes the state of other components, which React doesn't allow during a
  // render.
  useEffect(() => {
    if (isEmpty) navigation.goBack()
  }, [isEmpty, navigation])

  // Built from the filtered media, so the tabs follow deletions too. The optional access in
  // renderScene covers a selected index that has no tab.
  const tabs = mediaTabs(medias)
  const chosen = useChosenTab(tabs)
  return (
    <NimoTabView
      routes={tabs}
      {...chosen}
      lazy
      horizontalMargin={16}
      renderScene={({ route }) =>
        // Only the visible tab is drawn, as hundreds of pictures in the others would fill the memory.
        route.key === tabs[chosen.selectedIndex]?.key ? (
          <MediasGrid
            medias={route.medias}
            open={({ id: mediaID }) => navigation.navigate('projectMedias', { projectID: project.id, mediaID, mode })}
          />
        ) : (
          <FullScreenLoaderActivity />
        )
      }
      style={GlobalStyles.flex}
    />
  )
})

function MediasGrid({ medias, open }: { medias: readonly ProjectMedia[]; open: (media: ProjectMedia) => void }) {
  // The key is set on the list after the spread so that a new layout mounts a new list. FlatList
  // doesn't support a change of numColumns while it is mounted.
  const { key, cardStyle, flatlistProps } = useColumnsLayout(grid)
  // The thumbnail's height follows from this width: 320 wide gives 320 * 9 / 16 = 180 high. The
  // ratio has to match the aspectRatio in `grid`.
  const width = cardStyle.minWidth
  return (
    <FlatList
      {...flatlistProps}
      key={key}
      data={medias}
      keyExtractor={({ id }) => String(id)}
      renderItem={({ item, index }) => (
        <MediaCard
          testID={`projectMedia${index}BT`}
          media={item}
          thumbnail={item.thumbnail}
          size={[width, (width * 9) / 16]}
          open={open}
          style={cardStyle}
        />
      )}
      ListFooterComponent={BottomNavBarPlaceholderFooter}
    />
  )
}

/**
 * Kept outside the component so that the hook receives the same object on each render.
 */
const grid = { key: 'allProjectMediasGrid', aspectRatio: '16/9' }
