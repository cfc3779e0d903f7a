import { createContext, use } from 'react'

import type { PlannerRoutes } from '@/plannerHost/plannerRoutes'
import type { RenderQuality } from '@/services/planner/records'

import type { AspectRatioIndex } from '../session/renderModes'

/** What the studio has framed. */
export type MediaOrder = PlannerRoutes['produceMedia']

/** What the user chooses on the way. */
export type OrderRoutes = {
  mediaTypeSelector: undefined
  mediaTypeComparator: undefined
  renderQualitySelector: undefined
  renderBackplateSelector: { quality: RenderQuality }
  /** A 2D plan leaves no choice. */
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

/** A 360° view has no format. */
export const formatOf = (order: MediaOrder): AspectRatioIndex | undefined =>
  order.renderMode === '360' ? undefined : order.aspectRatioIndex
