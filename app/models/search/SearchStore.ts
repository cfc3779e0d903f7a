import { FeatureStore, offerStore } from '../FeatureStore'
import { useStores } from '../stores'
import { useReloaded } from '../useReloaded'

/** Searches made before, suggestions and filters. */
export class SearchStore extends FeatureStore {
  async reload(): Promise<void> {
    this.setStatus('done')
  }
}
offerStore('searchStore', SearchStore)

export const useSearchStore = (): SearchStore => useReloaded(useStores().searchStore)
