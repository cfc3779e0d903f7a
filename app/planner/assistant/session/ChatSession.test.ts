/*
 * Runs ChatSession against the scripted model, with one tool that waits for an answer on a card.
 * The helper records ended turns, settled calls and begun handlers, and the tests play the user by
 * sending, stopping and resolving cards. Since the model answers asynchronously, they poll for a
 * state before they take the next step. Together they cover the order of calls, the two stages of
 * Stop, failures and resets.
 */
import { expect, test, vi } from 'vitest'
import { z } from 'zod'

import { ChatSession } from './ChatSession'
import type { SettleReport, TurnReport } from './reports'
import { scriptedModel } from '../model/scriptedModel'
import { toolOkFromOutput } from '../tools/ToolOutput'
import type { ModelTool } from '../tools/defineTool'

/** A conversation whose only tool asks the user on a card. `work` is done before it asks. */
function conversation(work: () => Promise<void> = async () => {}) {
  const turns: TurnReport[] = []
  const settled: SettleReport[] = []
  const begun: string[] = []
  // With 0 ms per word the model's delays vanish, for slow replies too, as 20 times 0 is still 0.
  const chat = new ChatSession({
    model: scriptedModel(0),
    kind: 'system',
    instructions: 'Help.',
    greetingText: 'Hello!',
    buildTools: ({ beginInteraction }): ModelTool[] => [
      {
        name: 'insert_products',
        description: 'Adds.',
        parameters: z.object({ query: z.string(), quantity: z.int().optional() }),
        async handler(callId, args) {
          const { query } = args as { query: string }
          // Noted before the work starts, so a call that never left the queue is missing from this
          // list.
          begun.push(query)
          await work()
          const result = await beginInteraction(callId, query).settled
          return result.cancelled ? { ok: false, reason: result.reason } : { ok: true, count: 1 }
        },
      },
    ],
    onTurnEnd: report => turns.push(report),
    onToolCallSettled: report => settled.push(report),
    onFeedbackSubmitted: () => {},
    onFeedbackDismissed: () => {},
  })
  const tools = () => chat.messages.flatMap(row => (row.kind === 'tool' ? [row] : []))
  const card = () => tools().find(({ interaction }) => interaction?.lifecycle === 'active')?.interaction
  // Resolves to the active card itself, as waitUntil returns the first truthy value.
  const asked = () => vi.waitUntil(card, { timeout: 120_000 })
  // Counts the turns since the conversation was created, so a test's second message needs
  // ended(2).
  const ended = (count = 1) => expect.poll(() => turns).toHaveLength(count)
  return { chat, turns, settled, begun, tools, card, asked, ended }
}
const texts = (chat: ChatSession) => chat.messages.map(row => ('text' in row ? row.text : row.kind))

test('calls of one answer run one by one, as the answer has them, and wait for the user', async () => {
  const { chat, turns, begun, tools, asked, ended } = conversation()
  chat.setDraft('  Add a red chair and two lamps ')
  chat.send(chat.draft)
  // Checked right after send, without waiting: the text is trimmed, and an empty row already
  // follows it before the model has said anything.
  expect(texts(chat)).toEqual(['Hello!', 'Add a red chair and two lamps', ''])
  expect(chat.draft).toBe('')

  // The scripted model hands over the last call first, so getting the red chair here shows that
  // the session restores the answer's order.
  const first = await asked()
  expect(first.data).toBe('red chair')
  expect(tools().map(({ gate }) => gate)).toEqual([undefined, 'queued'])
  chat.resolveInteraction(first.id, { cancelled: false })
  // The next card comes some time after the first is resolved, so the question is polled until it
  // changes.
  await expect.poll(async () => (await asked()).data).toBe('lamps')
  expect(tools()[0]).toMatchObject({ status: 'done', output: '{"ok":true,"count":1}' })
  chat.resolveInteraction((await asked()).id, { cancelled: false })

  await ended()
  expect(begun).toEqual(['red chair', 'lamps'])
  // Two calls ran, yet toolCallsInTurn is 1; the scripted model adds both in one toolCalls entry.
  expect(turns[0]).toMatchObject({ outcome: 'success', errorCode: null, toolCallsInTurn: 1, reachedTool: true })
  expect(turns[0]?.tokensUsed).toBe(chat.usedTokens)
  expect(texts(chat).at(-1)).toBe('Done. Is there anything else?')
})

