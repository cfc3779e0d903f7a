/*
 * Shows two fixed sample images in a comparator, each with a label along its bottom edge: the
 * photograph on the left, the planner's view on the right. Nothing here depends on the current
 * order, and no choice is made or passed on. The button goes back to the previous screen.
 */
import type { NavigationProp } from '@react-navigation/core'
import { StyleSheet, useWindowDimensions, View } from 'react-native'

import { images } from '@/assets/images'
import { BeforeAfterComparator, NimoButton, testProp, TText } from '@/components'
import { translate } from '@/i18n/translate'
import { MainColor, useThemedColors } from '@/theme'

import type { OrderRoutes } from '../orderRoutes'

/**
 * Margin on each side, taken off the window's width before the comparator's limit is worked out. A
 * width of 400 gives (400 - 20) / 0.4 = 950, and from 460 upwards the limit stays at 1100.
 */
const SIDE = 10

/** The same room as the planner shows it and as it is photographed. */
export function MediaTypeComparator({ navigation }: { navigation: NavigationProp<OrderRoutes> }) {
  const colors = useThemedColors()
  const { width } = useWindowDimensions()
  return (
    <View style={[styles.screen, { backgroundColor: colors.backgroundPaperPanel }]}>
      <BeforeAfterComparator
        maxWidth={Math.min(1100, (width - 2 * SIDE) / 0.4)}
        leftImage={images.userProductInFull.src}
        leftChildren={
          <View style={[styles.band, { backgroundColor: MainColor }]}>
            <TText color="white" numberOfLines={1} ellipsizeMode="head" textAlign="right" style={styles.label}>
              {translate('studio.choices.renderHQ')}
            </TText>
          </View>
        }
        rightImage={images.studioScreenshot.src}
        rightChildren={
          <View style={[styles.band, { backgroundColor: 'white' }]}>
            <TText color={MainColor} numberOfLines={1} textAlign="left" style={styles.label}>
              {translate('studio.choices.screenshot')}
            </TText>
          </View>
        }
      />
      <NimoButton
        {...testProp('comparatorBackBT')}
        title={translate('studio.success.button')}
        variant="text"
        colors={colors}
        onPress={() => navigation.goBack()}
      />
    </View>
  )
}

/**
 * The band is as high as the label's line, 20, so the single line of text fills it. If one
 * changes, the other has to follow. The band is positioned absolutely and so lies over the image
 * instead of adding to its height.
 */
const styles = StyleSheet.create({
  screen: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 8 },
  band: { position: 'absolute', right: 0, bottom: 0, left: 0, height: 20, paddingHorizontal: 8 },
  label: { fontFamily: 'Inter', fontSize: 14, lineHeight: 20, fontWeight: '700' },
})
