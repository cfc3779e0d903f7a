/*
 * Calls every ready-made banner, writes each as a line of text and compares the lines with the
 * stored `banners.txt`, so a changed text, status, link or duration makes the test fail.
 */
import { expect, it } from 'vitest'

import { setI18nConfig } from '@/i18n/translate'

import { type BannerMessage, MessageHelper } from '../MessageHelper'

const refusals = (...reasons: string[]) => reasons.map(reason => ['Bath', reason])
/** What banners with several texts are told. Others are told at most the name of a collection. */
const cases: Partial<Record<keyof typeof MessageHelper, unknown[][]>> = {
  showRemoveProductSuccess: [[1], [0, 1], [2], [1, 1], [0, 2]],
  showAddProductToFavoritesError: refusals('Favorite list not found', 'Product not found', 'Already in list', 'Other'),
  showAddMediaToFavoritesError: refusals('Favorite list not found', 'Image not found', 'Already in list', 'Other'),
  floorPlanUploadError: [[false], [true]],
  showTutorialReminder: [[true], [false]],
}

it('says what is written down', async () => {
  // Must come first, as the helpers translate while they are called.
  await setI18nConfig()
  const lines = Object.entries(MessageHelper).flatMap(([name, make]) => {
    // Helpers without an entry get 'Bath' alone: it serves as collection name, or goes unused in
    // the text.
    const several = cases[name as keyof typeof MessageHelper]
    return (several ?? [['Bath']]).map(told => {
      const banner = (make as (...told: unknown[]) => BannerMessage)(...told)
      const { status, title, message, endLink, duration } = banner
      // A duration of 3000 becomes “for 3 s”; an absent link or duration leaves no part behind.
      const end = [endLink && `link “${endLink}”`, duration && `for ${duration / 1000} s`].filter(Boolean)
      const words = [title, message.replace('\n', ' '), ...end].filter(Boolean).join(' · ')
      return `${[name, ...(several ? told : [])].join(' ')}: ${status} · ${words}`
    })
  })
  await expect(`${lines.join('\n')}\n`).toMatchFileSnapshot('banners.txt')
})
