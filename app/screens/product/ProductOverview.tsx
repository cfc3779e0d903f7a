/*
 * Shows a product in a square frame, flat or in 3D, with a switch between the two laid over the
 * lower edge. The parent owns the choice: the switch reports through togglePreview and the new
 * is3D comes back as a prop. While a finger is on the 3D view, the parent's scrolling is turned
 * off through setScrollEnabled. The 3D view needs a connection and gives way to a notice without
 * one, while the flat picture falls back to an icon.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { type StyleProp, StyleSheet, View, type ViewProps, type ViewStyle } from 'react-native'

import { NetworkImage, NimoToggleButtonGroup, Placeholder, testProp, UnavailabilityComponent } from '@/components'
import { Text } from '@/components/legacy'
import { AutofurnishNoImageIcon } from '@/components/pictures/pictureIcons'
import { translate } from '@/i18n/translate'
import type { Product } from '@/models/catalog/Product'
import { device } from '@/platform/device'
import { useIsConnected } from '@/services/reachability'
import { GlobalStyles, Style, useThemedColors } from '@/theme'

import { ProductViewer } from './ProductViewer'

/**
 * The remaining view props are passed on to the frame. The style is applied last there, so it can
 * override the frame's own.
 */
interface Props extends ViewProps {
  product: Product
  /**
   * Held by the parent. After a processing error a message takes the place of the switch, so
   * nothing in here can change it then.
   */
  is3D: boolean
  togglePreview: (is3D: boolean) => void
  /**
   * Each call with false has to be followed by one with true, or the page around stays stuck.
   */
  setScrollEnabled: (isEnabled: boolean) => void
  style?: StyleProp<ViewStyle>
}

/** A picture of the product, or its 3D model that can be turned. */
export const ProductOverview = observer(function ProductOverview({
  product,
  is3D,
  togglePreview,
  setScrollEnabled,
  style,
  ...view
}: Props) {
  const colors = useThemedColors()
  // Anything but a plain true counts as offline, so the viewer isn't mounted while the state is
  // still unknown.
  const isConnected = useIsConnected() === true
  // Repeated on each move, because with two fingers down, lifting one already frees the page and
  // the next move of the other has to hold it again. A cancelled touch frees it too, as no touch
  // end follows a cancel.
  const hold = () => setScrollEnabled(false)
  const free = () => setScrollEnabled(true)
  return (
    <View {...view} style={[styles.frame, { borderColor: colors.border, backgroundColor: colors.paper }, style]}>
      {!is3D ? (
        <ProductPicture product={product} />
      ) : isConnected ? (
        <View onTouchStart={hold} onTouchMove={hold} onTouchEnd={free} onTouchCancel={free} style={GlobalStyles.full}>
          <ProductViewer
            productDBID={product.productID}
            isUserProduct={product.isUserProduct}
            isMaterial={product.isMaterial}
          />
        </View>
      ) : (
        <UnavailabilityComponent />
      )}
      <View style={styles.controls}>
        {product.isUserProductProcessingError ? (
          <Text category="h4">{translate('catalog.communityContent.processingError')}</Text>
        ) : (
          <NimoToggleButtonGroup
            colors={colors}
            items={[
              {
                icon: 'media',
                title: translate('spoken.picture'),
                testID: 'switch2DBT',
                selected: !is3D,
                // Both buttons set a fixed value instead of flipping the current one, so a second
                // tap on the chosen one asks for the same view again.
                onPress: () => togglePreview(false),
              },
              {
                icon: 'threeD',
                title: translate('spoken.inSpace'),
                testID: 'switch3DBT',
                selected: is3D,
                onPress: () => togglePreview(true),
              },
            ]}
          />
        )}
      </View>
    </View>
  )
})

const ProductPicture = observer(function ProductPicture({ product }: { product: Product }) {
  const { paper, placeholder1, placeholder2 } = useThemedColors()
  // When another colour is chosen, the former picture stays until the new one has loaded.
  const [hasShown, setShown] = useState(false)
  // Used twice: at once when the product has no picture address, and as the fallback when loading
  // the picture fails.
  const none = <View style={styles.none}>{AutofurnishNoImageIcon(styles.noImage)}</View>
  const uri = product.getLargeThumbnail(device.isTablet)
  if (!uri) return none
  return (
    <NetworkImage
      {...testProp('productImage', product.name)}
      uri={uri}
      backgroundColor={paper}
      placeholder={
        hasShown ? (
          <></>
        ) : (
          <Placeholder colors={[placeholder1, placeholder2, placeholder1]} reverse style={StyleSheet.absoluteFill} />
        )
      }
      fallback={none}
      onLoad={() => setShown(true)}
      style={GlobalStyles.full}
    />
  )
})

/**
 * The controls span the whole width over the view. With box-none the strip itself takes no
 * touches, so a finger beside the buttons still reaches the 3D model. The frame gets its height
 * from its width.
 */
const styles = StyleSheet.create({
  frame: { aspectRatio: 1, borderRadius: 7, borderWidth: Style.border.larger, overflow: 'hidden' },
  controls: { position: 'absolute', right: 0, bottom: 4, left: 0, alignItems: 'center', pointerEvents: 'box-none' },
  none: { ...GlobalStyles.full, alignItems: 'center', justifyContent: 'center' },
  noImage: { width: '70%', height: '70%' },
})
