import { reaction } from 'mobx'

import { MessageHelper } from '@/components/banners/MessageHelper'

import type { PlannerCore } from './PlannerCore'

/** Adds the products with which the planner was opened to the plan, once. Returns what ends it. */
export const bringProducts = ({ bridge, inputs, state, banner }: PlannerCore): (() => void) =>
  reaction(
    () => state.isReady,
    isReady => {
      const { productIds, isUserProduct } = inputs
      if (!isReady || !productIds?.length) return
      Object.assign(inputs, { productIds: undefined, isUserProduct: undefined })
      void bridge.runAndWait('addProducts', productIds, isUserProduct, 'product_sheet').then(
        () => banner(MessageHelper.showAddProductToRoomSuccess()),
        () => banner(MessageHelper.unknownError()),
      )
    },
  )
