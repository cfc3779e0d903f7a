import { reaction } from 'mobx'

import { MessageHelper } from '@/components/banners/MessageHelper'

import type { PlannerCore } from './PlannerCore'

/** Products that the user came with from their sheets go into the plan, once. Answers with its end. */
export const bringProducts = ({ bridge, inputs, state, banner }: PlannerCore): (() => void) =>
  reaction(
    () => state.isReady,
    isReady => {
      const { productIds, isUserProduct } = inputs
      if (!isReady || !productIds?.length) return
      bridge.run('addProducts', productIds, isUserProduct, 'product_sheet')
      Object.assign(inputs, { productIds: undefined, isUserProduct: undefined })
      banner(MessageHelper.showAddProductToRoomSuccess())
    },
  )
