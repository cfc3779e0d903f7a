/*
 * Checks the planner's pure decisions without a page or a rendered screen. Entries go through
 * `inputsFrom`, and small navigation states go through functions that take a state and return the
 * next one. The other tests compare stored quality, start progress and room sizes with fixed
 * numbers. The navigation tests share one `state`, which is built anew before each of them because
 * some write into its routes.
 */
import { beforeAll, beforeEach, describe, expect, test } from 'vitest'

import { setI18nConfig } from '@/i18n/translate'
import { typicalRoomSurface, typicalRoomSurfaceLabel } from '@/models/catalog/roomTypes'
import { keepAssetQuality, readAssetQuality } from '@/plannerHost/page/assetQuality'
import { progressOf } from '@/plannerHost/page/loading'
import { AssetQuality } from '@/services/planner/vocabulary'

import { bare, left, onlyWith, restarted, withScreen } from './overPlanner'
import { inputsFrom } from './plannerInputs'

// Room names come from `translate`, so the expected name "Other" needs the texts to be set up
// first.
beforeAll(setI18nConfig)

describe('what the planner opens', () => {
  test.each([
    ['an own project', { isMine: true, mode: 'edit' }, { readonly: false, mode: 'edit' }],
    ['an own project to look at', { isMine: true, mode: 'viewer-readonly' }, { readonly: true }],
    ['a shared project', { isShared: true, mode: 'edit' }, { readonly: false }],
    ['somebody else’s project', { mode: 'studioPhoto' }, { readonly: true }],
    [
      'a private room of a picture',
      { mode: 'roomImage', roomWithImage: { isPrivate: true, roomType: 3 }, roomType: 0 },
      { mode: 'viewer-readonly', roomType: 0 },
    ],
    ['a room by its type in words', { roomType: '12' }, { roomType: 12 }],
    [
      'a room to add',
      { mode: 'saveAsStart' },
      { mode: 'mergeAsStart', shouldMergeAtStart: true, shouldSaveAtStart: undefined },
    ],
  ] as const)('%s', (_, entry, expected) => {
    // Only the listed fields are compared. In the case of the private room, the entry's `roomType`
    // 0 wins over the picture's 3, because `??` passes over null and undefined but not over 0.
    expect(inputsFrom(entry, true).inputs).toMatchObject(expected)
  })

  test('signed-out users start with a new room instead of a choice of projects', () => {
    expect(inputsFrom({ initialRouteName: 'projectRoomSelector' }, true).initialRouteName).toBe('projectRoomSelector')
    // Without a sign-in the selector gives way to the planner, and `defaultRoom` fills in the
    // room. No type was given, so it becomes 0, and the name follows from that type.
    const { inputs, initialRouteName } = inputsFrom({ initialRouteName: 'projectRoomSelector' }, false)
    expect(initialRouteName).toBe('planner')
    expect(inputs).toMatchObject({
      roomName: 'Other',
      roomShape: 'Square',
      roomSurface: 40,
      ceilingHeight: 2300,
      roomType: 0,
    })
    // Merging at the start needs a signed-in user or an explicit `shouldMergeAtStart`. With
    // neither, the mode stays and the plan is saved instead. The table above has the signed-in
    // case, which turns into `mergeAsStart`.
    expect(inputsFrom({ mode: 'saveAsStart' }, false).inputs).toMatchObject({
      mode: 'saveAsStart',
      shouldSaveAtStart: true,
    })
  })
})

