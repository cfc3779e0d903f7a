/*
 * Sets up the records that the rights test works on, then lists the requests it sends. The order
 * matters: direct edits and a few real requests fill `world.data`, this is frozen as the texts
 * `open` and `hidden`, and only then are ids and values read out of it for addresses and bodies.
 * `endpoints` is derived from the routes of the running services, so a new route is asked for
 * without being listed here, as long as `parts` knows its parameters. The test calls `begin` to
 * restore a state, `askAs` to send an endpoint as somebody, and `saidIn` to learn which values
 * were sent.
 */
import { strToU8, zipSync } from 'fflate'
import { createHash } from 'node:crypto'
import sharp from 'sharp'
import { vi } from 'vitest'

import type { Answer, Person } from './people'
import { ask, everybody, invitees, key, people, services, world } from './people'
import { searchMedias } from '../../app/services/catalog/searchMedias'
import { settings } from '../../app/services/settings'
import { build } from '../../engine/furniture/kinds'
import { writeModel } from '../../engine/furniture/modelFile/writeModel'
import { uuidOf } from '../data/ids'
import { found } from '../services/answers'
import { portraitOf } from '../services/diskShare'
import { offers } from '../services/orders/orderRecords'
import { intentRecord, loadPlan } from '../services/projects/projectRecords'
import type { Data, Message, StoredIntent } from '../services/records'

/**
 * What is asked of each endpoint: of a home of Emma's, on which Lucas works and to which Noah is invited, and of what else
 * is hers.
 */

const flat = 500001
const product = '810100'
/**
 * Its path is one of the `marks`, so an answer that contains this path is reported as showing the
 * home's picture.
 */
const drawing = 50000108
/**
 * The one picture that is published below; the variant “of a published one” puts it in the place
 * of `drawing`.
 */
const inFeed = 50000106
const collection = 600001
/** Made by the former guest before Emma removed them. */
const [oldProposal, oldPicture] = ['old', 50000105]
const api = '/api/3'

/**
 * A Blob can be read any number of times, so this one picture serves the upload, the forms and the
 * data address.
 */
const picture = new Blob([
  new Uint8Array(
    await sharp({ create: { width: 99, height: 99, channels: 3, background: '#304ee4' } })
      .jpeg()
      .toBuffer(),
  ),
])
const dataAddress = `data:image/jpeg;base64,${Buffer.from(await picture.arrayBuffer()).toString('base64')}`

// ---- What is there before ----

const { projects, medias, intents, users, conversations, collections, posts } = world.data
const home = found(projects.find(({ projectID }) => projectID === flat))
// Replaces whatever list the home had by one entry for each status: 102 is Approved, 103 Pending,
// 108 Refused and 107 Removed. The owner and the stranger are deliberately in none of them.
home.collaborators = Object.entries(invitees).map(([status, person]) => ({
  userId: people[person].id,
  status: status as keyof typeof invitees,
}))
const conversation = found(conversations.find(({ id }) => id === home.conversationID))
// The former guest is a member of the conversation although their status on the home is Removed,
// so the two can disagree for this person.
conversation.members = [people.owner.id, people['former guest'].id]
// A page of the community doesn't hold all of these.
const lamp = found(posts.find(({ title }) => title === 'Which lamp?'))
/**
 * Oldest first and an hour apart, ending one hour before now: of `said(25)`, “1 of 25” is 25 hours
 * old and “25 of 25” one hour. The numbered texts let a test see which part of a list was
 * returned, and in which order.
 */
const said = (count: number): Message[] =>
  Array.from({ length: count }, (_, i) => ({
    userId: people.guest.id,
    text: `${i + 1} of ${count}`,
    date: new Date(Date.now() - (count - i) * 3_600_000).toISOString(),
    media: [],
  }))
