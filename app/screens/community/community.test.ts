/*
 * Checks the helpers behind the community's page without a web view. Generated scripts run through
 * `new Function`, with fakes passed in as the globals they use, and packages come from a local
 * HTTP server. The language and the tracking choice are shared by the tests, so the order of
 * changes to them matters.
 */
import { strToU8, zipSync } from 'fflate'
import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import { afterAll, expect, test, vi } from 'vitest'

import { files } from '@/platform/files'
import { links } from '@/platform/links'
import { saveTrackingChoice } from '@/services/analytics/trackingChoice'
import { settings } from '@/services/settings'

import { readPageMessage } from './page/PageMessage'
import { decideOnAddress } from './page/decideOnAddress'
import { handOverToken } from './page/handOverToken'
import { openPackage } from './page/openPackage'
import { loadStartScript, postScript } from './page/pageScripts'

/**
 * vi.mock is moved above the imports, so its factory can only rely on a variable that is hoisted
 * as well.
 */
const language = vi.hoisted(() => ({ code: 'en' }))
vi.mock(import('@/i18n/language'), async load => ({
  ...(await load()),
  // Reads the code at each call, which lets a test switch the language midway.
  currentRVLLanguage: () => language.code as 'en',
}))

const { tavioURL, webSiteURL, keyfoldURL } = settings

test.each([
  ['stay', ''],
  ['stay', 'rvl://en/projects'],
  ['save', `${tavioURL}/fcs/servlet/fcs/media/1`],
  ['load', `https://elsewhere.test/?from=${tavioURL}/fcs/servlet/fcs/media/1`],
  ['open', `${webSiteURL}/en/project/a/b`],
  ['load', `https://elsewhere.test/?next=${webSiteURL}/en`],
  ['signIn', `${keyfoldURL}/cas/login?service=${tavioURL}/`],
  ['load', `${tavioURL}/community/1`],
])('the community’s page is answered %s for "%s"', (kind, address) => {
  expect(decideOnAddress(address).kind).toBe(kind)
})

test('only the community’s own pages are heard, and only what is a message', () => {
  const message = '{"event":"open-3drvlprj","payload":{"download_url":"x"}}'
  expect(readPageMessage(message, `${tavioURL}/dm/1`)).toEqual(JSON.parse(message))
  expect(readPageMessage(message, 'https://elsewhere.test/')).toBeUndefined()
  // 'nonsense' makes JSON.parse throw, 'null' parses to a value without an event, and the last one
  // has an event that isn't a string.
  expect(['nonsense', 'null', '{"event":1}'].map(text => readPageMessage(text, tavioURL))).toEqual([
    undefined,
    undefined,
    undefined,
  ])
})

test('a name in a message is never run as code, whatever it contains', () => {
  // Holds a closing tag, a quote that could end the string, and a line separator. They must arrive
  // unchanged after the escaping.
  const title = '</script>"); alert(1)//\u2028'
  const postMessage = vi.fn()
  new Function('window', 'origin', postScript(JSON.stringify({ title })))({ postMessage }, 'here')
  expect(postMessage).toHaveBeenCalledWith({ title }, 'here')
})

test('the community speaks the app’s language, and keeps to what its user allows now', async () => {
  const told = async () => {
    const cookies: string[] = []
    const document = {
      get cookie() {
        return ''
      },
      set cookie(cookie: string) {
        cookies.push(cookie)
      },
    }
    // The origin has to match, or the script's own check skips everything. It is named apart from
    // the spread because a URL's properties are accessors on its prototype, which a spread doesn't
    // copy.
    const script = new Function('document', 'location', 'window', 'addEventListener', await loadStartScript())
    script(
      document,
      { ...new URL(tavioURL), origin: new URL(tavioURL).origin, hostname: '', pathname: '' },
      {},
      () => {},
    )
    // The empty cookie text still gives one nameless cookie to delete, hence the filter for '='.
    // The pattern then cuts off the changing number and the attributes: `taviolang=en; expires=…`
    // becomes `taviolang=en`.
    return cookies.filter(cookie => !cookie.startsWith('=')).map(cookie => cookie.replace(/@1@\d+@;.*|;.*/, ''))
  }
  await saveTrackingChoice('accepted')
  expect(await told()).toEqual(['TC_PRIVACY=0@001@1%2C2%2C3', 'taviolang=en'])
  await saveTrackingChoice('rejected')
  language.code = 'fr'
  expect(await told()).toEqual(['TC_PRIVACY=0@001@1', 'taviolang=fr'])
  language.code = 'en'
})

test('the community learns on which device it reaches its user, once its page can hear that', async () => {
  // Has to come before the call, so that the 4000 ms timer is a fake one and runAllTimers can fire
  // it.
  vi.useFakeTimers()
  const run = vi.fn()
  await handOverToken('emma', run)
  expect(run).not.toHaveBeenCalled()
  vi.runAllTimers()
  vi.useRealTimers()
  const publish = vi.fn()
  const require = (_names: string[], then: (api: object) => void) => then({ publish })
  new Function('window', run.mock.calls[0][0])({ require })
  const told = { action: 'pushToken', data: expect.objectContaining({ login: 'emma', tokenPush: 'device-token' }) }
  expect(publish).toHaveBeenCalledWith('wap.mobile.tavio', told)
})

const data = (url: string) => strToU8(JSON.stringify({ url, type: 'media' }))
/**
 * The keys are request paths, as the server looks up the files by the URL it is asked for.
 */
const packages: Record<string, Record<string, Uint8Array>> = {
  '/good': {
    'x.html': strToU8('<script>alert(1)</script>'),
    'data.json': data(`${webSiteURL}/en/media/1-2`),
  },
  '/foreign': { 'data.json': data('https://elsewhere.test/en/media/1-2') },
  '/empty': { 'other.txt': strToU8('') },
  // 60 KB as a download, but 60 MB when unpacked.
  '/huge': { 'data.json': new Uint8Array(60_000_000).fill(32) },
}
const server = createServer(({ url = '' }, answer) => void answer.end(zipSync(packages[url]))).listen(0)
afterAll(() => void server.close())

test('a package opens the page of the app that it names, and none of its files is kept', async () => {
  const opened = vi.fn()
  const stop = links.subscribe(opened)
  const address = `http://127.0.0.1:${(server.address() as AddressInfo).port}`
  await openPackage(`${address}/good`)
  await expect(openPackage(`${address}/foreign`)).rejects.toThrow('leads out of the app')
  await expect(openPackage(`${address}/empty`)).rejects.toThrow('leads out of the app')
  // data.json may have 2 ** 16 = 65,536 bytes, and this one unpacks to 60,000,000.
  await expect(openPackage(`${address}/huge`)).rejects.toThrow('too large')
  await expect(openPackage('file:///etc/hosts')).rejects.toThrow()
  expect(await files.list('temporary')).toEqual([])
  stop()
  // Only '/good' gets as far as links.open. The third slash is the one that began the path after
  // the web site's address.
  expect(opened.mock.calls).toEqual([['rvl:///en/media/1-2']])
})
