/*
 * Draws a picture with pins so that it fills its place, and lets the user scroll to the rest. The
 * size of the place is known only after layout, so the first render is an empty view. onLayout
 * then stores the size, drawnSize derives that of the picture, and usePinInSight turns both and
 * the centre of the chosen box into props for the scroll view.
 */
import { useState } from 'react'
import { ScrollView, StyleSheet, View, type ViewProps } from 'react-native'

import { IImage, Spinner } from '@/components'
import { PinDetections, type PinDetectionsProps } from '@/components/pictures/pins/PinDetections'
import type { Status } from '@/models/mixins'

import { drawnSize, type Size } from './drawnSize'
import { usePinInSight } from './usePinInSight'

interface Props extends ViewProps, Pick<PinDetectionsProps, 'selectedPinDbID' | 'setSelectedPin'> {
  imagePath: string
  /** Width of the picture in pixels. */
  imageWidth: number
  imageHeight: number
  boundingBoxes: NonNullable<PinDetectionsProps['boundingBoxes']>
  status: Status
}

/** The picture with pins on the furniture that was found. It fills its place, and scrolls where it is larger. */
export function ImageOverview({
  imagePath,
  imageWidth,
  imageHeight,
  boundingBoxes,
  selectedPinDbID,
  setSelectedPin,
  status,
  ...view
}: Props) {
  const [seen, setSeen] = useState<Size>()
  const drawn = seen && drawnSize(seen, imageWidth, imageHeight)
  // Ids are compared as strings because the selected one comes as a string. If none matches,
  // usePinInSight gets undefined instead of a position.
  const chosen = boundingBoxes.find(({ id }) => String(id) === selectedPinDbID)
  // Box centres are in pixels of the original picture. One factor serves both directions, as
  // drawnSize keeps the proportions. A picture of 2000 by 1000 in a place of 400 by 300 is drawn
  // at 600 by 300, so the scale is 0.3 and a centre at (1500, 500) lands at (450, 150).
  const scale = drawn ? drawn.width / imageWidth : 1
  const sight = usePinInSight(seen, drawn, chosen && { x: chosen.center[0] * scale, y: chosen.center[1] * scale })
  return (
    <View {...view} onLayout={({ nativeEvent: { layout } }) => setSeen(layout)}>
      {drawn && (
        <ScrollView
          {...sight}
          testID="detectionPicture"
          horizontal={imageWidth >= imageHeight}
          bounces={false}
          showsHorizontalScrollIndicator={false}
          showsVerticalScrollIndicator={false}
          decelerationRate="normal"
          contentContainerStyle={styles.content}
        >
          <View style={drawn}>
            <IImage source={{ uri: imagePath }} style={StyleSheet.absoluteFill} />
            {boundingBoxes.length > 0 && (
              <PinDetections
                boundingBoxes={boundingBoxes}
                width={drawn.width}
                height={drawn.height}
                originalWidth={imageWidth}
                originalHeight={imageHeight}
                pinVisibility
                selectedPinDbID={selectedPinDbID}
                setSelectedPin={setSelectedPin}
              />
            )}
            {status === 'pending' && (
              <View style={styles.veil}>
                <Spinner size="large" color="white" />
              </View>
            )}
          </View>
        </ScrollView>
      )}
    </View>
  )
}

/**
 * The minimum sizes keep a picture centred that doesn't fill its place: one of 1000 by 800 in a
 * place of 400 by 200 is drawn at 250 by 200, with 75 left free on each side.
 */
const styles = StyleSheet.create({
  content: { minWidth: '100%', minHeight: '100%', alignItems: 'center', justifyContent: 'center' },
  veil: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(0, 0, 0, 0.3)',
  },
})
