/*
 * Checks what the models make of records, with sample data from homeInTests. Records go in through
 * projectOf, new ProjectMedia or a create call, and the derived values are read back: levels,
 * products, intents, pictures and rooms of earlier versions. Where a test needs a state that
 * loading would bring about, it writes the fields itself inside project.change. Some expected
 * values, such as the bench and the patio, come from the helpers' defaults.
 */
import { types } from 'mobx-state-tree'
import { beforeAll, expect, test, vi } from 'vitest'

import { setI18nConfig } from '@/i18n/translate'
import { Logger } from '@/services/Logger'
import type { Media } from '@/services/api/types'
import { settings } from '@/services/settings'
import { defaultStoragePath } from '@/services/storage'

import { ProjectMedia } from './ProjectMedia'
import { date, intentOf, levelOf, planOf, projectOf, recordOf, roomOf } from './homeInTests'
import { RoomUnionModel } from './legacyRooms'
import { displayArea } from './plan'
import { CollabDesignIntentModel } from './roomProposals'

// Names such as 'Basement 1' and 'Office' are translated texts, so the translations must be set up
// before the first test.
beforeAll(() => setI18nConfig())

test('levels, rooms and products are read from the plan; a project without one has none', () => {
  const project = projectOf({
    metadata: planOf(
      levelOf(-1),
      levelOf(0, [roomOf('a', 12), roomOf('b', 30), roomOf('c', 30), roomOf('d', 8)]),
      levelOf(1),
    ),
  })
  // Levels -1, 0 and 1 have the indexes 0, 1 and 2, so the ground floor is at 1 and the basement
  // at 0.
  expect([project.groundIndex, project.getFloorNameFromIndex(0)]).toEqual([1, 'Basement 1'])
  expect(project.getShareable3DLink(), 'the home in 3D, from its ground floor').toMatch(/\/3d\/1$/)
  // Largest first: 30, 30, 12, 8. Rooms b and c are equal and keep the order of the plan.
  expect(project.getRoomsFromIndex(1).map(({ id }) => id)).toEqual(['b', 'c', 'a', 'd'])
  expect(project.getRealRoomsFromIndex(1)).toHaveLength(2)
  // A square metre is about 10.764 square feet: 12 gives 129.17, shown as 129. With one decimal,
  // 12.34 gives 132.83 and so 132.8.
  expect(project.getRoom(1, 'a')?.displayAreaFloor(false)).toBe('129 ft²')
  expect(displayArea(12.34, false, 1)).toBe('132.8 ft²')
  expect(project.furnitureRefs, 'the garden’s, the rooms’, and the user’s own').toEqual([
    { id: 'bench', isUserProduct: false },
    { id: 'sofa', isUserProduct: false },
    { id: 'own', isUserProduct: true },
  ])
  expect(project.materialIDs).toEqual(['stone', 'oak'])
  expect(project.exteriors.map(({ id }) => id)).toEqual(['patio', 'patio', 'patio'])

  // A room with area 0 isn't taken for the first room, so that one is found on the next level, at
  // index 1.
  const attic = planOf(levelOf(0, [roomOf('open', 0)], 0), levelOf(1, [roomOf('a', 9)], 1))
  expect(projectOf({ metadata: attic }).levelIndexOfFirstRoom).toBe(1)

  const empty = projectOf({ metadata: null })
  const garden = projectOf({ metadata: planOf(levelOf(0, [], 0)) })
  expect([empty.hasPlaces, garden.hasPlaces], 'a garden alone can be copied').toEqual([false, true])
  // Without a plan these views give empty lists and 0 instead of failing, so callers needn't check
  // for one first.
  expect([empty.levels, empty.totalNbRooms, empty.getRoomsFromIndex(0), empty.groundIndex, empty.materialIDs]).toEqual([
    [],
    0,
    [],
    0,
    [],
  ])
})

