/*
 * Runs the client against a real HTTP server in the same process, which answers with scripted
 * status codes and keeps the batches it accepts. A wildcard listener records the topics, so the
 * tests can check both what arrived and in which order the client reported it. The tests share one
 * client and must run in order: the first one starts it, and event numbers, batch numbers and
 * consents carry over to the next.
 */
import { createServer, type IncomingMessage } from 'node:http'
import type { AddressInfo } from 'node:net'
import { gunzipSync } from 'node:zlib'
import { afterAll, beforeEach, expect, test } from 'vitest'

import { leave } from '@/platform/analyticsHost.node'

import { Analytics } from './Analytics'
import type { Batch } from './AnalyticsRequest'
import { Config } from './Config'

/** A collector that gives these answers one after the other, and then accepts everything. */
const answers: number[] = []
/**
 * Holds accepted POST bodies only, so the readiness check and refused attempts leave no entry.
 */
const batches: Batch[] = []
const collector = createServer(async (request, response) => {
  const body = await bytesOf(request)
  const status = answers.shift() ?? 202
  // Gzip data begin with the byte 0x1f, while plain JSON begins with "{", so one look at the first
  // byte tells the two apart.
  if (request.method === 'POST' && status < 300)
    batches.push(JSON.parse((body[0] === 0x1f ? gunzipSync(body) : body).toString()) as Batch)
  response.writeHead(status).end()
})
// Port 0 lets the system pick a free port. Waiting here makes sure that `address()` has the port
// before `start` reads it.
await new Promise<void>(resolve => collector.listen(0, resolve))
afterAll(() => void collector.close())

async function bytesOf(request: IncomingMessage): Promise<Buffer> {
  const parts: Buffer[] = []
  for await (const part of request) parts.push(part as Buffer)
  return Buffer.concat(parts)
}

/**
 * 'seen' is declared under two consents on purpose: the first one, Mandatory, has to win.
 */
const start = () =>
  Analytics.init({
    endpoint: `http://localhost:${(collector.address() as AddressInfo).port}`,
    sourceId: 'rvl-mobile-1',
    applicationId: 1,
    legalEntityId: 40,
    distributionId: 'all',
    applicationVersion: '1.0.0',
    device: 'mobile',
    locale: 'en-GB',
    userConsentMapping: { Mandatory: ['seen'], Functional: ['searched', 'seen'] },
  })
const told: string[] = []
Analytics.subscribe('*', topic => void told.push(topic))
/** The client hears of a batch's arrival a little later than the collector. */
const sent = (count: number) => expect.poll(() => told.filter(topic => topic === 'batch.sent')).toHaveLength(count)

// The short timer is read when an event is queued, so changing it works on a client that already
// runs.
beforeEach(() => {
  Config.SEND_TIMER = 50
  batches.length = told.length = answers.length = 0
})

test('events before the start are dropped; a failed start can be repeated, and it happens only once', async () => {
  expect(Analytics.addEvent('seen')).toBe('')
  // This answer goes to the readiness request, as that is the first to reach the collector.
  answers.push(503)
  await expect(start()).rejects.toThrow('Analytics.init : Service unavailable')
  await start()
  await expect(start()).rejects.toThrow('Analytics.init : Already been called')
})

test('events are sent in batches, with what the user has agreed to', async () => {
  Analytics.setConsents(['Mandatory'])
  Analytics.setHeaders({ nimo_user_id: 7 })
  const first = Analytics.addEvent('seen', { product_id: 'a' })
  Analytics.scoped('list').addEvent('searched')
  // An undeclared event gets no number, but the oversized one after it uses up number 3 before it
  // is refused. That is why the next event further down has idx 4.
  expect(Analytics.addEvent('never declared')).toBe('')
  expect(() => Analytics.addEvent('seen', { text: 'x'.repeat(Config.EVENT_MAX_BYTE_COUNT) })).toThrow(
    /^Analytics::_addEvent : Event too big \( \d+ > 16384 \)$/,
  )
  // The header is serialised when the batch is sent, so this also affects the two waiting events.
  // `JSON.stringify` leaves out a field that is undefined.
  Analytics.setHeaders({ nimo_user_id: undefined })
  await sent(1)
  const { header, events, idx } = batches[0]
  expect(idx).toBe(1)
  expect(header).not.toHaveProperty('nimo_user_id')
  expect(events).toMatchObject([
    {
      idx: 1,
      uuid: first,
      name: 'seen',
      data: { product_id: 'a' },
      consent: 'Mandatory',
      user_consents: ['Mandatory'],
    },
    { idx: 2, name: 'searched', scope: 'list', consent: 'Functional' },
  ])
  Analytics.addEvent('seen')
  await sent(2)
  expect(batches[1].events).toMatchObject([{ idx: 4 }])
})

test('a batch is sent again while the collector is out of order, not when it refuses', async () => {
  answers.push(503)
  Analytics.addEvent('seen')
  await sent(1)
  expect(told).toEqual(['event.added', 'batch.added', 'http.error', 'batch.retry', 'batch.sent'])
  told.length = 0
  // 400 is not among the statuses that are tried again, so the batch fails after one attempt.
  answers.push(400)
  Analytics.addEvent('seen')
  await expect.poll(() => told).toEqual(['event.added', 'batch.added', 'http.error', 'batch.send.error'])
})

test('waiting events are sent at once when the app goes to the background', async () => {
  // With a minute on the timer, only `leave()` can bring the batch here before the poll gives up.
  Config.SEND_TIMER = 60_000
  Analytics.addEvent('seen')
  leave()
  await sent(1)
})
