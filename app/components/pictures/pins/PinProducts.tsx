/*
 * Lays a pin on the picture for each product and opens the one whose `dbId` is selected. Sizes,
 * full-screen progress and tile callbacks pass through to the pins unchanged. A single pulse style
 * is made here and shared, so the dots beat together.
 */
import { useEffect } from 'react'
import { Easing, useAnimatedStyle, useSharedValue, withRepeat, withTiming } from 'react-native-reanimated'

import type { Product } from '@/models/catalog/Product'
import type { FrustumProduct } from '@/models/projects/pictureAnalysis'

import { Pin, type PinProps } from './Pin'
import { usePinProducts } from './pins'

export interface PinProductsProps extends Pick<
  PinProps,
  | 'width'
  | 'height'
  | 'fullscreenWidth'
  | 'fullscreenHeight'
  | 'fullScreenProgressiveValue'
  | 'pinVisibility'
  | 'onPinProductDetails'
  | 'onProductFavorite'
> {
  /** The products that `useFilteredFrustumProduct` chose. */
  frustumProducts: readonly FrustumProduct[]
  productsDetails: readonly Product[] | null | undefined
  setSelectedPin: (dbId: string) => void
  selectedPinDbID: string
  /** The pins call for attention each time it changes. */
  imageLoading?: boolean
}

/** The products in a picture, each at its place. */
export function PinProducts({
  frustumProducts,
  productsDetails,
  setSelectedPin,
  selectedPinDbID,
  imageLoading,
  ...pin
}: PinProductsProps) {
  const pins = usePinProducts(frustumProducts, productsDetails)
  const focusPinAnimatedStyle = useFocusPulse(imageLoading)
  return pins.map((pinProduct, index) => (
    <Pin
      {...pin}
      key={pinProduct.dbId}
      index={index}
      pinProduct={pinProduct}
      isOpen={pinProduct.dbId === selectedPinDbID}
      onPress={setSelectedPin}
      focusPinAnimatedStyle={focusPinAnimatedStyle}
    />
  ))
}

const PULSE = { duration: 600, easing: Easing.inOut(Easing.quad) }
/**
 * An odd count, because every second run goes backwards: from 0.8 the scale goes to 1, 0.8, 1, 0.8
 * and 1, which takes 3 seconds. An even count would leave the dots small.
 */
const PULSES = 5

/**
 * `cause` is only compared, never read, so a value of any type will do. The effect also runs at
 * mount.
 */
function useFocusPulse(cause: unknown) {
  const scale = useSharedValue(0.8)
  useEffect(() => {
    scale.set(withRepeat(withTiming(1, PULSE), PULSES, true))
  }, [scale, cause])
  return useAnimatedStyle(() => ({ transform: [{ scale: scale.get() }] }))
}
