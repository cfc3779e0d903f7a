/*
 * Runs refreshBuild and distrustBuild against a local HTTP server that plays the CDN. Each test
 * steers the outcome through the shared `manifest` and `archives`, which the server reads at each
 * request, and through setReachable. Builds are told apart by the text of their index.html, so
 * entry('two') gives "two" once that build is installed.
 */
import { zipSync } from 'fflate'
import { createServer } from 'node:http'
import { afterAll, beforeAll, beforeEach, expect, test, vi } from 'vitest'

import { files } from '@/platform/files'
import { setReachable } from '@/platform/network.node'
import { transfer } from '@/platform/transfer'
import { NETWORK_REQUEST_FAILED } from '@/platform/xhr'
import { settings } from '@/services/settings'

import { distrustBuild, pathOfBuild, refreshBuild } from './plannerBuild'

const page = (text: string) => ({
  'MobileApp/index.html': bytes(text),
  'MobileApp/MobileApp.js': bytes(''),
  'MobileApp/MobileApp.css': bytes(''),
})
const bytes = (text: string) => new TextEncoder().encode(text)

/** What the CDN answers: the id of the newest build, and whether it can be loaded. */
let manifest: unknown
let archives: Record<string, Uint8Array>
let asked: string[]
const cdn = createServer(({ url = '' }, answer) => {
  asked.push(url)
  if (url === '/planner/planner.json')
    return void (manifest === undefined ? answer.writeHead(500).end() : answer.end(JSON.stringify(manifest)))
  const archive = archives[url.replace('/planner/builds/', '')]
  if (archive) answer.end(archive)
  else answer.writeHead(404).end()
})
const listen = () => new Promise<void>(resolve => cdn.listen(Number(new URL(settings.appCdnURL).port), resolve))
const close = () =>
  new Promise(resolve => {
    cdn.close(resolve)
    // Connections that are kept alive could hold back the callback of close, and with it the
    // promise.
    cdn.closeAllConnections()
  })
beforeAll(listen)
afterAll(close)
beforeEach(async () => {
  asked = []
  setReachable(true)
  await Promise.all(['storage', 'served'].map(files.remove))
  archives = { 'one.zip': zipSync(page('one')), 'two.zip': zipSync(page('two')) }
  manifest = { latest: 'one' }
})
const entry = (id: string) => files.read(`served${pathOfBuild(id)}/index.html`)
const refresh = async () => (await refreshBuild(() => {})).id

test('the newest build for this version comes once, and replaces the older one', async () => {
  expect(await refresh()).toBe('one')
  expect(await refresh()).toBe('one')
  expect(asked.filter(url => url.endsWith('.zip'))).toHaveLength(1)
  // An entry for the app's own version goes before "latest", so "two" is chosen. With mayReplace
  // false, the list isn't even asked for.
  manifest = { latest: 'one', '1.0.0': 'two' }
  expect(await refreshBuild(() => {}, false)).toEqual({ id: 'one', isNew: false })
  expect(await refreshBuild(() => {})).toEqual({ id: 'two', isNew: true })
  expect([await entry('one'), await entry('two')]).toEqual([undefined, 'two'])
})

test('a build that works survives whatever comes after it', async () => {
  await refresh()
  const { 'MobileApp/MobileApp.js': _, ...half } = page('half')
  // One archive is cut short, one lacks MobileApp.js, and one has a path that leads out of the
  // build's folder; "missing" has no archive and gets a 404.
  archives = {
    'cut.zip': zipSync(page('cut')).slice(0, 200),
    'half.zip': zipSync(half),
    'stray.zip': zipSync({ ...page('stray'), '../../storage/nimoapiBuildID': bytes('x') }),
  }
  for (const latest of ['cut', 'half', 'stray', 'missing']) {
    manifest = { latest }
    await expect(refresh(), latest).rejects.toThrow()
    expect(await files.list('served/www')).toEqual(['one'])
  }
  // A status 500, a list without ids, an id that isBuildId refuses and one that isn't a string:
  // each leaves no latest id, so the cached build goes on.
  for (const unreadable of [undefined, [], { latest: '../one' }, { latest: 3 }]) {
    manifest = unreadable
    expect(await refresh()).toBe('one')
  }

  await close()
  setReachable(false)
  await expect(refresh()).rejects.toThrow(/Network/)
  await listen()
  setReachable(true)
  manifest = { latest: 'one' }
  expect(await refresh()).toBe('one')
  expect(await entry('one')).toBe('one')
})

test('a build that is damaged on the device comes anew, unless there is no connection', async () => {
  await refresh()
  const damage = () => files.write(`served${pathOfBuild('one')}/index.html`, '')
  await damage()
  // Without a connection distrustBuild stores no doubt, so the next refresh leaves the damaged
  // entry as it is.
  setReachable(false)
  await distrustBuild()
  setReachable(true)
  expect([await refresh(), await entry('one')]).toEqual(['one', ''])
  await distrustBuild()
  const { 'one.zip': archive } = archives
  // The doubt asks for a new download, which now gets a 404. As the same id is still on the
  // device, refreshBuild goes on with it, and the doubt stays for the next try.
  archives = {}
  expect([await refresh(), await entry('one')]).toEqual(['one', ''])
  archives = { 'one.zip': archive }
  expect([await refresh(), await entry('one')]).toEqual(['one', 'one'])
  // Some phones leave a file full of zeros when they go out.
  await damage()
  // Zeros fail isBuildId, so no build counts as present, and "one" is downloaded without any doubt
  // being stored.
  await files.write('storage/nimoapiBuildID', '\0'.repeat(8))
  expect([await refresh(), await entry('one')]).toEqual(['one', 'one'])
})

test('a download that breaks off begins again while there is a connection', async () => {
  const download = vi.spyOn(transfer, 'download')
  const breakOff = () => download.mockRejectedValueOnce(new Error(NETWORK_REQUEST_FAILED))
  breakOff()
  setReachable(false)
  await expect(refresh()).rejects.toThrow(/Network/)
  setReachable(true)
  breakOff()
  expect(await refresh()).toBe('one')
  download.mockRestore()
})

test('the present build goes on where a newer one has no space', async () => {
  await refresh()
  manifest = { latest: 'two' }
  // Only one write fails. The error counts as full storage, so refreshBuild answers with the
  // present build, and the next refresh can install "two".
  const full = vi.spyOn(files, 'write').mockRejectedValueOnce(new Error('ENOSPC: no space left on device'))
  expect([await refresh(), await files.list('served/www')]).toEqual(['one', ['one']])
  full.mockRestore()
  expect(await refresh()).toBe('two')
})

test('a second page leaves the build alone that a restarted one runs from', async () => {
  await refresh()
  await distrustBuild()
  // Neither the doubt nor the newer id matters here: with mayReplace false, a cached build is
  // returned before either is looked at.
  manifest = { latest: 'two' }
  expect(await refreshBuild(() => {}, false)).toEqual({ id: 'one', isNew: false })
  expect(await entry('one')).toBe('one')
})
