import { expect, test } from 'vitest'

import { setI18nConfig } from '@/i18n/translate'
import { hashid } from '@/services/hashid'

import { knownOf } from './mediaEntry'
import { pictureSizes } from './pictureSizes'
import { publishedText } from './publishedText'

test('only the ids of a link count, whatever else it holds', () => {
  const picture = { projectID: '123', media: { id: 456 } }
  expect(knownOf('mediaDetails', { mediaWebParams: '123-456-shared' })).toMatchObject(picture)
  expect(knownOf('mediaDetails', { mediaWebParams: hashid.encode(123, 456) })).toMatchObject(picture)
  expect(knownOf('mediaPreviewFromDeeplinkOLD', { projectID: '123', mediaID: '456', imageURL: 'x' })).toEqual(picture)
  expect(knownOf('mediaPreviewFromDeeplink', { userAlias: 'a', projectAlias: 'b', mediaID: '456' })).toEqual({
    projectID: '',
    media: { id: 456 },
  })
  for (const mediaWebParams of ['', 'nothing', '1-../2', '../1-2', '0-4'])
    expect(knownOf('mediaDetails', { mediaWebParams })).toBeNull()
  expect(knownOf('mediaDetails', { projectID: 7 })).toBeNull()
})

test('a picture is as large as its page allows, and keeps its shape', () => {
  const page = { width: 300, height: 600 }
  expect(pictureSizes(page, [800, 600], false)).toEqual({
    normal: { width: 480, height: 360 },
    full: { width: 800, height: 600 },
    seen: 360,
  })
  expect(pictureSizes(page, [600, 800], false).normal).toEqual({ width: 300, height: 400 })
  const tablet = { width: 768, height: 1024 }
  expect(pictureSizes(tablet, [600, 600], true).normal).toEqual({ width: 925, height: 925 })
  expect(pictureSizes({ width: 512, height: 384 }, [1600, 900], false)).toMatchObject({ seen: 285 })
  const onItsSide = pictureSizes({ width: 1024, height: 768 }, [1600, 900], true)
  expect(onItsSide).toMatchObject({ normal: { width: 1024, height: 576 }, seen: 480 })
})

test('how long ago a picture was published is rounded', async () => {
  await setI18nConfig()
  const now = Date.now()
  const ago = (minutes: number) => publishedText(new Date(now - minutes * 60_000), now)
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
