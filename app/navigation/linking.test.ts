/*
 * Follows an address through the app's linking: a path becomes a navigation state, the state an
 * action on the stack, and a web link an address of the app. The first tests work on plain values,
 * using the paths of the linking config and the ids and default parameters of the presentation
 * table. The later ones set the clipboard, the launching push message and the stored update state,
 * then look at what the linking hands out. As those sources outlive a test, a hook resets the
 * message and the stored state after each one.
 */
import { md5 } from '@noble/hashes/legacy.js'
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js'
import {
  type CommonNavigationAction,
  getActionFromState,
  type ParamListBase,
  type StackNavigationState,
  StackRouter,
} from '@react-navigation/core'
import { afterEach, expect, test, vi } from 'vitest'

import type { Question } from '@/platform/alert'
import { answer, onQuestion } from '@/platform/alert.node'
import { clipboard } from '@/platform/clipboard.node'
import { files } from '@/platform/files'
import { messaging } from '@/platform/push.node'
import { blockDeeplinks, safeOpenURL } from '@/services/linkGuard'
import { ViewingModes } from '@/services/planner/vocabulary'
import { remove, saveString } from '@/services/storage'

import { MainNavLinking, stateOfPath } from './linking'
import { presentation, type UpperRoute } from './presentation'
import { deepLinkOverrider } from './rewriteLink'

// The presentation table spreads these options while it loads, so they must exist as objects. They
// can be empty, as the tests read only ids and default parameters from the table.
vi.mock('@/platform/stack', () => ({ fullScreenModal: {}, modal: {}, upright: {} }))

type Route = { name: string; params?: object; path?: string; state?: { routes: Route[]; index?: number } }
/** The names of the routes down to the screen that shows, each behind those to which Back leads, and its parameters. */
function shown(path: string) {
  const names: string[] = []
  let state: Route['state'] = stateOfPath(path) as Route['state']
  // Default parameters belong to the route above the tabs, not to the inner page, so they are
  // looked up by the last root route. The tabs have no entry there, hence the empty fallback.
  const { initialParams } = presentation[state?.routes.at(-1)?.name as UpperRoute] ?? {}
  let leaf: Route | undefined
  while (state) {
    // A state built from a path may carry no index; then its last route is the one that shows.
    leaf = state.routes[state.index ?? state.routes.length - 1]
    // At the root only the showing route is named, as the tabs below it are checked apart. Deeper
    // levels list all their routes: en/brand/15 ends in "catalogContainer + brandContainer", so
    // Back goes to the catalogue.
    if (leaf) names.push(names.length ? state.routes.map(({ name }) => name).join(' + ') : leaf.name)
    state = leaf?.state
  }
  // The link's parameters win over the defaults. Undefined ones are dropped first, so that a
  // screen without any real value yields undefined and not an empty object.
  const params = Object.entries({ ...initialParams, ...leaf?.params }).filter(([, value]) => value !== undefined)
  return [names.join(' › '), params.length ? Object.fromEntries(params) : undefined]
}

/**
 * The defaults that the presentation table gives to both 3D routes; no part of the path holds
 * them.
 */
