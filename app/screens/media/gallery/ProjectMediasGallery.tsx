/*
 * Fills one page of the gallery with either a viewer or a placeholder with a text. The state of
 * the media is checked first, so a viewer is mounted only for one that is neither still being made
 * nor failed. After that its type picks the viewer, with the plain image viewer for whatever is
 * neither film nor panorama.
 */
import { memo } from 'react'
import { StyleSheet, View } from 'react-native'

import { images } from '@/assets/images'
import { IImage, testProp, TText } from '@/components'
import { type TextKey, translate } from '@/i18n/translate'
import { isComing, MediaType, type ProjectMedia } from '@/models/projects/ProjectMedia'
import { GlobalStyles, WhiteColor } from '@/theme'

import { ImageViewer } from '../viewers/ImageViewer'
import { ThreeSixtyViewer } from '../viewers/ThreeSixtyViewer'
import { VideoViewer } from '../viewers/VideoViewer'

interface Props {
  /**
   * Counted from 0 and used only for the test id, so the first page is projectMedia0BT.
   */
  position: number
  media: ProjectMedia
}

/** One page of the gallery, with the viewer for its kind of media. */
export const ProjectMediasGallery = memo(function ProjectMediasGallery({ position, media }: Props) {
  return (
    <View {...testProp(`projectMedia${position}BT`)} style={styles.page}>
      {isComing(media) ? (
        <Unseen text="mediasGallery.computing" />
      ) : media.status === 'error' ? (
        <Unseen text="fallbackErrorJS.subtitle" />
      ) : (
        <Viewer media={media} />
      )}
    </View>
  )
})

function Viewer({ media: { id, typeMediaID, safeUrl, thumbnail } }: Pick<Props, 'media'>) {
  // A missing address becomes an empty string, as the viewers are handed a string in any case.
  const url = safeUrl ?? ''
  if (typeMediaID === MediaType.Video) return <VideoViewer uri={url} videoID={id} style={styles.inset} />
  if (typeMediaID === MediaType.ThreeSixty) return <ThreeSixtyViewer mediaURL={url} thumbnailURL={thumbnail ?? ''} />
  return (
    <View style={[GlobalStyles.flex, styles.inset]}>
      <ImageViewer uri={url} />
    </View>
  )
}

/**
 * The label is laid over the placeholder image, which fills the page behind it without taking part
 * in the layout.
 */
const Unseen = ({ text }: { text: TextKey }) => (
  <View style={styles.coming}>
    <IImage source={images.mediaPlaceHolder.src} resizeMode="contain" style={StyleSheet.absoluteFill} />
    <TText category="h3" color={WhiteColor} textAlign="center" style={styles.label}>
      {translate(text)}
    </TText>
  </View>
)

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: 'black' },
  // Leaves a thin black line between two pictures while the user swipes.
  inset: { paddingHorizontal: 1 },
  coming: { flex: 1, justifyContent: 'center' },
  label: { width: '100%', paddingVertical: 4, backgroundColor: 'rgba(0, 0, 0, 0.4)' },
})
