/*
 * Decides what the page of an opened media shows. Without a connection it shows a network error,
 * and while nothing but an id is known a loader, both under a bar with a back button. After that,
 * films and 360° views go to one page and pictures to another, each told whether it was opened
 * from the planner.
 */
import { type RouteProp, useFocusEffect, useNavigation } from '@react-navigation/core'
import { observer } from 'mobx-react-lite'
import { View } from 'react-native'

import { ContentTopBar, FullScreenLoaderActivity, NetworkError, NimoAppIconButton, testProp } from '@/components'
import { translate } from '@/i18n/translate'
import type { CatalogRoutes } from '@/navigation/catalogRoutes'
import { letTurn } from '@/navigation/orientation'
import type { RootRoutes } from '@/navigation/routes'
import { useIsConnected } from '@/services/reachability'
import { GlobalStyles, useThemedColors } from '@/theme'

import { FilmPage } from './FilmPage'
import { PicturePage } from './PicturePage'
import type { MediaRoute } from './mediaEntry'
import { useOpenedMedia } from './useOpenedMedia'

type Props = { route: RouteProp<RootRoutes & CatalogRoutes, MediaRoute> }

/** The page of a picture, film or 360° view that somebody has published. */
export const MediaDetailsScreen = observer(function MediaDetailsScreen({ route }: Props) {
  const colors = useThemedColors()
  const { goBack } = useNavigation()
  const media = useOpenedMedia(route)
  // The effect runs again whenever the function passed here changes. An imported function stays
  // the same, so it needs no `useCallback`.
  useFocusEffect(letTurn)
  // Only a definite false counts as offline; while the connection's state is undetermined, the
  // page goes on as usual.
  const isOffline = useIsConnected() === false
  const plannerMode = route.name === 'mediaDetailsForAddition'
  // A link only has the media's id: until the server answers, it may be a picture or a film.
  const isOnlyNamed = !media || (!media.isKnown && !media.media.url)
  return (
    <View
      {...testProp('mediaDetailsScreen')}
      style={[GlobalStyles.flex, { backgroundColor: colors.backgroundPaperPanel }]}
    >
      {isOffline || isOnlyNamed ? (
        <>
          <ContentTopBar
            stickyDesign
            leftComponent={
              <NimoAppIconButton
                {...testProp('backBT', translate('common.back'))}
                icon="chevronLeft"
                colors={colors}
                onPress={goBack}
              />
            }
          />
          {isOffline ? <NetworkError /> : <FullScreenLoaderActivity />}
        </>
      ) : media.isVideo || media.is360 ? (
        <FilmPage media={media} plannerMode={plannerMode} />
      ) : (
        <PicturePage media={media} plannerMode={plannerMode} isReplace={route.params?.isReplace} />
      )}
    </View>
  )
})
