/*
 * Lays out one feature as a picture with its title and description centred below. The app's
 * picture is the background and the feature's own covers it, so a missing address simply leaves
 * the background in sight. WhatsNewScreen shows it alone or as a page of its pager.
 */
import { StyleSheet, View } from 'react-native'

import { images } from '@/assets/images'
import { IImage, NetworkImage, POPIN_MAX_WIDTH, Spinner } from '@/components'
import { Text } from '@/components/legacy'
import type { News } from '@/services/release/appUpdate'
import { TransparentColor } from '@/theme'

/** One new feature. A picture of the app shows while the feature's own is loading, or if there is none. */
export function NewsPage({ title, desc, imgURL }: News) {
  return (
    <View style={styles.page}>
      <IImage source={images.whatsNewVisual.src} resizeMode="cover" style={styles.picture}>
        {imgURL ? (
          <NetworkImage
            uri={imgURL}
            backgroundColor={TransparentColor}
            placeholder={<Spinner size="large" style={StyleSheet.absoluteFill} />}
            style={StyleSheet.absoluteFill}
          />
        ) : null}
      </IImage>
      <View style={styles.texts}>
        <Text category="h3" style={styles.title}>
          {title}
        </Text>
        <Text category="p2" style={styles.text}>
          {desc}
        </Text>
      </View>
    </View>
  )
}

/**
 * The page width has to equal PAGE_WIDTH in WhatsNewScreen, which is the pager's scroll step, or
 * later pages would drift out of place. At 16 / 9, a picture 320 wide is 180 high.
 */
const styles = StyleSheet.create({
  page: { width: POPIN_MAX_WIDTH - 30, alignItems: 'center' },
  picture: { width: '100%', maxWidth: POPIN_MAX_WIDTH - 32, aspectRatio: 16 / 9, borderRadius: 12 },
  texts: { paddingTop: 16, gap: 8, alignItems: 'center' },
  title: { textAlign: 'center' },
  text: { textAlign: 'center' },
})
