/*
 * Shows the user's picture with its pins, and below it the panel of matching products, both fed by
 * the detection in the session store. The outer component only takes that detection from the
 * store, and renders nothing while there is none. Results lays out the screen, and
 * useDetectionResults supplies what happens on closing, changing the picture, choosing a pin and
 * opening a product.
 */
import type { RouteProp } from '@react-navigation/core'
import { observer } from 'mobx-react-lite'
import { StyleSheet } from 'react-native'

import { NavigationBar, ScreenContainer, TextButton, testProp } from '@/components'
import { translate } from '@/i18n/translate'
import { useDetectionSessionStore } from '@/models/detection/DetectionSessionStore'
import type { ImageDetectionModel } from '@/models/detection/ImageDetectionModel'
import type { DetectionRoutes } from '@/navigation/catalogRoutes'
import { GlobalStyles, useThemedColors } from '@/theme'

import { DetectedProductsPanel } from './DetectedProductsPanel'
import { ImageOverview } from './ImageOverview'
import { useDetectionResults } from './useDetectionResults'

/** The furniture in the user's picture, and products that look like it. */
export const FurnitureDetectionResultsScreen = observer(function FurnitureDetectionResultsScreen({
  route: { params },
}: {
  route: RouteProp<DetectionRoutes, 'furnitureDetectionResults'>
}) {
  const { detection } = useDetectionSessionStore()
  // The key makes a new screen for each picture, as sizes and positions belong to the former one.
  return detection && <Results key={detection.image.path} detection={detection} isReplace={params?.isReplace} />
})

const Results = observer(function Results({
  detection,
  isReplace,
}: {
  detection: ImageDetectionModel
  isReplace?: boolean
}) {
  const colors = useThemedColors()
  const { close, changePicture, selectPin, openProduct } = useDetectionResults(detection, isReplace)
  // These are read here, during the render of an observer, so that MobX can track them.
  // ImageOverview is no observer and depends on getting fresh values as props, whereas the panel
  // below gets the model itself and does its own reading.
  const { image, boundingBoxes, activeBoundingBox, status } = detection
  // Without an active box the selected id becomes the string 'undefined'. It equals no real id, so
  // ImageOverview finds no chosen box.
  return (
    <ScreenContainer
      name="furnitureDetectionResultsScreen"
      navBar={
        <NavigationBar
          title={translate('furnitureDetection.command')}
          goBack={close}
          rightComponent={
            <TextButton
              {...testProp('changePictureBT', translate('common.change'))}
              text={translate('common.change')}
              containerStyle={styles.change}
              onPress={changePicture}
            />
          }
        />
      }
      style={{ backgroundColor: colors.backgroundPaperPanel }}
    >
      <ImageOverview
        imagePath={image.path}
        imageWidth={image.width}
        imageHeight={image.height}
        boundingBoxes={boundingBoxes}
        selectedPinDbID={String(activeBoundingBox?.id)}
        setSelectedPin={selectPin}
        status={status}
        style={GlobalStyles.flex}
      />
      <DetectedProductsPanel detection={detection} onProductPress={openProduct} changePicture={changePicture} />
    </ScreenContainer>
  )
})

const styles = StyleSheet.create({ change: { marginRight: 8 } })
