import { createHash, randomUUID } from 'node:crypto'
import sharp from 'sharp'
import { afterAll, afterEach, beforeEach, expect, it, vi } from 'vitest'

import type { ServiceName } from './addresses'
import { askPlatform, platformTokens, signIn, startForTest } from './testing'
import type { Collection, Intent, Media, Project, UserProduct } from '../../app/services/api/types'
import { settings } from '../../app/services/settings'
import { cutOut } from '../../engine/plan/cut'
import type { Doc, Item, Level, RoomCut } from '../../engine/plan/types'
import { digest } from '../data/ids'

const services = await startForTest()
afterAll(() => services.close())
const [emma, lucas, noah] = await platformTokens(services.origins, 'emma', 'lucas', 'noah')
beforeEach(() => ask('platform', '/_test/reset', '', 'POST', {}))
afterEach(() => void vi.useRealTimers())

async function ask<Body>(service: ServiceName, path: string, token = '', method = 'GET', body?: object, key = '') {
  const answer = await fetch(services.origins[service] + path, {
    method,
    headers: {
      'content-type': 'application/json',
      ...(token && { token }),
      ...(key && { 'x-rovelle-invitation': key }),
    },
    body: body && JSON.stringify(body),
  })
  const text = await answer.text()
  return { status: answer.status, body: (text && JSON.parse(text)) as Body }
}
const statusOf = async (address: string | null = '') => (await fetch(address ?? '')).status

/** A project of Emma, on which Lucas collaborates. */
const flat = 500001
const planOf = async (id: number, token: string) =>
  (await ask<{ revision: number; doc: Doc }>('platform', `/api/3/projects/${id}/plan`, token)).body
/** Emma's products that everybody may use and her home lacks, and a copy of its first level to put them into. */
async function publicProducts() {
  const { body } = await ask<{ userProducts: { id: string; availability: 0 | 1 }[] }>(
    'platform',
    '/api/3/userProducts/_filter?page[size]=50',
    emma,
  )
  const [level] = (await planOf(flat, emma)).doc.levels
  const taken = JSON.stringify(level)
  const free = body.userProducts.filter(({ id, availability }) => availability && !taken.includes(id))
  return { level, ids: free.map(({ id }) => id) }
}

const change = (token: string, fields: object) => ask('platform', `/api/3/projects/${flat}/`, token, 'PUT', fields)

const uploaded = (dbId: string): Item['product'] => ({ dbId, type: 'userProductFurniture' })
const roomOf = (level: Level) => cutOut(level, level.rooms[0].id) as RoomCut
const proposed = (level: Level, plan: RoomCut) => ({
  name: 'Living room',
  areaFloor: 20,
  levelUUID: level.id,
  currentUUID: plan.room.id,
  status: 'updateRoom',
  plan,
  SCdata: { description: 'Airy', thumbnail: null },
})

