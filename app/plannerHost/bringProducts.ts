import { reaction } from 'mobx'

import { MessageHelper } from '@/components/banners/MessageHelper'

import type { PlannerCore } from './PlannerCore'

const LONGEST_MS = 120_000

/** Adds the products with which the planner was opened to the plan, once. Returns what ends it. */
export const bringProducts = ({ bridge, inputs, state, banner }: PlannerCore): (() => void) =>
  reaction(
    () => state.isReady,
    isReady => {
      const { productIds, isUserProduct } = inputs
      if (!isReady || !productIds?.length) return
      Object.assign(inputs, { productIds: undefined, isUserProduct: undefined })
      // On a slow line they still come after the usual time.
      const usualTimeout = bridge.raiseTimeout(LONGEST_MS)
      void bridge.runAndWait('addProducts', productIds, isUserProduct, 'product_sheet').then(
        () => banner(MessageHelper.showAddProductToRoomSuccess()),
        () => banner(MessageHelper.unknownError()),
      )
      usualTimeout()
    },
  )
