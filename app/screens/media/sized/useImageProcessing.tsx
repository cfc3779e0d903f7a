/*
 * Turns a failed load into something to draw over the picture. The caller hands onError to its
 * image and draws the overlay, which stays null until that image fails.
 */
import { useCallback, useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { images } from '@/assets/images'
import { IImage } from '@/components'
import { Text } from '@/components/legacy/Text'
import { translate } from '@/i18n/translate'
import { GlobalStyles } from '@/theme'

/** What to show in place of a picture that the services are still making. */
export function useImageProcessing(showFallback = false) {
  const [notYetRendered, setNotYetRendered] = useState(false)
  // Keeps the same identity between renders, so an image that gets it sees no changed prop.
  const onError = useCallback(() => setNotYetRendered(true), [])
  // After a failure, showFallback picks the drawing alone; without it the drawing carries a text.
  const overlay = notYetRendered ? showFallback ? <Drawing /> : <ImageProcessing /> : null
  return { notYetRendered, onError, overlay }
}

/**
 * Can also be used without the hook, by a caller that knows by other means that the picture or
 * film isn't ready.
 */
export const ImageProcessing = () => (
  <View style={styles.over}>
    <Drawing />
    <View style={styles.label}>
      <Text category="h3" style={styles.text}>
        {translate('mediasGallery.computing')}
      </Text>
    </View>
  </View>
)

const Drawing = () => (
  <IImage
    source={images.mediaPlaceHolder.src}
    resizeMode="cover"
    style={[StyleSheet.absoluteFill, GlobalStyles.full]}
  />
)

const styles = StyleSheet.create({
  over: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
  label: { paddingVertical: 4, paddingHorizontal: 8, borderRadius: 8, backgroundColor: 'rgba(0, 0, 0, 0.2)' },
  text: { color: 'white' },
})
