import { Analytics } from '@/services/analytics/Analytics'

import type { MediaOrder } from '../orderRoutes'

export function trackChoice(renderMode: MediaOrder['renderMode'], label: string): void {
  const action = `application_studio_${renderMode}`
  Analytics()?.track(action, { action, category: 'cta', label })
}
