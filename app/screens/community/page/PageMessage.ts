import { settings } from '@/services/settings'

import { isAt } from './decideOnAddress'

/** A message between the community's pages and the app. */
export interface PageMessage {
  event: string
  payload: Record<string, unknown>
}

/** Reads a message. Undefined for other texts, and for messages from other sites. */
export function readPageMessage(text: string, from: string): PageMessage | undefined {
  if (!URL.canParse(from) || !isAt(new URL(from), settings.tavioURL)) return undefined
  try {
    const message = JSON.parse(text) as Partial<PageMessage> | null
    if (typeof message?.event !== 'string') return undefined
    return { event: message.event, payload: isRecord(message.payload) ? message.payload : {} }
  } catch {
    return undefined
  }
}

const isRecord = (value: unknown): value is Record<string, unknown> => typeof value === 'object' && value !== null

export const textIn = ({ payload }: PageMessage, key: string): string | undefined => {
  const value = payload[key]
  return typeof value === 'string' && value ? value : undefined
}
