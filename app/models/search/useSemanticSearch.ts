/*
 * Gives a screen its own prompt search, for room pictures or for products. The two public hooks
 * differ only in the request they make and the text put before logged errors; the shared hook
 * creates the search and keeps it.
 */
import { useState } from 'react'

import type { ApiClient } from '@/services/api/ApiClient'
import type { PromptSearch } from '@/services/api/ai'
import { laterCalls } from '@/services/api/laterCalls'

import { useStores } from '../stores'
import { type FetchPage, SemanticSearch } from './SemanticSearch'

/**
 * Place and length of a page are left out because the search sets them for each request.
 */
type Filters = Omit<PromptSearch, 'offset' | 'limit'>

/** A search that belongs to the calling screen. Components that draw its results must be observers. */
function useSemanticSearchBase<Hit>(
  fetchPageOf: (api: ApiClient) => FetchPage<Hit, Filters>,
  errorContext: string,
): SemanticSearch<Hit, Filters> {
  const { api } = useStores().userStore.environment
  // Created once per mounted component: a new object at each drawing would lose the loaded pages.
  // Functions passed at later drawings are ignored.
  const [search] = useState(() => new SemanticSearch(fetchPageOf(api), errorContext))
  return search
}

/** Searches pictures of rooms. */
export const useSemanticSearchHqr = () =>
  useSemanticSearchBase(
    api => (prompt, filters, offset, limit) => laterCalls(api).searchHqrByPrompt(prompt, { ...filters, limit, offset }),
    'useSemanticSearchHqr.fetchPage : ',
  )

/** Searches products. */
export const useSemanticSearch = () =>
  useSemanticSearchBase(
    api => (prompt, filters, offset, limit) =>
      laterCalls(api).searchProductsByPrompt(prompt, { ...filters, limit, offset }),
    'useSemanticSearch.fetchPage : ',
  )
