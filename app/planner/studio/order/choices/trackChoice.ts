/*
 * Reports a choice under an action named after the render mode: 'video' gives
 * 'application_studio_video'.
 */
import { trackAction } from '@/services/analytics/Analytics'

import type { MediaOrder } from '../orderRoutes'

export function trackChoice(renderMode: MediaOrder['renderMode'], label: string): void {
  trackAction(`application_studio_${renderMode}`, label)
}
