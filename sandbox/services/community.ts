import { strToU8, zipSync } from 'fflate'
import type { Context } from 'hono'
import { Hono } from 'hono'
import { getCookie } from 'hono/cookie'
import { randomUUID } from 'node:crypto'
import { existsSync, readFileSync } from 'node:fs'
import { z } from 'zod'

import type { World } from './World'
import { csrfToken, sessionUser } from './accounts/keyfold'
import { bodyOf, formOf, found, Name, refuse, told, wholeNumber } from './answers'
import { checkDiskShare, communityFile, portraitOf } from './diskShare'
import type { FeatureWithRecords } from './feature'
import { fileAnswer } from './files'
import { pageFiles } from './pageFiles'
import { pictureAnswer, pictureIn, seedFile } from './pictures'
import { checkAllowance } from './projects/allowance'
import { findMedia, mediaRecord } from './projects/mediaRecords'
import { findProject } from './projects/projectRecords'
import { mayChange } from './projects/rights'
import type { Conversation, Message, User } from './records'
import type { Environment } from './service'
import type { Iso } from '../../app/services/api/types'
import { fileInArchive } from '../../app/services/fileInArchive'
import { settings } from '../../app/services/settings'
import { firstCommunityMedias, firstPosts } from '../data/community'
import type { ShownMedia, ShownMessage, ShownPost } from '../pages/community'
import { closedPage, editorPage, expiredPage, feedPage, longest, messagesPage } from '../pages/community'
import { asLanguage, type Language, preferredLanguage } from '../pages/language'
import { reportScript } from '../pages/report'

/** What a post or message of the community carries: a link into the app, with a picture. */
export interface CommunityMedia {
  uri: string
  userId: number
  title: string
  /** Absent if the app uploaded the package without naming a picture of a project. */
  mediaId?: number
}
export interface Post {
  id: string
  community: string
  userId: number
  title: string
  text: string
  date: Iso
  media: string[]
  likes: number[]
  comments: Message[]
}

const communityPrefix = `tavio:prd:${settings.tenant}:community:`
const communityOf = (id: string) => communityPrefix + id
const communityIn = (language: Language) => communityOf(settings.communityIds[language === 'fr' ? 'fr' : 'other'])
const communities = new Set(Object.values(settings.communityIds).map(communityOf))

const Media = z.array(z.string().max(200)).max(100).default([])
const NewPost = z.object({
  community: z.string().refine(community => communities.has(community)),
  title: Name.regex(/\S/),
  text: z.string().max(longest.post).default(''),
  media: Media,
})
const NewMessage = z.object({ text: z.string().max(longest.message).default(''), media: Media })
const Picture = z.object({ params: z.object({ file_content: z.string() }) })
const PictureKey = z.object({ params: z.object({ filekey: z.string() }) })

/**
 * The feed begins with the latest, and leads to those before: whoever writes thousands must not close it for everybody. A
 * post's own page has all comments.
 */
const mostPosts = 100
const mostComments = 20
/** A conversation's page has the latest, and leads to those before, as many at a time. */
const mostMessages = 300
/**
 * How much one user writes in a day to the community, on one post and in one conversation: each change of anybody writes
 * all records again.
 */
const mostOfADay = { posts: 50, comments: 50, messages: 1000 }

/** The community: posts, comments, and the conversations of shared projects. */
export const community: FeatureWithRecords<{ posts: Post[]; communityMedias: CommunityMedia[] }> = {
  records: { posts: firstPosts, communityMedias: firstCommunityMedias },
  forget(world, { id }) {
    for (const name of ['picture', 'preview'] as const) world.discard(communityFile(world, portraitOf(id), name))
  },
  tavio: pages,
}

/** Pixels of the longest side: pages show packages 960 wide, and portraits with 96. */
const longestSide = { package: 1920, portrait: 512 }

