/*
 * Fetches what brands pay for and remembers it for as long as the object lives. Both fetches
 * return early when the answer is known and go through `once`, so that simultaneous callers share
 * one request. A refused answer changes nothing, which leaves the way open for another try. Ids
 * are turned into text wherever they serve as keys.
 */
import { makeObservable, observable, runInAction } from 'mobx'

import type { ApiClient } from '@/services/api/ApiClient'
import { laterCalls } from '@/services/api/laterCalls'
import { getProductSheetURLWithUtm } from '@/services/catalog/productTexts'

export interface SponsorData {
  /** By their ids. */
  offers: Record<string, boolean>
  /** Country codes; null or empty for everywhere. */
  geos: readonly string[] | null
}

/** What brands pay for: where their shops are shown, and how an address tells them that the app led there. */
export class BrandOffers {
  /**
   * Shallow: observers notice a record being set, not a change inside it.
   */
  private readonly sponsors = observable.map<string, SponsorData>({}, { deep: false })
  private tracking: ReadonlyMap<string, Record<string, string>> = new Map()
  private readonly running = new Map<string, Promise<void>>()

  constructor(private readonly api: ApiClient) {
    makeObservable<this, 'tracking'>(this, { tracking: observable.ref })
  }

  sponsorOf = (brandID: number | undefined): SponsorData | undefined => this.sponsors.get(String(brandID))

  /** Once for each brand; after a failure the next card asks again. */
  async fetchSponsor(brandID: number, slug: string, offerIDs: readonly string[]): Promise<void> {
    if (this.sponsorOf(brandID)) return
    await this.once(`sponsor ${brandID}`, async () => {
      const answer = await laterCalls(this.api).getBrandOffers(slug, offerIDs)
      if (answer.kind !== 'ok') return
      // A brand without offers is stored too, with an empty record, so it isn't asked for again.
      const { offers = {}, geos } = answer
      runInAction(() => this.sponsors.set(String(brandID), { offers, geos }))
    })
  }

  async fetchTracking(): Promise<void> {
    // An empty list counts as not fetched, so the next call asks again.
    if (this.tracking.size) return
    await this.once('tracking', async () => {
      const answer = await laterCalls(this.api).getBrandsUtmParams('app')
      if (answer.kind !== 'ok') return
      const tracking = new Map(answer.brandsUtm.map(({ id, utmParams }) => [String(id), utmParams]))
      runInAction(() => (this.tracking = tracking))
    })
  }
  /**
   * An id of 0 is treated like a missing one: no parameters are looked up.
   */
  trackedAddress = (address: string | undefined, brandID: number | undefined): string | null =>
    getProductSheetURLWithUtm(address, brandID ? this.tracking.get(String(brandID)) : undefined)

  /**
   * Two cards of brand 7 both ask for "sponsor 7" and wait for the same promise. It is dropped
   * when it settles, even by failing, so a later call can start anew; a rejection reaches all who
   * wait.
   */
  private once(name: string, work: () => Promise<void>): Promise<void> {
    const asked = this.running.get(name) ?? work().finally(() => this.running.delete(name))
    this.running.set(name, asked)
    return asked
  }
}
