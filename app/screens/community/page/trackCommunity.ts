import { Analytics } from '@/services/analytics/Analytics'

const event = 'application_community'

export const trackCommunity = (label: string): void =>
  void Analytics()?.track(event, { category: 'cta', action: event, label })