test('products are fetched again once a newer plan has others, in sight or not', () => {
  const homeWith = (id: string, paint = 'white') => {
    const materials = { floor: [], wall: [{ id: paint, area: 1 }], ceiling: [] }
    return recordOf({ metadata: planOf(levelOf(0, [roomOf('a', 12, { furnitures: [{ id, count: 1 }], materials })])) })
  }
  // The last row keeps the sofa and changes the wall paint from white to green: materials are
  // fetched along with the furniture, so a new one calls for a fetch too.
  for (const [newer, isInSight, isNeeded, paint] of [
    ['sofa', true, false],
    ['armchair', true, true],
    ['armchair', false, true],
    ['sofa', true, true, 'green'],
  ] as const) {
    const project = projectOf(homeWith('sofa'))
    // The empty map makes the products count as fetched. needFurnituresFetch can then become true
    // only through needSilentRefreshFurniture, which update has to raise.
    project.change(() => {
      project.furnituresMap = new Map()
      project.areMediasLoaded = isInSight
    })
    project.update(homeWith(newer, paint))
    expect(project.needFurnituresFetch, `${newer}, ${paint} for a sofa, in sight: ${isInSight}`).toBe(isNeeded)
  }
})

test('drafts are no intents, and reviews name their authors', () => {
  // Replaced so that entries below that can't be read don't reach the real error reporting.
  vi.spyOn(Logger, 'captureException').mockReturnValue('')
  const step = (userID: number) => ({ userID, statuses: [], date, message: null, changes: null })
  // The first four each lack something: an area, a level, a known status, a readable date. 'plain'
  // has an array for SCdata, which doesn't make it a proposal, so it stays an ordinary intent.
  const project = projectOf({
    metadata: planOf(levelOf(0)),
    intents: [
      intentOf('flat', { areaFloor: 0 }),
      intentOf('nowhere', { levelUUID: undefined }),
      intentOf('unknown', { status: 'paintRoom' }),
      intentOf('undated', {}, { dateUpdate: 'soon' }),
      intentOf('plain', { SCdata: [] }),
      intentOf('proposal', { SCdata: { reviewStatus: 'pending', reviewHistory: [step(1), step(2), step(3)] } }),
    ],
  })
  expect(project.getRoomIntentsFromIndex(0).map(({ id }) => id)).toEqual(['plain'])
  const [proposal] = project.proposals('pending')
  expect([proposal.id, proposal.SCdata?.userInfo?.avatarFullURL]).toEqual(['proposal', `${settings.storageURL}/b.jpg`])
  // No initials are found for the third author, and undefined comes out in place of an error.
  expect(proposal.SCdata?.reviewHistory?.map(({ userInfo }) => userInfo?.initials)).toEqual(['AL', 'B', undefined])
})

test('each kind of media has its own pictures', () => {
  const folder = `${settings.storageURL}/data/rovelleProjects/u7`
  const cdn = `${settings.projectCdnURL}/u7`
  const of = (typeMediaID: Media['typeMediaID'], file: string, metadata: Media['metadata']) =>
    new ProjectMedia({
      id: 1,
      creationDate: date,
      name: null,
      typeMediaID,
      url: `${folder}/${file}`,
      status: 'success',
      metadata,
    })
  // An image gets variants with the size in their names, a panorama a picture from its own folder,
  // and a video its preview in both places. All of them move from the storage URL to the CDN.
  for (const [media, thumbnail, square, quality] of [
    [of(2, 'images/a.jpg', { offerId: '9', levelIndex: 2 }), 'images/a_400.webp', 'images/a_400_400.webp', 'FHD'],
    [of(2, 'images/a.jpg', { quality: 'EightK' }), 'images/a_400.webp', 'images/a_400_400.webp', 'SD'],
    [of(1, 'images/x/photosphere.jpg', { photosphere: 'p', media: 'x.jpg' }), 'images/x/960_540.jpg', 'x.jpg', '360°'],
    [of(7, 'walk.mp4', { duration: 6, preview: 'walk.jpg', offerId: '1' }), 'walk.jpg', 'walk.jpg', 'HD'],
    [of(7, 'walk.mp4', { duration: 6, preview: 'walk.jpg', offerId: '3' }), 'walk.jpg', 'walk.jpg', '4K'],
  ] as const)
    expect([media.thumbnail, media.squareThumbnail, media.stringifiedQuality]).toEqual([
      `${cdn}/${thumbnail}`,
      `${cdn}/${square}`,
      quality,
    ])
  // A cover is drawn anew under the same file name. Its updateDate in milliseconds goes into the
  // query, so each drawing has its own URL and a cached older one isn't shown.
  const cover = of(5, 'images/thumbnails/default.jpg', { updateDate: date })
  const newest = `${folder}/images/thumbnails/default.jpg?_=${Date.parse(date)}`
  expect([cover.thumbnail, cover.squareThumbnail]).toEqual([newest, newest])
  // An update for id 2 leaves this cover, which has id 1, as it is; one for id 1 puts 7 at the end
  // of the URL.
  const drawn = (id: number) => cover.applyThumbnailUpdate({ id, metadata: { updateDate: 7 } }).thumbnail
  expect([drawn(2), drawn(1)], 'the cover that was drawn anew').toEqual([newest, newest.replace(/\d+$/, '7')])

  // The level can come from the frustum cells. frustumData itself is not kept in metadata, and
  // metadata with nothing in it becomes null.
  const render = of(2, 'a.jpg', {
    quality: 'High',
    frustumData: { frustumCells: [{ levelIndex: 3 }] },
  } as unknown as Media['metadata'])
  expect([render.levelIndex, render.metadata]).toEqual([3, { quality: 'High' }])
  expect(of(2, 'a.jpg', {}).metadata).toBeNull()
})