lamp.comments = said(25)
// 104 is the account of both the stranger and the person “with link”, so the like belongs to both.
lamp.likes = [people.stranger.id]
conversation.messages = said(310)
// Each copy takes over the fields of `lamp`, then the author, text and date of the message. The id
// is derived from the text, such as “7 of 110”, so it is distinct within these posts and the same
// in each run. Comments are emptied, or all the copies would carry the 25 of `lamp`.
posts.push(...said(110).map(post => ({ ...lamp, ...post, id: uuidOf(post.text), title: post.text, comments: [] })))
found(medias.find(({ id }) => id === inFeed)).isPublished = true
const isWaiting = ({ projectID, metaContent }: StoredIntent) =>
  projectID === flat && metaContent.SCdata?.reviewStatus === 'pending'
/**
 * Has to be looked up before the copy is pushed, since the copy meets the same condition.
 */
const waiting = found(intents.find(isWaiting))
// A deep copy, so that a change to the nested `metaContent` of one proposal doesn't show in the
// other.
intents.push({ ...structuredClone(waiting), id: oldProposal, userID: people['former guest'].id })
found(medias.find(({ id }) => id === oldPicture)).guestId = people['former guest'].id
// `noahs` looks for a collection owned by this person. Without one its `favorites/:id` would be
// undefined, and `askAs` would throw for the addresses that need it.
await ask('invited', 'platform', 'POST', `${api}/favorites`, { name: 'Own' })
// Removing this picture from the collection needs it to be there already. For the same reason the
// request that adds one names `drawing - 1`, which is 50000107.
await ask('owner', 'platform', 'POST', `${api}/favorites/${collection}/images/${drawing}`)
// The person “with link” sends the same `key` in a header. It is registered before the snapshots
// are taken, so both states are built on it; the request under test sends another key, with a “b”
// in front.
await ask('owner', 'webService', 'POST', `/service/project/${flat}/invitation`, { key })
await ask('guest', 'webService', 'POST', `/ajax/project/${flat}/conversation/members`)
// Later requests name this device “phone”, except the one that registers a device, which names
// “tablet”.
await ask('owner', 'webService', 'POST', '/service/user/device/phone', { token: 'phone' })
await ask('owner', 'ai', 'PUT', '/uploads/room/whole', picture)
for (const person of everybody.slice(0, -1))
  await ask(person, 'tavio', 'POST', '/api/user/uploadpreviewpicture/', { params: { file_content: dataAddress } })
// The records are put back after each change; writing them each time would take minutes.
vi.spyOn(world, 'keep').mockResolvedValue()
/**
 * Kept as text, which the following changes can't reach. It has to be taken before the next two
 * requests, or the open state would be hidden as well.
 */
const open = JSON.stringify(world.data)
await ask('owner', 'platform', 'PUT', `${api}/projects/${flat}/`, { private: true })
await ask('owner', 'platform', 'PUT', `${api}/userProducts/${product}`, { availability: 0 })
/**
 * Differs from `open` by what the two requests above have changed, so the same ids are valid in
 * both states.
 */
const hidden = JSON.stringify(world.data)

/** Begins anew, with the home and the product either open to everybody or hidden. */
export function begin(isPrivate = false) {
  // Parsing makes a new tree each time. `home`, `lamp` and the lists taken out of `world.data`
  // above still belong to the first one: they serve for reading ids and values, but changing them
  // after this would not show in `world.data`.
  world.data = JSON.parse(isPrivate ? hidden : open) as Data
}
// What is changed from now on has a later date.
vi.setSystemTime(Date.now() + 60_000)

const { revision } = home
const doc = found(loadPlan(world, home))
const { id: proposal, metaContent, dateUpdate } = intentRecord(world, waiting)
/**
 * Records name their owner in one of two fields; `ownerId` counts first, and `userId` only where
 * that is null or undefined.
 */
const ownedBy = (person: Person) => (owned: { ownerId?: number; userId?: number }) =>
  (owned.ownerId ?? owned.userId) === people[person].id
const noahsHome = found(projects.find(ownedBy('invited'))).projectID
/**
 * Belongs to `asked`, because sending a new cover may touch the old one; otherwise the test would
 * report that change as one to “other” medias.
 */