function pages(world: World) {
  const fileOf = communityFile.bind(undefined, world)

  return (
    new Hono<Environment>()
      .route('/', pageFiles)
      .get('/report.js', c => c.body(reportScript(world.origins.app), 200, { 'content-type': 'text/javascript' }))
      // Pages that the app opens need a log-in; anybody may read the others.
      .use(async (c, next) => {
        const isPage = c.req.method === 'GET' && c.req.query('feature-manager') !== undefined
        if (!isPage || (await sessionUser(world, c))) return next()
        return c.html(expiredPage(languageOf(c), `${world.origins.keyfold}/cas/login?service=${world.origins.tavio}/`))
      })
      .get('/', c => feed(c, communityIn(languageOf(c))))
      .get('/community/:uri', c => feed(c, c.req.param('uri')))
      .get('/addin', async c => {
        const language = languageOf(c)
        return c.html(editorPage(language, communityIn(language), (await sessionUser(world, c))?.id))
      })
      .get('/dm/:uri', async c => {
        const user = await userOf(c)
        const conversation = conversationOf(c.req.param('uri'), user)
        if (!conversation) return c.html(closedPage(languageOf(c)), 403)
        const { id, title, messages } = conversation
        // The links keep what the app has asked for: without it nobody would renew a log-in that has expired.
        const { before, ...query } = c.req.query()
        const end = wholeNumber(before, messages.length)
        const start = Math.max(0, end - mostMessages)
        return c.html(
          messagesPage(languageOf(c), {
            id: String(id),
            writer: user.id,
            title,
            messages: told(messages.slice(start, end), message => shownMessage(message, user)),
            earlier: start > 0 ? `?${new URLSearchParams({ ...query, before: String(start) })}` : undefined,
            latest: before ? `?${new URLSearchParams(query)}` : undefined,
          }),
        )
      })

      // ---- What the pages send. The header can't come from a foreign site. ----
      .use('/api/posts/*', onlyFromPages)
      .use('/api/posts', onlyFromPages)
      .use('/api/dm/*', onlyFromPages)
      .post('/api/posts', async c => {
        const sent = await bodyOf(c.req, NewPost)
        const user = await userOf(c)
        checkAmount(world.data.posts, user, mostOfADay.posts)
        checkAllowance(world, user.id, sent)
        const post: Post = {
          ...sent,
          id: randomUUID(),
          userId: user.id,
          date: new Date().toISOString(),
          likes: [],
          comments: [],
        }
        world.data.posts.push(post)
        return c.json({ id: post.id })
      })
      .post('/api/posts/:id/like', async c => {
        const { id } = await userOf(c)
        const post = postOf(c.req.param('id'))
        post.likes = post.likes.includes(id) ? post.likes.filter(other => other !== id) : [...post.likes, id]
        return c.json({ likes: post.likes.length, liked: post.likes.includes(id) })
      })
      .post('/api/posts/:id/comments', async c => {
        const user = await userOf(c)
        const comment = await messageIn(c, user)
        const { comments } = postOf(c.req.param('id'))
        checkAmount(comments, user, mostOfADay.comments)
        checkAllowance(world, user.id, comment)
        comments.push(comment)
        return c.body(null, 204)
      })
      .post('/api/dm/:id/messages', async c => {
        const user = await userOf(c)
        const message = await messageIn(c, user)
        const { messages } = found(conversationOf(`${communityPrefix}rt:${c.req.param('id')}`, user), 403)
        checkAmount(messages, user, mostOfADay.messages)
        checkAllowance(world, user.id, message)
        messages.push(message)
        return c.body(null, 204)
      })

      // ---- What the app sends ----
      .post('/api/media/add', async c => {
        const user = await tokenHolder(c)
        const form = await formOf(c.req)
        const [community, title, file] = [
          String(form.get('community_id')),
          String(form.get('title')),
          form.get('userFile'),
        ]
        if (!(file instanceof File)) return c.json({ errorcode: 'MissingFileException' }, 400)
        if (file.size > largestPackage) return c.json({ errorcode: 'PackageException' }, 413)
        if (!communities.has(community) && !conversationOf(community, user))
          return c.json({ errorcode: 'ContainerNotFoundException' }, 404)
        const media: CommunityMedia = {
          uri: `tavio:prd:${settings.tenant}:media:${randomUUID()}`,
          userId: user.id,
          title: title.slice(0, 500),
        }
        checkAllowance(world, user.id, media)
        const bytes = new Uint8Array(await file.arrayBuffer())
        const thumbnail = partOfPackage(bytes, name => /(^|\/)thumbnail\./.test(name))
        const picture = thumbnail && (await pictureIn(new Blob([thumbnail]), user.id, longestSide.package))
        const preview = picture ? [[fileOf(media.uri, 'picture'), picture] as const] : []
        checkDiskShare(world, user.id, bytes.length + (picture?.length ?? 0))
        world.writeFiles([[fileOf(media.uri, 'zip'), bytes], ...preview])
        world.data.communityMedias.push(media)
        return c.json({ result: { subject6wuri: media.uri } })
      })
      .post('/api/user/uploadpreviewpicture/', async c => {
        const user = await tokenHolder(c)
        const { params } = await bodyOf(c.req, Picture)
        const content = params.file_content.split(',')[1] ?? refuse(400)
        const picture = await pictureIn(new Blob([Buffer.from(content, 'base64')]), user.id, longestSide.portrait)
        checkDiskShare(world, user.id, picture.length)
        const key = portraitOf(user.id)
        world.replaceFile(fileOf(key, 'preview'), picture)
        return c.json({ result: key })
      })
      .post('/api/user/uploadpicture/', async c => {
        const user = await tokenHolder(c)
        const { params } = await bodyOf(c.req, PictureKey)
        const key = portraitOf(user.id)
        if (params.filekey !== key || !existsSync(fileOf(key, 'preview'))) return c.body(null, 400)
        world.replaceFile(fileOf(key, 'picture'), readFileSync(fileOf(key, 'preview')))
        return c.json({ result: true })
      })

      .get('/avatars/:id{\\d+}', c => {
        const picture = fileOf(portraitOf(Number(c.req.param('id'))), 'picture')
        return existsSync(picture)
          ? pictureAnswer(world, { file: picture }, { format: 'jpg', width: 96, height: 96 })
          : c.redirect(`${world.origins.storage}/avatars/${c.req.param('id')}.jpg`)
      })
      .get('/media/:uri/picture.jpg', c => {
        const { mediaId, userId } = mediaOf(c.req.param('uri'))
        if (mediaId) return c.redirect(mediaRecord(world, findMedia(world, mediaId)).url)
        const picture = fileOf(c.req.param('uri'), 'picture')
        return existsSync(picture)
          ? pictureAnswer(world, { file: picture, maker: userId }, { format: 'jpg', width: 960 })
          : c.notFound()
      })
      .get('/media/:uri/package.3drvlprj', async c => {
        const { mediaId } = mediaOf(c.req.param('uri'))
        if (mediaId) return c.body(new Uint8Array(await packageOf(mediaId)), 200, { 'content-type': 'application/zip' })
        return fileAnswer(fileOf(c.req.param('uri'), 'zip'), 'application/zip')
      })
  )

  async function feed(c: Context<Environment>, community: string) {
    if (!communities.has(community)) return c.notFound()
    const user = await sessionUser(world, c)
    // As in a conversation, the links keep what the app has asked for.
    const { content, after, ...query } = c.req.query()
    const linkTo = (more: Record<string, string> = {}) =>
      `/community/${community}?${new URLSearchParams({ ...query, ...more })}`
    const posts = world.data.posts.filter(post => post.community === community && (!content || post.id === content))
    const start = wholeNumber(after, 0)
    const end = start + mostPosts
    const shown = told(fairShare(posts, mostPosts, start), post => {
      if (content || post.comments.length <= mostComments) return shownPost(post, user)
      const comments = fairShare(post.comments, mostComments).reverse()
      return {
        ...shownPost({ ...post, comments }, user),
        more: linkTo({ content: post.id }),
      }
    })
    return c.html(
      feedPage(languageOf(c), {
        posts: shown,
        writer: user?.id,
        editor: `/addin?${new URLSearchParams({ ...query, from: 'feed' })}`,
        all: content || start ? linkTo() : undefined,
        earlier: end < posts.length ? linkTo({ after: String(end) }) : undefined,
      }),
    )
  }

  function mediaOf(uri: string) {
    return found(world.data.communityMedias.find(media => media.uri === uri))
  }

  /** Packs a picture in the way in which the app itself would. */
  async function packageOf(mediaId: number) {
    const media = findMedia(world, mediaId)
    const picture = await pictureAnswer(world, { file: seedFile(found(media.picture)) }, { format: 'jpg', width: 960 })
    const data = { url: `${world.origins.webSite}/en/media/${media.projectID}-${media.id}`, type: 'media' }
    return zipSync({
      'data.json': strToU8(JSON.stringify(data)),
      'thumbnail.jpg': new Uint8Array(await picture.arrayBuffer()),
    })
  }

  function postOf(id: string) {
    return found(world.data.posts.find(post => post.id === id))
  }

  /** The conversation, if there is one in which the user takes part. */
  function conversationOf(uri: string, user: User): Conversation | undefined {
    return world.data.conversations.find(other => uri === `${communityPrefix}rt:${other.id}` && isIn(other, user))
  }

  /** Whether somebody takes part in a conversation. Collaborators who no longer work on the project have left it. */
  function isIn({ members, projectID }: Conversation, { id }: User) {
    return members.includes(id) && mayChange(findProject(world, String(projectID)), id)
  }

  async function userOf(c: Context) {
    return (await sessionUser(world, c)) ?? refuse(401)
  }

  /** The user of a request that the app itself sends, which carries a token beside the session. */
  async function tokenHolder(c: Context) {
    const user = await userOf(c)
    return c.req.header('x-zt-tavio-csrftoken') === csrfToken(world, user) ? user : refuse(403)
  }

  function shownPost({ id, date, title, text, media, likes, comments, userId }: Post, reader?: User): ShownPost {
    return {
      id,
      date,
      title: written(title),
      text: written(text),
      media: media.flatMap(shownMedia),
      likes: likes.length,
      liked: Boolean(reader && likes.includes(reader.id)),
      comments: told(comments, comment => shownMessage(comment, reader)),
      author: authorOf(userId),
    }
  }

  function shownMessage({ userId, date, text, media }: Message, reader?: User): ShownMessage {
    return {
      date,
      text: written(text),
      media: media.flatMap(shownMedia),
      own: userId === reader?.id,
      author: authorOf(userId),
    }
  }

  function shownMedia(uri: string): ShownMedia[] {
    const media = world.data.communityMedias.find(media => media.uri === uri)
    const address = `${world.origins.tavio}/media/${encodeURIComponent(uri)}`
    return media
      ? [{ uri, title: media.title, picture: `${address}/picture.jpg`, package: `${address}/package.3drvlprj` }]
      : []
  }

  function authorOf(id: number) {
    const user = world.data.users.find(user => user.id === id)
    // People who haven't chosen a picture are shown without one.
    const hasPicture = user?.avatar || existsSync(fileOf(portraitOf(id), 'picture'))
    return { name: user?.displayName ?? '…', avatar: hasPicture ? `/avatars/${id}` : undefined }
  }
}

