import { trackAction } from '@/services/analytics/Analytics'

/** Sends an event about a user's own material. */
export function trackOwnMaterial(label: string): void {
  const event = 'application_upload_material'
  trackAction(event, label)
}