const coverOfHome = medias.find(media => media.projectID === flat && media.typeMediaID === 5)?.id
/**
 * The request above has just set `product` to availability 0 too, so it must be excluded here to
 * get a different one.
 */
const ownProduct = found(
  world.data.userProducts.find(made => ownedBy('owner')(made) && made.availability === 0 && made.id !== product),
).id
/**
 * The way “a first cover” is sent to this home, as the main one may already have a picture.
 */
const bareHome = found(projects.find(project => ownedBy('owner')(project) && !project.image)).projectID

/** By these words an answer gives away what it holds. */
export const marks: Record<string, string> = {
  'the home’s name': home.projectName,
  'its picture': found(medias.find(({ id }) => id === drawing)).path,
  'a proposal': metaContent.SCdata?.description ?? '',
}

// ---- The requests ----

const community = `tavio:prd:${settings.tenant}:community:`
const feed = community + settings.communityIds.other

/** What stands in the place of a part of an address, by what stands before it. */
const parts: Record<string, string | number | null | undefined> = {
  'projects/:id': flat,
  'project/:id': flat,
  'project/:owner': users.find(({ id }) => id === home.ownerId)?.slug,
  ':owner/:name': home.nameCanonical,
  'media/:id': drawing,
  'media/:mediaId': drawing,
  'image/:id': drawing,
  'images/:mediaId': drawing,
  'intents/:id': proposal,
  'favorites/:id': collection,
  'products/:productId': product,
  'userProducts/:id': product,
  'user-product/:id': product,
  'related/:id': product,
  'brands/:id': 15,
  'applicationdistributions/:id': 40,
  '_slug/:slug': 'haldremoor',
  'subject-id/:subjectId': users.find(({ id }) => id === home.ownerId)?.subjectId,
  'device/:uuid': 'phone',
  'uploads/:uuid': 'room',
  ':uuid/:region': 'whole',
  'pages/:file': 'latin.woff2',
  'community/:uri': feed,
  'dm/:uri': `${community}rt:${home.conversationID}`,
  'dm/:id': home.conversationID,
  'posts/:id': lamp.id,
  'avatars/:id': people.owner.id,
  'media/:uri': `tavio:prd:media:${uuidOf('community Which lamp?')}`,
}
/** What only one request names: something that isn't there yet, or is. */
const ownParts: Record<string, typeof parts> = {
  'POST /api/3/intents/:id': { 'intents/:id': 'new' },
  'POST /api/3/favorites/:id/images/:mediaId': { 'images/:mediaId': drawing - 1 },
  'POST /service/user/device/:uuid': { 'device/:uuid': 'tablet' },
  'DELETE /api/3/favorites/:id/products/:productId': {
    'products/:productId': collections.find(({ id }) => id === collection)?.products[0].id,
  },
}
/** Something of Emma's could be reached by way of what is Noah's. */
const noahs: typeof parts = {
  'favorites/:id': collections.find(ownedBy('invited'))?.id,
  'projects/:id': noahsHome,
}
/** Everybody may see a picture in the feed, and nothing else of a private home. */
const published: typeof parts = { 'image/:id': inFeed, 'media/:id': inFeed, 'media/:mediaId': inFeed }

/** What somebody has made who has lost their right to the home since. */
const formers: typeof parts = {
  'intents/:id': oldProposal,
  'image/:id': oldPicture,
  'media/:id': oldPicture,
  'media/:mediaId': oldPicture,
}

/** What a request may be about. The numbers of everything else say that a change went astray. */
export const asked = new Set(
  [
    ...Object.values(parts),
    ...Object.values(noahs),
    ...Object.values(formers),
    bareHome,
    coverOfHome,
    ownProduct,
    ...Object.values(people).map(({ id }) => id),
  ].map(String),
)
/** The homes that something may be kept in by mistake. */
export const homes: Record<string, string> = {
  [flat]: 'the home',
  [noahsHome]: 'Noah’s home',
  [bareHome]: 'the home without a picture',
}