const planner = { directPlannerOpening: true, viewMode: ViewingModes.View3D }
// The fewest skipped parts win: en/project/ab1/catalog matches as a project before "catalog" alone
// is tried. A query counts only if the known part starts with "community". So
// en/community/project/123?shareMode=edit fails as community/project/123, then matches project/123
// with its query left out.
test.each([
  ['/fr/', 'mainTabsStack', undefined],
  ['en/inspirations', 'mainTabsStack › main › Inspiration', undefined],
  ['/en/catalog', 'mainTabsStack › main › Products › catalogContainer › searchInput', undefined],
  [
    'en/communitycontent',
    'mainTabsStack › main › Products › catalogContainer › searchInput + catalogCommunityContent',
    undefined,
  ],
  ['en/brand/15', 'mainTabsStack › main › Products › catalogContainer + brandContainer', { brandId: '15' }],
  ['en/projects', 'mainTabsStack › main › Projects › userProjectsList', undefined],
  ['en/projects/create', 'mainTabsStack › main › Projects › userProjectsList', { create: 'create' }],
  ['en/shared-projects', 'mainTabsStack › main › Projects › userProjectsList + userSharedProjects', undefined],
  ['en/collections', 'mainTabsStack › main › Collections › myCollections', undefined],
  [
    'en/collections/4-Kitchen',
    'mainTabsStack › main › Collections › myCollections + collectionDetails',
    { id: '4-Kitchen' },
  ],
  ['en/profile', 'mainTabsStack › main › Profile › myAccount', undefined],
  ['en/profile/latestNews', 'mainTabsStack › main › Profile › myAccount + latestNews', undefined],
  [
    '//en/community/a%3Ab?content=3',
    'mainTabsStack › main + tavio_community › tavioCommunity',
    { uri: 'a:b', content: '3' },
  ],
  ['en/community-notif/x', 'mainTabsStack › main + tavio_community › tavioCommunityNotif', { url: 'x' }],
  ['en/project/123', 'projectDetails › projectDetailsInner', { projectIDorUUID: '123' }],
  ['en/project/123?shareMode=edit', 'projectDetails › projectDetailsInner', { projectIDorUUID: '123' }],
  ['en/community/project/123?shareMode=edit', 'projectDetails › projectDetailsInner', { projectIDorUUID: '123' }],
  [
    'en/project/123/edit/shared',
    'projectSharedDetails › projectDetailsInner',
    { projectIDorUUID: '123', shareMode: 'edit' },
  ],
  [
    'en/project/ab1/catalog',
    'projectDetailsFromDeeplink › projectDetailsInner',
    { userAlias: 'ab1', projectAlias: 'catalog' },
  ],
  [
    'en/project/ab1/my-flat/view/shared',
    'projectSharedDetailsFromDeeplink › projectDetailsInner',
    { userAlias: 'ab1', projectAlias: 'my-flat', shareMode: 'view' },
  ],
  ['en/media/12-34-shared', 'mediaDetails', { mediaWebParams: '12-34-shared' }],
  ['en/product/product-sheet/p_1', 'productInfo', { productID: 'p_1' }],
  ['en/user-product/product-sheet/9', 'userProductInfo', { productID: '9', isUserProduct: true }],
  ['en/project/1/media/2', 'mediaPreviewFromDeeplinkOLD', { projectID: '1', mediaID: '2' }],
  ['en/project/ab1/my-flat/7', 'mediaPreviewFromDeeplink', { userAlias: 'ab1', projectAlias: 'my-flat', mediaID: '7' }],
  ['en/project/1/visit', 'plannerContextForVisit', { projectID: '1', mode: 'studioPhoto' }],
  ['en/project/1/visit/2', 'plannerContextForVisit', { projectID: '1', levelIndex: '2', mode: 'studioPhoto' }],
  ['en/project/1/3d', 'projectDetailsFor3D', { projectIDorUUID: '1', ...planner }],
  ['en/project/1/3d/0', 'projectDetailsFor3D', { projectIDorUUID: '1', levelIndex: '0', ...planner }],
  [
    'en/project/ab1/my-flat/3d/1',
    'projectDetailsFor3DFromDeeplink',
    { userAlias: 'ab1', projectAlias: 'my-flat', levelIndex: '1', ...planner },
  ],
  ['en/project-notifs/1/media/2', 'projectNotifRenderMedia', { projectID: '1', mediaID: '2' }],
  ['en/tavioDM/rt:5', 'tavioDM', { dm_uri: 'rt:5' }],
  ['en/open-file/file%3A%2F%2F%2Fa%2Fb.glb', 'openFile', { fileURL: 'file:///a/b.glb' }],
  ['en/unknown-page', 'linkNotFound', undefined],
])('%s', (path, screen, params) => {
  expect(shown(path)).toEqual([screen, params])
  // Back from any screen leads to the tabs.
  expect(stateOfPath(path).routes[0]?.name).toBe('mainTabsStack')
})

