import { type NavigationProp, type ParamListBase, useNavigation } from '@react-navigation/core'
import { useEffect } from 'react'
import { Dimensions, type GestureResponderEvent } from 'react-native'
import type { SharedValue } from 'react-native-reanimated'

import { flyPicture, type Place, placeOf } from '@/components/pictures/FlyingPicture'
import type { MediaForFeedModel } from '@/models/feed/MediaForFeedModel'
import type { MediaModel } from '@/models/feed/MediaModel'
import { isTablet } from '@/navigation/orientation'
import { useLiveRef } from '@/services/useLiveRef'

import { pictureSizes, type Size } from './pictureSizes'

/** The tiles of a feed from which pages were opened, by the ids of their pictures. */
const opened = new Map<number, { uri: string; tile: Place; windowWidth: number }>()

/** Lets the picture of a pressed tile fly to its place on the new page. */
export function flyToPage(press: GestureResponderEvent, { media, cover: uri }: MediaForFeedModel): void {
  placeOf(press, tile => {
    const window = Dimensions.get('window')
    opened.set(media.id, { uri, tile, windowWidth: window.width })
    const { seen } = pictureSizes(window, undefined, isTablet)
    flyPicture({ uri, from: tile, to: { x: 0, y: 0, width: window.width, height: seen } })
  })
}

/** On the way back, lets the picture fly from the page into its tile, if that is still in sight. */
export function useFlightBack(
  { mediaID, resolution }: MediaModel,
  page: Size | undefined,
  scrollY: SharedValue<number>,
  fullScreen: SharedValue<number>,
): void {
  const navigation = useNavigation<NavigationProp<ParamListBase>>()
  const shown = useLiveRef({ resolution, page })
  useEffect(() => {
    const unsubscribe = navigation.addListener('beforeRemove', ({ data: { action } }) => {
      const from = opened.get(mediaID)
      const { page, resolution } = shown.current
      // No flight when the page is swiped away, as the picture then moves with the finger.
      if (action.type !== 'GO_BACK' || !from || !page || page.width !== from.windowWidth) return
      const { seen, full } = pictureSizes(page, resolution, isTablet)
      const height = fullScreen.get() ? full.height : seen
      const y = -Math.max(0, scrollY.get())
      if (y + height > 0) flyPicture({ uri: from.uri, from: { x: 0, y, width: page.width, height }, to: from.tile })
    })
    return () => {
      unsubscribe()
      opened.delete(mediaID)
    }
  }, [navigation, mediaID, shown, scrollY, fullScreen])
}
