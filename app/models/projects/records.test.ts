import { types } from 'mobx-state-tree'
import { beforeAll, expect, test, vi } from 'vitest'

import { setI18nConfig } from '@/i18n/translate'
import { Logger } from '@/services/Logger'
import type { ApiClient } from '@/services/api/ApiClient'
import type { Intent, Media, Project } from '@/services/api/types'
import { settings } from '@/services/settings'
import { defaultStoragePath } from '@/services/storage'

import { ProjectMedia } from './ProjectMedia'
import { createProject } from './ProjectModelV2'
import { RoomUnionModel } from './legacyRooms'
import { CollabDesignIntentModel } from './roomProposals'

beforeAll(() => setI18nConfig())

const date = '2026-03-01T10:00:00.000Z'
const person = { name: 'Ann Lee', avatar: null }
const room = (id: string, areaFloor: number) => ({
  id,
  name: id,
  typeID: '4',
  areaFloor,
  furnitures: [
    { id: 'sofa', count: 1 },
    { id: '', count: 1 },
  ],
  userFurnitures: [{ id: 'own', count: 1 }],
  nbFurnitures: 2,
  materials: { floor: [{ id: 'oak', area: 1 }], wall: [], ceiling: [] },
})
const level = (signedIndex: number, rooms: ReturnType<typeof room>[] = [], nbRealRooms = 2) => ({
  id: `level ${signedIndex}`,
  signedIndex,
  areaFloor: 10,
  areaWall: 1,
  areaCeiling: 1,
  nbRealRooms,
  nbFurnitures: 1,
  rooms,
  exteriors: {
    patio: {
      name: 'Patio',
      areaFloor: 4,
      nbFurnitures: 0,
      materials: { floor: [{ id: 'stone', area: 4 }], wall: [], ceiling: [] },
      isRealExterior: true,
    },
  },
})
const wire: Project = {
  projectID: 7,
  projectUUID: 'u7',
  projectName: 'Flat',
  nkProjURL: '',
  dateCreation: date,
  dateUpdate: date,
  userID: '1',
  legalEntityID: 1,
  free: false,
  private: false,
  is_locked: false,
  owner: { ...person, slug: 'a1' },
  collaborators: [{ userId: '2', name: 'Bo', avatar: 'b.jpg', status: 'Approved' }],
  nbMedia: 0,
}
const projectOf = (more: Partial<Project> = {}) => createProject({ ...wire, ...more }, { api: {} as ApiClient })
const planOf = (...levels: ReturnType<typeof level>[]) =>
  ({ levels, totalNbFurnitures: 1 }) as unknown as Project['metadata']

test('levels, rooms and products are read from the plan; a project without one has none', () => {
  const project = projectOf({
    metadata: planOf(level(-1), level(0, [room('a', 12), room('b', 30), room('c', 30), room('d', 8)]), level(1)),
  })
  expect([project.groundIndex, project.getFloorNameFromIndex(0)]).toEqual([1, 'Basement 1'])
  expect(project.getRoomsFromIndex(1).map(({ id }) => id)).toEqual(['b', 'c', 'a', 'd'])
  expect(project.getRealRoomsFromIndex(1)).toHaveLength(2)
  expect(project.getRoom(1, 'a')?.displayAreaFloor(false)).toBe('129 ft²')
  expect(project.furnitureRefs).toEqual([
    { id: 'sofa', isUserProduct: false },
    { id: 'own', isUserProduct: true },
  ])
  expect(project.materialIDs).toEqual(['stone', 'oak'])
  expect(project.exteriors.map(({ id }) => id)).toEqual(['patio', 'patio', 'patio'])

  const attic = planOf(level(0, [room('open', 0)], 0), level(1, [room('a', 9)], 1))
  expect(projectOf({ metadata: attic }).levelIndexOfFirstRoom).toBe(1)

  const empty = projectOf({ metadata: null })
  expect([empty.levels, empty.totalNbRooms, empty.getRoomsFromIndex(0), empty.groundIndex, empty.materialIDs]).toEqual([
    [],
    0,
    [],
    0,
    [],
  ])
})

test('drafts are no intents, and reviews name their authors', () => {
  vi.spyOn(Logger, 'captureException').mockReturnValue('')
  const step = (userID: number) => ({ userID, statuses: [], date, message: null, changes: null })
  const intent = (id: string, metaContent: object, more: Partial<Intent> = {}) =>
    ({
      id,
      userID: 2,
      projectID: 7,
      dateCreation: date,
      dateUpdate: date,
      metaContent: { name: id, areaFloor: 9, levelUUID: 'level 0', status: 'addRoom', ...metaContent },
      ...more,
    }) as Intent
  const project = projectOf({
    metadata: planOf(level(0)),
    intents: [
      intent('flat', { areaFloor: 0 }),
      intent('nowhere', { levelUUID: undefined }),
      intent('unknown', { status: 'paintRoom' }),
      intent('undated', {}, { dateUpdate: 'soon' }),
      intent('plain', { SCdata: [] }),
      intent('proposal', { SCdata: { reviewStatus: 'pending', reviewHistory: [step(1), step(2), step(3)] } }),
    ],
  })
  expect(project.getRoomIntentsFromIndex(0).map(({ id }) => id)).toEqual(['plain'])
  const [proposal] = project.proposals('pending')
  expect([proposal.id, proposal.SCdata?.userInfo?.avatarFullURL]).toEqual(['proposal', `${settings.storageURL}/b.jpg`])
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
  for (const [media, thumbnail, quality] of [
    [of(2, 'images/a.jpg', { offerId: '9', levelIndex: 2 }), `${cdn}/images/a_400.webp`, 'FHD'],
    [of(2, 'images/a.jpg', { quality: 'EightK' }), `${cdn}/images/a_400.webp`, 'SD'],
    [of(1, 'images/x/photosphere.jpg', { photosphere: 'p' }), `${cdn}/images/x/960_540.jpg`, '360°'],
    [of(7, 'walk.mp4', { duration: 6, preview: 'walk.jpg', offerId: '1' }), `${cdn}/walk.jpg`, 'HD'],
    [
      of(5, 'images/thumbnails/default.jpg', { updateDate: date }),
      `${folder}/images/thumbnails/default.jpg?_=${Date.parse(date)}`,
      'SD',
    ],
  ] as const)
    expect([media.thumbnail, media.stringifiedQuality]).toEqual([thumbnail, quality])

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
