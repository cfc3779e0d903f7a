/*
 * Tests what a project's pages show and which planner entries they open. Small tests cover the
 * media tabs and icons, the settings to save and the offer of a cover. The large one builds a home
 * with smallHome, has shownOn and openedBy write it down as lines of text, and compares these with
 * a stored file, so that a change in any floor, role or proposal shows up as a changed line.
 */
import { beforeAll, expect, test } from 'vitest'

import { setI18nConfig } from '@/i18n/translate'
import { Product } from '@/models/catalog/Product'
import { MediaType, ProjectMedia } from '@/models/projects/ProjectMedia'
import type { ProjectV2 } from '@/models/projects/ProjectModelV2'
import { intentOf, levelOf, planOf, projectOf, roomOf } from '@/models/projects/homeInTests'
import type { PostToWrite } from '@/navigation/projectRoutes'
import type { Media, MediaMeta } from '@/services/api/types'
import type { ProductRecord } from '@/services/catalog/product'
import type { PlannerEntry } from '@/services/planner/plannerEntry'
import { ViewingModes } from '@/services/planner/vocabulary'
import { settings } from '@/services/settings'

import { openCoverGeneration } from '../cover/openCoverGeneration'
import { mediaTabs } from '../mediaTabs'
import { getMediaIconAsset } from '../mediaTexts'
import { lacksCover, projectPost } from '../options/projectPost'
import { planEntry, type ProjectRole } from '../planEntry'
import { productTabs } from '../products/productTabs'
import { proposalEntries } from '../proposals/proposalEntries'
import { findRoom } from '../room/openedRoom'
import { roomEntries } from '../room/roomEntries'
import { changesOf } from '../settings/projectSettings'

// The tests compare translated texts such as 'All', so the translations must be set up first.
beforeAll(() => setI18nConfig())

/**
 * Counts on through the whole run, so no two medias made by the helper below share an id.
 */
let id = 0
/**
 * Without an offer the metadata is null. Whatever is in more comes last and wins, which is how
 * smallHome replaces the metadata and the dates.
 */
const media = (typeMediaID: Media['typeMediaID'], offerId?: MediaMeta['offerId'], more: Partial<Media> = {}) =>
  new ProjectMedia({
    id: ++id,
    creationDate: '',
    name: null,
    typeMediaID,
    url: '',
    status: 'success',
    metadata: offerId ? { offerId } : null,
    ...more,
  })

// The medias go in as film, panorama, picture. The first tab keeps that order, while the tabs
// after it have an order of their own. A single kind gets no tab for all, and an empty list gets
// no tabs.
test('medias have a tab for each kind, and one for all where there are several', () => {
  const [film, panorama, picture] = [media(7), media(1), media(2)]
  expect(mediaTabs([film, panorama, picture]).map(({ title, medias }) => [title, medias])).toEqual([
    ['All', [film, panorama, picture]],
    ['360° images', [panorama]],
    ['Realistic images', [picture]],
    ['Videos', [film]],
  ])
  expect(mediaTabs([panorama]).map(({ title }) => title)).toEqual(['360° images'])
  expect(mediaTabs([])).toEqual([])
})

// Type 2 depends on its offer: '12' gives the icon of type 1, '11' that of type 6, and no offer
// gives 'photo'.
test('a media shows what it is, or what was ordered', () => {
  const glyphs = [media(4), media(1), media(2, '12'), media(6), media(2, '11'), media(7), media(2)].map(
    getMediaIconAsset,
  )
  expect(glyphs).toEqual(['twoDPlan', 'image360', 'image360', 'aerialView', 'aerialView', 'video', 'photo'])
})

/** In project.txt stands what the pages of a small home show, and how its rooms and proposals open in the planner. */
test('a home shows and opens what is written down', async () => {
  const home = smallHome()
  const lines = [...home.levels.keys()].flatMap(index => shownOn(home, index))
  lines.push(
    `all pictures: ${mediasOf(home.filteredMedias)}`,
    `all drawings: ${mediasOf(home.filteredPlan2D)}`,
    `possible covers: ${mediasOf(home.coverableMedias)}`,
    ...productTabs(home).map(tab => `products of ${tab.title}: ${idsOf(tab.furnitures)}; ${idsOf(tab.materials)}`),
    ...(['owner', 'collaborator', 'other'] as const).flatMap(role => openedBy(home, role)),
  )
  // The callback adds its line in place of opening the planner, so this must be awaited before the
  // lines are compared. NaN stands for an entry without a level.
  await openCoverGeneration(home, ({ levelIndex = NaN }) =>
    lines.push(`its new cover is drawn of: ${home.getFloorNameFromIndex(levelIndex)}`),
  )
  await expect(`${lines.join('\n')}\n`).toMatchFileSnapshot('project.txt')
})