/**
 * Chooses what a page shows of all posts or comments, the latest first. Everybody's latest comes before anybody's second
 * one, so that a few who write much can't push the others out.
 */
function fairShare<Entry extends { userId: number; date: Iso }>(
  entries: readonly Entry[],
  most: number,
  start = 0,
): Entry[] {
  const latestFirst = (a: Entry, b: Entry) => b.date.localeCompare(a.date)
  const counts = new Map<number, number>()
  const ranked = [...entries].sort(latestFirst).map(entry => {
    const rank = counts.get(entry.userId) ?? 0
    counts.set(entry.userId, rank + 1)
    return { entry, rank }
  })
  return ranked
    .sort((a, b) => a.rank - b.rank)
    .slice(start, start + most)
    .map(({ entry }) => entry)
    .sort(latestFirst)
}

/** A package holds a picture and a few words. */
const largestPackage = 20 * 2 ** 20

function checkAmount(entries: readonly { userId: number; date: Iso }[], user: User, most: number) {
  const yesterday = new Date(Date.now() - 86_400_000).toISOString()
  if (entries.filter(({ userId, date }) => userId === user.id && date > yesterday).length >= most) refuse(429)
}

/**
 * Reads one file out of an uploaded package. The package may come from anybody, so its size is limited and errors are
 * answered.
 */
function partOfPackage(bytes: Uint8Array, isWanted: (name: string) => boolean) {
  try {
    return fileInArchive(bytes, isWanted, largestPackage)
  } catch (error) {
    return refuse(400, { errorcode: 'PackageException', message: String(error) })
  }
}

/** The pages print texts as they are and fail on other values, so those become empty texts. */
const written = (text: unknown): string => (typeof text === 'string' ? text : '')

const languageOf = (c: Context) => {
  const chosen = getCookie(c, 'taviolang')
  return chosen ? asLanguage(chosen) : preferredLanguage(c.req.header('accept-language'))
}

const onlyFromPages = async (c: Context, next: () => Promise<void>) =>
  c.req.header('x-requested-with') ? next() : c.body(null, 403)

async function messageIn(c: Context, user: User): Promise<Message> {
  const { text, media } = await bodyOf(c.req, NewMessage)
  return text.trim() || media.length ? { userId: user.id, text, media, date: new Date().toISOString() } : refuse(400)
}
