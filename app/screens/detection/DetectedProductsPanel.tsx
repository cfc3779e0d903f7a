/*
 * Shows a strip at the bottom with the products that match the active bounding box of a detection.
 * The outer panel chooses between two states: a message that offers another picture when the
 * detection is no longer pending and still not populated, and the matches in the other cases.
 * Matches has missing details fetched through useNeeded, then shows a retry message, a load error
 * or the row of products. The panel and Matches are observers, so they draw anew when what they
 * read from the model changes.
 */
import { observer } from 'mobx-react-lite'
import { ScrollView, StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import { Icon, ListError, NimoButton, Row, testProp, TText } from '@/components'
import { Text } from '@/components/legacy'
import { translate } from '@/i18n/translate'
import type { Product } from '@/models/catalog/Product'
import type { ImageDetectionModel } from '@/models/detection/ImageDetectionModel'
import { useNeeded } from '@/models/useNeeded'
import { BasicBrowseProductsHorizontal } from '@/screens/catalog/BasicBrowseProductsHorizontal'
import { useThemedColors } from '@/theme'

interface Props {
  detection: ImageDetectionModel
  onProductPress: (product: Product) => void
  changePicture: () => void
}

/**
 * The bottom inset is added to this height and taken up again by the padding, so the content keeps
 * 300 points: with an inset of 34 the panel is 334 high.
 */
const HEIGHT = 300

/** The panel below the picture, with products like the active piece of furniture, or the reason why there are none. */
export const DetectedProductsPanel = observer(function DetectedProductsPanel({
  detection,
  onProductPress,
  changePicture,
}: Props) {
  const { bottom } = useSafeAreaInsets()
  return (
    <View style={{ height: HEIGHT + bottom, paddingBottom: bottom }}>
      {!detection.isPopulated && detection.status !== 'pending' ? (
        <NothingFound changePicture={changePicture} />
      ) : (
        <Matches key={detection.activeBoundingBoxIndex} detection={detection} onProductPress={onProductPress} />
      )}
    </View>
  )
})

const Matches = observer(function Matches({ detection, onProductPress }: Omit<Props, 'changePicture'>) {
  // Details are wanted as long as some matches lack them. The panel keys this component by the
  // index of the active box, so another box mounts it anew and the hook's state starts afresh.
  const { hasFailed, retry } = useNeeded(
    () => detection.missingProducts.length > 0,
    () => detection.fetchProductDetailsForActiveBBox(),
  )
  // This stands below the hook because React needs the same hooks to run in each render. Retrying
  // here repeats the search for matches, whereas the retry further down repeats the fetch of
  // details.
  if (detection.hasNoMatches) return <NoMatches retry={() => void detection.retrieveActiveMatches()} />
  const products = detection.activeCorrespondingProducts
  // The list may have empty places for products that aren't loaded. With [undefined, undefined] a
  // failure shows the error, but one loaded product is enough to keep the row.
  if (hasFailed && !products.some(Boolean)) return <ListError retry={retry} />
  return (
    <ScrollView bounces={false} showsVerticalScrollIndicator={false} contentContainerStyle={styles.row}>
      <BasicBrowseProductsHorizontal
        gridKey={`DetectedFurnitures-${detection.activeBoundingBoxIndex}`}
        products={products}
        onProductPress={onProductPress}
      />
    </ScrollView>
  )
})

function NoMatches({ retry }: { retry: () => void }) {
  const colors = useThemedColors()
  return (
    <View style={styles.message}>
      <TText category="h3" textAlign="center" color={colors.text} style={styles.text}>
        {translate('search.noResult')}
      </TText>
      <NimoButton title={translate('discoverScreen.retry')} variant="outlined" colors={colors} onPress={retry} />
    </View>
  )
}

function NothingFound({ changePicture }: { changePicture: () => void }) {
  const colors = useThemedColors()
  const cross = <Icon name="close" color={colors.errorMain} />
  return (
    <View style={styles.message}>
      <Row gap={10} fullWidth={false}>
        {cross}
        <TText category="h2" color={colors.text}>
          {translate('projectScreen.error.title')}
        </TText>
        {cross}
      </Row>
      <Text category="label" style={[styles.text, { color: colors.text }]}>
        {translate('furnitureDetection.error.title')}
      </Text>
      <NimoButton
        {...testProp('retryBT', translate('furnitureDetection.error.retry'))}
        title={translate('furnitureDetection.error.retry')}
        colors={colors}
        onPress={changePicture}
      />
    </View>
  )
}

/**
 * With flexGrow the content is at least as high as the scroll view, so a low row stands in the
 * middle, and a higher one can still scroll.
 */
const styles = StyleSheet.create({
  row: { flexGrow: 1, justifyContent: 'center' },
  message: { flex: 1, alignItems: 'center', justifyContent: 'center', paddingHorizontal: 20 },
  text: { marginVertical: 16, fontSize: 16, lineHeight: 20, textAlign: 'center' },
})
