/*
 * Sends real HTTP requests to one running set of services and checks their answers together with
 * what they leave in the data folder. The services start once, and the records are reset before
 * each test. To get records that the API itself would refuse, tests rewrite files of the data
 * folder inside a restart and then ask again as Emma, Lucas or a visitor without a token. Many
 * tests follow a refusal with an unrelated change and a second read, so that files lost in the
 * clean-up after a change would be noticed. A few call the drawing and order code directly,
 * without a request.
 */
import { randomUUID } from 'node:crypto'
import { existsSync, mkdirSync, readdirSync, readFileSync, rmdirSync, rmSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { gzipSync } from 'node:zlib'
import sharp from 'sharp'
import { afterAll, beforeEach, expect, it, vi } from 'vitest'

import { World } from './World'
import { cellsOf } from './orders/orderRecords'
import type { Data } from './records'
import { communityHeaders, platformTokens, startForTest } from './testing'
import { appUseHeader } from '../../app/services/api/appUse'
import type { FeedImage, Intent, Project, UserProduct } from '../../app/services/api/types'
import { settings } from '../../app/services/settings'
import { bringUploads } from '../../engine/darkroom/bringUploads'
import type { SeenItem } from '../../engine/darkroom/pins'
import type { KeptOrder } from '../../engine/darkroom/work'
import { cutOut } from '../../engine/plan/cut'
import { emptyLevel } from '../../engine/plan/level'
import type { Doc, Level, RoomCut } from '../../engine/plan/types'
import { drawPlan } from '../data/drawings/plan'
import { firstGround } from '../data/seed'

/**
 * The top-level await makes the tests wait until the services listen. They share this one set and
 * its data folder, so files and folders that a test puts there by hand have to be removed again by
 * that test.
 */
const services = await startForTest()
afterAll(() => services.close())
/**
 * The tokens are fetched once, before the first reset. Tests use them after resets and restarts
 * too, so both have to leave issued tokens valid.
 */
const [emma, lucas] = await platformTokens(services.origins, 'emma', 'lucas')
// The promise is handed back so that no test begins while the reset is still running. `ask` can be
// named here, above its declaration, because function declarations are hoisted.
beforeEach(() => ask('platform', '/_test/reset', '', 'POST', {}))

/**
 * The defaults make a call with two arguments a GET without a token. An empty token adds no header
 * at all, as spreading an empty string into an object adds nothing. Headers passed by the caller
 * come last and replace those set here. The status is handed back unchecked, since many tests
 * expect a refusal.
 */
async function ask<Body>(
  service: keyof typeof services.origins,
  path: string,
  token = '',
  method = 'GET',
  body?: object,
  headers?: Record<string, string>,
) {
  // A form gets no content type from here: fetch has to write it itself, because it contains the
  // boundary that separates the parts. Anything else is sent as JSON, which drops keys whose value
  // is undefined. Tests rely on this to leave out a field.
  const isForm = body instanceof FormData
  const answer = await fetch(services.origins[service] + path, {
    method,
    headers: { ...(token && { token }), ...(!isForm && { 'content-type': 'application/json' }), ...headers },
    body: isForm ? body : body && JSON.stringify(body),
  })
  // The answer is read as text first, because pages are HTML and a 204 has no body. It is parsed
  // only if its content type mentions JSON. `Body` is a mere cast, so a refused request yields its
  // error body under the type the caller asked for.
  const text = await answer.text()
  const isJSON = answer.headers.get('content-type')?.includes('json')
  return { status: answer.status, body: (isJSON ? JSON.parse(text) : text) as Body }
}

/** A project of Emma, on which Lucas collaborates. */
const flat = 500001
/**
 * Reads as Emma and ignores the status, so it suits only plans she can open. Revision and document
 * belong together: a save sends back the revision it was based on, which is why tests read the
 * plan shortly before they save.
 */
const planOf = async (id: number) =>
  (await ask<{ revision: number; doc: Doc }>('platform', `/api/3/projects/${id}/plan`, emma)).body
/** Any change of the records: files that they no longer name are deleted after it. */
const goOn = async () =>
  expect((await ask('platform', '/api/3/favorites', emma, 'POST', { name: 'Other things' })).status).toBe(200)
const roomOf = (level: Level) => cutOut(level, level.rooms[0].id) as RoomCut
/**
 * Builds a proposal for the first room of the level. `more` replaces fields of `metaContent`, and
 * `proposal` replaces fields inside `SCdata`. With `{ plan: {} }` the name, the area and the rest
 * stay as they are, so a refusal can be put down to the plan alone.
 */
const intentOf = (level: Level, more: object = {}, proposal: object = {}) => ({
  projectID: flat,
  metaContent: {
    name: 'Living room',
    areaFloor: 20,
    levelUUID: level.id,
    currentUUID: level.rooms[0].id,
    status: 'updateRoom',
    plan: roomOf(level),
    SCdata: { description: 'Airy', thumbnail: null, viewpoint: null, ...proposal },
    ...more,
  },
})
/** Writes records as earlier versions stored them, which checked nothing. */
const damage = (change: (data: Data) => void) =>
  services.restart(() => {
    // The change is made to the JSON text on disk, past the checks that requests go through, and
    // the services then start with the result. What is set to undefined is missing from the file
    // afterwards, because JSON has no such value.
    const file = join(services.dataFolder, 'data.json')
    const data = JSON.parse(readFileSync(file, 'utf8')) as Data
    change(data)
    writeFileSync(file, JSON.stringify(data))
  })

it('a plan that could not be opened again is refused with a reason, and the stored one stays', async () => {
  const { doc } = await planOf(flat)
  const [level] = doc.levels
  const [room] = level.rooms
  const [item] = level.items
  const picture = { url: 'https://elsewhere.test/who.png', opacity: 1, mmPerPixel: 1, x: 0, y: 0, width: 1, height: 1 }
  // Each entry spoils one thing in an otherwise whole level. The two undefined values are gone
  // once the body is JSON, so they stand for a missing ceiling and a missing size. `{ toString: 1
  // }` survives JSON and throws as soon as it is turned into a string, which a plain wrong type
  // such as a number would not do.
  const broken: object[] = [
    { ...level, rooms: [{ ...room, ceiling: undefined }] },
    { ...level, items: [{ ...item, size: undefined }] },
    { ...level, items: [{ ...item, pos: 'there' }] },
    { ...level, rooms: [{ ...room, name: { toString: 1 } }] },
    { ...level, walls: 'none' },
    { ...level, floorPlan: picture },
  ]
  const projectName = 'Made by Emma'
  const { body: own } = await ask<Project>('platform', '/api/3/projects', emma, 'POST', { projectName, plan: doc })
  const before = await planOf(own.projectID)
  for (const change of broken) {
    const sent = { revision: before.revision, doc: { version: 1, levels: [change] } }
    const answer = await ask('platform', `/api/3/projects/${own.projectID}/plan`, emma, 'PUT', sent)
    expect(answer).toMatchObject({ status: 400, body: { message: expect.any(String) } })
    await goOn()
    // The comparison covers the revision as well as the document, so a refused save must not use
    // up a revision either. It comes after an unrelated change, which would have deleted the
    // stored plan's file if the records no longer named it.
    expect(await planOf(own.projectID)).toEqual(before)
  }
})

it('a proposal that can’t be opened is refused; one that is there already costs its owner nothing', async () => {
  const { doc } = await planOf(flat)
  const [level] = doc.levels
  const id = randomUUID()
  const send = (intent: object) => ask<Intent>('platform', `/api/3/intents/${id}`, lucas, 'POST', intent)
  const room = roomOf(level)
  const hollow = { ...room, room: { ...room.room, ceiling: undefined } }
  const refused = [
    intentOf(level, { plan: hollow }),
    intentOf(level, { plan: {} }),
    intentOf(level, {}, { thumbnail: 'http://[' }),
    intentOf(level, {}, { thumbnail: 'https://elsewhere.test/who.png' }),
    intentOf(level, {}, { thumbnail: `data:image/png;base64,${btoa('<html>')}` }),
    intentOf(level, {}, { description: { a: 1 } }),
    intentOf(level, { name: ['x'] }),
  ]
  for (const intent of refused) expect((await send(intent)).status).toBe(400)

  expect((await send(intentOf(level))).status).toBe(200)
  // The revision is read again at each call, so the function can be used both before and after the
  // records were changed and the services restarted.
  const save = async () => {
    const { revision } = await planOf(flat)
    return (await ask('platform', `/api/3/projects/${flat}/plan`, emma, 'PUT', { revision, doc })).status
  }
  expect(await save()).toBe(200)
  // Puts into the stored proposal what a request was just refused for: a room without its ceiling
  // and a description that is an object. Read back, the description comes as null, while the
  // proposal as a whole can still be opened.
  await damage(({ intents }) => {
    for (const { id: other, metaContent } of intents)
      if (other === id) Object.assign(metaContent, { plan: hollow, SCdata: { ...metaContent.SCdata, description: {} } })
  })
  const before = await planOf(flat)
  const { body } = await ask<Intent>('platform', `/api/3/intents/${id}`, emma)
  expect(body.metaContent.SCdata?.description).toBeNull()
  // Accepting tells which state the owner had before her: the date of the proposal and the
  // revision of the plan. Both were read just before, so they are current, and what remains to be
  // refused is the room that would break the plan.
  const seen = { dateUpdate: body.dateUpdate, revision: before.revision }
  const review = await ask('platform', `/api/3/intents/${id}/review`, emma, 'POST', { status: 'accepted', seen })
  expect(review.status).toBe(400)
  await goOn()
  expect(await planOf(flat)).toEqual(before)
  // The proposal now has no room at all. Emma's next save must still succeed, as a save of the
  // plan has to cope with whatever proposals are stored for it.
  await damage(({ intents }) => {
    for (const { id: other, metaContent } of intents) if (other === id) metaContent.plan = {}
  })
  expect(await save()).toBe(200)
})

it('a broken record is left out of a list, or shown without what is broken, and the rest comes', async () => {
  const lists = [
    ['webService', '/service/my-projects?page=1&limit=40'],
    ['webService', '/service/shared-projects?page=1&limit=40'],
    ['platform', '/api/3/userProducts/_filter?page[size]=50'],
    ['platform', '/api/3/favorites/user'],
    ['tavio', '/'],
  ] as const
  // The answers come in the order of `lists`, whichever arrives first, so index 0 is the list of
  // Emma's own projects both before and after the damage.
  const read = () => Promise.all(lists.map(([service, path]) => ask<{ rows?: Project[] }>(service, path, emma)))
  const [{ body: before }] = await read()
  const [posts] = [await ask<string>('tavio', '/')]
  // Spoils a different place for each list: thumbnails and room ids of proposals, the image of a
  // home shared with Emma (user 101), three posts, a collection, a picture of project 1 and the
  // classification of a product. The posts differ on purpose: the first loses its text, the second
  // its media and the third the text of a comment.
  await damage(data => {
    const nonsense = { toString: 1 } as unknown as string
    const address = 'http://['
    for (const intent of data.intents) if (intent.metaContent.SCdata) intent.metaContent.SCdata.thumbnail = address
    for (const { metaContent } of data.intents) metaContent.currentUUID = nonsense
    const [shared] = data.projects.filter(({ collaborators }) => collaborators.some(({ userId }) => userId === 101))
    shared.image = address
    data.posts[0].text = nonsense
    data.posts[1].media = nonsense as unknown as string[]
    data.posts[2].comments = [{ userId: 103, text: nonsense, date: '', media: [] }]
    data.collections[0].images.push({ id: 1, additionDate: '' })
    data.medias.push({ ...data.medias[0], id: 1, projectID: 1 })
    const [product] = data.userProducts.filter(({ userId }) => userId === 101)
    Object.assign(product, { classification: null })
  })
  const after = await read()
  expect(after.map(({ status }) => status)).toEqual(lists.map(() => 200))
  expect(after[0].body.rows?.length).toBe(before.rows?.length)
  const titles = (page: string) => page.match(/<h2>/g)?.length ?? 0
  // One `h2` is counted per post. Exactly one may be missing: the post whose own text is unusable.
  // The posts with broken media or a broken comment stay, without the broken part.
  expect(titles((await ask<string>('tavio', '/')).body)).toBe(titles(posts.body) - 1)
})

it('names that are none are shown to nobody, and cost no list and no plan', async () => {
  const nonsense = { toString: 1 } as unknown as string
  const own = '/api/3/userProducts/_filter?page[size]=50'
  const { userProducts: before } = (await ask<{ userProducts: UserProduct[] }>('platform', own, emma)).body
  // The two pictures of the home hold the number 5 at different depths, where nested data belongs.
  // Emma's first three products are spoilt in different ways too: the first has one name that is
  // none, the second has a word in place of the list of names, and the third has an unusable maker
  // and category.
  await damage(data => {
    for (const project of data.projects) Object.assign(project, { projectName: nonsense, projectTypeID: nonsense })
    for (const media of data.medias) media.name = nonsense
    data.conversations[0].title = nonsense
    const [one, another] = data.medias.filter(({ projectID }) => projectID === flat)
    Object.assign(one, { metadata: { levelIndex: 0, frustumData: { frustumCells: 5 } } })
    Object.assign(another, { metadata: { levelIndex: 0, frustumData: 5 } })
    const [first, second, third] = data.userProducts.filter(({ userId }) => userId === 101)
    Object.assign(third, { configuration: { configuratorID: nonsense } })
    Object.assign(third.definition, { categoryID: nonsense })
    first.definition.commercialInfos = [{ name: nonsense, commercialDescription: null, language: 'en-GB' }]
    Object.assign(second.definition, { commercialInfos: 'none' })
  })

  const feed = await ask<{ images: FeedImage[] }>(
    'webService',
    '/ajax/inspiration',
    '',
    'GET',
    undefined,
    appUseHeader(),
  )
  expect(new Set(feed.body.images.map(({ project }) => project.name))).toEqual(new Set(['']))
  const { body: home } = await ask<Project>('webService', `/service/project/${flat}`, emma)
  expect([home.projectName, home.projectTypeID]).toEqual(['', 0])
  const { userProducts } = (await ask<{ userProducts: UserProduct[] }>('platform', own, emma)).body
  expect(userProducts).toHaveLength(before.length)
  // Two products come without names: the first lost its only entry, and the second had no list.
  // Had the word 'none' been passed on as it is, its length would be 4, and only one product would
  // be counted here.
  expect(userProducts.filter(({ definition }) => !definition.commercialInfos.length)).toHaveLength(2)
  const search = '/3/search?languageID=2&typeProductOwner[]=user'
  const byMaker = { query: { terms: { id_configurator: ['Loomara'] } } }
  expect((await ask('platform', search, emma, 'POST', byMaker)).status).toBe(200)
  expect((await ask('webService', `/ajax/user-product/related/${before[0].id}`, emma)).status).toBe(200)
  const headers = await communityHeaders(services.origins, 'emma@rovelle.test')
  const conversation = `/dm/tavio:prd:${settings.tenant}:community:rt:700001`
  expect((await ask('tavio', conversation, '', 'GET', undefined, headers)).status).toBe(200)

  // The pictures of a home follow its floors when it is saved.
  const { revision, doc } = await planOf(flat)
  // The basement goes in front, so each floor moves up by one place: what was index 0 is now index
  // 1. The two spoilt pictures are tied to `levelIndex` 0 and have to be looked at during this
  // save, which must still succeed.
  const plan = { ...doc, levels: [emptyLevel('below', 'Basement', -1), ...doc.levels] }
  expect((await ask('platform', `/api/3/projects/${flat}/plan`, emma, 'PUT', { revision, doc: plan })).status).toBe(200)
})

/** The address to which a page of the community links by this name. */
function linkedFrom(address: string, page: string, name: string): string | undefined {
  // The address must be the last attribute before the text, and other characters than `<` may
  // stand before the name, such as an arrow. The name becomes part of the pattern unescaped, so it
  // has to be plain words. Without a match the result is undefined, which the loops below take as
  // the last page.
  const [, link] = new RegExp(`href="([^"]+)">[^<]*${name}`).exec(page) ?? []
  return link && new URL(link.replaceAll('&amp;', '&'), address).href
}

it('hundreds of posts and thousands of comments of one user leave the community open for all, and others in it', async () => {
  let community = ''
  let count = 0
  await damage(({ posts }) => {
    const [post] = posts
    ;({ community } = post)
    // Emma's comment comes first in a list of 1001, and the other 1000 are of user 103. It is the
    // oldest as well, so a page that simply kept the newest comments would lose it.
    const comment = { userId: 103, text: 'Again', date: post.date, media: [] }
    const first = { ...comment, userId: 101, text: 'Emma was the first', date: '2020-01-01T00:00:00.000Z' }
    const flood = { ...post, userId: 103, comments: [first, ...Array.from({ length: 1000 }, () => comment)] }
    // The community gains 301 posts: 200 of user 103 with 1001 comments each, 100 of the users
    // 1000 to 1009 with ten each, and one of Emma from 2020. The long lists are one shared object
    // in memory but are written out in full in the file.
    posts.push(...Array.from({ length: 200 }, (_, i) => ({ ...flood, id: `${i}`, date: new Date().toISOString() })))
    // Ten others write as much as the page can show.
    for (let i = 0; i < 100; i++) posts.push({ ...flood, id: `more${i}`, userId: 1000 + (i % 10), comments: [] })
    posts.push({ ...post, id: 'emma', userId: 101, title: 'Emma was here before', date: '2020-01-01T00:00:00.000Z' })
    // Counts what was there before as well, because the walk through the pages below meets those
    // posts too.
    count = posts.filter(other => other.community === community).length
  })
  const start = `${services.origins.tavio}/community/${community}?theme=dark`
  const open = async (address: string) => (await fetch(address)).text()
  const page = await open(start)
  // The page holds 100 posts although there are more than 300. By date alone Emma's post from 2020
  // would come after the 300 new ones, so finding it here shows that places are shared out among
  // users.
  expect(page.match(/<h2>/g)).toHaveLength(100)
  expect(page).toContain('Emma was here before')
  expect(page).toContain('Emma was the first')
  expect(page.length).toBeLessThan(2e6)

  // What this page has no room for is one press away.
  const post = await open(linkedFrom(start, page, 'All comments') ?? '')
  // Opened by itself, the post shows its 1000 repeated comments and Emma's. If the link were
  // missing, the empty address would make fetch fail, so the test can't pass by accident.
  expect(post.match(/class="comment"/g)).toHaveLength(1001)
  expect(linkedFrom(start, post, 'All posts')).toBe(start)
  // A set, because a post may turn up on more than one page. Its size is compared with the number
  // of posts in the records, which shows that following 'Earlier posts' to the end misses none.
  const seen = new Set<string>()
  for (let address: string | undefined = start; address;) {
    const feed = await open(address)
    for (const [, id] of feed.matchAll(/data-post="([^"]+)"/g)) seen.add(id)
    address = linkedFrom(start, feed, 'Earlier posts')
  }
  expect(seen.size).toBe(count)
})

it('the first of hundreds of messages stays within reach, and the latest from there', async () => {
  // The 650 messages get the same date, so their order can come only from their place in the list.
  // The number in the text makes a gap, a repetition or a swap visible.
  const texts = Array.from({ length: 650 }, (_, i) => `Message ${i}.`)
  const date = new Date().toISOString()
  await damage(({ conversations: [conversation] }) => {
    conversation.messages = texts.map(text => ({ userId: 102, text, date, media: [] }))
  })
  const headers = await communityHeaders(services.origins, 'emma@rovelle.test')
  const start = `${services.origins.tavio}/dm/tavio:prd:${settings.tenant}:community:rt:700001?feature-manager=rovelle`
  const open = async (address = start) => {
    const page = await (await fetch(address, { headers })).text()
    const linked = (name: string) => linkedFrom(address, page, name)
    return {
      texts: page.match(/Message \d+\./g) ?? [],
      earlier: linked('Earlier messages'),
      latest: linked('Latest messages'),
    }
  }
  // Three pages put together in reverse order must give the 650 texts exactly once. If a link to
  // earlier messages were missing, `open` would fall back to the start page, and the comparison
  // would fail on repeated messages. The links to the latest messages must equal `start` including
  // its query, and the first and the last page each lack the link that would lead nowhere.
  const latest = await open()
  const middle = await open(latest.earlier)
  const first = await open(middle.earlier)
  expect([...first.texts, ...middle.texts, ...latest.texts]).toEqual(texts)
  expect([first.earlier, first.latest, middle.latest, latest.latest]).toEqual([undefined, start, start, undefined])
})

it('records that would break the lists of others are refused', async () => {
  const nonsense = { toString: 1 }
  // Each row is one request that Emma may otherwise make, with a single unusable value. The
  // address in the third row has 1900 letters and looks acceptable by that number, but
  // percent-encoded they take 1900 × 9 = 17,100 characters, and it is this form that counts.
  const orders: [string, string, object][] = [
    ['PUT', `/api/3/projects/${flat}/`, { image: 'http://[' }],
    ['PUT', `/api/3/projects/${flat}/`, { image: 'https://elsewhere.test/who.png' }],
    // In an address each of these letters takes nine characters.
    ['PUT', `/api/3/projects/${flat}/`, { image: `${services.origins.storage}/${'你'.repeat(1900)}` }],
    ['PUT', `/api/3/projects/${flat}/`, { projectName: nonsense }],
    ['PUT', `/api/3/projects/${flat}/`, { description: nonsense }],
    ['PUT', `/api/3/projects/${flat}/`, { projectTypeID: 'house' }],
    ['PUT', '/api/3/userProducts/810100', { definition: { commercialInfos: [{ name: nonsense }] } }],
    ['POST', '/api/3/favorites', { name: nonsense }],
  ]
  // The path is compared along with the status so that a failure names the request that was let
  // through.
  for (const [method, path, body] of orders)
    expect([path, (await ask('platform', path, emma, method, body)).status]).toEqual([path, 400])

  const headers = await communityHeaders(services.origins, 'emma@rovelle.test')
  const community = `tavio:prd:${settings.tenant}:community:${settings.communityIds.other}`
  const { posts } = JSON.parse(readFileSync(join(services.dataFolder, 'data.json'), 'utf8')) as Data
  const sound = { community, title: 'Loft', text: 'Airy', media: [] }
  for (const path of ['/api/posts', `/api/posts/${posts[0].id}/comments`, '/api/dm/700001/messages']) {
    // Sends the sound fields with one of them replaced and tells whether it was accepted. The
    // array below runs the three calls one after the other. The last one, unchanged, must succeed,
    // which shows that the two refusals were due to the text and the media.
    const send = async (more: object) =>
      (await ask('tavio', path, '', 'POST', { ...sound, ...more }, headers)).status < 300
    expect([path, await send({ text: nonsense }), await send({ media: 'none' }), await send({})]).toEqual([
      path,
      false,
      false,
      true,
    ])
  }
})

it('requests that would fill the memory or block the services are refused', async () => {
  const { doc } = await planOf(flat)
  const [level] = doc.levels
  const rooms = Array.from({ length: 600 }, (_, i) => ({ ...level.rooms[0], id: `${i}` }))
  // 64 MiB of blanks, 67,108,864 bytes, shrink to a tiny body. So the size after unpacking has to
  // be limited, not only the size that arrives.
  const spaces = gzipSync(Buffer.alloc(2 ** 26, ' '))
  // The same 800,000 characters are used twice. Searched in one field they are answered with 200,
  // as somebody may paste a long text. In 99 fields, as in `question`, the work is multiplied and
  // the request is refused.
  const pasted = { query: 'a b '.repeat(2e5), fields: ['name_object'], type: 'cross_fields', operator: 'and' }
  const question = { multi_match: { ...pasted, fields: Array(99).fill('name_object') } }
  // Enough of these would keep the services from starting again.
  const nested = JSON.parse(`${'['.repeat(500)}${']'.repeat(500)}`) as object
  const long = { ...roomOf(level), more: 'x'.repeat(2e6) }
  const drawing = '<svg xmlns="http://www.w3.org/2000/svg" width="9" height="9"/>'
  // The requests run at the same time, and the statuses expected below follow this order. The
  // sixth, the long text in one field, is the single one that is accepted. The last one is refused
  // with 413 because its 101 MiB are too large, whereas the others fail for what they contain.
  const tries = [
    ask('platform', '/api/3/projects', lucas, 'POST', { projectName: 'Maze', plan: { levels: [{ ...level, rooms }] } }),
    ask('platform', `/api/3/intents/${randomUUID()}`, lucas, 'POST', intentOf(level, { nested })),
    ask('platform', `/api/3/intents/${randomUUID()}`, lucas, 'POST', intentOf(level, { plan: long })),
    // A proposal this long would be sent with every list of Emma's projects.
    ask('platform', `/api/3/intents/${randomUUID()}`, lucas, 'POST', intentOf(level, { more: 'x'.repeat(1e6) })),
    ask(
      'platform',
      `/api/3/intents/${randomUUID()}`,
      lucas,
      'POST',
      intentOf(level, {}, { thumbnail: '/x'.repeat(1e6) }),
    ),
    ask('platform', '/3/search?languageID=2', '', 'POST', { query: { multi_match: pasted } }),
    ask('platform', '/3/search?languageID=2', '', 'POST', { query: question }),
    ask('platform', '/3/search/medias', '', 'POST', {
      query: { bool: { should: Array(2000).fill({ match_all: {} }) } },
    }),
    fetch(`${services.origins.collector}/api/1/events/sources/x`, { method: 'POST', body: spaces }),
    // A drawing can hold filters that take hours.
    fetch(`${services.origins.ai}/uploads/x/y`, { method: 'PUT', body: drawing }),
    fetch(`${services.origins.ai}/uploads/x/y`, { method: 'PUT', body: new Uint8Array(101 * 2 ** 20) }),
  ]
  expect((await Promise.all(tries)).map(({ status }) => status)).toEqual([
    400, 400, 400, 400, 400, 200, 400, 400, 400, 400, 413,
  ])

  // The log is full and drops its oldest entries. Unpacked, each of these is a thousand times longer than it was sent.
  for (let i = 0; i < 14; i++) {
    // `i` marks the body, so the log shows which of them are left. They are sent one by one to
    // keep their order. Of 14 bodies with 4 million characters each, the last 12 stay, about 48
    // million characters. Numbers 0 and 1 are gone, and so is what the requests above had left.
    const body = gzipSync(JSON.stringify({ version: 2, events: [], i, text: 'x'.repeat(4e6) }))
    await fetch(`${services.origins.collector}/api/1/events/sources/x`, { method: 'POST', body })
  }
  const log = (await ask<{ body: { i: number } }[]>('platform', '/_test/log')).body
  expect(log.map(({ body }) => body.i)).toEqual([2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13])
})

it('short requests that ask for endless work are refused, and long ones before they are read', async () => {
  const { doc, revision } = await planOf(flat)
  // One empty object is repeated 1.1 million times. As JSON this is about 3.3 million characters,
  // yet it is refused with 413 below, while a single text of 20 million characters is accepted
  // from the same user. What counts here is how many values there are to build, not the length
  // alone.
  const many = Array<object>(1.1e6).fill({})
  const form = new FormData()
  for (let i = 0; i < 1000; i++) form.append('product', '')
  // The extra field travels with an otherwise valid save. With no token or an unknown one the
  // answer must be 401 even for 2 million characters, so the token has to be looked at first.
  const plan = (token: string, more: object) =>
    ask('platform', `/api/3/projects/${flat}/plan`, token, 'PUT', { revision, doc, more })
  const words = Array.from({ length: 30 }, (_, i) => `word${i}`).join(' ')
  const text = { multi_match: { query: words, fields: ['name_object'], type: 'best_fields', operator: 'or' } }
  const facets = Array.from({ length: 300 }, (_, i) => [i, { terms: { field: 'name_object' } }])
  // Pairs the expected status with the running request, so that the two can't get out of step when
  // a row is added. The requests start while the array is built. 50 queries of 30 words make 1500
  // words to look up, although the body is short.
  const tries: [number, Promise<{ status: number }>][] = [
    [413, ask('tokenGateway', '/main', '', 'POST', { hostName: 'localhost', more: many })],
    [401, plan('', { text: 'x'.repeat(2e6) })],
    [401, plan('expired', { text: 'x'.repeat(2e6) })],
    [413, plan(emma, many)],
    [200, plan(emma, { text: 'x'.repeat(2e7) })],
    [400, ask('platform', '/api/3/userProducts', emma, 'POST', form)],
    [400, ask('ai', '/semanticsearch/search/', '', 'POST', { brandIds: Array(1e5).fill(1) })],
    [
      400,
      ask('platform', '/3/search?languageID=2', '', 'POST', {
        query: { range: { date_creation: { gt: `${'0'.repeat(1e5)}1` } } },
      }),
    ],
    [
      400,
      ask('platform', '/3/search?languageID=2', '', 'POST', { query: { dis_max: { queries: Array(50).fill(text) } } }),
    ],
    [400, ask('platform', '/3/search?languageID=2', '', 'POST', { aggs: Object.fromEntries(facets) })],
    [400, fetch(`${services.origins.ai}/uploads/x/y`, { method: 'PUT', body: await endlessPhoto() })],
  ]
  expect(await Promise.all(tries.map(async ([, answer]) => (await answer).status))).toEqual(
    tries.map(([status]) => status),
  )
})

it('what one user keeps has a limit of its own, whatever it is, so that all others can go on saving', async () => {
  const { doc } = await planOf(flat)
  const [level] = doc.levels
  const { body: home } = await ask<Project>('platform', '/api/3/projects', lucas, 'POST', {
    projectName: 'Loft',
    plan: doc,
  })
  // Fills up what Lucas (user 102) keeps, in two ways: 11 collections with 999 products each, and
  // 1000 products with a long name. JSON writes the control character with six characters, so a
  // name of 1000 takes 6000 in the file. A limit that counted letters would be far off.
  await damage(({ userProducts, collections }) => {
    const products = Array.from({ length: 999 }, (_, i) => ({ id: `${i}`, additionDate: '' }))
    for (let id = 9000; id < 9011; id++) collections.push({ ...collections[0], id, userId: 102, products })
    const [first] = userProducts
    const commercialInfos = [{ name: '\u0001'.repeat(1000), commercialDescription: null, language: 'en-GB' as const }]
    const definition = { ...first.definition, commercialInfos }
    for (let i = 0; i < 1000; i++) userProducts.push({ ...first, id: `many${i}`, userId: 102, definition })
  })
  const { dbId } = level.items[0].product
  expect((await ask('platform', `/api/3/favorites/9000/products/${dbId}`, lucas, 'POST', {})).status).toBe(429)
  const eye = { x: 0, y: 0, z: 1400 }
  const order = {
    quality: 'sdRenders',
    aspectRatio: 0,
    plan: doc,
    levelId: level.id,
    backplate: 'garden',
    view: { eye, sight: { ...eye, x: 1000 } },
    fov: 60,
  }
  // The same order is refused for Lucas and accepted for Emma in the same home, so the limit
  // belongs to the user and not to the project.
  const place = (token: string) => ask('platform', `/api/3/projects/${flat}/orders`, token, 'POST', order)
  expect([(await place(lucas)).status, (await place(emma)).status]).toEqual([429, 200])
  // From 'Loft', the longer name is refused and the shorter 'Den' is accepted. Somebody who has
  // reached the limit can still make records smaller. As the first call changes nothing, the
  // second is also measured against 'Loft'.
  const rename = (projectName: string) =>
    ask('platform', `/api/3/projects/${home.projectID}/`, lucas, 'PUT', { projectName })
  expect([(await rename('Larger loft')).status, (await rename('Den')).status]).toEqual([429, 200])
  // New homes find no room, but what is added to one that is there does.
  const more = { ...doc, levels: [...doc.levels, { ...level, id: 'attic', levelNumber: 9 }] }
  const add = () => ask('platform', '/api/3/projects', lucas, 'POST', { projectName: 'Third', plan: doc })
  const { revision } = await planOf(home.projectID)
  const save = ask('platform', `/api/3/projects/${home.projectID}/plan`, lucas, 'PUT', { revision, doc: more })
  expect([(await add()).status, (await save).status]).toEqual([429, 200])
  const talk = await ask('webService', `/ajax/project/${home.projectID}/conversation`, lucas, 'POST', { title: 'Den' })
  expect(talk.status).toBe(429)

  // A picture tells each place once that it shows, however many rooms name it.
  const rooms = Array.from({ length: 100 }, (_, i) => ({ ...level.rooms[0], id: `${i}` }))
  const things = level.items.map(({ id }) => ({
    item: id,
    x: 0,
    y: 0,
    width: 1,
    height: 1,
    weight: 1,
    pin: { x: 0, y: 0 },
  }))
  const kept = { ...order, plan: { ...doc, levels: [{ ...level, rooms }] }, shapes: {} } as unknown as KeptOrder
  expect(cellsOf(kept, things as unknown as SeenItem[])).toHaveLength(1)
  // Others wait for a cover that is being drawn.
  const named = Array.from({ length: 500 }, (_, i) => ({ ...level.rooms[0], id: `${i}`, name: '🏠'.repeat(200) }))
  const cover = drawPlan({ ...level, rooms: named }, { width: 1200, height: 800 }, () => undefined)
  // 500 rooms with 200 emojis each would be 100,000. The drawing keeps 100 names with 40 emojis
  // each. An emoji takes two units in a JavaScript string, so the cut has to count whole
  // characters to arrive at 40.
  expect(cover.match(/🏠/gu)).toHaveLength(100 * 40)
  // XML allows neither this control character nor half of a surrogate pair. If one of them reached
  // the drawing, sharp couldn't read it, and the conversion below would fail.
  const odd = [{ ...level.rooms[0], name: 'Living\u0001 room \ud800' }]
  const drawing = drawPlan({ ...level, rooms: odd }, { width: 120, height: 80 }, () => undefined)
  expect((await sharp(Buffer.from(drawing)).png().toBuffer()).length).toBeGreaterThan(0)
})

it('however many materials a collaborator’s room names, pictures show those of the home’s owner', async () => {
  const form = new FormData()
  const picture = sharp({ create: { width: 9, height: 9, channels: 3, background: '#304ee4' } }).jpeg()
  form.set('product', JSON.stringify({ name: 'Tile', categoryTagID: 361, categoryID: 3 }))
  form.set('picture', new Blob([new Uint8Array(await picture.toBuffer())]), 'tile.jpg')
  const { id: tile } = (await ask<{ id: string }>('platform', '/api/3/userProducts', emma, 'POST', form)).body
  const others = Array.from({ length: 140 }, (_, i) => `many${i}`)
  // The 140 copies name the same picture as Emma's tile but belong to Lucas. One more copy,
  // 'private', has availability 0, so Emma's order must not show it.
  await damage(({ userProducts }) => {
    const own = userProducts.filter(({ id }) => id === tile)
    userProducts.push(...own.flatMap(product => others.map(id => ({ ...product, id, userId: 102 }))))
    userProducts.push(...own.map(product => ({ ...product, id: 'private', userId: 102, availability: 0 as const })))
  })
  const { doc } = await planOf(flat)
  const [level] = doc.levels
  // Emma's tile stands last, behind 141 products of Lucas. If places were given in the order of
  // this list, the room would be used up before her tile was reached.
  const named = ['private', ...others, tile].map(dbId => ({ dbId, type: 'userProductMaterial' }))
  const eye = { x: 0, y: 0, z: 1400 }
  const { body } = await ask<{ url: string }>('platform', `/api/3/projects/${flat}/orders`, emma, 'POST', {
    quality: 'sdRenders',
    aspectRatio: 0,
    plan: { ...doc, levels: [{ ...level, named }] },
    levelId: level.id,
    backplate: 'garden',
    view: { eye, sight: { ...eye, x: 1000 } },
    fov: 60,
  })
  const [, folder] = /rovelleProjects(.+)\/picture/.exec(body.url) ?? []
  const uploads = join(services.dataFolder, 'uploads')
  const { shapes } = JSON.parse(readFileSync(join(uploads, folder, 'order.json'), 'utf8')) as KeptOrder
  expect(shapes.private, 'what a picture shows of somebody else’s private upload').toBeUndefined()
  const silenced = vi.spyOn(console, 'error').mockReturnValue()
  // `shapes` is changed in place, and the checks below read it afterwards. The private product is
  // checked before this step, on the order as it was stored, because a product could also be
  // missing later for lack of room.
  await bringUploads(shapes, join(uploads, 'products'))
  silenced.mockRestore()
  expect(shapes[tile], 'the owner’s own upload').toBeDefined()
  const bare = others.filter(id => !shapes[id])
  expect(bare, 'uploads for which there is no room leave their surfaces plain').not.toHaveLength(0)
})

/** A photo that is refined again and again while it is read. */
async function endlessPhoto() {
  const photo = await sharp({ create: { width: 9, height: 9, channels: 3, background: '#304ee4' } })
    .jpeg({ progressive: true })
    .toBuffer()
  // Finds where the next scan of the JPEG begins, by its marker. The search starts one byte
  // further on, otherwise it would find the same marker again. -1 would mean that there is none,
  // but a progressive photo has several.
  const next = (from: number) => photo.indexOf('ffda', from + 1, 'hex')
  const start = next(next(0))
  // `subarray` shares its memory with the photo, so the second scan is copied before it is
  // changed. Otherwise the change would also reach the original bytes.
  const scan = Buffer.from(photo.subarray(start, next(start)))
  // It draws all details at once, so that it may come again.
  scan.set([63, 0], 8)
  // Keeps everything up to the second scan, then repeats the changed scan 500 times and closes
  // with the photo's own last two bytes, the end marker. The file stays small, while decoding it
  // means going over the whole picture again for each scan.
  return new Uint8Array(Buffer.concat([photo.subarray(0, start), ...Array<Buffer>(500).fill(scan), photo.subarray(-2)]))
}

it('an old cover stays until the new one is complete and stored', async () => {
  const jpeg = async (background: string) => {
    const picture = sharp({ create: { width: 60, height: 40, channels: 3, background } }).jpeg()
    return new Uint8Array(await picture.toBuffer())
  }
  const upload = (file: Uint8Array<ArrayBuffer>) => {
    const form = new FormData()
    form.set('media', JSON.stringify({ typeMediaID: 5, name: null, metadata: { levelIndex: 0 } }))
    form.set('picture', new Blob([file]), 'default.jpg')
    return ask<{ url: string }>('platform', `/api/3/projects/${flat}/media`, emma, 'POST', form)
  }
  const {
    body: { url },
  } = await upload(await jpeg('#ff0000'))
  // Reads the address given for the first upload again and again, as a newer cover appears under
  // the same one. JPEG doesn't keep colours exactly, so the averages are compared with wide
  // margins instead of 255 and 0.
  const red = async () => {
    const { channels } = await sharp(Buffer.from(await (await fetch(url)).arrayBuffer())).stats()
    return channels[0].mean > 200 && channels[2].mean < 50
  }
  expect(await red()).toBe(true)
  const blue = await jpeg('#0000ff')
  // Half a file still begins like a JPEG, so looking at its first bytes would not be enough: the
  // picture has to be decoded before it replaces the old one.
  expect((await upload(blue.slice(0, blue.length / 2))).status).toBe(400)
  expect(await red()).toBe(true)
  // Writing the records fails as long as a folder has the name of their file.
  const obstacle = join(services.dataFolder, 'data.json.new')
  mkdirSync(obstacle)
  // Here the picture is whole, but the records can't be written. The old cover has to be there
  // still, so the new file must not take its place before the records are stored.
  expect((await upload(blue)).status).toBe(507)
  rmdirSync(obstacle)
  expect(await red()).toBe(true)
  expect((await upload(blue)).status).toBe(200)
  expect(await red()).toBe(false)
})

it('a portrait stays if the new one can’t be read, and gives way to one that can', async () => {
  const headers = await communityHeaders(services.origins, 'emma@rovelle.test')
  const send = async (name: string, params: object) =>
    (await ask<{ result: string }>('tavio', `/api/user/${name}/`, '', 'POST', { params }, headers)).body?.result
  const portrait = async () =>
    Buffer.from(await (await fetch(`${services.origins.tavio}/avatars/101`)).arrayBuffer()).toString('base64')
  const [picture, other] = await Promise.all(
    ['#ff0000', '#0000ff'].map(background =>
      sharp({ create: { width: 60, height: 60, channels: 3, background } })
        .png()
        .toBuffer(),
    ),
  )
  // Choosing a portrait takes two requests: the first stores a preview and answers with its key,
  // the second makes the picture with that key the portrait. If the preview is refused, the key is
  // undefined and is left out of the second request, which then has no result either.
  const choose = async (bytes: Buffer) => {
    const file_content = `data:image/png;base64,${bytes.toString('base64')}`
    return send('uploadpicture', { filekey: await send('uploadpreviewpicture', { file_content }) })
  }
  const first = await portrait()
  expect(await choose(picture)).toBe(true)
  const own = await portrait()
  expect(own).not.toBe(first)
  expect(await choose(picture.subarray(0, 60))).toBeUndefined()
  expect(await portrait()).toBe(own)
  // A second change is needed because the address of the portrait stays the same. A smaller or
  // remembered copy of the first picture would still pass the check before it.
  await choose(other)
  expect(await portrait(), 'the portrait after another one was chosen').not.toBe(own)
})

it('pictures of a collaborator push none of the owner’s out of the list, and leave the public page with them', async () => {
  const form = new FormData()
  form.set('media', JSON.stringify({ typeMediaID: 4, name: 'Junk' }))
  const picture = sharp({ create: { width: 60, height: 40, channels: 3, background: '#304ee4' } }).jpeg()
  form.set('picture', new Blob([new Uint8Array(await picture.toBuffer())]), 'junk.jpg')
  const list = async (limit: number, token = emma, id = flat) =>
    (await ask<{ rows: { name: string }[] }>('platform', `/api/3/projects/${id}/media?limit=${limit}`, token)).body.rows
  const before = await list(200)
  expect((await ask('platform', `/api/3/projects/${flat}/media`, lucas, 'POST', form)).status).toBe(200)
  expect((await list(200))[0].name).toBe('Junk')
  // With a limit of 200 Lucas's picture comes first in the list. With exactly as many places as
  // there were pictures before, it is his that gives way, and the list is the same as without it.
  expect(await list(before.length)).toEqual(before)

  expect((await list(200, ''))[0].name).toBe('Junk')
  await ask('webService', `/service/project/${flat}/share?userId=102`, emma, 'DELETE')
  const { body: copy } = await ask<Project>('webService', `/service/project/${flat}/duplicate`, lucas, 'POST', {
    name: 'Copy',
  })
  // After Lucas was removed, his picture is gone for visitors and is missing from the copy he made
  // of the home. Emma still finds it in her own list, so it is hidden and not deleted.
  const lists = await Promise.all([list(200, ''), list(200, lucas, copy.projectID), list(200)])
  expect(lists.map(([{ name }]) => name === 'Junk')).toEqual([false, false, true])
})

it('a copy of a home has levels of its own, as devices keep the camera’s paths by level', async () => {
  const path = `/service/project/${flat}/duplicate`
  const { body: copy } = await ask<Project>('webService', path, emma, 'POST', { name: 'Copy' })
  const [own, others] = await Promise.all(
    [copy.projectID, flat].map(async id => (await planOf(id)).doc.levels.map(level => level.id)),
  )
  expect(own).toHaveLength(others.length)
  // The number of levels must agree, but no id may occur in both homes. Otherwise what a device
  // keeps under a level's id would be mixed up between the original and its copy.
  expect(own.filter(id => others.includes(id))).toEqual([])
})

it('private and deleted products are shown to others only in homes that hold them', async () => {
  const { body: own } = await ask<{ userProducts: { id: string; availability: 0 | 1 }[] }>(
    'platform',
    '/api/3/userProducts/_filter?page[size]=50',
    emma,
  )
  const hidden = own.userProducts.find(({ availability }) => availability === 0)?.id ?? ''
  const deleted = own.userProducts.find(({ availability }) => availability === 1)?.id ?? ''
  await ask('platform', `/api/3/userProducts/${deleted}`, emma, 'DELETE')
  // Asks for both products by id. An answer leaves out what the user may not see instead of
  // failing, so an empty list means that both were held back.
  const byNumber = async (token?: string) => {
    const address = `/api/3/userProducts/?ids[]=${hidden}&ids[]=${deleted}`
    return (await ask<{ id: string; definition: { commercialInfos: object[] } }[]>('platform', address, token)).body
  }
  const bySearch = async (token: string) => {
    const body = { query: { match_all: {} }, size: 500 }
    const { body: found } = await ask<{ results: { productID: string }[] }>(
      'platform',
      '/3/search?languageID=2&typeProductOwner[]=user',
      token,
      'POST',
      body,
    )
    return found.results.filter(({ productID }) => productID === hidden || productID === deleted).length
  }
  const keep = async (token: string) => {
    const { body } = await ask<{ id: number }>('platform', '/api/3/favorites', token, 'POST', { name: 'Found' })
    return (await ask('platform', `/api/3/favorites/${body.id}/products/${hidden}`, token, 'POST', {})).status
  }
  // The owner still gets both, including the deleted one, as her homes may hold it. Lucas and a
  // visitor get neither, and Lucas can't put the private one into a collection of his own.
  expect((await byNumber(emma)).map(({ id }) => id)).toEqual([hidden, deleted])
  expect([await byNumber(lucas), await byNumber()]).toEqual([[], []])
  expect([await bySearch(emma), await bySearch(lucas)]).toEqual([2, 0])
  expect([await keep(emma), await keep(lucas)]).toEqual([200, 404])

  const { revision, doc } = await planOf(flat)
  const [level, ...others] = doc.levels
  const [item] = level.items
  // Nobody sees more by writing the numbers into a home of their own.
  const named = { ...item, product: { ...item.product, dbId: hidden }, values: { 'x"dbId': hidden } }
  const plan = { ...doc, levels: [{ ...level, items: [named] }] }
  expect((await ask('platform', '/api/3/projects', lucas, 'POST', { projectName: 'Mine', plan })).status).toBe(200)
  expect(await byNumber(lucas)).toEqual([])

  // In a plan that others may open, a private product is drawn, but its name isn't told.
  const product = { dbId: hidden, type: 'userProductFurniture' }
  const levels = [{ ...level, items: [...level.items, { ...item, id: 'own', product }] }, ...others]
  await ask('platform', `/api/3/projects/${flat}/plan`, emma, 'PUT', { revision, doc: { version: 1, levels } })
  // Emma's own plan now holds the private product, so a visitor to her public home receives it
  // with an empty list of names. The deleted product is in no plan and stays away. As soon as the
  // home is private, the visitor gets nothing again.
  expect(await byNumber()).toMatchObject([{ id: hidden, definition: { commercialInfos: [] } }])
  await ask('platform', `/api/3/projects/${flat}/`, emma, 'PUT', { private: true })
  expect(await byNumber()).toEqual([])
})

it('an upload or a copy that can’t be stored leaves nothing on the full disk', async () => {
  const picture = sharp({ create: { width: 60, height: 40, channels: 3, background: '#304ee4' } }).jpeg()
  const file = new Blob([new Uint8Array(await picture.toBuffer())])
  const form = new FormData()
  form.set('product', JSON.stringify({ name: 'Tile', categoryTagID: 361, categoryID: 3 }))
  form.set('picture', file, 'tile.jpg')
  const upload = async () => (await ask('platform', '/api/3/userProducts', emma, 'POST', form)).status
  const copy = async () =>
    (await ask('webService', `/service/project/${flat}/duplicate`, emma, 'POST', { name: 'Copy' })).status
  const cover = new FormData()
  cover.set('media', JSON.stringify({ typeMediaID: 5 }))
  cover.set('picture', file, 'cover.jpg')
  // Gives the home a stored cover, so that copying it involves files. Without one, the check for
  // files left by a failed copy could say little.
  await ask('platform', `/api/3/projects/${flat}/media`, emma, 'POST', cover)
  const stored = () => readdirSync(join(services.dataFolder, 'uploads'), { recursive: true, withFileTypes: true })
  const files = () => stored().filter(entry => entry.isFile()).length
  expect(await upload()).toBe(200)
  // Counted after a successful upload, so folders and files that come with the first one don't
  // disturb the comparison. A failed upload and a failed copy must leave this number as it is, and
  // the next success adds exactly one file.
  const before = files()
  // Nothing can be written where a folder stands.
  const obstacle = join(services.dataFolder, 'data.json.new')
  mkdirSync(obstacle)
  expect([await upload(), await copy()]).toEqual([507, 507])
  expect(files()).toBe(before)
  rmdirSync(obstacle)
  expect(await upload()).toBe(200)
  expect(files()).toBe(before + 1)
})

it('a saved plan that is gone from the disk is missed: no older one takes its place', async () => {
  const { revision, doc } = await planOf(flat)
  const path = `/api/3/projects/${flat}/plan`
  const { revision: saved } = (await ask<{ revision: number }>('platform', path, emma, 'PUT', { revision, doc })).body
  const { body } = await ask<Project>('webService', `/service/project/${flat}`, emma)
  rmSync(join(services.dataFolder, 'uploads', body.projectUUID, `plan.${saved}.json`))
  // The records still name the revision whose file is gone, so the answer is an error with an id
  // the app can recognise. An older plan in its place would look like a successful load and could
  // then be saved over the lost work.
  expect(await ask('platform', path, emma)).toMatchObject({ status: 500, body: { error: { id: 'plan_damaged' } } })
  // Somebody who still has the plan open sends it with the lost revision. This save has to be
  // accepted although the stored file can't be read, because it is what brings the plan back.
  expect((await ask('platform', path, emma, 'PUT', { revision: saved, doc })).status).toBe(200)
  expect((await planOf(flat)).doc).toEqual(doc)
})

it('a plan with a foreign picture is opened without it, and can be saved', async () => {
  const { revision, doc } = await planOf(flat)
  const path = `/api/3/projects/${flat}/plan`
  // Saves the plan unchanged first, so that there is a file named after its revision that can be
  // rewritten below.
  await ask('platform', path, emma, 'PUT', { revision, doc })
  const saved = await planOf(flat)
  const { body } = await ask<Project>('webService', `/service/project/${flat}`, emma)
  const floorPlan = {
    url: 'https://elsewhere.test/who.png',
    opacity: 1,
    mmPerPixel: 1,
    x: 0,
    y: 0,
    width: 1,
    height: 1,
  }
  const [level, ...others] = saved.doc.levels
  writeFileSync(
    join(services.dataFolder, 'uploads', body.projectUUID, `plan.${saved.revision}.json`),
    JSON.stringify({ ...saved.doc, levels: [{ ...level, floorPlan }, ...others] }),
  )
  const opened = await planOf(flat)
  // The foreign picture is gone, and the revision is still the one of the file. So leaving it out
  // happens while reading and doesn't count as a save, and what was opened can be sent back as it
  // is.
  expect(opened).toEqual(saved)
  expect((await ask('platform', path, emma, 'PUT', opened)).status).toBe(200)
})

it('a plan that the disk has damaged is saved again by whoever has it open', async () => {
  const { doc } = await planOf(flat)
  const { body: own } = await ask<Project>('platform', '/api/3/projects', emma, 'POST', {
    projectName: 'Loft',
    plan: doc,
  })
  const { revision } = await planOf(own.projectID)
  // The file is there but empty, unlike the test above where it is missing. Both must lead to the
  // same error and the same way out.
  writeFileSync(join(services.dataFolder, 'uploads', own.projectUUID, `plan.${revision}.json`), '')
  const path = `/api/3/projects/${own.projectID}/plan`
  expect((await ask('platform', path, emma)).status).toBe(500)
  expect((await ask('platform', path, emma, 'PUT', { revision, doc })).status).toBe(200)
  expect((await planOf(own.projectID)).doc).toEqual(doc)
})

it('a proposal and a cover that are refused because the plan is damaged leave what was there', async () => {
  const { revision, doc } = await planOf(flat)
  const [level] = doc.levels
  const path = `/api/3/projects/${flat}`
  const saved = await ask<{ revision: number }>('platform', `${path}/plan`, emma, 'PUT', { revision, doc })
  const { body: home } = await ask<Project>('webService', `/service/project/${flat}`, emma)
  const proposal = `/api/3/intents/${randomUUID()}`
  await ask('platform', proposal, lucas, 'POST', intentOf(level))
  const choose = async (background: string) => {
    const picture = sharp({ create: { width: 9, height: 9, channels: 3, background } }).jpeg()
    const form = new FormData()
    form.set('media', JSON.stringify({ typeMediaID: 5, levelUUID: level.id }))
    form.set('picture', new Blob([new Uint8Array(await picture.toBuffer())]), 'default.jpg')
    return ask<{ url: string }>('platform', `${path}/media`, emma, 'POST', form)
  }
  const { url } = (await choose('#ff0000')).body
  // Takes the bytes of the cover and the whole proposal, so that a partial change of either would
  // show when it is compared at the end.
  const read = async () => {
    const cover = Buffer.from(await (await fetch(url)).arrayBuffer()).toString('base64')
    return [cover, (await ask<Intent>('platform', proposal, lucas)).body]
  }
  const before = await read()

  const file = join(services.dataFolder, 'uploads', home.projectUUID, `plan.${saved.body.revision}.json`)
  const whole = readFileSync(file)
  writeFileSync(file, '')
  const { dateUpdate } = before[1] as Intent
  // Carries the date of the stored proposal, so the change is based on the current state. Its
  // refusal then comes from the plan that can't be read.
  const changed = { ...intentOf(level, { begun: roomOf(level) }, { description: 'Dark' }), dateUpdate }
  const answers = [await ask('platform', proposal, lucas, 'PUT', changed), await choose('#0000ff')]
  // The plan is put back before anything is checked, so a failed expectation leaves no damaged
  // file behind. The change after it then deletes files that the records no longer name, which
  // must not include the old cover.
  writeFileSync(file, whole)
  expect(answers.map(({ status }) => status)).toEqual([500, 500])
  await goOn()
  expect(await read()).toEqual(before)
})

it('a data file that was cut off is named, and left as it is', async () => {
  const file = join(services.dataFolder, 'data.json')
  const whole = readFileSync(file, 'utf8')
  const records = JSON.parse(whole) as Data
  // These are valid JSON with something missing or of the wrong kind: a list without its key, null
  // or an empty object in place of a list, and entries that are null or have no fields. Parsing
  // alone would let them through.
  const gaps = [
    { medias: undefined },
    { lastId: undefined },
    { projects: [...records.projects, null] },
    { posts: null },
    { signingKeys: [{}] },
    { posts: {} },
    { projects: [...records.projects, {}] },
  ]
  const broken = gaps.map(gap => JSON.stringify({ ...records, ...gap }))
  // Ten texts in all: an empty file, one that lacks its last nine characters, an array in place of
  // the records, and the seven with gaps. After each refused start the file must hold the very
  // same text, as it may be the only thing left to repair.
  for (const text of ['', whole.slice(0, -9), '[]', ...broken]) {
    await expect(services.restart(() => writeFileSync(file, text))).rejects.toThrow(
      `${file} is cut off or damaged. Nothing was changed. Put a copy of it in its place, or begin anew`,
    )
    expect(readFileSync(file, 'utf8')).toBe(text)
  }
  // Homes without their records would be missing from all lists, and nobody would know why.
  await expect(services.restart(() => rmSync(file))).rejects.toThrow(file)
  expect(existsSync(file)).toBe(false)
  // The failed start has released its ports, so the next one succeeds.
  await services.restart(() => writeFileSync(file, whole))
  await goOn()
})

it('the services start on a full disk, or say which file needs room', async () => {
  // Nothing can be written where a folder stands.
  const obstacle = join(services.dataFolder, 'data.json.new')
  await services.restart(() => {
    // A home that found no room has taken its number.
    writeFileSync(join(services.dataFolder, 'lastId'), '900000')
    mkdirSync(obstacle)
  })
  expect((await planOf(flat)).doc.levels).not.toHaveLength(0)
  rmdirSync(obstacle)
  await goOn()

  // A folder of its own, so that the records of the running services stay untouched. `World` is
  // created directly and has to throw at once, naming the file. The dot in the pattern stands for
  // the path separator, whichever the platform uses.
  const empty = join(services.dataFolder, 'empty')
  mkdirSync(join(empty, 'secret.new'), { recursive: true })
  expect(() => new World(services.origins, empty, firstGround)).toThrow(/empty.secret can't be written.+Make room/)
})

it('plans that were saved after a copy of the records are still there when it takes their place', async () => {
  // Two cases: `flat` is saved before the copy of the records is made, so the copy knows an
  // earlier revision of it. This home is saved only afterwards, so the copy knows of no save at
  // all.
  const seeded = 500002
  const save = async (id: number, name: string) => {
    const { revision, doc } = await planOf(id)
    const [level, ...others] = doc.levels
    const plan = { ...doc, levels: [{ ...level, name }, ...others] }
    await ask('platform', `/api/3/projects/${id}/plan`, emma, 'PUT', { revision, doc: plan })
  }
  await save(flat, 'Monday')
  const file = join(services.dataFolder, 'data.json')
  const copy = readFileSync(file, 'utf8')
  for (const id of [flat, seeded]) await save(id, 'Tuesday')
  const duplicate = async () =>
    (await ask('webService', `/service/project/${flat}/duplicate`, emma, 'POST', { name: 'Copy' })).body as {
      projectID: number
    }
  const { projectID: later } = await duplicate()
  // The records go back to Monday, while the plan files of Tuesday and the later home's number
  // remain on disk. Plans and numbers have to be continued from there and not from the older
  // records.
  await services.restart(() => writeFileSync(file, copy))
  // A window that still shows the later home must not save into another one.
  expect((await duplicate()).projectID).toBeGreaterThan(later)
  for (const id of [flat, seeded]) {
    expect((await planOf(id)).doc.levels[0].name).toBe('Tuesday')
    // Reading Tuesday's plan is not enough: the next save must get a revision beyond the files
    // found on disk, or it would be lost behind them.
    await save(id, 'Wednesday')
    expect((await planOf(id)).doc.levels[0].name).toBe('Wednesday')
  }
})

it('a picture is shown though its smaller copy was emptied by a power cut, or finds no room', async () => {
  const folder = join(services.dataFolder, 'resized')
  const look = async () => {
    const answer = await fetch(`${services.origins.storage}/avatars/103.jpg`)
    return [answer.status, (await answer.arrayBuffer()).byteLength]
  }
  // The first request also creates the smaller copy, so there is something to empty. Status and
  // length are compared afterwards, since an empty copy could still be answered with 200.
  const whole = await look()
  for (const name of readdirSync(folder)) writeFileSync(join(folder, name), '')
  expect(await look()).toEqual(whole)
  rmSync(folder, { recursive: true })
  // Nothing can be written into a folder that is a file.
  writeFileSync(folder, '')
  expect(await look()).toEqual(whole)
  // Removes the file that stood in the folder's place, so that smaller copies can be kept again.
  rmSync(folder)
})
