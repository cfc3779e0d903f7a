/*
 * Builds starting records for users' own products, their collections, and the posts of a
 * community. Ids, names and states come from index arithmetic and fixed lists instead of chance,
 * while dates are counted back from the moment of the call. The three builders don't call one
 * another, but collections and posts pick from medias that must exist beforehand, and collections
 * also draw on the loaded catalog. User ids are written out in each builder, so renumbering a user
 * means changing all of them.
 */
import { loadProducts } from './catalog'
import { uuidOf } from './ids'
import { daysAgo } from './time'
import type { Configurator, Processing } from '../../app/services/api/types'
import type { Data, StoredUserProduct } from '../services/records'

const configurators: Configurator[] = [
  '3dEditor',
  'desktop',
  'teskar',
  'Kestrin',
  'Loomara',
  'Volumo',
  'ulmeric_temp_24',
  'ulmeric_temp_26',
]
const makes = [
  [204, 'Sofa'],
  [92, 'Coffee table'],
  [67, 'Shelf'],
  [136, 'Lamp'],
  [104, 'Table'],
  [12, 'Wardrobe'],
  [230, 'Vase'],
  [7, 'Armchair'],
] as const
const adjectives = ['My', 'Grandfather’s', 'Blue', 'Little', 'Hand-made', 'Round', 'Old', 'Tall']

/** What users made themselves: models, configured pieces, and materials from pictures. */
export function userProductSeed(): StoredUserProduct[] {
  const make = (userId: number, i: number): StoredUserProduct => {
    // The items 8, 17, 26 and so on are materials. Each takes the place of the piece that `makes`
    // would have given, so i = 8 is a fabric and not a second sofa.
    const isMaterial = i % 9 === 8
    const [categoryTagID, name] = isMaterial ? ([610, 'Fabric'] as const) : makes[i % makes.length]
    // Each user owns a block of a hundred ids: user 101 starts at 810100, user 102 at 810200. A
    // count above 100 in `amounts` would run into the next user's block.
    const id = String(800_000 + userId * 100 + i)
    // Goes from 5 to 60 in steps of 5, then starts again. The record and its `classification` hold
    // this same array, so a change in place shows in both.
    const colorTagIds = [5 + (i % 12) * 5]
    const materialTagIds = [701 + (i % 8)]
    // In the name, 3 shares no factor with the eight adjectives, so each run of eight items uses
    // all of them. The floor term then shifts the next run by one: for user 101, i = 0 is "Round
    // sofa" and i = 16 is "Tall sofa", where it would otherwise be round again.
    return {
      id,
      userId,
      nk3UUID: uuidOf(`user product ${id}`),
      isDeleted: false,
      availability: i % 7 === 5 ? 0 : 1,
      colorTagIds,
      materialTagIds,
      classification: { categoryTagID, colorTagIds, materialTagIds },
      configuration: { configuratorID: isMaterial ? 'photoUploader' : configurators[i % configurators.length] },
      definition: {
        categoryID: isMaterial ? 3 : 1,
        commercialInfos: [
          {
            name: `${adjectives[(i * 3 + Math.floor(i / adjectives.length) + userId) % adjectives.length]} ${name.toLowerCase()}`,
            commercialDescription: i % 3 ? null : 'Made for this project.',
            language: 'en-GB',
          },
        ],
      },
      // The first few show every state of the work on a model.
      status: (userId === 101 && i > 0 && i < 8 ? i : 3) as Processing,
      dateCreation: daysAgo(i * 3 + 2),
      dateUpdate: daysAgo(i * 3 + 1),
    }
  }
  const amounts = [
    [101, 45],
    [102, 5],
    [110, 24],
    [111, 18],
    [113, 12],
  ]
  return amounts.flatMap(([userId, count]) => Array.from({ length: count }, (_, i) => make(userId, i)))
}

export function collectionSeed({ medias }: Pick<Data, 'medias'>): Data['collections'] {
  const pictures = medias.filter(({ isPublished }) => isPublished)
  const products = loadProducts().filter(
    ({ categoryID, isDeleted, search }) => categoryID === 1 && !isDeleted && !search.window,
  )
  // The first product or picture is the newest, and each later one was added a day earlier. With
  // up to eleven entries, none is dated before the collection's creation.
  const collection = (
    id: number,
    userId: number,
    name: string,
    productIds: string[],
    images: number,
    age: number,
  ): Data['collections'][number] => ({
    id,
    userId,
    name,
    creationDate: daysAgo(age + 10),
    updateDate: daysAgo(age),
    products: productIds.map((product, i) => ({ id: product, additionDate: daysAgo(age + i) })),
    images: pictures
      .slice(id % 10, (id % 10) + images)
      .map(({ id: picture }, i) => ({ id: picture, additionDate: daysAgo(age + i) })),
  })
  // Positions in the filtered list, not in the catalog; a range past its end gives fewer ids,
  // without an error.
  const ids = (from: number, to: number) => products.slice(from, to).map(({ productID }) => productID)
  return [
    collection(600_001, 101, 'Living room ideas', ids(0, 9), 6, 1),
    collection(600_002, 101, 'One of each', ids(20, 21), 1, 3),
    collection(600_003, 101, 'For later', [], 0, 5),
    collection(600_004, 101, 'Kitchen / bath & {{x}}', [...ids(40, 43), 'gone-from-the-catalog'], 2, 8),
    collection(600_005, 102, 'Lucas’ favourites', ids(30, 36), 4, 2),
  ]
}

export function communitySeed(
  { medias }: Pick<Data, 'medias'>,
  community: string,
): Pick<Data, 'posts' | 'communityMedias'> {
  const pictures = medias.filter(({ isPublished, staffPick }) => isPublished && staffPick)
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
  // Keeps the order of `posts`, because each post finds its media by the same index. Pictures 0,
  // 3, 6 and 9 are used, and `mediaId` is undefined where the list is too short.
  const communityMedias = posts.map(([userId, title], i) => ({
    uri: `tavio:prd:media:${uuidOf(`community ${i}`)}`,
    userId,
    title,
    mediaId: pictures[i * 3]?.id,
  }))
  // Only the first post has a comment, dated a day after it: 13 days ago for a post of 14.
  return {
    communityMedias,
    posts: posts.map(([userId, title, text, age, likes], i) => ({
      id: uuidOf(`post ${i}`),
      community,
      userId,
      title,
      text,
      date: daysAgo(age),
      media: [communityMedias[i].uri],
      likes: [...likes],
      comments: i ? [] : [{ userId: 102, text: 'A row of small vases!', date: daysAgo(age - 1), media: [] }],
    })),
  }
}
