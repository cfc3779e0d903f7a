import { makeObservable, observable } from 'mobx'

import { ALLDistributionId, EUDistributionId, USDistributionId } from '@/services/catalog/searchBodies'

import type { CatalogKey } from './catalogRecords'

const distributions: Record<CatalogKey, string> = {
  ALL: ALLDistributionId,
  EU: EUDistributionId,
  US: USDistributionId,
}

/** The region whose products are browsed. */
export class CatalogRegion {
  selected: CatalogKey = 'ALL'

  constructor() {
    makeObservable(this, { selected: observable })
  }
  /** The id that searches use for the region. */
  get distributionID(): string {
    return distributions[this.selected]
  }
  /** Sends a request for the region, and again if the region was changed before the answer came. */
  async ask<Result>(request: (distributionID: string) => Promise<Result>): Promise<Result> {
    for (;;) {
      const { selected } = this
      const answer = await request(this.distributionID)
      if (selected === this.selected) return answer
    }
  }
}
