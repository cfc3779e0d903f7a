/*
 * Plays a demonstration of the picture search on an example, and lets the user pick a picture of
 * their own. useDemonstration yields a step and two flags. The step selects an entry of STEPS,
 * whose rect moves the uncovered part in FeatureExplainer and whose pictures fill the row below.
 * The flags decide whether that row holds pictures or placeholders, and whether the bar for
 * picking is there.
 */
import type { NavigationProp } from '@react-navigation/core'
import { StackActions } from '@react-navigation/core'
import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native'

import { detectionImages } from '@/assets/images'
import { ContainerComposeFooter, IImage, NavigationBar, Placeholder, ScreenContainer } from '@/components'
import { Text } from '@/components/legacy'
import { translate } from '@/i18n/translate'
import type { DetectionRoutes } from '@/navigation/catalogRoutes'
import { TABLET_MAX_WIDTH, useThemedColors } from '@/theme'

import { FeatureExplainer } from './FeatureExplainer'
import { TryItBar } from './TryItBar'
import { useDemonstration } from './useDemonstration'
import { useDetectionPick } from './useDetectionPick'

/** Places of things in the example picture, each with similar products. */
const STEPS = [
  { rect: { xRatio: 0.25, yRatio: 0.5, widthRatio: 0.5, heightRatio: 0.5 }, alike: detectionImages.chairs },
  { rect: { xRatio: 0.12, yRatio: 0.24, widthRatio: 0.15, heightRatio: 0.15 }, alike: detectionImages.vases },
]

/** On a low screen the picture may be this small, so that the similar products stay above the bar. */
const LEAST_WIDTH = 300

/** Explains the search by picture with an example, and offers to try it. */
export function FurnitureDetectionExplainerScreen({ navigation }: { navigation: NavigationProp<DetectionRoutes> }) {
  const colors = useThemedColors()
  // Half of the window's height limits the width of the column, because the example is as high as
  // it is wide. A height of 800 gives 400, and one of 500 gives LEAST_WIDTH instead of 250,
  // provided that TABLET_MAX_WIDTH isn't smaller.
  const { height } = useWindowDimensions()
  // The step is used as an index into STEPS without a check, so it has to stay below the length
  // passed here.
  const { step, hasProducts, hasBar } = useDemonstration(STEPS.length)
  // Back on the results leads to where the search began, not to this explanation.
  const { pick } = useDetectionPick(
    hasPicture => hasPicture && navigation.dispatch(StackActions.replace('furnitureDetectionResults')),
  )
  // In an example 400 wide and high, the first rect leaves a hole of 200 by 200 at left 100 and
  // top 200. STEPS lives outside the component, so rect stays the same object during a step, and a
  // new render doesn't restart the movement in FeatureExplainer.
  const { rect, alike } = STEPS[step]
  // Going back is asked of the parent navigator, so the user leaves the whole stack of the search.
  return (
    <ScreenContainer
      name="furnitureDetectionExplainerScreen"
      navBar={<NavigationBar title="Furniture detection" goBack={() => navigation.getParent()?.goBack()} />}
      style={{ backgroundColor: colors.backgroundPaperPanel }}
    >
      <ScrollView bounces={false} showsVerticalScrollIndicator={false} contentContainerStyle={styles.body}>
        <View style={[styles.column, { maxWidth: Math.min(TABLET_MAX_WIDTH, Math.max(LEAST_WIDTH, height / 2)) }]}>
          <Text category="h3" style={styles.centred}>
            {translate('furnitureDetection.explainer.title')}
          </Text>
          <Text category="label" style={[styles.centred, styles.subtitle]}>
            {translate('furnitureDetection.explainer.subtitle')}
          </Text>
          <FeatureExplainer imageSource={detectionImages.example} rect={rect} style={styles.example} />
          <View style={styles.row}>
            {alike.map((picture, i) =>
              hasProducts ? (
                <IImage key={i} source={picture} resizeMode="cover" style={styles.product} />
              ) : (
                <Placeholder
                  key={i}
                  colors={[colors.placeholder1, colors.placeholder2, colors.placeholder1]}
                  reverse
                  style={styles.product}
                />
              ),
            )}
          </View>
        </View>
        <ContainerComposeFooter style={styles.footer} />
      </ScrollView>
      {hasBar && <TryItBar pick={source => void pick(source)} />}
    </ScreenContainer>
  )
}

/**
 * The example is square, so equal ratios for width and height in STEPS give a square hole.
 */
const styles = StyleSheet.create({
  body: { flexGrow: 1, paddingHorizontal: 16, alignItems: 'center', justifyContent: 'center' },
  column: { flexGrow: 1, width: '100%', justifyContent: 'center', gap: 10 },
  centred: { textAlign: 'center' },
  subtitle: { marginBottom: 8 },
  example: { width: '100%', aspectRatio: 1, borderRadius: 10 },
  row: { flexDirection: 'row', gap: 10 },
  product: { flex: 1, aspectRatio: 1, borderRadius: 5 },
  footer: { marginTop: 50 },
})
