/*
 * Tests the logic behind the pages of pictures, the gallery and the filters of the feed without
 * rendering anything. Plain objects and recording functions take the place of projects and
 * navigation, so each test compares returned values or a list of calls. Several expectations are
 * English texts, which is why the translations are set up before the first test runs.
 */
import { StackActions } from '@react-navigation/core'
import { beforeAll, expect, test } from 'vitest'

import { setI18nConfig, translate } from '@/i18n/translate'
import type { Product } from '@/models/catalog/Product'
import type { MediaForFeedModel } from '@/models/feed/MediaForFeedModel'
import { MediaType, ProjectMedia } from '@/models/projects/ProjectMedia'
import { hashid } from '@/services/hashid'

import { mediaPost } from './gallery/mediaPost'
import { mediasOf } from './gallery/mediasOf'
import { mediaActions } from './mediaActions'
import { knownOf } from './mediaEntry'
import { pictureSizes } from './pictureSizes'
import { publishedText } from './publishedText'
import { convertRoomTagToRoomType } from './roomTags'
import { tagsToShow } from './tagsToShow'
import { askedFilters } from '../inspiration/askedFilters'
import { getListRoomItems, itemsNamed } from '../inspiration/filters/filterTags'

beforeAll(setI18nConfig)

test('only the ids of a link count, whatever else it holds', () => {
  const picture = { projectID: '123', media: { id: 456 } }
  // Whatever follows the second id is ignored, here '-shared'.
  expect(knownOf('mediaDetails', { mediaWebParams: '123-456-shared' })).toMatchObject(picture)
  expect(knownOf('mediaDetails', { mediaWebParams: hashid.encode(123, 456) })).toMatchObject(picture)
  // toEqual, unlike toMatchObject above, also proves that imageURL is not passed on.
  expect(knownOf('mediaPreviewFromDeeplinkOLD', { projectID: '123', mediaID: '456', imageURL: 'x' })).toEqual(picture)
  expect(knownOf('mediaPreviewFromDeeplink', { userAlias: 'a', projectAlias: 'b', mediaID: '456' })).toEqual({
    projectID: '',
    media: { id: 456 },
  })
  // Ids have to stand at the start, so '../1-2' fails although it contains a valid pair. A project
  // id of 0 is refused too.
  for (const mediaWebParams of ['', 'nothing', '1-../2', '../1-2', '0-4'])
    expect(knownOf('mediaDetails', { mediaWebParams })).toBeNull()
  // A project without a media is not enough.
  expect(knownOf('mediaDetails', { projectID: 7 })).toBeNull()
})

test('a picture is as large as its page allows, and keeps its shape', () => {
  const page = { width: 300, height: 600 }
  // The normal height of 360 is six tenths of the page's 600. The 4:3 shape then gives a width of
  // 480, more than the page's 300. In full screen the height is 600 and the width 800.
  expect(pictureSizes(page, [800, 600], false)).toEqual({
    normal: { width: 480, height: 360 },
    full: { width: 800, height: 600 },
    seen: 360,
  })
  // An upright picture fits the width instead: 300 wide and, at 3:4, 400 high.
  expect(pictureSizes(page, [600, 800], false).normal).toEqual({ width: 300, height: 400 })
  const tablet = { width: 768, height: 1024 }
  expect(pictureSizes(tablet, [600, 600], true).normal).toEqual({ width: 925, height: 925 })
  expect(pictureSizes({ width: 512, height: 384 }, [1600, 900], false)).toMatchObject({ seen: 285 })
  // 1024 * 9 / 16 = 576 is the picture's height at full width, of which 480 are seen.
  const onItsSide = pictureSizes({ width: 1024, height: 768 }, [1600, 900], true)
  expect(onItsSide).toMatchObject({ normal: { width: 1024, height: 576 }, seen: 480 })
})

