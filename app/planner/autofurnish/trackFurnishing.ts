/*
 * Sends furnishing events under one shared action name, so callers supply just a category and a
 * label.
 */
import { trackAction } from '@/services/analytics/Analytics'

const action = 'application_auto_furnish'

export const trackFurnishing = (category: 'cta' | 'navigation', label: string): void =>
  trackAction(action, label, { category })
