/*
 * Puts a pin on each piece of furniture found in a photo, and marks the selected one with a ring
 * but no tile.
 */
import { Pin, type PinProps } from './Pin'
import { type DetectedBox, usePinsDetection } from './pins'

export interface PinDetectionsProps extends Pick<PinProps, 'width' | 'height' | 'pinVisibility'> {
  boundingBoxes: readonly DetectedBox[] | null | undefined
  /** Width of the photo in pixels. */
  originalWidth: number
  originalHeight: number
  setSelectedPin: (dbId: string) => void
  selectedPinDbID: string
}

/** The furniture that was found in a photo. */
export function PinDetections({
  boundingBoxes,
  width,
  height,
  originalWidth,
  originalHeight,
  pinVisibility,
  setSelectedPin,
  selectedPinDbID,
}: PinDetectionsProps) {
  // The pins' places are in photo pixels, so `width` and `height` pass a scale here: a photo 4000
  // wide shown at 400 gives 0.1, which puts a pin at 1000 on 100. The original sizes must not be
  // zero, as they divide.
  return usePinsDetection(boundingBoxes, originalWidth, originalHeight).map((pinProduct, index) => (
    <Pin
      key={pinProduct.dbId}
      index={index}
      pinProduct={pinProduct}
      width={width / originalWidth}
      height={height / originalHeight}
      pinVisibility={pinVisibility}
      isOpen={pinProduct.dbId === selectedPinDbID}
      onPress={setSelectedPin}
      enableTile={false}
    />
  ))
}
