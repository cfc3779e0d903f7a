import { computed, makeObservable, observable, runInAction } from 'mobx'

import { translateName } from '@/i18n/translate'
import { Logger } from '@/services/Logger'
import type { SearchFilter } from '@/services/catalog/searchBodies'

import { type Counted, countFilters, type Facet, facetNames, type FilterCounts, offeredOf } from './filterCounts'
import { ProductPages } from '../catalog/ProductPages'

/** A list of products that can be narrowed down, and how many each further filter would leave. */
export abstract class FilteredPages extends ProductPages {
  /** The filters that are being chosen. The list follows them once they are applied. */
  filters: readonly SearchFilter[]
  protected originalFilters: readonly SearchFilter[]
  /** All values that can be chosen, with the numbers of results without filters. */
  offered: FilterCounts | undefined = undefined
  private counted: { filters: readonly SearchFilter[]; counts: FilterCounts } | undefined = undefined

  constructor(pageSize: number, context: string, nbHits?: number, filters: readonly SearchFilter[] = []) {
    super(pageSize, context, nbHits)
    this.filters = this.originalFilters = filters
    makeObservable<this, 'originalFilters' | 'counted'>(this, {
      filters: observable.ref,
      originalFilters: observable.ref,
      offered: observable.ref,
      counted: observable.ref,
      hasChanged: computed,
    })
  }
  abstract partnerBrandNames: readonly string[]
  protected abstract count(filters: readonly SearchFilter[], facets: readonly Facet[]): Promise<Counted>

  /** Whether the chosen filters differ from those that the list follows. */
  get hasChanged(): boolean {
    const { filters, originalFilters } = this
    return filters.length !== originalFilters.length || !originalFilters.every(filter => has(filters, filter))
  }
  /** The numbers of results with the chosen filters; undefined until they are counted. */
  get currentCounts(): FilterCounts | undefined {
    return this.counted?.filters === this.filters ? this.counted.counts : undefined
  }
  /** For `useNeeded`, with `countSearchProductsWithFilters`. */
  get needCount(): boolean {
    return !this.offered || !this.currentCounts
  }
  /** Whether there is nothing to choose: no facet has two values. */
  get hasNoFilters(): boolean {
    const { offered } = this
    return offered !== undefined && facetNames.every(facet => offered[facet].length < 2)
  }
  get resultFiltersDesc(): string {
    return this.originalFilters.map(nameOfFilter).join(', ')
  }

  /**
   * Counts the results with the chosen filters. Goes on until the numbers fit the filters that are chosen by then, or
   * until counting fails.
   */
  async countSearchProductsWithFilters(): Promise<void> {
    try {
      while (this.needCount) {
        const { filters } = this
        const [all, narrowed] = await Promise.all([
          this.offered ?? countFilters([], this.countFacets),
          filters.length ? countFilters(filters, this.countFacets) : undefined,
        ])
        const counts = filters.length ? narrowed : all
        if (!all || !counts) return
        runInAction(() => {
          this.offered ??= offeredOf(all, this.partnerBrandNames)
          // The user may have chosen further filters while these were counted.
          if (filters === this.filters) this.counted = { filters, counts }
        })
      }
    } catch (error) {
      const message = error instanceof Error ? error.message : ''
      Logger.captureException(`SearchItemModel.countSearchProductsWithFilters : ${message}`, error)
    }
  }
  private readonly countFacets = (filters: readonly SearchFilter[], facets: readonly Facet[]) =>
    this.count(filters, facets)

  /** Sets a filter or takes it away. */
  applyFilters(term: string, value: string): void {
    const filter = { term, value, closed_tags: value }
    runInAction(() => {
      this.filters = has(this.filters, filter)
        ? this.filters.filter(other => !isSame(other, filter))
        : [...this.filters, filter]
    })
  }
  resetAllFilters(): void {
    runInAction(() => (this.filters = []))
  }
  /** Applies the chosen filters: the list begins anew. */
  validateChanges(): void {
    runInAction(() => {
      this.originalFilters = this.filters
      this.nbHits = this.currentCounts?.nbHits
      this.releaseProducts()
    })
  }
  restoreFilters(): void {
    runInAction(() => (this.filters = this.originalFilters))
  }

  /** Keeps the filters but not the results, which may have changed by the next time. */
  clean(): void {
    runInAction(() => {
      this.restoreFilters()
      this.offered = this.counted = undefined
      this.releaseProducts()
    })
  }
}

/** Brands and tags are filtered by their names, configurators by their ids. */
export const nameOfFilter = ({ term, value }: Pick<SearchFilter, 'term' | 'value'>): string =>
  term === 'id_configurator' ? translateName('catalog.configuratorsKey', value) : value

const isSame = (a: SearchFilter, b: SearchFilter) => a.term === b.term && a.value === b.value
const has = (filters: readonly SearchFilter[], filter: SearchFilter) => filters.some(other => isSame(other, filter))
