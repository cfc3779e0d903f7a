import { Analytics } from '@/services/analytics/Analytics'

const action = 'application_scan_room'

export const trackScan = (label: string): void => void Analytics()?.track(action, { action, category: 'cta', label })
