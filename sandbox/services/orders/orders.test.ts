import { existsSync, mkdirSync, readdirSync, readFileSync, rmdirSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import sharp from 'sharp'
import { afterAll, expect, it } from 'vitest'

import { folderIn } from './orderRecords'
import type { Media } from '../../../app/services/api/types'
import { emptyLevel } from '../../../engine/plan/level'
import type { MediaOrder } from '../../../engine/plan/order'
import { storedPlan } from '../../../engine/plan/versions'
import { homeShots } from '../../data/homes'
import { platformToken, startForTest } from '../testing'

const services = await startForTest()
afterAll(() => services.close())
let token = await platformToken(services.origins, 'emma@rovelle.test')

const ask = async <T>(path: string, method = 'GET', body?: object) => {
  const answer = await fetch(services.origins.platform + path, {
    method,
    headers: { token, 'content-type': 'application/json' },
    body: body && JSON.stringify(body),
  })
  const text = await answer.text()
  return { status: answer.status, body: (text ? JSON.parse(text) : undefined) as T }
}

const [{ doc, camera }] = homeShots().filter(({ id }) => id === 'family-1 Kitchen')
const mm = ([x, y, z]: readonly number[]) => ({ x: x * 1000, y: y * 1000, z: z * 1000 })
const order = {
  quality: 'fhdRenders',
  aspectRatio: 0,
  plan: storedPlan(doc),
  levelId: doc.levels[0].id,
  backplate: 'garden',
  view: { eye: mm(camera.eye), sight: mm(camera.at) },
  fov: 60,
} satisfies MediaOrder

const newProject = async () =>
  (
    await ask<{ projectID: number; projectUUID: string }>('/api/3/projects', 'POST', {
      projectName: 'Ordered',
      plan: storedPlan(doc),
    })
  ).body
const place = async (projectID: number, more: object = {}) =>
  ask<Media>(`/api/3/projects/${projectID}/orders`, 'POST', { ...order, ...more })
const film = (seconds: number) => ({
  quality: 'video720p',
  view: undefined,
  path: [0, seconds * 1000].map(t => ({ t, view: order.view, fov: order.fov })),
})
const read = async (projectID: number, id: number) =>
  (await ask<Media>(`/api/3/projects/${projectID}/media/${id}`)).body
const finished = (projectID: number, id: number) =>
  expect.poll(async () => (await read(projectID, id)).status, { timeout: 150_000, interval: 200 })
const pictureOf = async (url: string) => sharp(Buffer.from(await (await fetch(url)).arrayBuffer()))

it('orders are carried out one after the other, also after a restart, and their users get a message', async () => {
  const { projectID } = await newProject()
  await fetch(`${services.origins.webService}/service/user/device/D1`, {
    method: 'POST',
    headers: { token, 'content-type': 'application/json' },
    body: JSON.stringify({ token: 'phone' }),
  })
  const { body: first } = await place(projectID)
  expect(first).toMatchObject({ status: 'processing', typeMediaID: 2, name: 'Kitchen' })
  const { body: second } = await place(projectID, { backplate: 'transparent', quality: 'cutViewsRender' })
  const records = join(services.dataFolder, 'data.json')
  const copy = readFileSync(records)
  await services.restart()
  await finished(projectID, first.id).toBe('success')
  await finished(projectID, second.id).toBe('success')
  const messages = (await fetch(`${services.origins.push}/messages/phone`)).body?.getReader()
  let heard = ''
  while (!heard.includes(`"mediaId":"${second.id}"`)) heard += new TextDecoder().decode((await messages?.read())?.value)
  await messages?.cancel()
  expect(heard.match(/Your image is ready/g)).toHaveLength(2)

  const photograph = await read(projectID, first.id)
  expect(photograph.metadata).toMatchObject({ offerId: '9', resolution: [1920, 1080], levelIndex: 0 })
  const cells = photograph.metadata?.frustumData?.frustumCells ?? []
  expect(cells.map(({ furnitureProducts }) => furnitureProducts.length).some(count => count > 2)).toBe(true)
  const { channels } = await (await pictureOf(photograph.url)).stats()
  // The picture shows a room in daylight: it is neither black nor white, and not all the same.
  for (const { mean, stdev } of channels.slice(0, 3))
    expect([mean > 60, mean < 220, stdev > 15]).toEqual([true, true, true])
  expect((await (await pictureOf((await read(projectID, second.id)).url)).metadata()).hasAlpha).toBe(true)

  // Records from before the end of an order take the place of damaged ones: its picture stays.
  await services.restart(() => writeFileSync(records, copy))
  const { status, url } = await read(projectID, first.id)
  expect([status, (await fetch(url)).status]).toEqual(['success', 200])
}, 300_000)

it('an order makes every file of a 360° view and of a film', async () => {
  const { projectID, projectUUID } = await newProject()
  const { body: around } = await place(projectID, { quality: 'panoramicImages' })
  const { view, fov } = order
  const path = [0, 1000].map(t => ({ t, view: { ...view, eye: { ...view.eye, x: view.eye.x + t / 2 } }, fov }))
  const { body: film } = await place(projectID, { quality: 'video720p', view: undefined, path })
  // Neither waits for the other.
  await finished(projectID, around.id).toBe('success')
  await finished(projectID, film.id).toBe('success')

  const { photosphere, gallery, krpanoTour, stereo360Left, stereo360Right } = around.metadata ?? {}
  const files = [photosphere, gallery, krpanoTour, stereo360Left, stereo360Right, film.metadata?.preview]
  for (const file of files) {
    const url = `${services.origins.storage}/data/rovelleProjects/${projectUUID}/${file}`
    expect((await (await pictureOf(url)).metadata()).format).toBe('jpeg')
  }
  expect(film.metadata).toMatchObject({ duration: 1000, resolution: [1280, 720] })
  const video = Buffer.from(await (await fetch(film.url)).arrayBuffer())
  expect(video.subarray(4, 8).toString()).toBe('ftyp')
}, 300_000)

it('an order fails when the disk has no room for its picture or the records, and the next one begins', async () => {
  const { projectID, projectUUID } = await newProject()
  const { body: failing } = await place(projectID)
  const { body: next } = await place(projectID)
  // Writing fails where a folder has the name of the file.
  const path = new URL(failing.url).pathname.split(projectUUID)[1]
  const records = join(services.dataFolder, 'data.json.new')
  const uploads = join(services.dataFolder, 'uploads', projectUUID)
  mkdirSync(join(uploads, path))
  mkdirSync(records)
  await finished(projectID, failing.id).toBe('error')
  expect((await place(projectID)).status).toBe(507)
  rmdirSync(records)
  await finished(projectID, next.id).toBe('success')
  // Only the picture that was taken has left files.
  const left = () => readdirSync(join(uploads, 'images/renders'))
  await expect.poll(left).toEqual([new URL(next.url).pathname.split('/').at(-2)])
  await services.restart()
  expect((await read(projectID, failing.id)).status).toBe('error')
}, 300_000)

it('a picture whose process the system has ended is taken anew', async () => {
  const { projectID } = await newProject()
  const { body } = await place(projectID)
  const takers = () =>
    readdirSync('/proc').filter(id => {
      const [status, command] = ['stat', 'cmdline'].map(file => {
        const path = join('/proc', id, file)
        return /^\d+$/.test(id) && existsSync(path) ? readFileSync(path, 'utf8') : ''
      })
      return command.includes('darkroom/take') && status.split(') ').at(-1)?.split(' ')[1] === String(process.pid)
    })
  await expect.poll(() => takers().map(id => process.kill(Number(id), 'SIGKILL'))).toEqual([true])
  await finished(projectID, body.id).toBe('success')
}, 150_000)

it('however many long films are under way, others get theirs first, and the long ones go on', async () => {
  const emma = token
  const long: (() => Promise<string>)[] = []
  for (const name of ['ada', 'jonas', 'marta', 'chloe']) {
    const owner = (token = await platformToken(services.origins, `${name}@rovelle.test`))
    const { projectID } = await newProject()
    const { body } = await place(projectID, film(20))
    long.push(() => {
      token = owner
      return read(projectID, body.id).then(({ status }) => status)
    })
  }
  token = await platformToken(services.origins, 'noah@rovelle.test')
  const own = (await newProject()).projectID
  const { body: short } = await place(own, film(1))
  await finished(own, short.id).toBe('success')
  for (const state of long) expect(await state()).toBe('processing')
  await services.restart()
  for (const state of long) await expect.poll(state, { timeout: 150_000, interval: 200 }).toBe('success')
  token = emma
}, 300_000)

/** From now on this user asks. */
const orderAs = async (name: string, more: object = film(1)) => {
  token = await platformToken(services.origins, `${name}@rovelle.test`)
  const { projectID } = await newProject()
  return { projectID, id: (await place(projectID, more)).body.id, owner: token }
}

it('a long film rests for a short one, whoever has had a picture meanwhile', async () => {
  const emma = token
  const long = await orderAs('ada', film(290))
  const picture = await orderAs('jonas', {})
  await finished(picture.projectID, picture.id).toBe('success')
  const short = await orderAs('marta')
  await finished(short.projectID, short.id).toBe('success')
  token = long.owner
  expect((await read(long.projectID, long.id)).status).toBe('processing')
  expect((await ask(`/api/3/projects/${long.projectID}/user/104`, 'DELETE')).status).toBe(200)
  token = emma
}, 300_000)

it('however many new users come, whoever waited before them gets their next film first', async () => {
  const emma = token
  // Nobody has had a turn since the start.
  await services.restart()
  const first = await orderAs('emma')
  await finished(first.projectID, first.id).toBe('success')
  await orderAs('ada')
  const next = await orderAs('emma')
  const later = [await orderAs('jonas'), await orderAs('marta'), await orderAs('chloe')]
  token = next.owner
  await finished(next.projectID, next.id).toBe('success')
  const { projectID, id, owner } = later[2]
  token = owner
  expect((await read(projectID, id)).status).toBe('processing')
  await finished(projectID, id).toBe('success')
  token = emma
}, 300_000)

it('a film whose light takes long to work out rests, too', async () => {
  const lamps = Array.from({ length: 1500 }, (_, i) => ({
    id: `lamp${i}`,
    product: { dbId: '2425207', type: 'productFurniture' as const },
    pos: { x: 500 + (i % 40) * 700, y: 500 + Math.floor(i / 40) * 700, z: 500 },
    angle: 0,
    size: { x: 300, y: 300, z: 300 },
    values: {},
    lightOn: true,
  }))
  const corners = [0, 1, 2, 3].map(i => ({ id: `c${i}`, x: i % 3 ? 30_000 : 0, y: i > 1 ? 30_000 : 0 }))
  const side = { orientation: 0, offset: [0, 0] as [number, number] }
  const walls = corners.map(({ id }, i) => ({
    ...{ id: `w${i}`, from: id, to: `c${(i + 1) % 4}`, bulge: 0, thickness: 200 },
    ...{ height: 'ceiling' as const, kind: 'wall' as const, sides: [side, side] as [typeof side, typeof side] },
  }))
  const room = {
    id: 'r',
    name: 'Hall',
    type: 1,
    inside: [15_000, 15_000] as [number, number],
    floor: side,
    ceiling: side,
  }
  const hall = { ...emptyLevel('hall', 'Hall', 0), corners, walls, rooms: [room], items: lamps }
  const emma = token
  const { projectID } = await newProject()
  const plan = storedPlan({ levels: [hall] })
  const { status, body: bright } = await place(projectID, { ...film(1), plan, levelId: 'hall' })
  expect(status).toBe(200)
  token = await platformToken(services.origins, 'noah@rovelle.test')
  const own = (await newProject()).projectID
  const { body: short } = await place(own, film(1))
  await finished(own, short.id).toBe('success')
  token = emma
  expect((await read(projectID, bright.id)).status).toBe('processing')
  await ask(`/api/3/projects/${projectID}/user/101`, 'DELETE')
}, 300_000)

it('many orders of one user, or a long film, keep no other user waiting', async () => {
  const { projectID } = await newProject()
  expect((await place(projectID, film(23 * 24 * 3600))).status).toBe(400)
  const { body: long } = await place(projectID, film(290))
  // The services take some orders while the last ones still arrive.
  const placed = await Promise.all(Array.from({ length: 130 }, () => place(projectID)))
  expect(new Set(placed.map(({ status }) => status))).toEqual(new Set([200, 429]))
  const many = placed.filter(({ status }) => status === 200).map(({ body }) => body.id)

  const emma = token
  token = await platformToken(services.origins, 'noah@rovelle.test')
  const own = (await newProject()).projectID
  const { body: picture } = await place(own)
  await finished(own, picture.id).toBe('success')
  token = emma
  const waiting = await Promise.all([long.id, ...many.slice(50)].map(id => read(projectID, id)))
  expect(new Set(waiting.map(({ status }) => status))).toEqual(new Set(['processing']))
  await ask(`/api/3/projects/${projectID}/user/101`, 'DELETE')
}, 300_000)

it('orders that a removed collaborator left behind don’t keep the owner from ordering', async () => {
  const shared = 500001
  const { projectID } = await newProject()
  const emma = token
  token = await platformToken(services.origins, 'lucas@rovelle.test')
  const left = await Promise.all(Array.from({ length: 130 }, () => place(shared)))
  expect(left.map(({ status }) => status)).toContain(429)
  token = emma
  const removal = `${services.origins.webService}/service/project/${shared}/share?userId=102`
  expect((await fetch(removal, { method: 'DELETE', headers: { token } })).status).toBe(204)
  // Several, because some of the others' may be finished meanwhile.
  const own = await Promise.all(Array.from({ length: 20 }, () => place(projectID)))
  expect(new Set(own.map(({ status }) => status))).toEqual(new Set([200]))
  for (const id of [shared, projectID]) await ask(`/api/3/projects/${id}/user/101`, 'DELETE')
}, 300_000)

it('a picture stays with its level when a basement is added, or the level deleted and brought back', async () => {
  const { projectID } = await newProject()
  const { id } = (await place(projectID)).body
  await finished(projectID, id).toBe('success')
  const save = async (levels: typeof doc.levels) => {
    const { revision } = (await ask<{ revision: number }>(`/api/3/projects/${projectID}/plan`)).body
    const saved = await ask(`/api/3/projects/${projectID}/plan`, 'PUT', {
      revision,
      doc: storedPlan({ ...doc, levels }),
    })
    expect(saved.status).toBe(200)
    const { levelIndex, frustumData } = (await read(projectID, id)).metadata ?? {}
    return [levelIndex, frustumData?.frustumCells.map(cell => cell.levelIndex)]
  }
  const basement = emptyLevel('basement', 'Basement', -1)
  expect(await save([basement, ...doc.levels])).toEqual([1, [1]])
  expect(await save([basement])).toEqual([null, []])
  expect(await save(doc.levels)).toEqual([0, [0]])

  // Pictures of a plan that isn't stored as it is shown.
  const levels = [basement, ...doc.levels]
  const { body: later } = await place(projectID, { plan: storedPlan({ ...doc, levels }) })
  const { body: unknown } = await place(projectID, {
    plan: storedPlan({ ...doc, levels: [{ ...doc.levels[0], id: 'attic' }] }),
    levelId: 'attic',
  })
  const placesOf = () =>
    Promise.all([later, unknown].map(async media => (await read(projectID, media.id)).metadata?.levelIndex))
  expect(await placesOf()).toEqual([0, null])
  await finished(projectID, unknown.id).toBe('success')
  await save([...levels, { ...doc.levels[0], id: 'attic' }])
  expect(await placesOf()).toEqual([1, 2])
  expect((await read(projectID, unknown.id)).metadata?.frustumData?.frustumCells[0].levelIndex).toBe(2)
}, 60_000)

it('deleted orders are given up, and impossible ones refused', async () => {
  const [gone, kept] = [await newProject(), await newProject()]
  await place(gone.projectID)
  const { body: next } = await place(kept.projectID)
  await ask(`/api/3/projects/${gone.projectID}/user/101`, 'DELETE')
  await finished(kept.projectID, next.id).toBe('success')
  expect(existsSync(join(services.dataFolder, 'uploads', gone.projectUUID))).toBe(false)

  const statuses = [{ levelId: 'none' }, { quality: 'best' }, { plan: {} }].map(more => place(kept.projectID, more))
  expect((await Promise.all(statuses)).map(({ status }) => status)).toEqual([400, 400, 400])
  token = await platformToken(services.origins, 'lucas@rovelle.test')
  expect((await place(kept.projectID)).status).toBe(403)
}, 300_000)

it('only the folder of the order itself is deleted', () => {
  expect(folderIn('images/renders/4f-1/order.json')).toBe('images/renders/4f-1')
  const others = [undefined, '', 'order.json', 'images/order.json', 'images/renders/order.json']
  const outside = ['images/renders/../order.json', 'images/renders//order.json', '/images/renders/4f-1/order.json']
  for (const order of [...others, ...outside]) expect(folderIn(order)).toBeUndefined()
})
