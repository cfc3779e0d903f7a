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
  await begin(25_000, 'x'.repeat(1000))
  expect(await signIns.findByUid('mine')).toBeDefined()
  await begin(25_000, 'x'.repeat(3900))
  expect(await signIns.find('mine')).toBeUndefined()
})
