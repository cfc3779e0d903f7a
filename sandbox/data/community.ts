/*
 * Turns one table of posts into the two sets of records that the community starts with: the
 * pictures and the posts that show them. Both are derived from the same rows, and a post finds its
 * picture through a URI made from the title, so titles have to be unique and the two functions
 * must build that URI alike.
 */
import { uuidOf } from './ids'
import { daysAgo } from './time'
import { settings } from '../../app/services/settings'
import type { CommunityMedia, Post } from '../services/community'
import type { Ground } from '../services/records'

interface FirstPost {
  community: keyof typeof settings.communityIds
  userId: number
  title: string
  text: string
  /** The photograph that it shows. */
  photo: string
  /** How many days before the first start it was posted. */
  age: number
  /**
   * Ids of the users who like the post, from the same range as `userId`.
   */
  likes: number[]
  /**
   * Dated one day after the post, so a post with a comment needs an age of at least 1 to keep the
   * comment out of the future.
   */
  comment?: { userId: number; text: string }
}

const posts: FirstPost[] = [
  {
    community: 'other',
    userId: 110,
    title: 'Terracotta, at last',
    text: 'Three coats later the wall is exactly what I hoped for. What would you put on the table?',
    photo: 'breakfastBench-bohemian',
    age: 14,
    likes: [101, 102],
    comment: { userId: 102, text: 'A row of small vases!' },
  },
  {
    community: 'other',
    userId: 113,
    title: 'Small room, big table',
    text: 'It fits eight. Measure twice, then turn the table by ninety degrees.',
    photo: 'longTable-industrial',
    age: 9,
    likes: [110],
  },
  {
    community: 'other',
    userId: 102,
    title: 'Before and after',
    text: 'We moved one door and won a whole wall.',
    photo: 'mediaWall-modern',
    age: 5,
    likes: [101, 111, 113],
  },
  {
    community: 'other',
    userId: 111,
    title: 'Which lamp?',
    text: 'The tall one reads better at night, the low one looks better by day.',
    photo: 'mouldings-contemporary',
    age: 2,
    likes: [],
  },
  {
    community: 'fr',
    userId: 113,
    title: 'Dîner dehors',
    text: 'Deux fauteuils, une petite table, et le balcon sert enfin. Quelles plantes supportent le vent ?',
    photo: 'balcony-bohochic',
    age: 12,
    likes: [102, 114],
    comment: { userId: 102, text: 'La lavande, sans hésiter !' },
  },
  {
    community: 'fr',
    userId: 102,
    title: 'Sous les combles',
    text: 'La banquette se glisse sous la pente du toit. Plus personne ne se cogne la tête.',
    photo: 'attic-bohochic',
    age: 7,
    likes: [113],
  },
  {
    community: 'fr',
    userId: 114,
    title: 'Le fauteuil de ma grand-mère',
    text: 'Un nouveau tissu, une place près du feu, et c’est devenu le meilleur coin de la maison.',
    photo: 'fireChair-bohemian',
    age: 3,
    likes: [102, 110, 113],
  },
]

/**
 * Relies on `uuidOf` giving the same result for the same text. The prefix `community` keeps this
 * id apart from the post's own, which is made from `post` and the same title.
 */
const uriOf = (title: string) => `tavio:prd:media:${uuidOf(`community ${title}`)}`

/** The pictures that the posts show. */
export const firstCommunityMedias = ({ medias }: Ground): CommunityMedia[] =>
  posts.map(({ userId, title, photo }) => ({
    uri: uriOf(title),
    userId,
    title,
    mediaId: medias.find(({ isPublished, picture }) => isPublished && picture === `photographs/${photo}.webp`)?.id,
  }))

/**
 * Likes and comments are copied into new arrays and objects, so a like added to a stored post
 * doesn't alter the table, and a second call starts from the same data.
 */
export const firstPosts = (): Post[] =>
  posts.map(({ community, userId, title, text, age, likes, comment }) => ({
    id: uuidOf(`post ${title}`),
    community: `tavio:prd:${settings.tenant}:community:${settings.communityIds[community]}`,
    userId,
    title,
    text,
    date: daysAgo(age),
    media: [uriOf(title)],
    likes: [...likes],
    comments: comment ? [{ ...comment, date: daysAgo(age - 1), media: [] }] : [],
  }))