test('of a home’s settings, what is new is saved, and nothing else', () => {
  const home = projectOf({ description: 'Ours', private: true })
  // isProtected is the form's word for private, which is already true here. With nothing left to
  // save the result is undefined, not an empty object.
  expect(changesOf(home, { title: 'Flat', isProtected: true }), 'what was taken back').toBeUndefined()
  // An empty description is a change too, as it clears 'Ours'. The image comes along although no
  // cover was chosen.
  expect(changesOf(home, { isProtected: false, description: '' })).toEqual({
    private: false,
    description: '',
    image: null,
  })
  home.setActiveCoverURL('b.jpg')
  expect(changesOf(home, {}), 'another cover alone').toEqual({ image: 'b.jpg' })
})

test('only the owner of a home without a cover is offered one for a post', () => {
  // Both conditions are needed: the owner of the covered home gets no offer, nor does a
  // collaborator on the bare one.
  const [covered, bare] = [projectOf({ image: 'a.jpg' }), projectOf({ image: null })]
  expect([lacksCover(covered, 'owner'), lacksCover(bare, 'owner'), lacksCover(bare, 'collaborator')]).toEqual([
    false,
    true,
    false,
  ])
})

/**
 * Builds a home of three floors whose place in the list is not their number: the cellar's floor -1
 * has index 0, the ground floor index 1 and the attic's floor index 2. The helpers below use these
 * indexes. A corner without area and a room whose materials are null are there as edge cases.
 */
function smallHome(): ProjectV2 {
  const without = { furnitures: [], userFurnitures: [] }
  const covered = (floor: string, wall: string) => ({
    materials: { floor: [{ id: floor, area: 1 }], wall: [{ id: wall, area: 1 }], ceiling: [] },
  })
  // Unless told otherwise, a proposal updates the kitchen on 'level 0'. The ones made below vary
  // the review status, the kind of change and the level, so that they reach the different branches
  // of proposalEntries.
  const proposal = (name: string, reviewStatus: string, status = 'updateRoom', levelUUID = 'level 0') =>
    intentOf(name, { status, levelUUID, currentUUID: 'kitchen', SCdata: { reviewStatus } })
  const home = projectOf({
    conversationID: 5,
    image: 'cover.jpg',
    nameCanonical: 'flat',
    metadata: planOf(
      levelOf(-1, [roomOf('cellar', 12, { ...without, ...covered('stone', 'lime') })], 1),
      levelOf(
        0,
        [
          roomOf('kitchen', 20, { furnitures: [{ id: 'stove', count: 1 }], areaWall: 44 }),
          roomOf('living room', 35, covered('oak', 'paint')),
          roomOf('open corner', 0),
        ],
        2,
      ),
      levelOf(1, [roomOf('attic', 9, { ...without, materials: null })], 1),
    ),
    intents: [
      intentOf('den', {}),
      proposal('pending', 'pending'),
      proposal('refused', 'refused'),
      proposal('accepted', 'accepted'),
      proposal('new', 'pending', 'addRoom'),
      proposal('new, for later', 'acceptedToMergeLater', 'addRoom'),
      proposal('below', 'pending', 'updateRoom', 'level -1'),
    ],
  })
  // Replaces the method on this home's API object, so that asking it for a token needs no login.
  Object.assign(home.api, { getValidPlatformToken: async () => 'token' })
  // Only the id is filled in, and the cast hides that the rest is absent. That is enough here, as
  // the lines print ids.
  const productsOf = (...ids: string[]) =>
    new Map(ids.map(productID => [productID, new Product({ productID } as ProductRecord)]))
  // The day has to be a single digit, because a zero is put before it. Ten o'clock UTC falls on
  // the same day in zones from -10 to +13, so the local day that mediasOf prints rarely depends on
  // where the test runs. A level of null stands for a media that belongs to no floor.
  const on = (levelIndex: number | null, day: number, more: Partial<Media> = {}) => ({
    creationDate: `2026-01-0${day}T10:00:00Z`,
    metadata: { levelIndex } as MediaMeta,
    ...more,
  })
  // The days are out of order and one media is still processing, so the stored lines show how the
  // lists are sorted and filtered.
  home.change(() => {
    home.furnituresMap = productsOf('sofa', 'stove')
    home.materialsMap = productsOf('oak', 'lime', 'paint', 'stone')
    home.medias = [
      media(2, undefined, on(1, 1)),
      media(7, undefined, on(1, 3)),
      media(1, undefined, on(null, 2)),
      media(2, undefined, on(2, 4, { status: 'processing' })),
      media(6, undefined, on(0, 5)),
      media(3, undefined, on(1, 6)),
      media(4, undefined, on(0, 7)),
      media(4, undefined, on(1, 8)),
      media(5, undefined, on(1, 9)),
    ]
  })
  return home
}

