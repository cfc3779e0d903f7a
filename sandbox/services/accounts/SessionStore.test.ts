/*
 * Runs the store on a bare object instead of a World, with just the parts that each case reaches,
 * to check what it drops when space runs out and how used refresh tokens are answered.
 */
import { expect, it } from 'vitest'

import { sessionStore } from './SessionStore'
import type { World } from '../World'

it('thousands of sign-ins that others begin end nobody’s, and fill no memory', async () => {
  const Store = sessionStore({ data: { openid: {} } } as World)
  const signIns = new Store('Interaction')
  const begin = async (count: number, state: string) => {
    for (let i = 0; i < count; i++) await signIns.upsert(`${state.length} ${i}`, { params: { state } }, 3600)
  }
  await signIns.upsert('mine', { uid: 'mine' }, 3600)
  // 25,000 payloads of 1,023 characters make 25.6 million, well under the 100 million for sign-ins
  // without an account. The second round adds 98 million, so the oldest go, 'mine' first.
  await begin(25_000, 'x'.repeat(1000))
  expect(await signIns.findByUid('mine')).toBeDefined()
  await begin(25_000, 'x'.repeat(3900))
  expect(await signIns.find('mine')).toBeUndefined()
})

it('months of renewed tokens neither end the session that they belong to nor fill the records', async () => {
  const data = { openid: {} }
  const Store = sessionStore({ data, keep: async () => undefined } as unknown as World)
  const [grants, tokens] = [new Store('Grant'), new Store('RefreshToken')]
  await grants.upsert('phone', { accountId: '101' }, 1e7)
  for (let i = 0; i < 1500; i++) {
    await tokens.upsert(`${i}`, { accountId: '101', grantId: 'phone', nonce: 'x'.repeat(300) }, 1e7)
    if (i) await tokens.consume(`${i - 1}`)
  }
  expect([await grants.find('phone'), await tokens.find('1499')]).not.toContain(undefined)
  // The answer with the last token may have been lost, but nobody needs an older one again.
  expect((await tokens.find('1498'))?.consumed).toBeUndefined()
  // 1498 is followed by an unused token, so it may come again; 1497 is followed by a used one.
  expect((await tokens.find('1497'))?.consumed).toBeDefined()
  // The limit of 100,000 doesn't count the keys, hence the margin.
  expect(JSON.stringify(data).length).toBeLessThan(110_000)
})

it('of too many sessions, the one that was used last isn’t the first to end', async () => {
  const Store = sessionStore({ data: { openid: {} }, keep: async () => undefined } as unknown as World)
  const [grants, tokens] = [new Store('Grant'), new Store('RefreshToken')]
  const renew = (device: string, turn: number) =>
    tokens.upsert(`${device} ${turn}`, { accountId: '101', grantId: device }, 1000)
  const signIn = async (device: string) => {
    await grants.upsert(device, { accountId: '101', nonce: 'x'.repeat(1000) }, 1000)
    await renew(device, 0)
  }
  await signIn('phone')
  await signIn('old tablet')
  for (let i = 1; i < 150; i++) {
    await signIn(`visitor ${i}`)
    // Renewing puts the phone's grant at the end of the records, which leaves the old tablet's as
    // the oldest.
    await renew('phone', i)
  }
  expect(await grants.find('old tablet')).toBeUndefined()
  expect(await grants.find('phone')).toBeDefined()
})
