/*
 * Shows a brand as a button with its picture, name and number of products, and reports a press by
 * index.
 */
import { observer } from 'mobx-react-lite'

import { NimoForwardButton, testProp } from '@/components'
import { translate } from '@/i18n/translate'
import type { BrandModel } from '@/models/catalog/BrandModel'
import { useThemedColors } from '@/theme'

interface Props {
  item: BrandModel
  /**
   * Must be the place in the parent's own list, as onDetails gets nothing else to find the brand
   * by. It also names the button for tests.
   */
  index: number
  onDetails: (index: number) => void
  isDisabled: boolean
}

/** A brand in the list of all of them. */
export const BrandCardHorizontal = observer(function BrandCardHorizontal({
  item,
  index,
  onDetails,
  isDisabled,
}: Props) {
  return (
    <NimoForwardButton
      {...testProp(`brandItem${index}BT`)}
      imageUri={item.getImageURL()}
      title={item.name}
      subTitle={`${item.nbHits} ${translate('catalog.productsKey')}`}
      disabled={isDisabled}
      colors={useThemedColors()}
      onPress={() => onDetails(index)}
    />
  )
})