/** What is asked for beside the address. */
const queries: Record<string, string[]> = {
  'GET /3/products/': ['?ids[]=7176255'],
  'GET /3/publication_materials/': ['?brandID=15&tagIDs[]=361', '?brandID=15&tagIDs[]=361&from=40'],
  'GET /api/3/tags': ['?types[]=Color'],
  'GET /api/3/userProducts/': [`?ids[]=${product}`],
  'GET /api/3/projects/:id/media': ['', '?order=asc&offset=10&limit=5'],
  'GET /api/3/userProducts/_filter': ['', '?filter[categoryID][$eq]=3', '?page[size]=9&page[number]=4'],
  'GET /service/user/user-preview': ['?users[]=101'],
  'GET /service/my-projects': ['', '?page=3&sort=projectName&sortOrder=asc'],
  'GET /ajax/inspiration': ['', '?room=71', '?color=20', '?style=592', '?brand=170', '?category=1', '?offset=96'],
  'GET /ajax/user-product/related/:id': ['', '?typeFilter=204', '?configurator=Kestrin&offset=10'],
  'DELETE /service/project/:id/share': ['?userId=102'],
  'GET /community/:uri': ['', '?after=100'],
  'GET /dm/:uri': ['', '?before=10'],
}

/**
 * Nothing sets a content type for these: `ask` leaves it out for forms, so that `Request` can
 * write it with the boundary it has chosen. A form isn't used up by sending, so one object serves
 * for everybody.
 */
function form(fields: Record<string, string | Blob>) {
  const sent = new FormData()
  for (const [name, value] of Object.entries(fields)) sent.set(name, value)
  return sent
}
const noFilters = { roomTagFilter: null, colorTagFilter: null, styleTagFilter: null, brandTagFilter: null }
/**
 * A function is for bodies that depend on who sends them, such as those with the person's own
 * access token.
 */
type Body = object | ((person: Person) => object)

/**
 * A single triangle: three corners with three numbers each for position and normal, two each for
 * `uvs`. It reaches 1.1 in x, 1.2 in y and 1.3 in z, which matches the 1100, 1200 and 1300 of
 * `measures` at a thousand to one. The material has no texture, so the map of pictures can stay
 * empty.
 */
const part = {
  positions: new Float32Array([0, 0, 0, 1.1, 0, 0, 0, 1.2, 1.3]),
  normals: new Float32Array([0, 0, 1, 0, 0, 1, 0, 0, 1]),
  uvs: new Float32Array(6),
  indices: new Uint32Array([0, 1, 2]),
  material: { ...build({ kind: 'chair', values: {} }, 'planner').parts[0].material, texture: undefined },
}
const model = new Blob([writeModel({ model: { photo: [part], planner: [part], far: [part] }, pictures: new Map() })])
/** The service finds out by itself how large the model is. */
const measures = JSON.stringify({ width: 1100, height: 1200, depth: 1300 })
/**
 * Keeps the other fields of the waiting proposal and replaces `SCdata` as a whole. The coordinates
 * are unusual numbers, each used once, because the test searches the records' text for `":1001,`
 * or `":1001}`; a number like 5 would turn up under unrelated fields.
 */
const proposed = {
  ...metaContent,
  SCdata: {
    title: 'Sent title',
    description: 'Sent text',
    thumbnail: null,
    viewpoint: { eye: { x: 1001, y: 1002, z: 1003 }, sight: { x: 1004, y: 1005, z: 1006 } },
  },
}
/**
 * What the reviewer claims to have looked at: the date of the proposal and the revision of the
 * home, both read from the records above rather than written out.
 */
const seen = { dateUpdate, revision }
/**
 * `levelId` has to name a level of the plan that is sent along, so both come from `doc`. `choices`
 * reuses this order with each quality in turn and adds a camera path.
 */
