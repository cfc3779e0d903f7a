import { randomUUID } from 'node:crypto'
import { afterAll, beforeEach, expect, it } from 'vitest'

import type { ServiceName } from './addresses'
import { platformTokens, startForTest } from './testing'
import type { Collection, Intent, Media, Project } from '../../app/services/api/types'
import { cutOut } from '../../engine/plan/cut'
import type { Doc, Level, RoomCut } from '../../engine/plan/types'
import { digest } from '../data/ids'

const services = await startForTest()
afterAll(() => services.close())
const [emma, lucas, noah] = await platformTokens(services.origins, 'emma', 'lucas', 'noah')
beforeEach(() => ask('platform', '/_test/reset', '', 'POST', {}))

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
const change = (token: string, fields: object) => ask('platform', `/api/3/projects/${flat}/`, token, 'PUT', fields)

it('the cover of a private project opens only for those who may read its record', async () => {
  const read = async (token?: string, key?: string) =>
    (await ask<Project>('webService', `/service/project/${flat}`, token, 'GET', undefined, key)).body
  const coverOf = async (token: string) => {
    const { body } = await ask<{ rows: Media[] }>('platform', `/api/3/projects/${flat}/media`, token)
    return body.rows.find(({ typeMediaID }) => typeMediaID === 5)?.url ?? ''
  }
  const own = await coverOf(emma)
  // The app adds the date of the picture, and sends the address back when the owner chooses the cover.
  await change(emma, { private: true, image: own.replace('?', '?_=1&') })
  const { projectUUID, image } = await read(emma)
  expect(await Promise.all([own, image, await coverOf(lucas), (await read(lucas)).image].map(statusOf))).toEqual([
    200, 200, 200, 200,
  ])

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
  const { body: baited } = await ask<Project>('webService', `/service/project/${bait}`, '', 'GET', undefined, key)
  expect([baited.image, await statusOf(baited.image)]).toEqual([guesses[0], 403])
  expect([await statusOf(guest), await statusOf(collaborator)]).toEqual([200, 200])
  await ask('webService', `/service/project/${flat}/share?userId=102`, emma, 'DELETE')
  expect([await statusOf(guest), await statusOf(collaborator), await statusOf(image)]).toEqual([403, 403, 200])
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
    items: part.items.map(item => ({ ...item, product: { dbId, type: 'userProductFurniture' } })),
  })

  // By a proposal that Emma accepts.
  const id = randomUUID()
  const room = cutOut(level, level.rooms[0].id) as RoomCut
  const metaContent = {
    name: 'Living room',
    areaFloor: 20,
    levelUUID: level.id,
    currentUUID: room.room.id,
    status: 'updateRoom',
    plan: holding(room, hidden[0]),
    SCdata: { description: 'Airy', thumbnail: null },
  }
  const { body: sent } = await ask<Intent>('platform', `/api/3/intents/${id}`, lucas, 'POST', {
    projectID: flat,
    metaContent,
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
  const again = { ...metaContent, plan: { ...held, items: [...held.items, { ...held.items[0], id: randomUUID() }] } }
  const { body: kept } = await ask<Intent>('platform', `/api/3/intents/${randomUUID()}`, lucas, 'POST', {
    projectID: flat,
    metaContent: again,
  })
  expect(JSON.stringify(kept)).toContain(`"dbId":"${hidden[1]}"`)

  // The second one comes whole if she accepts that after she has taken out the first.
  const { revision: later } = await planOf(flat, emma)
  await ask('platform', `/api/3/projects/${flat}/plan`, emma, 'PUT', { revision: later, doc })
  const last = { dateUpdate: kept.dateUpdate, revision: (await planOf(flat, emma)).revision }
  await ask('platform', `/api/3/intents/${kept.id}/review`, emma, 'POST', { status: 'accepted', seen: last })
  expect(JSON.stringify(await planOf(flat, emma))).toContain(`"dbId":"${hidden[1]}"`)
})

it('a home keeps the products that others hide later, for its owner, who may not have saved them yet', async () => {
  const { body } = await ask<{ userProducts: { id: string; availability: 0 | 1 }[] }>(
    'platform',
    '/api/3/userProducts/_filter?page[size]=50',
    emma,
  )
  const [saved, unsaved] = body.userProducts.filter(({ availability }) => availability).map(({ id }) => id)
  const { doc } = await planOf(flat, emma)
  const [level] = structuredClone(doc.levels)
  level.items[0].product = { dbId: saved, type: 'userProductFurniture' }
  const plan = { levels: [level] }
  const { body: home } = await ask<Project>('platform', '/api/3/projects', noah, 'POST', { projectName: 'Mine', plan })
  const { revision } = await planOf(home.projectID, noah)
  level.items[1].product = { dbId: unsaved, type: 'userProductFurniture' }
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
  const copy = await ask('webService', `/service/project/${home.projectID}/duplicate`, lucas, 'POST', { name: 'Copy' })
  expect([copy.status, await seenBy(lucas)]).toEqual([200, []])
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
