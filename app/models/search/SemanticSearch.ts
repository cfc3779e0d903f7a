/*
 * Holds the state of one prompt search for the screens that observe it. A new search raises a
 * counter and starts at offset 0, further pages go on from the stored offset, and both run through
 * the same loader. After its await the loader compares the counter, so that an answer overtaken by
 * a newer search or a reset changes nothing.
 */
import { makeObservable, observable, runInAction } from 'mobx'

import { Logger } from '@/services/Logger'
import type { Answer } from '@/services/api/problem'

export const PAGE_SIZE = 20

/**
 * A page shorter than `limit` is taken for the last one, so an implementation must fill its pages
 * while it can.
 */
export type FetchPage<Hit, Filters> = (
  prompt: string,
  filters: Filters,
  offset: number,
  limit: number,
) => Promise<Answer<{ results: readonly Hit[] }>>

/** A search in the user's own words, page by page. It never throws: `error` says why there is nothing more. */
export class SemanticSearch<Hit, Filters extends object> {
  results: readonly Hit[] = []
  loading = false
  /** True while a new search runs, and not just its next page. */
  isNew = false
  error: string | null = null
  /** The last page was full, so there may be more. */
  hasMore = false
  private asked: { prompt: string; filters: Filters } | undefined
  private offset = 0
  /** Counts searches: pages of an earlier one are dropped. */
  private searches = 0

  constructor(
    private readonly fetchPage: FetchPage<Hit, Filters>,
    private readonly errorContext: string,
  ) {
    makeObservable(this, {
      results: observable.ref,
      loading: observable,
      isNew: observable,
      error: observable,
      hasMore: observable,
    })
  }

  async search(prompt: string, filters: Filters): Promise<void> {
    const said = prompt.trim()
    // A blank prompt asks nothing and leaves the former results in place.
    if (!said) return runInAction(() => void (this.error = 'Prompt is required.'))
    this.searches++
    this.asked = { prompt: said, filters }
    this.offset = 0
    await this.load(true)
  }
  async loadMore(): Promise<void> {
    if (!this.loading && this.hasMore) await this.load(false)
  }
  reset(): void {
    this.searches++
    this.asked = undefined
    this.offset = 0
    runInAction(() => {
      this.results = []
      this.loading = this.isNew = this.hasMore = false
      this.error = null
    })
  }

  private async load(isFirst: boolean): Promise<void> {
    const { asked, offset, searches } = this
    if (!asked) return
    runInAction(() => {
      this.loading = true
      this.isNew = isFirst
      this.error = null
    })
    const page = await this.pageAt(asked, offset)
    // `loading` stays as it is here, since it now belongs to the newer search or was cleared by
    // the reset.
    if (searches !== this.searches) return
    const found = page.results ?? []
    // Pages of 20 and 7 hits give the offsets 20 and 27, and the second ends the list. A failed
    // page counts as empty: the offset stays, but `hasMore` turns false, so `loadMore` does not
    // repeat it.
    this.offset = offset + found.length
    runInAction(() => {
      this.results = isFirst ? found : [...this.results, ...found]
      this.hasMore = found.length === PAGE_SIZE
      this.error = page.error ?? null
      this.loading = this.isNew = false
    })
  }
  private async pageAt(
    { prompt, filters }: { prompt: string; filters: Filters },
    offset: number,
  ): Promise<{ results?: readonly Hit[]; error?: string }> {
    try {
      const answer = await this.fetchPage(prompt, filters, offset, PAGE_SIZE)
      return answer.kind === 'ok' ? { results: answer.results } : { error: answer.kind }
    } catch (error) {
      const message = error instanceof Error ? error.message : ''
      Logger.captureException(this.errorContext + message, error)
      return { error: message || 'Unknown error' }
    }
  }
}
