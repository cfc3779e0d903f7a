import { createContext, use } from 'react'

import type { PlannerRoutes } from '@/plannerHost/plannerRoutes'
import type { RenderQuality } from '@/services/planner/records'

import type { AspectRatioIndex } from '../session/renderModes'

/** The view that the studio has framed. */
export type MediaOrder = PlannerRoutes['produceMedia']

/** The routes of an order. Each step passes on what was chosen so far. */
export type OrderRoutes = {
  mediaTypeSelector: undefined
  mediaTypeComparator: undefined
  renderQualitySelector: undefined
  renderBackplateSelector: { quality: RenderQuality }
  /** A 2D plan leaves nothing to choose. */
  sendingMediaGenerationRequest: { quality: RenderQuality; backplateId: string } | undefined
  mediaGenerationRequestSucceeded: undefined
  generatorError: { errorMessage: string }
  generatorNoLightError: undefined
}

export const OrderContext = createContext<MediaOrder | undefined>(undefined)

export function useOrder(): MediaOrder {
  const order = use(OrderContext)
  if (!order) throw new Error('This screen belongs to an order')
  return order
}

/** The format of an order; undefined for a 360° view, which has none. */
export const formatOf = (order: MediaOrder): AspectRatioIndex | undefined =>
  order.renderMode === '360' ? undefined : order.aspectRatioIndex