/**
 * An empty list joins to an empty text, which is replaced by 'none'; mediasOf has no such word and
 * leaves the place blank.
 */
const idsOf = (products: readonly Product[]) => products.map(({ productID }) => productID).join(', ') || 'none'
const mediasOf = (medias: readonly ProjectMedia[]) =>
  medias
    .map(({ typeMediaID, creationDate }) => `${MediaType[typeMediaID]} of day ${creationDate?.getDate()}`)
    .join(', ')

/**
 * Areas are written with the flag both on and off, so both ways of displaying them are covered.
 */
const shownOn = (home: ProjectV2, index: number) => [
  `${home.getFloorNameFromIndex(index)}: ${home.getNbRoomsFromIndex(index)} rooms, ${home.getTotalAreaFloorFromIndex(index)} m2`,
  ...home
    .getRealRoomsFromIndex(index)
    .map(
      room =>
        `   ${room.name}: ${room.displayAreaFloor(true)} or ${room.displayAreaFloor(false)}, walls ${room.displayAreaWall(true)} or ${room.displayAreaWall(false)}`,
    ),
  `   drawn apart: ${home.getRoomIntentsFromIndex(index).map(({ name }) => name)}`,
  `   products: ${idsOf(home.furnituresFromLevelIndex(index))}; ${idsOf(home.materialsFromLevelIndex(index))}`,
  `   a post about it: ${postText(projectPost(home, index))}`,
  `   pictures: ${mediasOf(home.mediasFromLevelIndex(index))}; drawings: ${mediasOf(home.plans2DFromLevelIndex(index))}`,
]

/**
 * Writes down what one role can open: the plan of the ground floor, then three rooms, then the
 * proposals.
 */
function openedBy(home: ProjectV2, role: ProjectRole): string[] {
  const lines = [`${role}, the ground floor: ${said(planEntry(home, 1, role))}`]
  const add = (thing: string, entries: object) => {
    // A way that isn't open to the role is undefined and gets no line, so a right gained or lost
    // shows as a line added or removed.
    for (const [way, entry] of Object.entries(entries))
      if (entry) lines.push(`${role}, ${thing}, ${way}: ${said(entry as PlannerEntry)}`)
  }
  // The kitchen and the cellar are looked up by room, the den by the id of its design intent.
  for (const [levelIndex, room] of [
    [1, { roomID: 'kitchen' }],
    [0, { roomID: 'cellar' }],
    [1, { designIntentUUID: 'den' }],
  ] as const) {
    const opened = findRoom(home, { projectID: home.id, levelIndex, ...room })
    // A room that isn't found raises no error here; its lines would simply be absent from the
    // text.
    if (opened) add(opened.room.name, roomEntries(home, role, levelIndex, opened))
  }
  // The owner is passed as not being the author, and the collaborator as the author of every
  // proposal. For 'pending' the owner gets review and view and the collaborator modify and view;
  // for 'accepted' both get view alone.
  if (role !== 'other')
    for (const proposal of home.proposals())
      add(`proposal ${proposal.name}`, proposalEntries(home, proposal, role === 'owner', role === 'collaborator'))
  return lines
}

/**
 * The site's address is cut from the link, so the stored text doesn't depend on the settings.
 */
const postText = ({ title, mediaURL, linkURL }: PostToWrite) =>
  `${title}, ${mediaURL}, ${linkURL.replace(settings.webSiteURL, '')}`

/**
 * Leaves out ownerInfo and undefined values, and puts the view mode last, by its name. An entry
 * with mode 'edit', levelIndex 1 and an undefined roomID reads "mode edit, levelIndex 1".
 */
const said = ({ viewMode, ownerInfo: _, ...entry }: PlannerEntry) =>
  [
    ...Object.entries(entry).flatMap(([name, value]) => (value === undefined ? [] : `${name} ${value}`)),
    ...(viewMode === undefined ? [] : [ViewingModes[viewMode]]),
  ].join(', ')