it('the cover of a private project opens only for those who may read its record', async () => {
  const read = async (token?: string, key?: string) =>
    (await ask<Project>('webService', `/service/project/${flat}`, token, 'GET', undefined, key)).body
  const pictureOf = async (token: string, wanted: Media['typeMediaID']) => {
    const { body } = await ask<{ rows: Media[] }>('platform', `/api/3/projects/${flat}/media`, token)
    return body.rows.find(({ typeMediaID }) => typeMediaID === wanted)?.url ?? ''
  }
  const coverOf = (token: string) => pictureOf(token, 5)
  const own = await coverOf(emma)
  // The app adds the date of the picture, and sends the address back when the owner chooses the cover.
  await change(emma, { private: true, image: own.replace('?', '?_=1&') })
  const { projectUUID, image } = await read(emma)
  expect(await Promise.all([own, image, await coverOf(lucas), (await read(lucas)).image].map(statusOf))).toEqual([
    200, 200, 200, 200,
  ])
  expect(await statusOf(await pictureOf(lucas, 2)), 'another picture of the project').toBe(200)

  const { storage, projectCdn } = services.origins
  const [folder, cdn] = [`${storage}/data/rovelleProjects/${projectUUID}`, `${projectCdn}/${projectUUID}`]
  const { pathname, search } = new URL(own)
  const guesses = [
    `${folder}/images/thumbnails/default.jpg`,
    `${cdn}/images/thumbnails/default_300_300.webp?_=1`,
    `${cdn}/images/thumbnails/.%2Fdefault.jpg`,
    `${cdn}/images/renders/..%2Fthumbnails%2Fdefault.jpg`,
    `${storage}${pathname}${search.replace('101.', '102.')}`,
  ]
  for (const guess of guesses) expect([guess, await statusOf(guess)]).toEqual([guess, expect.toSatisfy(s => s >= 400)])

  const key = `${'a'.repeat(12)}-${Date.now()}`
  await ask('webService', `/service/project/${flat}/invitation`, emma, 'POST', { key })
  const guest = (await read('', key)).image
  // Whoever gets this address from the guest could try keys on it until they have the right one.
  expect(guest).not.toContain(digest(key).slice(0, 8))
  const collaborator = (await read(lucas)).image
  // A project that shows this cover as its own can't be used to find the key.
  const { body: list } = await ask<{ rows: Project[] }>('webService', '/service/my-projects?limit=1', noah)
  const bait = list.rows[0].projectID
  await ask('platform', `/api/3/projects/${bait}/`, noah, 'PUT', { image: guesses[0], private: false })
  await ask('webService', `/service/project/${bait}/invitation`, noah, 'POST', { key })
  const { body: baited } = await ask<Project>('webService', `/service/project/${bait}`, '', 'GET', undefined, key)
  expect([baited.image, await statusOf(baited.image)]).toEqual([guesses[0], 403])
  expect([await statusOf(guest), await statusOf(collaborator)]).toEqual([200, 200])
  await ask('webService', `/service/project/${flat}/share?userId=102`, emma, 'DELETE')
  expect([await statusOf(guest), await statusOf(collaborator), await statusOf(image)]).toEqual([403, 403, 200])
})

it('what is proposed for a public project, and who has left it, is told only to those who work on it', async () => {
  const read = async (token: string) => {
    const { body } = await ask<Project>('webService', `/service/project/${flat}`, token)
    const proposals = body.intents?.filter(({ metaContent }) => metaContent.SCdata) ?? []
    const left = body.collaborators?.filter(({ status }) => status !== 'Approved') ?? []
    return { proposals, counts: [proposals.length > 0, left.length] }
  }
  const { proposals, counts } = await read(lucas)
  expect([counts, (await read(noah)).counts, (await read('')).counts]).toEqual([
    [true, 3],
    // He sees his own invitation.
    [false, 1],
    [false, 0],
  ])
  const open = async (token: string) => (await ask('platform', `/api/3/intents/${proposals[0].id}`, token)).status
  expect([await open(lucas), await open(noah), await open('')]).toEqual([200, 403, 403])
})

it('a picture in the feed keeps the name of a private project to itself', async () => {
  const { body: list } = await ask<{ rows: Project[] }>('webService', '/service/my-projects?limit=99', lucas)
  const secret = list.rows.find(project => project.private)
  const { body: medias } = await ask<{ rows: Media[] }>('platform', `/api/3/projects/${secret?.projectID}/media`, lucas)
  const nameFor = async (token: string) =>
    (await ask<{ name: string }>('webService', `/ajax/image/${medias.rows[0].id}/inspiration`, token)).body.name
  expect(await nameFor(lucas)).toBe(secret?.projectName)
  expect(await nameFor(noah)).toBe(medias.rows[0].name)
})

it('a collection shows private pictures and products only to those who may see them', async () => {
  const { body: list } = await ask<Collection>('platform', '/api/3/favorites', lucas, 'POST', { name: 'Ideas' })
  const { body: medias } = await ask<{ rows: Media[] }>('platform', `/api/3/projects/${flat}/media`, lucas)
  const plan = medias.rows.find(({ typeMediaID }) => typeMediaID === 4)
  await ask('platform', `/api/3/favorites/${list.id}/images/${plan?.id}`, lucas, 'POST', {})
  const { body: own } = await ask<{ userProducts: { id: string }[] }>('platform', '/api/3/userProducts/_filter', emma)
  const [{ id }] = own.userProducts
  await ask('platform', `/api/3/favorites/${list.id}/products/${id}`, lucas, 'POST', {})
  await change(emma, { private: true })
  await ask('platform', `/api/3/userProducts/${id}`, emma, 'PUT', { availability: 0 })
  const seenBy = async (token: string) => {
    const { images, products } = (await ask<Collection>('platform', `/api/3/favorites/${list.id}`, token)).body
    return [images?.length, products?.length]
  }
  expect([await seenBy(emma), await seenBy(lucas), await seenBy(noah), await seenBy('')]).toEqual([
    [1, 1],
    [1, 0],
    [0, 0],
    [0, 0],
  ])
  // Nor can others put them into a list of their own.
  const { body: finds } = await ask<Collection>('platform', '/api/3/favorites', noah, 'POST', { name: 'Finds' })
  const add = async (thing: string) =>
    (await ask('platform', `/api/3/favorites/${finds.id}/${thing}`, noah, 'POST', {})).status
  expect([await add(`images/${plan?.id}`), await add(`products/${id}`)]).toEqual([404, 404])
})