test('how long ago a picture was published is rounded', () => {
  // Taken once, so that the dates and the moment they are compared with can't drift apart during
  // the test.
  const now = Date.now()
  const ago = (minutes: number) => publishedText(new Date(now - minutes * 60_000), now)
  // The unit is chosen before rounding: 59.7 minutes stay minutes and become 60, and 23 h 50 min
  // become 24 hours rather than a day. Halves round up, so 90 minutes are 2 hours and 36 hours 2
  // days. A date in the future counts as 0 minutes.
  expect([-3, 59.7, 80, 90, 23 * 60 + 50, 30 * 60, 36 * 60].map(ago)).toEqual([
    'Published 0 minutes ago',
    'Published 60 minutes ago',
    'Published an hour ago',
    'Published 2 hours ago',
    'Published 24 hours ago',
    'Published a day ago',
    'Published 2 days ago',
  ])
})

test('each control on the page of a picture opens what it stands for', () => {
  const done: unknown[] = []
  // Makes a function that records its name and arguments. All share one list, so the order of the
  // calls is checked too.
  const note =
    (name: string) =>
    (...said: unknown[]) =>
      void done.push([name, ...said])
  const actions = mediaActions(
    { mediaID: 4, targetBrandID: '7' },
    {
      navigation: { navigate: note('open'), dispatch: note('open') } as never,
      favorites: {
        current: {
          navigateToAddProductToFavorites: note('keep product'),
          navigateToAddMediaToFavorites: note('keep picture'),
        },
      },
      addProduct: note('add'),
      resetRoot: note('close'),
      plannerMode: false,
    },
  )
  actions.keep()
  actions.keepProduct('12')
  actions.keepMedia({ id: 5 })
  actions.openProductById('12')
  actions.openProduct({ productID: '13', isUserProduct: true } as Product)
  actions.openSimilar({ snapshot: { media: { id: 5 } } } as MediaForFeedModel)
  // navigate and dispatch are both recorded as 'open'; the last entry is the dispatched action,
  // compared by its content.
  expect(done).toEqual([
    ['keep picture', { id: 4 }],
    ['keep product', '12'],
    ['keep picture', { id: 5 }],
    ['open', 'productInfo', { productID: '12', isUserProduct: false, plannerMode: false }],
    ['open', 'productInfo', { productID: '13', isUserProduct: true, plannerMode: false }],
    ['open', StackActions.push('mediaDetails', { mediaInfo: { media: { id: 5 } }, brandTagFilter: '7' })],
  ])
})

test('each tag of a picture leads to the pictures that have it too, whatever the feed was narrowed to', () => {
  // Every filter starts out set, so one that a tag fails to clear would show up in the joined
  // text.
  const former = { roomTagFilter: '1', styleTagFilter: '2', colorTagFilter: '4', brandTagFilter: '6' }
  const tags = { roomTag: '71', styleTag: '583', colorTag: '5', productBrandTag: '3', materialBrandTag: '9' }
  const leads = (material: string) =>
    tagsToShow(tags, '3', 'Mirelo', material).map(({ text, filter }) => {
      // Lays the new filters over the former ones, so a former value goes only if askedFilters
      // names its key.
      const now = { ...former, ...askedFilters({ initialFilter: filter }) }
      const set = Object.entries(now).filter(([, value]) => value)
      return `${text}: ${set.join()}`
    })
  expect(leads('Tindrel')).toEqual([
    'Living room: roomTagFilter,71',
    'Mirelo: brandTagFilter,3',
    'Tindrel: brandTagFilter,9',
    'Hollywood Regency: styleTagFilter,583',
    'Beige: colorTagFilter,5',
  ])
  // A material brand with the same name as the product's brand is not shown twice, even though
  // their tags, 3 and 9, differ.
  expect(leads('Mirelo')).toHaveLength(4)
})

