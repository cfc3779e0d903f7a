/*
 * Checks how the rows of a conversation come out of a transcript together with app state such as
 * cards, outputs and feedback. Small builders make transcript entries without ids, so the expected
 * ids come from places in the transcript. A shared helper fills in the remaining state for an
 * answer that is still streaming, and each test overrides just what it is about.
 */
import { expect, test } from 'vitest'

import type { Transcript } from '@/platform/languageModel'

import type { Interaction } from './Interaction'
import { projectMessages } from './projectMessages'
import { EMPTY_FEEDBACK_DRAFT } from '../feedback/feedbackDraft'

const says = (text: string) => [{ type: 'text' as const, text }]
const calls = (...names: string[]) => ({
  type: 'toolCalls' as const,
  calls: names.map(toolName => ({ toolName, argumentsJson: '{}' })),
})
/**
 * Drops the greeting, which always comes first, so expectations start at the transcript's own
 * rows.
 */
const rows = (transcript: Transcript, more: Partial<Parameters<typeof projectMessages>[1]> = {}) =>
  projectMessages(transcript, {
    greeting: 'Hello!',
    isStreaming: true,
    interactions: [],
    toolQueue: { queued: [], declined: [] },
    runningCallId: null,
    outputs: new Map(),
    ...more,
  }).slice(1)

test('calls without ids are named by their place, and outputs belong to them in turn', () => {
  const transcript: Transcript = [
    { type: 'instructions', segments: says('Help.') },
    { type: 'prompt', segments: says('  ') },
    calls('insert_products', 'add_room'),
    { type: 'toolOutput', toolName: 'add_room', segments: says('first') },
    { type: 'unknown', raw: {} },
  ]
  // The blank prompt makes no row but still takes place 1, so the calls are named after place 2.
  // The output names add_room, yet goes to the first call, as outputs are matched by order.
  expect(rows(transcript)).toMatchObject([
    { id: '2-call-0', status: 'done', output: 'first' },
    { id: '2-call-1', status: 'running' },
  ])
  // While a tool waits for the user, no further sign of progress shows.
  expect(rows(transcript, { isStreaming: true })).toHaveLength(2)
})

test('a call that still ran when its answer ended shows its result, or that there is none', () => {
  const outputs = new Map([
    ['0-call-0', { ok: true as const, count: 1 }],
    ['0-call-1', { ok: false as const, reason: 'user_cancelled' }],
  ])
  // The third call has no output and isn't running, so it ends up declined like the refused second
  // one.
  const made = rows([calls('insert_products', 'add_room', 'add_room')], { isStreaming: false, outputs })
  expect(made).toMatchObject([
    { status: 'done', output: '{"ok":true,"count":1}' },
    { gate: 'declined' },
    { gate: 'declined' },
  ])
})

test('a card whose call goes by another id in the transcript still shows where a tool runs', () => {
  const interaction: Interaction = { id: 'interaction-1', toolCallId: 'native-7', lifecycle: 'active', data: {} }
  const running = rows([calls('insert_products')], { interactions: [interaction], runningCallId: 'native-7' })
  expect(running).toMatchObject([{ id: '0-call-0', interaction }])
  // With two calls to choose from, it would be a guess.
  const two = rows([calls('insert_products', 'add_room')], { interactions: [interaction], runningCallId: 'native-7' })
  // A row without card or gate passes through without an `interaction` key, hence false.
  expect(two.map(row => 'interaction' in row && row.interaction)).toEqual([false, false])
})

test('the feedback question stays behind the answer after which it was asked', () => {
  const exchange = (text: string): Transcript => [
    { type: 'prompt', segments: says(text) },
    { type: 'response', segments: says('Done.') },
  ]
  // The anchor is an index among user rows: 1 means before the second message, or at the end while
  // there is none.
  const feedback = { id: '1', anchorPromptCount: 1, status: 'open' as const, draft: EMPTY_FEEDBACK_DRAFT }
  const kinds = (transcript: Transcript) => rows(transcript, { feedback }).map(({ kind }) => kind)
  expect(kinds(exchange('one'))).toEqual(['user', 'assistant', 'feedback'])
  expect(kinds([...exchange('one'), ...exchange('two')])).toEqual([
    'user',
    'assistant',
    'feedback',
    'user',
    'assistant',
  ])
})