it('the picture of an own product that is private or deleted opens only for those who may see the product', async () => {
  const picture = sharp({ create: { width: 9, height: 9, channels: 3, background: '#304ee4' } }).jpeg()
  const form = new FormData()
  form.set('product', JSON.stringify({ name: 'Tile', categoryTagID: 361, categoryID: 3 }))
  form.set('picture', new Blob([new Uint8Array(await picture.toBuffer())]), 'tile.jpg')
  const { body: tile } = await askPlatform(services.origins)<UserProduct>(emma, 'POST', 'userProducts', form)
  const addressFor = async (token: string) => {
    const { body } = await ask<UserProduct[]>('platform', `/api/3/userProducts/?ids[]=${tile.id}`, token)
    return body[0].presentation_status.thumbnail.largeResolutionUrl
  }
  const addresses = await Promise.all([emma, lucas, noah, ''].map(addressFor))
  /** The planner asks for the whole picture beside the small one. */
  const load = (address: string) => Promise.all([address, address.replace('Thumbnails/512', 'picture')].map(statusOf))
  const open = async () => {
    const all = await Promise.all(addresses.map(load))
    return all.map(([small, whole]) => (small === whole ? small : `${small}, ${whole}`))
  }
  expect(await open()).toEqual([200, 200, 200, 200])

  await ask('platform', `/api/3/userProducts/${tile.id}`, emma, 'PUT', { availability: 0 })
  expect(await open()).toEqual([200, 403, 403, 403])
  const file = `${services.dataFolder}/uploads/products/${tile.nk3UUID}/picture.jpg`
  const wayOut = '%252e%252e%2F'.repeat(20)
  for (const guess of [
    addresses[3].replace(tile.nk3UUID, `${wayOut}${encodeURIComponent(file.slice(1))}%23`),
    addresses[1].replace('for=102.', 'for=101.'),
    addresses[3].replace(tile.nk3UUID, `x%2F..%2F${tile.nk3UUID}`),
  ])
    expect([guess, await load(guess)]).toEqual([guess, expect.not.arrayContaining([200])])

  // It is drawn for all who may open a home in which Emma uses it.
  const { revision, doc } = await planOf(flat, emma)
  const [level, ...others] = doc.levels
  const [room, ...rooms] = level.rooms
  const covered = { ...room, floor: { ...room.floor, material: { dbId: tile.id, type: 'userProductMaterial' } } }
  const plan = { version: 1, levels: [{ ...level, rooms: [covered, ...rooms] }, ...others] }
  await ask('platform', `/api/3/projects/${flat}/plan`, emma, 'PUT', { revision, doc: plan })
  expect(await open()).toEqual([200, 200, 200, 200])
  await change(emma, { private: true })
  expect(await open()).toEqual([200, 200, 403, 403])
  await ask('platform', `/api/3/userProducts/${tile.id}`, emma, 'DELETE')
  expect(await open()).toEqual([200, 200, 403, 403])
})