const order = {
  quality: 'sdRenders',
  aspectRatio: 0,
  plan: doc,
  levelId: doc.levels[0].id,
  backplate: 'black',
  view: { eye: { x: 1013, y: 1014, z: 1015 }, sight: { x: 1016, y: 1017, z: 1018 } },
  fov: 60,
}
const cover = form({ media: JSON.stringify({ typeMediaID: 5, name: 'Sent cover' }), picture })

/** All that can be sent is, each with a value of its own, by which it is found again in the records. */
const bodies: Record<string, Body> = {
  'POST /bare/3/connect/openid': person => ({ access_token: people[person].accountToken }),
  'POST /api/3/projects': {
    projectUUID: uuidOf('New'),
    projectName: 'New',
    description: 'Sent text',
    projectTypeID: 4,
    projectBuildingTypeID: 2,
    plan: { levels: [] },
  },
  'PUT /api/3/projects/:id/': {
    projectName: 'Renamed',
    description: 'Sent text',
    image: `${world.origins.storage}/data/rovelleProjects/${home.projectUUID}/images/sent.jpg`,
    projectTypeID: 4,
    projectBuildingTypeID: 2,
  },
  'PUT /api/3/projects/:id/plan': { revision, doc: { levels: doc.levels.map(level => ({ ...level, items: [] })) } },
  'POST /api/3/projects/:id/media': form({
    media: JSON.stringify({
      typeMediaID: 3,
      name: 'Sent name',
      levelUUID: doc.levels[0].id,
      metadata: { updateDate: '2026-01-02T03:04:05Z', resolution: [1007, 1008], quality: 'EightK', duration: 1009 },
    }),
    picture,
  }),
  'POST /api/3/projects/:id/orders': order,
  'POST /api/3/intents/:id': { projectID: flat, metaContent: proposed },
  'PUT /api/3/intents/:id': { metaContent: proposed, dateUpdate },
  'POST /api/3/intents/:id/review': { status: 'accepted', message: 'Sent reason', seen },
  'POST /3/search/medias': searchMedias(0, 50, { ...noFilters, staffPicksOnly: false }),
  'POST /api/3/favorites': { name: 'New' },
  'PUT /api/3/favorites/:id': { name: 'Renamed' },
  'POST /api/3/userProducts': form({
    product: JSON.stringify({
      name: 'Sent name',
      description: 'Sent text',
      isPrivate: true,
      defaultLanguage: 'pt-PT',
      categoryTagID: 361,
      colorTagIDs: [1011],
      materialTagIDs: [1012],
      configuratorID: 'Loomara',
    }),
    picture,
    model,
    measures,
  }),
  'PUT /api/3/userProducts/:id': {
    availability: 0,
    classification: { categoryTagID: 361 },
    definition: { commercialInfos: [{ name: 'Renamed', commercialDescription: 'Sent text', language: 'pt-PT' }] },
  },
  'POST /ajax/user/token': { userId: people.owner.id, subjectId: parts['subject-id/:subjectId'] },
  'PUT /service/user/measure-unit': { measureUnit: 'ft' },
  'PUT /service/user/keyfold': { keyfoldLogin: 'new' },
  'POST /service/user/device/:uuid': { model: 'Sent model', token: 'tablet' },
  'POST /service/project/:id/duplicate': { name: 'Copy' },
  'POST /service/project/:id/invitation': { key: `b${key}` },
  'POST /service/project/:id/share': { status: 'Approved' },
  'PATCH /service/project/:id/share': { status: 'Approved' },
  'POST /ajax/project/:id/conversation/title': { title: 'Renamed' },
  'PUT /uploads/:uuid/:region': picture,
  'POST /furnituredetection/detection': { uuid: 'room' },
  'POST /furnituredetection/retrieval': { uuid: 'room', cls: 'chair' },
  'POST /furnituretags/tags': { uuid: 'room', tagType: ['color'] },
  'POST /api/posts': { community: feed, title: 'Sent title', text: 'Sent text', media: ['sent'] },
  'POST /api/posts/:id/comments': { text: 'Sent text', media: ['sent'] },
  'POST /api/dm/:id/messages': { text: 'Sent text', media: ['sent'] },
  'POST /api/media/add': form({
    community_id: feed,
    title: 'Sent title',
    userFile: new File([new Uint8Array(zipSync({ 'data.json': strToU8('{}') }))], 'new.3drvlprj'),
  }),
  'POST /api/user/uploadpreviewpicture/': { params: { file_content: dataAddress } },
  'POST /api/user/uploadpicture/': person => ({ params: { filekey: portraitOf(people[person].id) } }),
}

