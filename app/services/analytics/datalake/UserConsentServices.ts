/*
 * Maps event names to the consent they need and holds what the user has granted. `AnalyticsClient`
 * reads both to label its events. The two are independent, so consents can be set before a mapping
 * exists.
 */
import { Logger } from '@/services/Logger'

import type { ConsentValue } from '../analyticsEvents'

export type ConsentMapping = Partial<Record<ConsentValue, string[]>>

/**
 * Undefined means that no mapping was set, which turns the check for undeclared events off; an
 * empty mapping turns it on.
 */
let classes: Map<string, ConsentValue> | undefined
let granted: ConsentValue[] = []

/** The consent that each event needs, and the user's consents. */
export const UserConsentServices = {
  IsActive: (): boolean => classes !== undefined,
  SetMapping(mapping: ConsentMapping): void {
    const known = (classes ??= new Map())
    for (const [consent, names] of Object.entries(mapping) as [ConsentValue, string[] | undefined][]) {
      for (const name of names ?? []) {
        const old = known.get(name)
        // The first declaration wins, also across several calls; later ones are merely logged.
        if (old === undefined) known.set(name, consent)
        else if (old === consent) Logger.devLog(`Event ${name} declared more than once in user consent mapping`)
        else Logger.devLog(`Event ${name} declared with several user consent level ${old} !== ${consent}`)
      }
    }
  },
  Get: (name: string): ConsentValue | null => classes?.get(name) ?? null,
  SetConsents(list: ConsentValue[]): void {
    granted = [...list]
  },
  AddConsent(consent: ConsentValue): void {
    if (!granted.includes(consent)) granted.push(consent)
  },
  RemoveConsent(consent: ConsentValue): void {
    granted = granted.filter(one => one !== consent)
  },
  IsAllowed: (consent: ConsentValue): boolean => granted.includes(consent),
  // Hands out the live array, so copy it to keep a snapshot.
  GetAllowed: (): ConsentValue[] => granted,
}