test('the first Stop refuses the cards and the model answers; the next one ends the answer', async () => {
  const { chat, turns, settled, begun, tools, card, asked, ended } = conversation()
  chat.send('Add a chair and a lamp')
  await asked()
  expect(chat.stopIntent).toBe('decline')
  // One card is open and the lamp is still queued. The card is cancelled and the lamp's handler
  // never begins, but the model gets both outputs and can close its answer, so the turn counts as
  // a success.
  chat.stop()
  await ended()
  expect(begun).toEqual(['chair'])
  // Pairs of queueDeclined and success: the queued lamp gives true and false, the refused chair
  // false twice. The order in which they settle is left open.
  expect(settled.map(({ queueDeclined, output }) => [queueDeclined, toolOkFromOutput(output)])).toEqual(
    expect.arrayContaining([
      [true, false],
      [false, false],
    ]),
  )
  // The chair has no gate, so its card's result is shown instead; the lamp has no card, only its
  // gate.
  expect(tools().map(({ gate, interaction }) => gate ?? interaction?.result?.cancelled)).toEqual([true, 'declined'])
  expect(turns[0]?.outcome).toBe('success')
  expect(texts(chat).at(-1)).toContain('I leave it as it is')

  chat.send('Add a chair')
  await asked()
  chat.stop()
  // The first Stop has refused the card, so this one cancels the answer. As a tool had been
  // reached, the message doesn't return to the draft.
  chat.stop()
  await ended(2)
  expect(turns[1]).toMatchObject({ outcome: 'cancelled', errorCode: null, reachedTool: true })
  expect(chat.draft).toBe('')
  expect(() => chat.stop(), 'a Stop that comes after the end of the answer').not.toThrow()

  chat.send('Add a lamp')
  await asked()
  // Ending the chat also finishes the turn and withdraws the open card.
  chat.end()
  await ended(3)
  expect(card(), 'a card that nobody can answer any more').toBeUndefined()
})

test('a message that was stopped before its answer began can be changed', async () => {
  const { chat, turns, ended } = conversation()
  chat.send('Add a chair')
  // Comes in the same tick as send, before the model could answer. The message leaves the
  // conversation and goes back into the draft.
  chat.stop()
  await ended()
  expect(turns[0]).toMatchObject({ outcome: 'cancelled', reachedTool: false })
  expect(chat.draft).toBe('Add a chair')
  expect(texts(chat)).toEqual(['Hello!'])
})

test('a tool that still works when the user ends the answer asks nothing any more', async () => {
  let finish = () => {}
  // Each call of work replaces finish, so finish always releases the handler that began last.
  const { chat, settled, begun, tools, asked, ended } = conversation(() => new Promise(resolve => (finish = resolve)))
  chat.send('Add a chair')
  await expect.poll(() => begun).toEqual(['chair'])
  // The handler is still working and no card is open, so there is nothing to refuse and a single
  // Stop ends the answer.
  chat.stop()
  await ended()
  // The handler goes on after the end of its turn and asks for a card, but gets a cancelled result
  // at once.
  finish()
  await expect.poll(() => settled).toHaveLength(1)
  expect(settled[0]).toMatchObject({ queueDeclined: false, output: { ok: false, reason: 'user_cancelled' } })
  expect(chat.stopIntent).toBe('abort')

  // It doesn't block the next call either, and its output isn't taken for that one's.
  chat.send('Add a lamp')
  await expect.poll(() => begun).toEqual(['chair', 'lamp'])
  // Releases the lamp's handler, since finish was replaced when that one began.
  finish()
  chat.resolveInteraction((await asked()).id, { cancelled: false })
  await ended(2)
  expect(tools()).toMatchObject([{ gate: 'declined' }, { status: 'done', output: '{"ok":true,"count":1}' }])
})

test('an answer that fails says why, and the next message begins afresh', async () => {
  const { chat, turns, ended } = conversation()
  chat.send('Fail with network')
  // The scripted model throws this error before it adds the prompt, so there is no exchange to
  // keep and the error is attached to the greeting.
  await ended()
  // Nothing of the exchange was kept: the greeting is the last message.
  expect(chat.messages).toMatchObject([{ id: 'greeting', error: 'network' }])
  chat.send('Fail with busy')
  // The old error is gone as soon as the next message is sent, not only when its answer ends.
  expect(chat.messages[0]).not.toHaveProperty('error')
  await ended(2)
  // This failure comes after the closing text, so the text stays and carries the error.
  expect(chat.messages.at(-1)).toMatchObject({
    kind: 'assistant',
    error: 'busy',
    text: expect.stringContaining('I can'),
  })
  expect(turns.map(({ outcome, errorCode }) => [outcome, errorCode])).toEqual([
    ['error', 'network'],
    ['error', 'busy'],
  ])
})

test('a new conversation keeps nothing, also when the old one has just been answered', async () => {
  const { chat, ended } = conversation()
  chat.send('Hello')
  chat.newConversation()
  // Starting a new conversation doesn't end the running answer at once; the session still streams
  // directly afterwards.
  expect(chat.isStreaming).toBe(true)
  // Waits for the end of streaming, not for the turn's report, and checks without a pause, so that
  // the second reset comes as soon after the answer as possible.
  await vi.waitFor(() => expect(chat.isStreaming).toBe(false), { interval: 0, timeout: 120_000 })
  // This and the next two steps change what a reset has to undo: the revealed greeting, a feedback
  // row and a draft.
  chat.markGreetingRevealed()
  chat.showFeedback('1')
  chat.setDraft('And')
  chat.newConversation()
  await ended()
  expect(texts(chat)).toEqual(['Hello!'])
  const { canReset, draft, greetingRevealed, starterChipsDismissed } = chat
  expect({ canReset, draft, greetingRevealed, starterChipsDismissed }).toEqual({
    canReset: false,
    draft: '',
    greetingRevealed: false,
    starterChipsDismissed: false,
  })
})
