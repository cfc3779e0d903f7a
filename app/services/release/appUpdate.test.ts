/*
 * Runs the update check through its whole life: asking, declining, going to the store, and showing
 * news after an update. The module is imported afresh for each test, because it keeps its state in
 * a variable that would otherwise carry over. Files from the CDN are replaced by a stub of fetch.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'

type Module = typeof import('./appUpdate')
let update: Module
/**
 * Picks the file by the last part of the address and gives every answer the same status.
 */
const published = (files: Record<string, unknown>, status = 200) =>
  vi.stubGlobal(
    'fetch',
    async (url: string) => new Response(JSON.stringify(files[url.split('/').at(-1) ?? '']), { status }),
  )
const news = (...titles: string[]) => titles.map(title => ({ title, desc: 'About it' }))
const notes = (items: object[]) => ({
  'RVL_mobile_releases.json': {
    '1.12.0': { date: '1 May', en: { news: items, releaseNote: { preview: '', subjects: [] } } },
    '2.0.0': { date: '', en: { releaseNote: {} } },
  },
})

/** Each test is a new installation. */
beforeEach(async () => {
  vi.resetModules()
  update = await import('./appUpdate')
})
afterEach(() => vi.unstubAllGlobals())

test('versions compare by their numbers, and a shorter one comes first', () => {
  const inOrder = ['1.9.2', '1.10.0', '2.0', '2.0.0']
  // Checks each pair in both directions, and each version against itself, where the sign is 0.
  inOrder.forEach((a, i) =>
    inOrder.forEach((b, j) => expect(update.compareV1ToV2(a, b), `${a} ${b}`).toBe(Math.sign(i - j))),
  )
})

test('a declined update is offered again at the sixth check, and a newer one at once', async () => {
  const check = async (latest = '1.12.0') => (await update.getAppUpdateRoute('1.11.0', '1.10.0', latest)).route
  expect(await check()).toBe('appUpdateAvailable')
  update.saveAskUpdate('1.11.0', '1.10.0', '1.12.0')
  // The count stored by declining goes from 5 to 0 in these checks; the next one finds 0 and asks.
  for (let i = 0; i < 5; i++) expect(await check()).toBeUndefined()
  expect(await check()).toBe('appUpdateAvailable')
  update.resetAskUpdate()
  // Without a count, the first check sets it to 5 and five more bring it to 0, which makes six
  // silent checks.
  for (let i = 0; i < 6; i++) expect(await check()).toBeUndefined()
  expect(await check('1.13.0')).toBe('appUpdateAvailable')
  expect((await update.getAppUpdateRoute('1.9.0', '1.10.0', '1.12.0')).route).toBe('appUpdateNeeded')
})

test('news show once after an update, never after an installation, and only if they can be read', async () => {
  const check = async (version = '1.12.0') =>
    (await update.getAppUpdateRoute(version, '1.10.0', version)).releaseNotes?.['1.12.0'].news.map(({ title }) => title)
  // Only A and B survive: the third item has no desc, and the fourth is meant for another system.
  published(notes([...news('A', 'B'), { title: 'No text' }, { ...news('Other phones')[0], condition: 'IOS' }]))
  // The first check finds no state, so it only records the version.
  expect(await check('1.11.0')).toBeUndefined()
  expect(await check()).toEqual(['A', 'B'])
  expect(await check()).toBeUndefined()
})

test.each([
  ['an error page', { 'android.json': { message: 'Out of order' } }, 500],
  ['a file without versions', { 'android.json': { message: 'Hello' } }, 200],
  ['nothing', { 'android.json': null }, 200],
])('%s asks for no update', async (_, files, status) => {
  published(files, status)
  expect(await update.fetchAppUpdateInfos()).toBeUndefined()
})