it('nobody can bring a private product of others into a home where it would be shown', async () => {
  const { body } = await ask<{ userProducts: { id: string; availability: 0 | 1 }[] }>(
    'platform',
    '/api/3/userProducts/_filter?page[size]=50',
    emma,
  )
  const hidden = body.userProducts.filter(({ availability }) => availability === 0).map(({ id }) => id)
  const seenBy = async (token: string) =>
    (await ask<object[]>('platform', `/api/3/userProducts/?ids[]=${hidden[0]}&ids[]=${hidden[1]}`, token)).body.length
  const { revision, doc } = await planOf(flat, lucas)
  const [level, ...others] = doc.levels
  const holding = <Part extends Level | RoomCut>(part: Part, dbId: string): Part => ({
    ...part,
    items: part.items.map(item => ({ ...item, product: uploaded(dbId) })),
  })

  // By a proposal that Emma accepts.
  const id = randomUUID()
  const room = roomOf(level)
  const { body: sent } = await ask<Intent>('platform', `/api/3/intents/${id}`, lucas, 'POST', {
    projectID: flat,
    metaContent: proposed(level, holding(room, hidden[0])),
  })
  const seen = { dateUpdate: sent.dateUpdate, revision }
  const order = { status: 'accepted', seen }
  expect((await ask('platform', `/api/3/intents/${id}/review`, emma, 'POST', order)).status).toBe(200)
  expect(await seenBy(lucas)).toBe(0)

  // By a home that Emma copies.
  const plan = { ...doc, levels: [holding(level, hidden[0]), ...others] }
  const { body: bait } = await ask<Project>('platform', '/api/3/projects', noah, 'POST', { projectName: 'Bait', plan })
  const copy = await ask('webService', `/service/project/${bait.projectID}/duplicate`, emma, 'POST', { name: 'Mine' })
  expect([copy.status, await seenBy(noah)]).toEqual([200, 0])

  // What Emma puts into her home herself stays there when Lucas proposes to have it twice.
  const now = await planOf(flat, emma)
  const home = { ...now.doc, levels: [holding(now.doc.levels[0], hidden[1]), ...others] }
  await ask('platform', `/api/3/projects/${flat}/plan`, emma, 'PUT', { revision: now.revision, doc: home })
  expect(await seenBy(lucas)).toBe(1)
  const held = holding(room, hidden[1])
  const { body: kept } = await ask<Intent>('platform', `/api/3/intents/${randomUUID()}`, lucas, 'POST', {
    projectID: flat,
    metaContent: proposed(level, { ...held, items: [...held.items, { ...held.items[0], id: randomUUID() }] }),
  })
  expect(JSON.stringify(kept)).toContain(`"dbId":"${hidden[1]}"`)

  // By a room of hers in his home, which would be shown as she drew it.
  const { body: list } = await ask<{ rows: Project[] }>('webService', '/service/my-projects?limit=99', lucas)
  const shared = list.rows.find(({ collaborators }) => collaborators?.some(({ status }) => status === 'Approved'))
  const [his] = (await planOf(shared?.projectID ?? 0, lucas)).doc.levels
  const drawn = `/api/3/intents/${randomUUID()}`
  const hers = { ...proposed(his, roomOf(his)), SCdata: undefined }
  await ask('platform', drawn, emma, 'POST', { projectID: shared?.projectID, metaContent: hers })
  const changed = await ask('platform', drawn, lucas, 'PUT', {
    metaContent: proposed(his, holding(roomOf(his), hidden[1])),
  })
  expect([changed.status, JSON.stringify(changed.body).includes(hidden[1])]).toEqual([200, false])

  // The second one comes whole if she accepts that after she has taken out the first.
  const { revision: later } = await planOf(flat, emma)
  await ask('platform', `/api/3/projects/${flat}/plan`, emma, 'PUT', { revision: later, doc })
  const last = { dateUpdate: kept.dateUpdate, revision: (await planOf(flat, emma)).revision }
  await ask('platform', `/api/3/intents/${kept.id}/review`, emma, 'POST', { status: 'accepted', seen: last })
  expect(JSON.stringify(await planOf(flat, emma))).toContain(`"dbId":"${hidden[1]}"`)
})

