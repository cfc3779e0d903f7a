/*
 * Drives a search whose requests stay pending until the test settles them, oldest first, so that
 * calls overlap in a chosen order.
 */
import { expect, test } from 'vitest'

import type { Answer } from '@/services/api/problem'

import { SemanticSearch } from './SemanticSearch'

test('pages follow each other, and those of an earlier search are dropped', async () => {
  const asked: unknown[] = []
  const answers: ((answer: Answer<{ results: string[] }>) => void)[] = []
  const found = new SemanticSearch<string, object>((prompt, _, offset) => {
    asked.push([prompt, offset])
    return new Promise(resolve => answers.push(resolve))
  }, 'test : ')
  const answer = async (length: number, name = '') => {
    answers.shift()?.({ kind: 'ok', results: Array.from({ length }, (_, i) => `${name}${i}`) })
    // The timer fires after the pending promise callbacks, so the search has taken in the answer
    // by then.
    await new Promise(resolve => setTimeout(resolve))
  }
  void found.search(' sofa ', {})
  void found.loadMore()
  await answer(20)
  void found.loadMore()
  void found.loadMore()
  void found.search('lamp', {})
  // Settles the second sofa page after lamp was asked for. Its names begin with `late`, so a first
  // result of `0` shows that it was dropped.
  await answer(20, 'late')
  await answer(20)
  expect(asked).toEqual([
    ['sofa', 0],
    ['sofa', 20],
    ['lamp', 0],
  ])
  expect([found.results.length, found.hasMore, found.results[0]]).toEqual([20, true, '0'])

  await found.search('  ', {})
  expect([found.error, found.results.length]).toEqual(['Prompt is required.', 20])
  // A failed page keeps the 20 loaded results but ends the paging.
  void found.loadMore()
  answers.shift()?.({ kind: 'server' })
  await new Promise(resolve => setTimeout(resolve))
  expect([found.error, found.results.length, found.hasMore, found.loading]).toEqual(['server', 20, false, false])
})
