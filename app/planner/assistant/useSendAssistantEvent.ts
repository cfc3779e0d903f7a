import { useCallback } from 'react'

import { useSendEvent } from '@/models/useSendEvent'
import type { AnalyticsEventName } from '@/services/analytics/analyticsEvents'

import { ASSISTANT_VERSION } from './ASSISTANT_VERSION'

export type SendAssistantEvent = (name: AnalyticsEventName, data?: object) => void

export function useSendAssistantEvent(): SendAssistantEvent {
  const send = useSendEvent(true)
  return useCallback(
    // Events have a field for the user's subscription, which the app doesn't know.
    (name, data) => send(name, { ...data, assistant_version: ASSISTANT_VERSION, user_current_subscription: null }),
    [send],
  )
}
