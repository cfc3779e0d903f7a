/*
 * Fills the records user by user through checkAllowance, while roomLeft shrinks with every picture
 * kept, and expects room for a newcomer.
 */
import { expect, it } from 'vitest'

import { checkAllowance } from './allowance'
import type { World } from '../World'
import type { Data, StoredMedia } from '../records'

it('however many users keep all they may, the next one can still keep something', () => {
  const medias: { guestId: number; name: string }[] = []
  const data = { projects: [], intents: [], userProducts: [], posts: [], conversations: [], communityMedias: [] }
  let roomLeft = 3_000_000
  const keep = (guestId: number, length: number) => {
    const media = { guestId, name: 'x'.repeat(length) }
    const world = { data: { ...data, medias: medias as unknown as StoredMedia[] } as unknown as Data, roomLeft }
    checkAllowance(world as World, guestId, media)
    medias.push(media)
    roomLeft -= length
  }
  // The limit is 1/50 of the room left, at first 60,000 characters: the first user keeps eleven
  // pictures and is refused the twelfth.
  for (let user = 0; user < 100; user++) expect(() => Array.from({ length: 100 }, () => keep(user, 5000))).toThrow()
  expect(() => keep(100, 5000)).not.toThrow()
})