test('a picture becomes a possible cover once it is made', () => {
  const project = projectOf()
  const picture = { id: 1, typeMediaID: 2, url: 'a.jpg', name: null, creationDate: date, metadata: null } as const
  for (const [status, covers] of [
    ['inQueue', 0],
    ['processing', 0],
    ['error', 0],
    ['success', 1],
  ] as const) {
    project.change(() => {
      project.medias = [new ProjectMedia({ ...picture, status })]
    })
    expect([project.coverableMedias.length, project.canSelectCover]).toEqual([covers, covers > 0])
  }
  // The id is also the day in March, so 3 is the newest. Setting them as 1, 3, 2 shows that the
  // view does the sorting.
  const made = (id: number) => new ProjectMedia({ ...picture, id, status: 'success', creationDate: `2026-03-0${id}` })
  project.change(() => (project.medias = [made(1), made(3), made(2)]))
  expect(
    project.filteredMedias.map(({ id }) => id),
    'the latest first',
  ).toEqual([3, 2, 1])
})

test('rooms from earlier versions know whether they belong to the plan, and where their own plan lies', () => {
  const den = {
    id: 'den',
    typeID: '18',
    name: 'Den',
    areaFloor: 9,
    isRealRoom: true,
    furnitures: [{ id: 'sofa', count: 1 }],
  }
  const drawn = {
    ...den,
    userID: '2',
    creationDate: date,
    updateDate: date,
    designIntentUUID: 'A1',
    projectUUID: 'u7',
    levelUUID: 'l',
    roomJoined: true,
  }
  // The union has to tell the kinds of room by their fields: den has those of a room in the plan,
  // while drawn adds an author, dates and a designIntentUUID.
  const rooms = types
    .array(RoomUnionModel)
    .create([
      den,
      { ...den, id: 'den 2' },
      { ...drawn, layout: '/rooms/den' },
      drawn,
      { ...drawn, layout: '/../secrets' },
    ])
  expect(rooms.map(({ isRoomJoined, roomType }) => [isRoomJoined, roomType])).toEqual([
    [true, 'Office'],
    [true, 'Office'],
    [false, 'Office'],
    [false, 'Office'],
    [false, 'Office'],
  ])
  // Rooms of the plan have no getAbsoluteLayout and drop out through the empty array, which leaves
  // the three drawn ones. A layout is put under the storage path; a missing one, or one that leads
  // upwards with '..', gives an empty string.
  expect(rooms.flatMap(room => ('getAbsoluteLayout' in room ? room.getAbsoluteLayout() : []))).toEqual([
    `${defaultStoragePath}/rooms/den`,
    '',
    '',
  ])

  const step = { userID: 1, message: null, date: '2026-01-31T12:00:00' }
  const proposal = CollabDesignIntentModel.create({
    ...drawn,
    status: 'addRoom',
    SCdata: { description: '', userID: 2, thumbnail: '', reviewStatus: 'acceptedToMergeLater', reviewHistory: [step] },
  })
  expect([proposal.typeTitle, proposal.statusTranslation, proposal.SCdata.reviewHistory?.[0].formatedDate]).toEqual([
    'Room created',
    'Approved',
    '01/31/26',
  ])
})
