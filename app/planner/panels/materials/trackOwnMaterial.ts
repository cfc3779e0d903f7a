import { trackAction } from '@/services/analytics/Analytics'

/** What users do with materials of their own. */
export function trackOwnMaterial(label: string): void {
  const event = 'application_upload_material'
  trackAction(event, label)
}
