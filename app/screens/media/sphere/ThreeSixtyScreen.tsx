/*
 * Fills the screen with a 360° picture and lays a back button over it. The same goBack serves the
 * button and the page's failure message. While the screen is mounted, the swipe for going back is
 * off on the navigator around it, and leaving the screen lifts that again.
 */
import { type NavigationProp, type ParamListBase, type RouteProp, useNavigation } from '@react-navigation/core'
import { useEffect } from 'react'

import { NimoAppIconButton, SafeContainer, ScreenContainer, testProp } from '@/components'
import { translate } from '@/i18n/translate'
import type { ProjectPageRoutes } from '@/navigation/projectRoutes'
import { useThemedColors } from '@/theme'

import { PhotoSphereWebView } from './PhotoSphereWebView'

/** A 360° picture, on the whole screen. */
export function ThreeSixtyScreen({ route: { params } }: { route: RouteProp<ProjectPageRoutes, 'threeSixtyScreen'> }) {
  const navigation = useNavigation<NavigationProp<ParamListBase>>()
  const colors = useThemedColors()
  useOuterStay(navigation)
  return (
    <ScreenContainer name="roomDetailsScreen" edges={NO_EDGES}>
      <PhotoSphereWebView mediaURL={params.mediaURL} goBack={navigation.goBack} />
      <SafeContainer edges={EDGES} style={{ position: 'absolute', margin: 8 }}>
        <NimoAppIconButton
          {...testProp('goBackBT', translate('common.back'))}
          icon="chevronLeft"
          colors={colors}
          onPress={navigation.goBack}
        />
      </SafeContainer>
    </ScreenContainer>
  )
}

/**
 * Switches off the gesture for going back on the navigator around this screen, as a swipe to the right turns the view.
 */
function useOuterStay(navigation: NavigationProp<ParamListBase>) {
  useEffect(() => {
    // The options go to the screen that holds this navigator. It is undefined when no navigator
    // lies around this one, and then nothing is changed.
    const outer = navigation.getParent()
    outer?.setOptions({ gestureEnabled: false })
    // undefined rather than true, so that this screen stops asking for either value instead of
    // forcing the gesture on.
    return () => outer?.setOptions({ gestureEnabled: undefined })
  }, [navigation])
}

/**
 * The picture runs under the notch and the system's bars; only the button keeps clear of them,
 * through its own container.
 */
const NO_EDGES: [] = []
const EDGES = ['top', 'left', 'right'] as const
