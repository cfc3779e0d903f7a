/*
 * Reports what happens in the community as labels under one analytics event.
 */
import { trackAction } from '@/services/analytics/Analytics'

const event = 'application_community'

export const trackCommunity = (label: string): void => trackAction(event, label)
