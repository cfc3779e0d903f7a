/*
 * Shows upload progress as a cover over TavioScreen until the step is 'edition'. The page has no
 * address before isUploaded is true, so the editor can't load ahead of its media. Each other step
 * needs a text under `tavio.steps`, as its name is part of the key.
 */
import { type RouteProp, useNavigation } from '@react-navigation/core'
import { useRef } from 'react'
import { StyleSheet } from 'react-native'
import Animated, { FadeOut } from 'react-native-reanimated'

import { useKeyfoldService } from '@/account/useKeyfoldService'
import { FullScreenProgressBar, type ProgressBarHandle } from '@/components'
import { translate } from '@/i18n/translate'
import type { PostToWrite } from '@/navigation/projectRoutes'

import { TavioScreen } from './TavioScreen'
import { usePostCreation } from './usePostCreation'

/** Publishes a project or one of its medias: the editor opens with the media in it. */
export function TavioCreatePostScreen({ route: { params } }: { route: RouteProp<{ createPost: PostToWrite }> }) {
  const { goBack } = useNavigation()
  const keyfold = useKeyfoldService()
  // Null while the progress bar isn't mounted, in which case the optional call below drops the
  // reported share.
  const bar = useRef<ProgressBarHandle>(null)
  const { step, isUploaded, ...handlers } = usePostCreation(params, share => bar.current?.setProgression(share))
  return (
    <TavioScreen
      uri={isUploaded ? keyfold.getTavioAddinURL() : null}
      goBack={goBack}
      cover={
        step !== 'edition' && (
          <Animated.View exiting={FadeOut} style={StyleSheet.absoluteFill}>
            <FullScreenProgressBar progressBarRef={bar} text={translate(`tavio.steps.${step}`)} />
          </Animated.View>
        )
      }
      {...handlers}
    />
  )
}