it('a home keeps the products that others hide later, for its owner, who may not have saved them yet', async () => {
  const { level, ids } = await publicProducts()
  const [saved, unsaved] = ids
  level.items[0].product = uploaded(saved)
  const plan = { levels: [level] }
  const { body: home } = await ask<Project>('platform', '/api/3/projects', noah, 'POST', { projectName: 'Mine', plan })
  const { revision } = await planOf(home.projectID, noah)
  level.items[1].product = uploaded(unsaved)
  for (const id of [saved, unsaved])
    await ask('platform', `/api/3/userProducts/${id}`, emma, 'PUT', { availability: 0 })
  await ask('platform', `/api/3/projects/${home.projectID}/plan`, noah, 'PUT', { revision, doc: plan })
  const seenBy = async (token: string) =>
    (await ask<object[]>('platform', `/api/3/userProducts/?ids[]=${saved}&ids[]=${unsaved}`, token)).body
  const nameless = { definition: { commercialInfos: [] } }
  expect(await seenBy(noah)).toMatchObject([
    { id: saved, ...nameless },
    { id: unsaved, ...nameless },
  ])
  // Others get nothing by working on that home or copying it.
  const page = `/service/project/${home.projectID}`
  const key = `${'a'.repeat(12)}-${Date.now()}`
  await ask('webService', `${page}/invitation`, noah, 'POST', { key })
  await ask('webService', `${page}/share`, lucas, 'POST', { status: 'Approved' }, key)
  const room = { projectID: home.projectID, metaContent: proposed(level, roomOf(level)) }
  const proposal = await ask('platform', `/api/3/intents/${randomUUID()}`, lucas, 'POST', room)
  const copy = await ask('webService', `${page}/duplicate`, lucas, 'POST', { name: 'Copy' })
  expect([proposal.status, copy.status, await seenBy(lucas)]).toEqual([200, 200, []])
})

it('what was public when it was deleted stays for everybody in the homes that held it, and in no later one', async () => {
  const { level, ids } = await publicProducts()
  const [held, late] = ids
  level.items[0].product = uploaded(held)
  const plan = { levels: [level] }
  const { body: home } = await ask<Project>('platform', '/api/3/projects', noah, 'POST', { projectName: 'Mine', plan })
  for (const id of [held, late]) await ask('platform', `/api/3/userProducts/${id}`, emma, 'DELETE')
  level.items[1].product = uploaded(late)
  const { revision } = await planOf(home.projectID, noah)
  await ask('platform', `/api/3/projects/${home.projectID}/plan`, noah, 'PUT', { revision, doc: plan })
  const seenBy = async (token: string) => {
    const path = `/api/3/userProducts/?ids[]=${held}&ids[]=${late}`
    return (await ask<{ id: string }[]>('platform', path, token)).body.map(({ id }) => id)
  }
  expect([await seenBy(noah), await seenBy('')]).toEqual([[held, late], [held]])
})

it('a proposal keeps what others hide or take out later, and the home what came with it', async () => {
  const picture = await sharp({ create: { width: 9, height: 9, channels: 3, background: '#304ee4' } })
    .jpeg()
    .toBuffer()
  const make = async (token: string, isPrivate: boolean) => {
    const form = new FormData()
    form.set('product', JSON.stringify({ name: 'Chair', categoryTagID: 102, isPrivate }))
    form.set('picture', new Blob([new Uint8Array(picture)]), 'chair.jpg')
    return (await askPlatform(services.origins)<{ id: string }>(token, 'POST', 'userProducts', form)).body.id
  }
  const ids = [await make(emma, true), await make(lucas, true), await make(noah, false)]
  const all = 'emma lucas noah'
  const seenBy = async (token = '') => {
    const { body } = await ask<{ id: string }[]>('platform', `/api/3/userProducts/?ids[]=${ids.join('&ids[]=')}`, token)
    return body.map(({ id }) => ['emma', 'lucas', 'noah'][ids.indexOf(id)]).join(' ')
  }
  const save = async (change: (doc: Doc) => Doc) => {
    const { revision, doc } = await planOf(flat, emma)
    await ask('platform', `/api/3/projects/${flat}/plan`, emma, 'PUT', { revision, doc: change(doc) })
  }

  // Emma's chair stands in her home. Lucas proposes to have it twice, with his and Noah's.
  const { doc } = await planOf(flat, emma)
  const [level] = doc.levels
  const room = roomOf(level)
  const chairs = ids.map(dbId => ({ ...room.items[0], id: randomUUID(), product: uploaded(dbId) }))
  const [own] = chairs
  await save(() => ({ levels: doc.levels.with(0, { ...level, items: [...level.items, { ...own, id: 'own' }] }) }))
  const path = `/api/3/intents/${randomUUID()}`
  const metaContent = proposed(level, { ...room, items: [...room.items, ...chairs] })
  const { body: sent } = await ask<Intent>('platform', path, lucas, 'POST', { projectID: flat, metaContent })

  // Two days ago, as the owner of a home may save for a day what others hide.
  vi.setSystemTime(Date.now() - 48 * 3600 * 1000)
  await ask('platform', `/api/3/userProducts/${ids[2]}`, noah, 'PUT', { availability: 0 })
  vi.useRealTimers()
  await save(() => doc)
  expect([await seenBy(emma), await seenBy(lucas), await seenBy()]).toEqual([all, all, ''])
  const order = { metaContent, dateUpdate: sent.dateUpdate }
  const { body: again } = await ask<Intent>('platform', path, lucas, 'PUT', order)
  const seen = { dateUpdate: again.dateUpdate, revision: (await planOf(flat, emma)).revision }
  expect((await ask('platform', `${path}/review`, emma, 'POST', { status: 'accepted', seen })).status).toBe(200)
  // Noah has given his to nobody.
  expect([await seenBy(emma), await seenBy()]).toEqual([all, 'emma lucas'])

  // Lucas tidies up, and Emma goes on with a copy.
  await ask('platform', path, lucas, 'DELETE')
  expect(await seenBy()).toBe('emma lucas')
  const copy = async (token: string, id: number) =>
    (await ask<Project>('webService', `/service/project/${id}/duplicate`, token, 'POST', { name: 'Copy' })).body
  const { projectID } = await copy(emma, flat)
  await ask('platform', `/api/3/projects/${flat}/user/101`, emma, 'DELETE')
  expect(await seenBy()).toBe('emma lucas')
  // Noah sees all in his copy of it, and shows others only what is his.
  await copy(noah, projectID)
  await ask('platform', `/api/3/projects/${projectID}/user/101`, emma, 'DELETE')
  expect([await seenBy(noah), await seenBy()]).toEqual([all, 'noah'])
})

