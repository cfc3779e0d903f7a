import type { RouteProp } from '@react-navigation/core'
import { memo } from 'react'
import { StyleSheet, View } from 'react-native'

import { images } from '@/assets/images'
import { IImage, testProp, TText } from '@/components'
import { translate } from '@/i18n/translate'
import { isComing, MediaType, type ProjectMedia } from '@/models/projects/ProjectMedia'
import { GlobalStyles, WhiteColor } from '@/theme'

import { ImageViewer } from '../viewers/ImageViewer'
import { ThreeSixtyViewer } from '../viewers/ThreeSixtyViewer'
import { VideoViewer } from '../viewers/VideoViewer'

export interface GalleryPage {
  position: number
  mediaID: number
  type: MediaType
  status: ProjectMedia['status']
  url: string
  thumbnailURL: string
}

/** One page of the gallery, with the viewer for its kind of media. */
export const ProjectMediasGallery = memo(function ProjectMediasGallery({
  route: { params },
}: {
  route: RouteProp<Record<string, GalleryPage>, string>
}) {
  return (
    <View {...testProp(`projectMedia${params.position}BT`)} style={styles.page}>
      {isComing(params) ? <Coming /> : <Viewer {...params} />}
    </View>
  )
})

function Viewer({ type, url, mediaID, thumbnailURL }: GalleryPage) {
  if (type === MediaType.Video) return <VideoViewer uri={url} videoID={mediaID} style={styles.inset} />
  if (type === MediaType.ThreeSixty) return <ThreeSixtyViewer mediaURL={url} thumbnailURL={thumbnailURL} />
  return (
    <View style={[GlobalStyles.flex, styles.inset]}>
      <ImageViewer uri={url} />
    </View>
  )
}

const Coming = () => (
  <View style={styles.coming}>
    <IImage source={images.mediaPlaceHolder.src} resizeMode="contain" style={StyleSheet.absoluteFill} />
    <TText category="h3" color={WhiteColor} textAlign="center" style={styles.label}>
      {translate('mediasGallery.computing')}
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
