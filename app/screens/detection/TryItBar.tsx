/*
 * Slides in a bar with a button for the camera and one for the gallery, and reports a press as the
 * name of the source. It picks nothing itself: the owner passes pick and decides what follows.
 */
import { StyleSheet, View } from 'react-native'
import Animated, { FadeInDown } from 'react-native-reanimated'

import { BottomBar, NimoButton, testProp } from '@/components'
import { Text } from '@/components/legacy'
import { translate } from '@/i18n/translate'
import { useThemedColors } from '@/theme'

/** Invites to search with a picture of one's own. */
export function TryItBar({ pick }: { pick: (source: 'openCamera' | 'openPicker') => void }) {
  const colors = useThemedColors()
  // The entering animation runs when this view mounts, so the owner makes the bar appear by
  // rendering it and needs no further flag. The outer view does the placing, which is why
  // BottomBar gets absolute as false.
  return (
    <Animated.View entering={FadeInDown} style={styles.bar}>
      <BottomBar
        absolute={false}
        style={{ backgroundColor: colors.backgroundSelector }}
        leftComponent={
          <>
            <Text category="h3" style={styles.title}>
              {translate('furnitureDetection.explainer.tryit')}
            </Text>
            <View style={styles.buttons}>
              <NimoButton
                {...testProp('takePhotoBT', translate('furnitureDetection.bottomSheet.cameraButton'))}
                title={translate('furnitureDetection.bottomSheet.cameraButton')}
                variant="outlined"
                headIcon="photo"
                flex
                colors={colors}
                onPress={() => pick('openCamera')}
              />
              <NimoButton
                {...testProp('openGalleryBT', translate('furnitureDetection.bottomSheet.galleryButton'))}
                title={translate('furnitureDetection.bottomSheet.galleryButton')}
                headIcon="media"
                flex
                colors={colors}
                onPress={() => pick('openPicker')}
              />
            </View>
          </>
        }
      />
    </Animated.View>
  )
}

/**
 * The bar lies over the lower edge of its parent and takes no room in the layout, so the content
 * behind it doesn't shift when it appears.
 */
const styles = StyleSheet.create({
  bar: { position: 'absolute', left: 0, right: 0, bottom: 0 },
  title: { textAlign: 'center' },
  buttons: { flexDirection: 'row', justifyContent: 'center', gap: 10, marginTop: 10 },
})