it('no room or home is taken over that would fill the plan of its new owner', async () => {
  const { body } = await ask<{ rows: Media[] }>('platform', `/api/3/projects/${flat}/media`, emma)
  const take = async (id: number) => ask<RoomCut | undefined>('platform', `/api/3/media/${id}/room`, lucas)
  const rooms = await Promise.all(body.rows.map(async ({ id }) => ({ id, cut: (await take(id)).body })))
  const room = rooms.find(({ cut }) => cut?.items.length)
  const { revision, doc } = await planOf(flat, emma)
  const item = doc.levels.flatMap(({ items }) => items).find(({ id }) => id === room?.cut?.items[0].id)
  Object.assign(item?.values ?? {}, { note: ','.repeat(1_100_000) })
  await ask('platform', `/api/3/projects/${flat}/plan`, emma, 'PUT', { revision, doc })
  expect((await take(room?.id ?? 0)).status).toBe(404)
  const copy = (token: string) =>
    ask('webService', `/service/project/${flat}/duplicate`, token, 'POST', { name: 'Copy' })
  expect([(await copy(lucas)).status, (await copy(emma)).status]).toEqual([413, 200])
})

it.each(['product', 'account'])('what was public when its %s was deleted stays out of later homes', async what => {
  const { level, ids } = await publicProducts()
  const [held] = ids
  level.items[0].product = uploaded(held)
  const plan = { levels: [level] }
  const make = async () =>
    (await ask<Project>('platform', '/api/3/projects', noah, 'POST', { projectName: 'Mine', plan })).body
  const first = await make()
  await ask('platform', `/api/3/projects/${first.projectID}/`, noah, 'PUT', { private: true })
  if (what === 'product') await ask('platform', `/api/3/userProducts/${held}`, emma, 'DELETE')
  else {
    const { access_token: token } = await signIn(services.origins, 'emma@rovelle.test')
    const hash = createHash('sha256').update(`otherbye${settings.accountDeletionText}${token}`).digest('hex')
    const answer = await fetch(`${services.origins.webService}/service/user?reason=other&comment=bye`, {
      method: 'DELETE',
      headers: { token, 'security-hash': hash },
    })
    expect(answer.status).toBe(204)
  }
  const seenBy = async (token: string) =>
    (await ask<{ id: string }[]>('platform', `/api/3/userProducts/?ids[]=${held}`, token)).body.length
  expect([await seenBy(noah), await seenBy('')]).toEqual([1, 0])
  await make()
  expect([await seenBy(noah), await seenBy('')]).toEqual([1, 0])
})