test('a gallery shows the plans or the pictures, and asks for them anew when the wanted one was not ready', async () => {
  // Opens the gallery on a made-up project and tells what it shows and whether the medias were
  // fetched. `known` is spread last and so overrides the defaults.
  const open = async (wanted: string, mode?: 'plan2D', known: object = {}) => {
    let isAsked = false
    const project = {
      medias: [
        { id: 1, status: 'success' },
        { id: 2, status: 'processing' },
        { id: 4, status: 'inQueue' },
      ],
      areMediasLoaded: true,
      needSilentRefreshMedias: false,
      // Only notes the call and leaves the list as it was, so the result doesn't depend on what a
      // fetch brings.
      fetchMedias: async () => void (isAsked = true),
      filteredPlan2D: 'plans',
      filteredMedias: 'pictures',
      ...known,
    }
    // The elements are evaluated in order, so isAsked is read only after mediasOf has finished.
    return [await mediasOf(project as never, wanted, mode), isAsked]
  }
  expect(await open('1')).toEqual(['pictures', false])
  expect(await open('1', 'plan2D')).toEqual(['plans', false])
  expect(await open('2'), 'a picture that was still being made').toEqual(['pictures', true])
  expect(await open('4'), 'a picture that was still waiting').toEqual(['pictures', true])
  // Id 3 is missing from the list above, as after a push message.
  expect(await open('3'), 'a picture that is new').toEqual(['pictures', true])
  expect(await open('1', undefined, { needSilentRefreshMedias: true })).toEqual(['pictures', true])
})

test('a post shows a picture or the still of a film, and leads to where one can look around', () => {
  const post = (typeMediaID: MediaType, metadata: object) => {
    const known = { id: 4, name: 'Hall', creationDate: '', status: 'success', url: 'rovelleProjects/u7/hall' } as const
    const { mediaURL, linkURL } = mediaPost(7, new ProjectMedia({ ...known, typeMediaID, metadata }))
    // Only the last part of the media's address and the path after the language are compared, so
    // the hosts don't matter.
    return [mediaURL?.split('/').at(-1), linkURL.split('/en/')[1]]
  }
  const page = `media/${hashid.encode(7, 4)}`
  expect(post(MediaType.HQ, {})).toEqual(['hall', page])
  // The preview in the metadata makes the post use the still instead of the film's own address.
  expect(post(MediaType.Video, { duration: 6, preview: 'still.jpg' })).toEqual(['still.jpg', page])
  // A panorama has a page of its own, with the plain ids in its path instead of the encoded pair.
  expect(post(MediaType.ThreeSixty, {})).toEqual(['hall', 'project/7/media/4'])
})

test('a brand is found by a part of its name, in capitals and without accents too', () => {
  const brands = ['Brévanne', 'Norvessa', 'Vaskor'].map(name => ({ tag: name, name }))
  const found = (text: string) => itemsNamed(brands, text).map(({ name }) => name)
  // An empty text keeps all brands. 'VA' is found inside Brévanne and at the start of Vaskor, but
  // not in Norvessa, and 'brev' matches despite the accent.
  expect(['', 'VA', 'brev', 'x'].map(found)).toEqual([
    ['Brévanne', 'Norvessa', 'Vaskor'],
    ['Brévanne', 'Vaskor'],
    ['Brévanne'],
    [],
  ])
})

test('a room that a picture shows is furnished as one of its kind', () => {
  const nameOfType = (tag: string) => translate(`taxonomy.room.${convertRoomTagToRoomType(tag)}` as 'taxonomy.room.1')
  // Keeps the rooms whose own name differs from that of the type they are furnished as. Any
  // further mismatch in the tags or translations fails the test.
  const others = getListRoomItems(true).filter(({ tag, name }) => nameOfType(tag) !== name)
  expect(others.map(({ tag, name }) => [name, nameOfType(tag)])).toEqual([
    ['Baby & Kids', "Kid's room"],
    ['Outdoors', 'Garden'],
  ])
})