/** What does something else when another value is sent, or when a home hasn't got something yet. */
const ways: Record<string, Record<string, { body: object; parts?: typeof parts }>> = {
  'POST /api/3/projects/:id/media': {
    'a cover': { body: cover },
    'a first cover': { body: cover, parts: { 'projects/:id': bareHome } },
  },
  'POST /api/3/intents/:id/review': {
    refused: { body: { status: 'refused', message: 'Sent reason', seen } },
    'to merge later': { body: { status: 'acceptedToMergeLater', message: 'Sent reason', seen } },
  },
  'POST /api/3/userProducts': {
    'a material': {
      body: form({ product: JSON.stringify({ name: 'Sent name', categoryTagID: 361, categoryID: 3 }), picture }),
    },
  },
  'PUT /api/3/userProducts/:id': {
    'shown to everybody again': { body: { availability: 1 }, parts: { 'userProducts/:id': ownProduct } },
  },
  'POST /service/project/:id/share': { declining: { body: { status: 'Refused' } } },
  'PATCH /service/project/:id/share': { declining: { body: { status: 'Refused' } } },
}

/** What a request lets one choose from, if the records keep another word for it. The owner sends each. */
export const choices: Record<string, Record<string, object>> = {
  'POST /api/3/projects/:id/orders': Object.fromEntries(
    Object.keys(offers).map(quality => [quality, { ...order, quality, path: [{ t: 0, view: order.view, fov: 60 }] }]),
  ),
}

/** These carry the token of the account server in place of the platform's. */
const headers: Record<string, (person: Person) => Record<string, string>> = {
  'POST /ajax/user/token': person => ({ authorization: `Bearer ${people[person].accountToken}` }),
  'DELETE /service/user'(person) {
    // The hash covers the fixed text first and the token directly after it; the same token must go
    // into the header. As `ask` spreads these headers last, this `token` replaces the one the
    // person got when signing in.
    const token = people[person].accountToken
    const hash = createHash('sha256').update(settings.accountDeletionText + token)
    return { token, 'security-hash': hash.digest('hex') }
  },
}

// Registering and signing in are left out: they need a browser that comes back with what it was given.
export const endpoints = (['platform', 'webService', 'ai', 'tavio'] as const).flatMap(service => {
  // Routes for all methods are left out, as “ALL” is not a method that could be sent.
  const routes = services[service].routes.filter(({ method, path }) => method !== 'ALL' && !path.startsWith('/_test'))
  // The set drops a method and path that the routes hold more than once, which would otherwise be
  // asked repeatedly under the same title.
  return [...new Set(routes.map(({ method, path }) => `${method} ${path}`))].flatMap(name => {
    const [method, path] = name.split(' ')
    // Without an entry in `bodies` an empty object is sent, as `{}` in JSON. `ownParts` comes
    // after `parts`, so its values win for this one request.
    const endpoint = {
      ...{ name, title: name, service, method, path, query: '', body: bodies[name] ?? {} },
      parts: { ...parts, ...ownParts[name] },
    }
    // These return early and so get neither queries nor the variants below. `POST
    // /api/3/projects/:id/media` becomes three endpoints: the plain one, “a cover” and “a first
    // cover”.
    if (name in ways)
      return [
        endpoint,
        ...Object.entries(ways[name]).map(([way, { body, parts: others }]) => ({
          ...{ ...endpoint, title: `${name}, ${way}`, body },
          parts: { ...endpoint.parts, ...others },
        })),
      ]
    // What a request makes is new, and nobody else's.
    const isAbout = (others: typeof parts) => method !== 'POST' && Object.keys(others).some(part => path.includes(part))
    // Returns a list of one or none, so that it can be spread. By default a variant exists if the
    // path contains one of the keys of `others` and the method isn't POST. A caller can decide
    // this itself with the third argument, which then also admits POST.
    const another = (way: string, others: typeof parts, isOther = isAbout(others)) =>
      isOther ? [{ ...endpoint, title: `${name}, ${way}`, parts: { ...endpoint.parts, ...others } }] : []
    // Each query makes an endpoint of its own, with the query in its title. The first variant
    // needs a second parameter after the id: `/favorites/:id/images/:mediaId` matches, and then
    // combines the other person's collection with the owner's picture, while `/projects/:id/media`
    // doesn't match.
    return [
      ...(queries[name] ?? ['']).map(query => ({ ...endpoint, title: name + query, query })),
      ...another('by way of Noah’s', noahs, /s\/:id\/.*:/.test(path)),
      ...another('of a published one', published),
      ...another('of the former guest', formers),
    ]
  })
})
export type Endpoint = (typeof endpoints)[number]

