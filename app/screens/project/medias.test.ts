/*
 * Checks how medias are grouped into tabs and which icon each one gets, using small medias that
 * differ only in their ID, type and offer.
 */
import { beforeAll, expect, test } from 'vitest'

import { setI18nConfig } from '@/i18n/translate'
import { ProjectMedia } from '@/models/projects/ProjectMedia'
import type { Media, MediaMeta } from '@/services/api/types'

import { mediaTabs } from './mediaTabs'
import { getMediaIconAsset } from './mediaTexts'

// The tests compare translated titles, so the translations must be set up before they run.
beforeAll(() => setI18nConfig())

/**
 * Counts up so that each media made here has an ID of its own.
 */
let id = 0
const media = (typeMediaID: Media['typeMediaID'], offerId?: MediaMeta['offerId']) =>
  new ProjectMedia({
    id: ++id,
    creationDate: '',
    name: null,
    typeMediaID,
    url: '',
    status: 'success',
    metadata: offerId ? { offerId } : null,
  })

test('medias have a tab for each kind, and one for all where there are several', () => {
  // The types come in as 7, 1, 2: the tabs are sorted to 1, 2, 7, while the tab for all keeps the
  // given order.
  const [film, panorama, picture] = [media(7), media(1), media(2)]
  expect(mediaTabs([film, panorama, picture]).map(({ title, medias }) => [title, medias])).toEqual([
    ['All', [film, panorama, picture]],
    ['360° images', [panorama]],
    ['Realistic images', [picture]],
    ['Videos', [film]],
  ])
  // A single kind gets no tab for all, and an empty list gets no tabs.
  expect(mediaTabs([panorama]).map(({ title }) => title)).toEqual(['360° images'])
  expect(mediaTabs([])).toEqual([])
})

test('a media shows what it is, or what was ordered', () => {
  // Type 2 appears three times: with offer 12, with offer 11 and with none, which gives three
  // different icons.
  const glyphs = [media(4), media(1), media(2, '12'), media(6), media(2, '11'), media(7), media(2)].map(
    getMediaIconAsset,
  )
  expect(glyphs).toEqual(['twoDPlan', 'image360', 'image360', 'aerialView', 'aerialView', 'video', 'photo'])
})
