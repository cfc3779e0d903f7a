import { links } from '@/platform/links'

import { Logger } from './Logger'

/** Why addresses wait: one reason for each screen that must not be left just now. */
const blockers = new Set<string>()
/** Addresses that arrived meanwhile, in their order. */
const held: string[] = []

export const isDeeplinkBlocked = (): boolean => blockers.size > 0

/** Holds addresses back until the release that it answers with is called. */
export function blockDeeplinks(reason: string): () => void {
  blockers.add(reason)
  return () => {
    blockers.delete(reason)
    if (!isDeeplinkBlocked()) void flush()
  }
}

/** Opens an address that the app follows by itself, as after a push message, or holds it for later. */
export async function safeOpenURL(url: string): Promise<void> {
  if (!isDeeplinkBlocked()) return open(url, 'safeOpenURL failed for ')
  if (!held.includes(url)) held.push(url)
}

async function flush() {
  for (let url = held.shift(); url !== undefined; url = held.shift()) {
    if (url) await open(url, 'safeOpenURL flush failed for ')
  }
}

async function open(url: string, context: string) {
  try {
    await links.open(url)
  } catch (error) {
    Logger.captureException(context + url, error)
  }
}
