/*
 * Sends addresses that the app makes back through the code that reads them. Shared links are
 * caught by a mocked share sheet and resolved to a screen by `stateOfPath`, help pages are
 * collected from `links`, and an invitation goes through `deepLinkOverrider`. The language and the
 * clock are shared by the tests, so those that change them put them back.
 */
import { expect, test, vi } from 'vitest'

import { links } from '@/platform/links'
import { preferLanguages } from '@/platform/locale.node'
import { hashid } from '@/services/hashid'
import { openRvlFAQ, openRvlSupport } from '@/services/helpCentre'
import { settings } from '@/services/settings'
import { shareCollection, shareMediaPage, shareProductSheet, shareProject } from '@/services/share'
import { webPages } from '@/services/webPages'

import { stateOfPath } from './linking'
import { deepLinkOverrider } from './rewriteLink'

/**
 * `vi.mock` is lifted above the imports, so the object that its factory refers to is hoisted as
 * well.
 */
const sheet = vi.hoisted(() => ({ message: '' }))
vi.mock('@/platform/shareSheet', () => ({
  shareSheet: { isAvailable: () => true, open: async (shared: typeof sheet) => void (sheet.message = shared.message) },
}))

const flat = { name: 'My flat', description: null, owner: { slug: 'ab1' }, nameCanonical: 'my-flat' }
const sofa = { productID: '7', name: 'A sofa' }

// The collection's name has to survive the round trip with its slash, percent sign, ampersand and
// question mark. A picture travels as one hashid of both ids, while a panorama keeps them as two
// parameters.
test.each([
  [
    'a collection',
    () => shareCollection({ id: '12', name: 'Bath / 100% & more?' }),
    'collectionDetails',
    { id: '12-Bath / 100% & more?' },
  ],
  ['a picture', () => shareMediaPage('12', '34'), 'mediaDetails', { mediaWebParams: hashid.encode(12, 34) }],
  [
    'a panorama',
    () => shareMediaPage('12', '34', true),
    'mediaPreviewFromDeeplinkOLD',
    { projectID: '12', mediaID: '34' },
  ],
  ['a product', () => shareProductSheet({ ...sofa, isUserProduct: false }), 'productInfo', { productID: '7' }],
  [
    'a product of one’s own',
    () => shareProductSheet({ ...sofa, isUserProduct: true }),
    'userProductInfo',
    { productID: '7' },
  ],
  ['a project', () => shareProject(flat), 'projectDetailsInner', { userAlias: 'ab1', projectAlias: 'my-flat' }],
])('somebody passes on %s, and it opens in the app of others', async (_thing, share, screen, params) => {
  await share()
  const path = sheet.message.split(settings.webSiteURL)[1] ?? ''
  let route = stateOfPath(path).routes.at(-1)
  // The screen lies inside nested navigators, so the last route is followed down until one has no
  // state of its own.
  while (route?.state) route = route.state.routes.at(-1)
  expect([route?.name, route?.params]).toEqual([screen, params])
})

// The last row expects Portuguese to get the same host and page as English.
test.each([
  ['en', 'rovelle', 'container/show/mobile-application'],
  ['fr', 'rovelle-fr', 'container/show/application-mobile'],
  ['es', 'rovelle-es', 'container/show/applicacion-movil'],
  ['pt', 'rovelle', 'container/show/mobile-application'],
])('help in the language %s', async (language, host, faq) => {
  preferLanguages(language)
  const opened: string[] = []
  const end = links.subscribe(url => opened.push(url))
  openRvlFAQ()
  openRvlSupport()
  end()
  // Put back before the check, so that a row that fails doesn't leave its language to the next
  // test.
  preferLanguages('en')
  expect(opened).toEqual([faq, 'form'].map(page => `http://${host}.localhost:4609/help/${page}`))
})

test('an invitation that the app makes is one that it accepts', () => {
  vi.useFakeTimers()
  const first = webPages.invitation('ab1', 'my-flat')
  // The key is a hash that covers the timestamp, so one second is enough for a different address.
  vi.advanceTimersByTime(1000)
  expect(webPages.invitation('ab1', 'my-flat')).not.toBe(first)
  // The first invitation is now 29 days and one second old, which rounds to 29 and stays within
  // the 30 days allowed.
  vi.advanceTimersByTime(29 * 86_400_000)
  // The pattern reads only the path, so the added query doesn't disturb the check. The key is
  // missing from the result because it was handed to `invitations`.
  expect(deepLinkOverrider(`${first}?fromQRCode`)).toBe('rvl://en/project/ab1/my-flat/edit/shared')
  vi.useRealTimers()
})
