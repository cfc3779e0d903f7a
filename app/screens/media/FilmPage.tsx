/*
 * Shows a film or a 360° view, depending on media.isVideo, with a top bar and, where it fits, a
 * bottom bar. Both components observe the model, so they are drawn again when its data arrive. A
 * film goes through two stages: a still is shown while the player loads, and it is removed when
 * the player reports that it is ready or has failed.
 */
import { useNavigation } from '@react-navigation/core'
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { StyleSheet, useWindowDimensions } from 'react-native'
import { useSharedValue } from 'react-native-reanimated'

import { ListError, NetworkImage } from '@/components'
import type { MediaModel } from '@/models/feed/MediaModel'
import { isPhoneOnItsSide } from '@/navigation/orientation'
import { getSquareThumbnailURL, getThumbnailURL } from '@/services/pictures'
import { useAwaited } from '@/services/useAwaited'

import { MediaPageBottomBar } from './MediaPageBottomBar'
import { TopBar } from './TopBar'
import { useRoomActions } from './useRoomActions'
import { ThreeSixtyViewer } from './viewers/ThreeSixtyViewer'
import { VideoPlayer } from './viewers/VideoPlayer'
import { VideoFrame } from './viewers/VideoViewer'

/** The page of a film or a 360° view, which fills it. */
export const FilmPage = observer(function FilmPage({
  media,
  plannerMode,
}: {
  media: MediaModel
  plannerMode: boolean
}) {
  const { goBack } = useNavigation()
  const { width, height } = useWindowDimensions()
  // Worked out from the current window, so turning a phone on its side removes the bottom bar and
  // turning it back restores it.
  const hasRoom = !isPhoneOnItsSide({ width, height })
  // The bars expect progress values for scrolling and full screen. This page has neither, so one
  // value left at 0 serves for all of them.
  const still = useSharedValue(0)
  const { view3D, isOpening, startFromRoom } = useRoomActions(media, plannerMode)
  const { safeUrl, typeMediaID, frustumCells } = media.media
  // Until the media is known, the thumbnail of a 360° view is derived from its own URL instead of
  // the cover. The bottom bar needs frustumCells, and in planner mode it gets no action for the 3D
  // view.
  return (
    <>
      <TopBar
        projectID={media.projectID}
        mediaID={media.mediaID}
        mediaType={typeMediaID}
        goBack={goBack}
        scrollProgression={still}
        fullScreenProgressiveValue={still}
        pictureHeight={height}
        isLandscape={width > height}
        hasRoom={hasRoom}
        plannerMode={plannerMode}
      />
      {media.isVideo ? (
        <Film media={media} />
      ) : (
        <ThreeSixtyViewer
          mediaURL={safeUrl ?? ''}
          thumbnailURL={media.isKnown ? (media.coverLandscape ?? '') : getSquareThumbnailURL(safeUrl)}
        />
      )}
      {hasRoom && frustumCells.length > 0 && (
        <MediaPageBottomBar
          fullScreenProgressiveValue={still}
          onView3D={plannerMode ? undefined : view3D}
          isOpening={isOpening}
          onStartFromThisRoom={startFromRoom}
        />
      )}
    </>
  )
})

/** A still covers the film until its first picture shows. Touches pass through it to the film's own controls. */
const Film = observer(function Film({ media }: { media: MediaModel }) {
  // An error counts as having come too: otherwise the still would go on covering a player that has
  // stopped, and the waiting would not end.
  const [hasCome, setCome] = useState(false)
  const show = () => setCome(true)
  // The attempt is the key of the player, so a new number makes React drop the old player and
  // mount another, which loads from the start. The waiting begins with the first render and thus
  // includes the time until the media is known, before which there is no player.
  const { isOverdue, attempt, retry } = useAwaited(!hasCome)
  return (
    <VideoFrame>
      {media.isKnown && <VideoPlayer key={attempt} uri={media.media.safeUrl ?? ''} onReady={show} onError={show} />}
      {!hasCome && (
        <NetworkImage
          uri={getThumbnailURL(media.coverLandscape)}
          resizeMode="contain"
          backgroundColor="black"
          style={styles.still}
        />
      )}
      {isOverdue && <ListError retry={retry} style={StyleSheet.absoluteFill} />}
    </VideoFrame>
  )
})

const styles = StyleSheet.create({ still: { ...StyleSheet.absoluteFill, pointerEvents: 'none' } })
