/*
 * Runs `buildProjectsList` on one level with four rooms: one with a plan, one whose file is
 * missing, one whose path leads outside and one without a layout.
 */
import { expect, test } from 'vitest'

import { LegacyProject } from '@/models/projects/LegacyProject'
import { files } from '@/platform/files'

import { buildProjectsList } from './buildProjectsList'

test('a room whose plan is gone from the device doesn’t hold up the others', async () => {
  // `/rooms/den` is appended to the storage path, and must lead to this file.
  await files.write('storage/rooms/den', 'plan')
  const room = { id: '1', typeID: '18', name: 'Den', areaFloor: 9 }
  const rooms = ['/rooms/den', '/rooms/gone', '/../outside', undefined].map(layout => ({ ...room, layout }))
  const levels = [{ id: 'ground', rooms }]
  const home = { id: '7', UUID: 'u7', description: '', updateDate: '', nkProjURL: '', metadata: { levels } }
  const [{ localRooms }] = await buildProjectsList([new LegacyProject(home)])
  // The order counts too: each room keeps its place, with null for a missing plan.
  expect(localRooms.map(({ content }) => content)).toEqual(['plan', null, null, null])
})
