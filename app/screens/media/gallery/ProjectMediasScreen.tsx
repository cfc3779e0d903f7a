/*
 * Shows the medias of a project as pages to swipe through, with the bar floating above them. The
 * list comes from useGalleryMedias, and a shimmer stands in until it arrives. The pager reports
 * the page in front through setIndex, and the bar reads its media from that index. Viewers can
 * hide the bar through TopBarContext. Closing passes through useUprightLeave, which may delay it
 * until a phone has turned.
 */
import { type NavigationProp, type RouteProp, useNavigation } from '@react-navigation/core'
import { observer } from 'mobx-react-lite'
import { useEffect, useMemo, useState } from 'react'
import { StyleSheet, useWindowDimensions, View } from 'react-native'

import { Placeholder } from '@/components'
import type { ProjectMedia } from '@/models/projects/ProjectMedia'
import { createTabPager } from '@/navigation/createTabPager'
import { isTablet } from '@/navigation/orientation'
import type { ProjectMedias } from '@/navigation/projectRoutes'
import type { RootRoutes } from '@/navigation/routes'
import { leaveFor } from '@/plannerHost/overPlanner'
import { orientation } from '@/platform/orientation'
import { handleError } from '@/services/api/handleError'
import { useLiveRef } from '@/services/useLiveRef'
import { DarkTheme, GlobalStyles } from '@/theme'

import { GalleryBar } from './GalleryBar'
import { ProjectMediasGallery } from './ProjectMediasGallery'
import { useGalleryMedias } from './useGalleryMedias'
import { useTurnedPictures } from './useTurnedPictures'
import { TopBarContext } from '../viewers/ManipViewer'

/**
 * The pages are named by media ids, which are known only at run time, so the routes can't be typed
 * one by one.
 */
const { Navigator, Screen } = createTabPager<Record<string, undefined>>()

interface Props {
  /** A push message about a new picture opens the gallery outside its project's page. */
  route: RouteProp<{ projectMedias: ProjectMedias; projectNotifRenderMedia: ProjectMedias }>
}

/** The medias of a project, one a page. */
export const ProjectMediasScreen = observer(function ProjectMediasScreen({ route: { name, params } }: Props) {
  const navigation = useNavigation<NavigationProp<RootRoutes>>()
  const { projectID, mediaID } = params
  // Only the gallery opened from the project's page has that page to go back to. From a push
  // message, leaving opens the project by its link.
  const leave = () => (name === 'projectMedias' ? navigation.goBack() : leaveFor(`rvl://en/project/${projectID}`))
  const goBack = useUprightLeave(leave)
  const medias = useGalleryMedias(params, message => handleError({ message, onPress: leave }))
  const [index, setIndex] = useState<number>()
  const [topBarVisible, setTopBarVisible] = useState(true)
  // Renewed only when the visibility changes, so that swiping, which sets the index, doesn't
  // render the users of the context again.
  const bar = useMemo(() => ({ topBarVisible, setTopBarVisible }), [topBarVisible])

  useTurnedPictures()
  if (!medias) return <Shimmer />
  return (
    <TopBarContext value={bar}>
      <View style={styles.screen}>
        <MediaPages medias={medias} first={mediaID} onIndexChange={setIndex} />
        {topBarVisible && <GalleryBar projectID={projectID} medias={medias} index={index} goBack={goBack} />}
      </View>
    </TopBarContext>
  )
})

interface PagesProps {
  medias: readonly ProjectMedia[]
  first: string | number
  onIndexChange: (index: number) => void
}

function MediaPages({ medias, first, onIndexChange }: PagesProps) {
  // The id may come as text, so '456' is made a number before it is compared. An unknown id, or a
  // text that gives NaN, matches nothing and opens the first media.
  const wanted = medias.find(({ id }) => id === Number(first)) ?? medias[0]
  const listeners = useMemo(
    () => ({ state: ({ data }: { data: { state: { index: number } } }) => onIndexChange(data.state.index) }),
    [onIndexChange],
  )
  return (
    <Navigator
      id="MediasListTabNavigator"
      initialRouteName={String(wanted?.id)}
      backBehavior="history"
      screenListeners={listeners}
      swipeEnabled
      tabBar={noTabs}
      renderLazyPlaceholder={() => <Shimmer />}
    >
      {medias.map((media, position) => (
        <Screen key={`key-${media.id}`} name={String(media.id)}>
          {() => <ProjectMediasGallery position={position} media={media} />}
        </Screen>
      ))}
    </Navigator>
  )
}

/** Turns a phone upright before the gallery closes, as the screens below are upright. */
function useUprightLeave(leave: () => void): () => void {
  const { width, height } = useWindowDimensions()
  const canLeave = height > width || isTablet
  const [isLeaving, setLeaving] = useState(false)
  // leave is a new function in every render. As a dependency it would run the effect, and so
  // leave, again with each render while the gallery closes.
  const latest = useLiveRef(leave)
  // The promise that sets isLeaving and the new window size arrive independently, so both are
  // awaited. A window of 844 by 390 holds the gallery open until it measures 390 by 844.
  useEffect(() => {
    if (isLeaving && canLeave) latest.current()
  }, [isLeaving, canLeave, latest])
  return () => {
    if (canLeave) return leave()
    // If the turn is refused, no new size will come, and waiting for it would keep the user in the
    // gallery. It then closes on its side.
    void orientation.portrait().then(obeys => (obeys ? setLeaving(true) : latest.current()))
  }
}

const { placeholder1, placeholder2 } = DarkTheme.colors
const SHIMMER = [placeholder1, placeholder2, placeholder1] as const
const Shimmer = () => <Placeholder colors={SHIMMER} reverse style={GlobalStyles.flex} />
const noTabs = () => <></>

const styles = StyleSheet.create({ screen: { flex: 1, backgroundColor: 'black' } })