// Each pair leads to one route with two different ids. For project pages the ids sit in the
// parameters of the inner screen, so these rows also cover the merging of nested parameters in
// getId.
test.each([
  ['en/project/3', 'en/project/4'],
  ['en/project/ab1/my-flat', 'en/project/ab1/my-house'],
  ['en/project/1/view/shared', 'en/project/2/view/shared'],
  ['en/project/1/media/2', 'en/project/2/media/2'],
  ['en/product/product-sheet/p_1', 'en/product/product-sheet/p_2'],
])('%s stays open below %s, and opens only once', (first, second) => {
  const names = Object.keys(presentation) as UpperRoute[]
  // What a navigator would pass to its router. The tabs come first in the names, so the initial
  // state holds just them.
  const options = {
    routeNames: ['mainTabsStack', ...names],
    routeParamList: {},
    routeGetIdList: Object.fromEntries(names.map(name => [name, presentation[name].getId])),
  }
  const router = StackRouter({})
  const open = (state: StackNavigationState<ParamListBase>, path: string) => {
    // With the config the library knows the tabs as the initial route and makes a navigation to
    // the page above them. Without it the action would reset the stack, and the first page would
    // be lost.
    const action = getActionFromState(stateOfPath(path), MainNavLinking.config)
    return router.getStateForAction(state, action as CommonNavigationAction, options) as typeof state
  }
  const tabs = router.getInitialState(options)
  // Opens the paths one after another, starting from the tabs alone, which count as one.
  const depth = (...paths: string[]) => paths.reduce(open, tabs).routes.length
  // The tabs and two pages: ids such as 3// and 4// differ, so the second page is pushed.
  expect(depth(first, second)).toBe(3)
  // The same id finds the page that is already open, which leaves the tabs and one page.
  expect(depth(first, first)).toBe(2)
})

/**
 * The signature of an invitation: the MD5 of its parts joined by hyphens, in hex. The time is one
 * of the parts, so it can't be changed alone.
 */
const sign = (...parts: (string | number)[]) => bytesToHex(md5(utf8ToBytes(parts.join('-'))))
/**
 * The time n days ago in milliseconds; a negative n lies ahead. Rounding keeps fractions such as
 * 30.45 from putting a decimal point into the address.
 */
const days = (n: number) => Math.round(Date.now() - n * 86_400_000)
const invite = (owner: string, name: string, at: number) =>
  `http://localhost:4609/en/project/${owner}/${name}/edit/${sign(owner, name, 'edit', at)}-${at}`

// Names that merely begin like a keyword, such as view-of-the-sea, stay as they are. An invitation
// of 30.45 days still passes, while the next test has one of 30.55 refused.
test('links of the web site become addresses of the app', () => {
  const site = 'http://localhost:4609/fr'
  const yesterday = days(1)
  const cases = {
    [`${site}/project/123/media/456`]: 'rvl://en/media/123-456-shared',
    [`${site}/project/12?open_planner=true`]: `${site}/project/12/3d`,
    [`${site}/project/12?open_planner=true&x=1`]: `${site}/project/12/3d?x=1`,
    [`${site}/catalog?open_planner=true`]: `${site}/catalog?open_planner=true`,
    [`${site}/project/ab1/view-of-the-sea`]: `${site}/project/ab1/view-of-the-sea`,
    [`${site}/project/ab1/view/3d/0`]: `${site}/project/ab1/view/3d/0`,
    [`${site}/project/ab1/media`]: `${site}/project/ab1/media`,
    [`${site}/project/ab1/mediterranean-villa/3d/0`]: `${site}/project/ab1/mediterranean-villa/3d/0`,
    'file:///docs/project/media/a b.glb': `rvl://en/open-file/${encodeURIComponent('file:///docs/project/media/a b.glb')}`,
    [`rvl://en/open-file/${encodeURIComponent('content://downloads/4')}`]: `rvl://en/open-file/${encodeURIComponent('content://downloads/4')}`,
    [`rvl://en/open-file/${encodeURIComponent(files.uri('storage/UserStoreData'))}`]: 'rvl://en/open-file',
    [files.uri('storage/UserStoreData').replace('storage', '%73torage')]: 'rvl://en/open-file',
    [`rvl://en/open-file/${encodeURIComponent('https://other.example/x.glb')}`]: 'rvl://en/open-file',
    [invite('ab1', 'my-flat', days(0))]: 'rvl://en/project/ab1/my-flat/edit/shared',
    [invite('ab1', 'my-flat', days(30.45))]: 'rvl://en/project/ab1/my-flat/edit/shared',
    [`rvl://en/project/77/view/${sign(77, 'view', yesterday)}-${yesterday}`]: 'rvl://en/project/77/view/shared',
  }
  for (const [url, address] of Object.entries(cases)) expect(deepLinkOverrider(url), url).toBe(address)
})