describe('navigation over the planner', () => {
  const planner = {
    name: 'plannerContext',
    key: 'p',
    state: {
      index: 1,
      routes: [
        { name: 'planner', key: 'a' },
        { name: 'buildCatalog', key: 'b' },
      ],
    },
  }
  let state: Parameters<typeof bare>[0]
  // The test about leaving replaces `state.routes[1]` in place, so a state shared between tests
  // would carry its last screen into the next one.
  beforeEach(() => {
    state = { index: 2, routes: [{ name: 'mainTabsStack' }, { name: 'appRating' }, planner] }
  })
  const names = ({ routes }: typeof state) => routes.map(({ name }) => name)
  // The screens over the plan are the nested state of the planner's own route, which is the last
  // one here.
  const over = (next: typeof state) => next.routes.at(-1)?.state

  test('screens open once, close together and keep the plan', () => {
    // The `planner` route must keep its key `a`: React Navigation takes a route with another key
    // for a new screen and would mount the plan again.
    expect(over(bare(state, 'p'))).toEqual({ index: 0, routes: [{ name: 'planner', key: 'a' }] })
    // The third argument names the routes that stay. `buildCatalog` isn't among them and goes, so
    // the index falls from 2 to 1.
    const scanning = over(bare(withScreen(state, 'p', 'roomScanFlow'), 'p', ['planner', 'roomScanFlow']))
    expect(scanning).toMatchObject({ index: 1, routes: [{ key: 'a' }, { name: 'roomScanFlow' }] })
    const once = withScreen(state, 'p', 'networkError')
    expect(over(once)).toMatchObject({ index: 2, routes: [{}, {}, { name: 'networkError' }] })
    // Opening a screen that is already on top changes nothing, so repeated network errors don't
    // pile up.
    expect(withScreen(once, 'p', 'networkError')).toEqual(once)
    expect(over(onlyWith(state, 'p', 'autoFurnishFlow'))).toMatchObject({
      index: 1,
      routes: [{ key: 'a' }, { name: 'autoFurnishFlow' }],
    })
    // A restart needs the opposite of the calls above: a new key and no nested state, so that the
    // planner is mounted afresh with the new params.
    const anew = restarted(state, 'p', { projectID: 3 }).routes.at(-1)
    expect(anew).toEqual({ name: planner.name, key: expect.not.stringMatching(/^p$/), params: { projectID: 3 } })
  })

  test('leaving goes where the user came from, or to the page of a new project', () => {
    expect(names(left(state, 'p'))).toEqual(['mainTabsStack'])
    // With a project's ID, its details page takes the place of both the planner and `appRating`,
    // which leaves two routes and index 1.
    expect(left(state, 'p', 7)).toMatchObject({
      index: 1,
      routes: [{}, { name: 'projectDetails', params: { projectIDorUUID: 7 } }],
    })
    for (const name of ['mediaDetails', 'productInfo', 'userProductInfo']) {
      state.routes[1] = { name }
      expect(names(left(state, 'p')), 'the page from which the planner was opened').toEqual(['mainTabsStack', name])
    }
    // Users who come by an invitation begin at the last one.
    for (const name of ['projectDetailsFor3D', 'projectSharedDetailsFromDeeplink']) {
      // A details page that already lies under the planner is returned to, even with an ID,
      // instead of a second one being put on top.
      state.routes[1] = { name }
      expect(names(left(state, 'p', 7))).toEqual(['mainTabsStack', name])
    }
    for (const name of ['mediaDetails', 'productInfo', 'userProductInfo']) {
      state.routes[1] = { name }
      expect(names(left(state, 'p')), `back to ${name}`).toEqual(['mainTabsStack', name])
    }
  })

  test('of two plans that lie over each other, each leaves the other as it is', () => {
    const own = { ...planner, key: 'own' }
    const both = { routes: [{ name: 'mainTabsStack' }, own, { name: 'projectDetailsFor3D' }, planner] }
    expect(left(both, 'p').routes).toEqual(both.routes.slice(0, 3))
    // Taking a plan out of the middle moves the later routes down by one: four routes become
    // three, and the index 2 still points to the top one.
    expect(left(both, 'own')).toMatchObject({ index: 2, routes: [{}, { name: 'projectDetailsFor3D' }, planner] })
    // `toBe` asks for the very same object, so the restart of one plan may not even copy the route
    // of the other.
    expect(restarted(both, 'p', { projectID: 3 }).routes[1]).toBe(own)
  })
})

test('the next home opens in the quality that was chosen in this one', async () => {
  // Has to be read before the next line stores a choice, as it shows what applies when none was
  // made.
  const before = await readAssetQuality()
  keepAssetQuality(AssetQuality.MediumEco)
  expect([before, await readAssetQuality()]).toEqual([AssetQuality.Low, AssetQuality.MediumEco])
})

test('the bar of the start moves on in quarters', () => {
  // Each stage fills a quarter: 0.33 of `prepare` is 0.33 / 4 = 0.0825, and half of `update` is
  // 0.25 + 0.5 / 4 = 0.375.
  expect([progressOf('prepare', 0.33), progressOf('update', 0.5), progressOf('init'), progressOf('loading')]).toEqual([
    0.0825, 0.375, 0.75, 1,
  ])
})

test('rooms have typical sizes', () => {
  expect([
    typicalRoomSurface(3, 'l', 'metric'),
    typicalRoomSurface(4, 'xs', 'imperial'),
    typicalRoomSurface(12, 'm', 'imperial'),
    typicalRoomSurface(99, 'm', 'metric'),
  ]).toEqual([10, 76, 107, 22])
  expect([true, false].map(isMetric => typicalRoomSurfaceLabel(isMetric, 4, 'm'))).toEqual(['≈ 12 m²', '≈ 130 ft²'])
})
