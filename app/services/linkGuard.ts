import { links } from '@/platform/links'

import { Logger } from './Logger'

/** Reasons to hold addresses back, one for each screen that must not be left now. */
const blockers = new Set<string>()
/** Addresses that arrived meanwhile, in order. */
const held: string[] = []

let leadsToTab = (_url: string): boolean => false
/** Takes the navigation's answer to whether an address opens one of the tabs, and no page of its own. */
export const recogniseTabs = (recognise: (url: string) => boolean): void => {
  leadsToTab = recognise
}

export const isDeeplinkBlocked = (): boolean => blockers.size > 0

/** Holds addresses back until the returned function is called. */
export function blockDeeplinks(reason: string): () => void {
  blockers.add(reason)
  return () => {
    blockers.delete(reason)
    if (!isDeeplinkBlocked()) void flush()
  }
}

/** Opens an address for the app itself, for example from a push message, or holds it back. */
export async function safeOpenURL(url: string): Promise<void> {
  if (!isDeeplinkBlocked()) return open(url, 'safeOpenURL failed for ')
  if (!held.includes(url)) held.push(url)
}

async function flush() {
  // A tab closes the pages that lie over it: opened after them, it would take away what the user asked for before.
  held.sort((one, other) => Number(leadsToTab(other)) - Number(leadsToTab(one)))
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