// A refusal gives no address and asks a question with a title. The short form ending in "shared",
// which a checked invitation is turned into, is itself refused when it comes in from outside, so a
// result must not be passed through again.
test('invitations that are forged, changed or old are refused with a word', () => {
  let asked: Question[] = []
  const end = onQuestion(questions => {
    asked = questions
  })
  // Valid as it stands. The first two addresses each change one thing: the time without a new
  // signature, then the letters of the signature to capitals.
  const good = invite('ab1', 'my-flat', days(1))
  for (const url of [
    good.replace(/-\d+$/, `-${days(2)}`),
    good
      .toUpperCase()
      .replace(
        'HTTP://LOCALHOST:4609/EN/PROJECT/AB1/MY-FLAT/EDIT',
        'http://localhost:4609/en/project/ab1/my-flat/edit',
      ),
    invite('ab1', 'my-flat', days(30.55)),
    invite('ab1', 'my-flat', days(-31)),
    'rvl://en/project/123/edit/shared',
    'rvl://en/project/ab1/my-flat/anything/shared',
    'http://localhost:4609/en/project/ab1/my-flat/media/456',
    `http://localhost:4609/en/project/ab1/view/${'0'.repeat(32)}-${days(1)}`,
  ]) {
    expect(deepLinkOverrider(url), url).toBeUndefined()
    const question = asked.at(-1)
    expect(question?.title).toBeTruthy()
    // Settles this question before the next address raises its own.
    if (question) answer(question)
  }
  end()
})

// The stored update state marks the end of the first runs, so without its removal later tests
// would no longer look at the clipboard.
afterEach(async () => {
  messaging.launching = undefined
  await remove('@APP_UPDATE_STATE3')
  vi.restoreAllMocks()
})

test('the first address: a tapped push message, then the clipboard on the first runs only', async () => {
  const first = () => MainNavLinking.getInitialURL?.()
  // Text that starts with none of the app's prefixes is neither opened nor wiped.
  await clipboard.write('some text')
  expect(await first()).toBeUndefined()
  expect(await clipboard.read()).toBe('some text')

  await clipboard.write('rvl://en/catalog')
  expect(await first()).toBe('rvl://en/catalog')
  expect(await clipboard.read()).toBe('')

  await clipboard.write('rvl://en/catalog')
  // The link is back on the clipboard, but any stored state, even an empty object, ends the first
  // runs.
  await saveString('@APP_UPDATE_STATE3', '{}')
  expect(await first()).toBeUndefined()

  // The product goes before the brand, and its slash is encoded so that the id stays one part of
  // the path.
  messaging.launching = { data: { productID: 'a/b', brandID: 3 } }
  expect(await first()).toBe('rvl://en/product/product-sheet/a%2Fb')
  messaging.launching = { data: { brandID: 3 } }
  expect(await first()).toBe('rvl://en/brand/3')
  messaging.launching = { data: { type: 'renderReadyNotification', projectId: 7, mediaId: 9 } }
  expect(await first()).toBe('rvl://en/project-notifs/7/media/9')
})

test('of the messages tapped in the planner, no tab closes the page of another', async () => {
  const opened: string[] = []
  // Subscribing also registers the check that tells tabs from other pages, so it has to come
  // before the addresses are released.
  const end = MainNavLinking.subscribe?.(url => opened.push(url))
  const release = blockDeeplinks('planner-editing')
  const addresses = ['rvl://en/product/product-sheet/7', 'rvl://en/catalog', 'rvl://en/project/3']
  for (const address of addresses) await safeOpenURL(address)
  release()
  const [product, catalog, project] = addresses
  // Waits for all three before the order is compared.
  await expect.poll(() => opened.length).toBe(3)
  expect(opened, 'the tab first, as it closes what lies over it').toEqual([catalog, product, project])
  end?.()
})
