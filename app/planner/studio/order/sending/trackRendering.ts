/*
 * Reports a rendering to analytics, translating the render mode and the quality into the names
 * used there. Photo and video qualities of the same level share a name.
 */
import { Analytics } from '@/services/analytics/Analytics'
import type { RenderQuality } from '@/services/planner/records'

import type { MediaOrder } from '../orderRoutes'

const types: Record<MediaOrder['renderMode'], string> = {
  renderHQ: 'realistic',
  aerian: 'top_view',
  360: '360',
  video: 'video',
  plan2D: '2D_plan',
}
const formats: Record<RenderQuality, string> = {
  sdRenders: 'HD',
  video720p: 'HD',
  fhdRenders: 'FHD',
  video1080p: 'FHD',
  panoramicImages: 'FHD',
  uhdRenders: '4K',
  video4K: '4K',
  cutViewsRender: '8K',
}

/** A 2D plan has no quality to choose. */
export function trackRendering(order: MediaOrder, quality: RenderQuality | undefined): void {
  // Rounded up to whole units: 4200 gives 5. Other render modes get 0, which leaves the duration
  // out of the report.
  const duration = order.renderMode === 'video' ? Math.ceil(order.videoDuration / 1000) : 0
  Analytics()?.track('project_rendering', {
    type: types[order.renderMode],
    format: quality ? formats[quality] : '4K',
    ...(duration > 0 && { duration }),
  })
}
