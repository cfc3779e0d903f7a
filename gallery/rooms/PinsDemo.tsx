/*
 * Lays product pins over the first six photographs and lets buttons hide the pins or animate their
 * growth. `contentsOf` turns the things seen in a photograph into the two inputs of the pins:
 * product details, and cells with the area of each product. `useFilteredFrustumProduct` picks from
 * the cells, and `PinProducts` draws the result.
 */
import { useMemo, useState } from 'react'
import { useWindowDimensions, View } from 'react-native'
import { useSharedValue, withTiming } from 'react-native-reanimated'

import { IImage, NimoButton } from '@/components'
import { PinProducts } from '@/components/pictures/pins/PinProducts'
import { useFilteredFrustumProduct } from '@/components/pictures/pins/pins'
import { Product } from '@/models/catalog/Product'
import type { FrustumProduct } from '@/models/projects/pictureAnalysis'
import { convertProduct } from '@/services/api/productRecords'
import { useThemedColors } from '@/theme'

import { Group } from '../parts'
import { photographs, type Photograph } from './photographs'

/** Photographs as the page of a picture shows them: with few pins, each leading to a product tile. */
export default function PinsDemo() {
  const { taken } = useMemo(() => photographs(), [])
  return taken.slice(0, 6).map(photograph => <PinnedPicture key={photograph.id} photograph={photograph} />)
}

function PinnedPicture({ photograph: { title, source, ratio, things } }: { photograph: Photograph }) {
  const colors = useThemedColors()
  const window = useWindowDimensions()
  const [isVisible, setVisible] = useState(true)
  // The ID of the selected pin. Pressing the same pin again clears it, so at most one is selected
  // for each photograph.
  const [selected, select] = useState('')
  // Runs from 0 for the small size to 1 for the full one. "Grow" heads for the farther end: above
  // 0.5 it returns to 0, otherwise it goes to 1, even in the middle of an animation.
  const growth = useSharedValue(0)

  const width = Math.min(window.width - 40, 500)
  // The full size is 1.3 times the small one in the same shape. A window of 800 gives a width of
  // 500 and a full width of 650.
  const full = { width: width * 1.3, height: (width * 1.3) / ratio }
  // Memoised so that `cells` and the `Product` objects stay the same when a pin is pressed or the
  // window changes.
  const { products, cells } = useMemo(() => contentsOf(things), [things])
  const size = { width, height: width / ratio }
  // The choice is made for the small size; growing doesn't change which pins exist.
  const chosen = useFilteredFrustumProduct(cells, size.width, size.height)
  return (
    <Group title={title}>
      <View style={size}>
        <IImage source={source} resizeMode="cover" style={size} />
        <PinProducts
          {...size}
          fullscreenWidth={full.width}
          fullscreenHeight={full.height}
          fullScreenProgressiveValue={growth}
          frustumProducts={chosen}
          productsDetails={products}
          pinVisibility={isVisible}
          setSelectedPin={pin => select(pin === selected ? '' : pin)}
          selectedPinDbID={selected}
        />
      </View>
      <NimoButton title="Pins" variant="outlined" colors={colors} onPress={() => setVisible(!isVisible)} />
      <NimoButton
        title="Grow"
        variant="outlined"
        colors={colors}
        onPress={() => growth.set(withTiming(growth.get() > 0.5 ? 0 : 1))}
      />
    </Group>
  )
}

function contentsOf(things: Photograph['things']) {
  // Leaves out things without a product. `flatMap` with a rebuilt object also tells the compiler
  // that `product` is present, which a plain `filter` on the condition may not.
  const known = things.flatMap(thing => (thing.product ? [{ ...thing, product: thing.product }] : []))
  const furnitureInfos = { products: known.map(seen) }
  // Both lists come from `known`, so each area has its product details. All areas go into a single
  // cell, as if the whole photograph were one.
  return {
    products: known.map(({ product }) => new Product(convertProduct(product))),
    cells: [{ uuid: '', roomVector: null, autoFurnishCapability: null, furnitureInfos }],
  }
}

/**
 * The product's ID serves as both `dbId` and `uuid`. A missing brand becomes null, and the thing's
 * pin is passed on as the centroid of its area.
 */
const seen = ({
  x,
  y,
  width,
  height,
  weight,
  pin,
  product,
}: Photograph['things'][number] & {
  product: { productID: string; definition: { brandID?: number } }
}): FrustumProduct => ({
  dbId: product.productID,
  uuid: product.productID,
  brandID: product.definition.brandID ?? null,
  type: [],
  area: { x, y, width, height, weight, voronoiCentroid: pin },
})
