/*
 * Reports scan events under one shared action, told apart by label.
 */
import { trackAction } from '@/services/analytics/Analytics'

const action = 'application_scan_room'

export const trackScan = (label: string): void => trackAction(action, label)