/**
 * The cast is needed because `object` includes functions, so the check alone doesn't tell
 * TypeScript what the function takes.
 */
const bodyFor = (person: Person, { body }: Endpoint) =>
  typeof body === 'function' ? (body as (person: Person) => object)(person) : body

/** What a request says, without the geometry of homes and rooms: the name and value of each field. */
export function saidIn(person: Person, endpoint: Endpoint): [string, unknown][] {
  const said: [string, unknown][] = []
  // Walks down to the plain values and notes each under the nearest field name, not its full path:
  // `viewpoint.eye.x` gives `['x', 1001]`. Objects in a list are read field by field, so
  // `commercialInfos` yields `name`, `commercialDescription` and `language`.
  const read = (name: string, value: unknown) => {
    // A list of plain values stays whole, as in `[1011]`, because the records are searched for it
    // as one piece of JSON. An empty list counts as such a list too.
    const isList = Array.isArray(value) && typeof value[0] !== 'object'
    if (!value || typeof value !== 'object' || isList) said.push([name, value])
    else if (!/^(plan|doc|begun|seen)$/.test(name))
      for (const [field, inner] of Object.entries(value)) read(Array.isArray(value) ? name : field, inner)
  }
  const body = bodyFor(person, endpoint)
  // In a form, a text that begins with a brace is read as JSON and gives its inner fields; other
  // texts count under the name of their part, and files are skipped. A body that is itself a Blob
  // has no fields to list and yields nothing.
  if (!(body instanceof FormData)) read('', body)
  else
    for (const [name, value] of body)
      if (typeof value === 'string') read('', value.startsWith('{') ? JSON.parse(value) : { [name]: value })
  return said
}

export function askAs(person: Person, endpoint: Endpoint): Promise<Answer> {
  const { name, service, method, path, query, parts } = endpoint
  // Looks up each parameter together with the segment before it, since `:id` alone says little:
  // `/favorites/:id/images/:mediaId` becomes `/favorites/600001/images/50000108`. The lookbehind
  // reads the original path, so after `:uuid` the key is `:uuid/:region`, even though `:uuid` is
  // replaced as well. A pattern in braces after a parameter is dropped from both the address and
  // the key.
  const address = path.replace(/(?<=([^/]+)\/):(\w+)(\{[^}]+\})?/g, (_, before: string, param: string) => {
    const part = `${before.replace(/\{.*/, '')}/:${param}`
    const value = param === 'userId' ? people[person].id : parts[part]
    if (value === undefined) throw new Error(`Say in requests.ts what stands for "${part}" in ${name}.`)
    return String(value)
  })
  // `Request` throws if a GET has a body, and `endpoint.body` is at least an empty object.
  const body = method === 'GET' ? undefined : bodyFor(person, endpoint)
  // The extra headers are found by `name`, not `title`, so that all variants of a request carry
  // them.
  return ask(person, service, method, address + query, body, headers[name]?.(person))
}
