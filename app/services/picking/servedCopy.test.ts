/*
 * Checks servedCopy and dropServedCopy against the files that they leave behind: one copy at a
 * time, inside the imports folder, whatever the name or the order of the calls.
 */
import { expect, test } from 'vitest'

import { files } from '@/platform/files'

import { dropServedCopy, servedCopy } from './servedCopy'

test('a name from outside can neither leave the folder nor replace other files, and the former copy is deleted', async () => {
  await files.write('temporary/plan.pdf', 'a plan')
  await files.write('served/www/start.html', 'the planner')
  // Only the last part of a name counts: the first two become "start.html", the third
  // "my_plan_1_.pdf", and undefined takes the fallback.
  for (const name of ['../../www/start.html', '..\\..\\start.html', 'my plan (1).pdf', undefined])
    await servedCopy(files.uri('temporary/plan.pdf'), name)
  const copies = await files.list('served/imports')
  expect(copies).toHaveLength(1)
  expect(await files.read(`served/imports/${copies[0]}`)).toBe('a plan')
  expect(await files.read('served/www/start.html')).toBe('the planner')
})

test('a copy that is dropped late leaves the next one alone', async () => {
  await files.write('temporary/chair.glb', 'a chair')
  const before = await servedCopy(files.uri('temporary/chair.glb'), 'chaise longue à bascule.glb')
  // Both calls queue in this order, so the drop runs when the new copy exists. It names the former
  // file by its own UUID and thus misses the new one.
  await Promise.all([servedCopy(files.uri('temporary/chair.glb'), 'chair.glb'), dropServedCopy(before)])
  const copies = await files.list('served/imports')
  expect(copies).toEqual([expect.stringMatching(/-chair\.glb$/)])
  await dropServedCopy(`file:///served/imports/${copies[0]}`)
  expect(await files.list('served/imports')).toEqual([])
})
