/*
 * Shows a picture for the selected room type and shrinks it to nothing when asked to fold.
 */
import { useWindowDimensions } from 'react-native'
import Animated, { useAnimatedStyle, withTiming } from 'react-native-reanimated'

import { images } from '@/assets/images'
import { IImage } from '@/components'
import { device } from '@/platform/device'
import { GlobalStyles } from '@/theme'

/**
 * Keyed by room type. A type without an entry, such as 0, gets the picture `roomTypeOther`.
 */
const pictures: Partial<Record<number, number>> = {
  15: images.roomTypeLivingRoom.src,
  12: images.roomTypeKitchen.src,
  4: images.roomTypeBedroom.src,
  3: images.roomTypeBathroom.src,
  7: images.roomTypeDiningRoom.src,
  9: images.roomTypeGarage.src,
}

/** The chosen kind of room. It folds away when the cards need its place. */
export function RoomTypePicture({ selectedType, isFolded }: { selectedType: number; isFolded: boolean }) {
  const { width, height } = useWindowDimensions()
  // On a tablet of 800 by 1200 this gives 400, in either orientation.
  const side = device.isTablet ? Math.min(width, height) / 2 : 220
  // Only the width is animated; the aspect ratio of 1 makes the height follow, so folding also
  // frees the vertical space.
  const size = useAnimatedStyle(() => ({ width: withTiming(isFolded ? 0 : side) }), [isFolded, side])
  return (
    <Animated.View style={[{ aspectRatio: 1 }, size]}>
      <IImage source={pictures[selectedType] ?? images.roomTypeOther.src} transition={150} style={GlobalStyles.full} />
    </Animated.View>
  )
}
