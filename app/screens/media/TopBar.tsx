import { memo, useState } from 'react'
import { StyleSheet } from 'react-native'
import Animated, { type SharedValue, useAnimatedReaction, useAnimatedStyle } from 'react-native-reanimated'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { scheduleOnRN } from 'react-native-worklets'

import { ContentTopBar, NimoAppIconButton, testProp } from '@/components'
import { useSolidBar } from '@/components/bars/useSolidBar'
import { translate } from '@/i18n/translate'
import { MediaType } from '@/models/projects/ProjectMedia'
import { shareMediaPage } from '@/services/share'
import { useThemedColors } from '@/theme'

interface Props {
  projectID: string
  mediaID: number
  mediaType: MediaType
  goBack: () => void
  /** Absent if the picture can't be added to a collection. */
  onBookmark?: () => void
  onToggleFullScreen?: (scrollToTop: boolean) => void
  scrollProgression: SharedValue<number>
  fullScreenProgressiveValue: SharedValue<number>
  /** Height of the picture, which lies below the bar at first. */
  pictureHeight: number
  isLandscape: boolean
  /** Whether there is room for more than the picture, as a phone on its side has none. */
  hasRoom: boolean
  plannerMode: boolean
}

/** From this distance on, the buttons that belong to the picture are hidden. */
const FAR = 500
/** Height of the bar, without the safe area. */
const HEIGHT = 65

/** The bar that floats over the page of a picture. */
export const TopBar = memo(function TopBar({
  projectID,
  mediaID,
  mediaType,
  goBack,
  onBookmark,
  onToggleFullScreen,
  scrollProgression,
  fullScreenProgressiveValue,
  pictureHeight,
  isLandscape,
  hasRoom,
  plannerMode,
}: Props) {
  const colors = useThemedColors()
  const isFullScreen = useIsFullScreen(fullScreenProgressiveValue)
  const nearTop = useAnimatedStyle(() => ({ display: scrollProgression.get() > FAR ? 'none' : 'flex' }))
  const { top } = useSafeAreaInsets()
  // The bar turns solid before the texts below the picture reach its buttons.
  const bar = useSolidBar(scrollProgression, pictureHeight - top - HEIGHT, colors)
  return (
    <ContentTopBar
      {...bar}
      stickyDesign
      leftComponent={
        hasRoom && (
          <NimoAppIconButton
            {...testProp('backBT', translate('common.back'))}
            icon="chevronLeft"
            colors={colors}
            onPress={goBack}
          />
        )
      }
      rightComponent={
        !plannerMode && (
          <Animated.View style={[styles.buttons, nearTop]}>
            {onBookmark && hasRoom && (
              <NimoAppIconButton
                {...testProp('addImageToCollectionBT', translate('addMediaToFavorites.title'))}
                icon="favorite"
                colors={colors}
                onPress={onBookmark}
              />
            )}
            <NimoAppIconButton
              {...testProp('shareImageBT', translate('discoverScreen.share'))}
              icon="share"
              colors={colors}
              onPress={() => void shareMediaPage(projectID, String(mediaID), mediaType === MediaType.ThreeSixty)}
            />
            {onToggleFullScreen && !isLandscape && (
              <NimoAppIconButton
                {...testProp('fullscreenBT', translate('spoken.fullScreen'))}
                aria-pressed={isFullScreen}
                icon={isFullScreen ? 'smallScreen' : 'fullScreen'}
                colors={colors}
                onPress={() => onToggleFullScreen(!isFullScreen)}
              />
            )}
          </Animated.View>
        )
      }
      style={[styles.bar, bar.style]}
    />
  )
})

function useIsFullScreen(progress: SharedValue<number>): boolean {
  const [isFullScreen, setFullScreen] = useState(() => progress.get() !== 0)
  useAnimatedReaction(
    () => progress.get() >= 0.5,
    (isNow, before) => {
      if (before !== null && isNow !== before) scheduleOnRN(setFullScreen, isNow)
    },
  )
  return isFullScreen
}

const styles = StyleSheet.create({
  bar: { paddingBottom: 5 },
  buttons: { flexDirection: 'row' },
})
