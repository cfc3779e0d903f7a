import { uuidOf } from './ids'
import { daysAgo } from './time'
import { settings } from '../../app/services/settings'
import type { CommunityMedia, Post } from '../services/community'
import type { Ground } from '../services/records'

const posts = [
  [
    110,
    'Terracotta, at last',
    'Three coats later the wall is exactly what I hoped for. What would you put on the shelf?',
    14,
    [101, 102],
  ],
  [113, 'Small room, big table', 'It fits eight. Measure twice, then turn the table by ninety degrees.', 9, [110]],
  [102, 'Before and after', 'We moved one door and won a whole wall.', 5, [101, 111, 113]],
  [111, 'Which lamp?', 'The tall one reads better at night, the low one looks better by day.', 2, []],
] as const

const uriOf = (i: number) => `tavio:prd:media:${uuidOf(`community ${i}`)}`

/** The pictures that the posts show. */
export function firstCommunityMedias({ medias }: Ground): CommunityMedia[] {
  const pictures = medias.filter(({ isPublished, staffPick }) => isPublished && staffPick)
  return posts.map(([userId, title], i) => ({ uri: uriOf(i), userId, title, mediaId: pictures[i * 3]?.id }))
}

export const firstPosts = (): Post[] =>
  posts.map(([userId, title, text, age, likes], i) => ({
    id: uuidOf(`post ${i}`),
    community: `tavio:prd:${settings.tenant}:community:${settings.communityIds.other}`,
    userId,
    title,
    text,
    date: daysAgo(age),
    media: [uriOf(i)],
    likes: [...likes],
    comments: i ? [] : [{ userId: 102, text: 'A row of small vases!', date: daysAgo(age - 1), media: [] }],
  }))
