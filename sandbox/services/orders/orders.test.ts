/*
 * Places orders over HTTP with services started for the test, and follows them through line,
 * taking, records and messages to their end. Outside the first test, which uses real processes, a
 * taken order waits in `taking` until the test ends or fails it, so tests decide what happens
 * when. The services, users, `taking`, `isReal` and `disk` are shared by the tests. The picture
 * line takes one order at a time, so an order that is neither ended nor deleted holds up the
 * pictures of later tests.
 */
import type { ChildProcess } from 'node:child_process'
import { subscribe } from 'node:diagnostics_channel'
import { existsSync, mkdirSync, readdirSync, readFileSync, rmdirSync, writeFileSync } from 'node:fs'
import { basename, dirname, join } from 'node:path'
import sharp from 'sharp'
import { afterAll, beforeEach, expect, it, vi } from 'vitest'

import { folderIn } from './orderRecords'
import { takeReadyMessages } from './readyMessages'
import { ShortOfMemory, takeInProcess } from './takeInProcess'
import type { Media } from '../../../app/services/api/types'
import type { SeenItem } from '../../../engine/darkroom/pins'
import { emptyLevel } from '../../../engine/plan/level'
import type { MediaOrder } from '../../../engine/plan/order'
import { roomAt } from '../../../engine/plan/rooms'
import { storedPlan } from '../../../engine/plan/versions'
import { homeShots } from '../../data/homes'
import { nameIn } from '../../data/tags'
import type { World } from '../World'
import { askPlatform, platformTokens, startForTest } from '../testing'

/**
 * `vi.mock` is moved above the imports, so what its factory uses has to be hoisted with it.
 * Infinity lets the check for room on the disk pass until a test sets another number.
 */
const disk = vi.hoisted(() => ({ free: Infinity }))
// The rest of the module stays real. `disk.free` is read at each call, so a change in the middle
// of a test counts from the next check on.
vi.mock('../files', async original => ({ ...(await original<object>()), freeBytes: () => disk.free }))

/** The orders that are being carried out, by their folders. Each ends when its test wants, unless pictures are real. */
const taking = new Map<string, { end: (things: SeenItem[]) => void; fail: (error: Error) => void }>()
/**
 * Read when an order is begun, not when it is placed, so it has to be set before the order gets
 * its turn.
 */
let isReal = false
/** The processes that take real ones. */
const takers: ChildProcess[] = []
// Node announces each new child process on this channel. It has to be subscribed to before the
// first order, or the process that the first test kills would be missed.
subscribe('child_process', begun => takers.push((begun as { process: ChildProcess }).process))
const services = await startForTest({
  take(job, givenUp) {
    const folder = basename(job.folder)
    const ended = new Promise<SeenItem[]>((end, fail) => {
      // The key is the random name of the order's folder, which tests can also read from the
      // media's URL.
      taking.set(folder, { end, fail })
      // A real taking settles the same promise, so `begun` works for both kinds. Without the
      // rejection on abort, an order that was given up would keep its place in the line, and
      // closing the services would wait for it without end.
      if (isReal) takeInProcess(job, givenUp).then(end, fail)
      else givenUp.addEventListener('abort', () => fail(new Error('Given up')))
    })
    // An order that is taken anew gets a new entry, so `begun` doesn't find the try before it. The
    // size of the map tells how many orders are under way.
    return ended.finally(() => taking.delete(folder))
  },
})
afterAll(() => services.close())
const [emma, lucas, noah, chloe] = await platformTokens(services.origins, 'emma', 'lucas', 'noah', 'chloe')
const ask = askPlatform(services.origins)
beforeEach(() => {
  isReal = false
})

const shotOf = (room: string) => homeShots().filter(({ id }) => id === `family-1 ${room}`)[0]
const { doc, camera } = shotOf('Kitchen')
/**
 * From the units of the shots to those of plans: 1.6 becomes 1600. The eye is looked up among the
 * rooms of the plan, so both need the same scale.
 */
const mm = ([x, y, z]: readonly number[]) => ({ x: x * 1000, y: y * 1000, z: z * 1000 })
/**
 * The picture that `send` starts from. Its level has to be in its plan, and its eye stands in the
 * kitchen, which gives the media its name.
 */
const order = {
  quality: 'fhdRenders',
  aspectRatio: 0,
  plan: storedPlan(doc),
  levelId: doc.levels[0].id,
  backplate: 'garden',
  view: { eye: mm(camera.eye), sight: mm(camera.at) },
  fov: 60,
} satisfies MediaOrder
/**
 * Laid over `order`, the undefined view drops out of the JSON, since a film has a view at each
 * point of its path. `film(290)` runs from 500 to 290,500 ms: 290,000 is within the limit of
 * 300,000, while `film(301)` is beyond it.
 */
const film = (seconds: number) => ({
  quality: 'video720p',
  view: undefined,
  // The clock runs since the studio was opened.
  path: [500, 500 + seconds * 1000].map(t => ({ t, view: order.view, fov: order.fov })),
})

interface Home {
  projectID: number
  projectUUID: string
  token: string
}
const newHome = async (token = emma): Promise<Home> => ({
  ...(await ask<Omit<Home, 'token'>>(token, 'POST', 'projects', { projectName: 'Ordered', plan: order.plan })).body,
  token,
})
/** Emma's. */
const deleteHome = ({ projectID }: Pick<Home, 'projectID'>) => ask(emma, 'DELETE', `projects/${projectID}/user/101`)
/**
 * Gives the whole answer, for tests that look at the status. What is in `more` wins over the usual
 * order.
 */
const send = ({ projectID, token }: Pick<Home, 'projectID' | 'token'>, more: object = {}) =>
  ask<Media>(token, 'POST', `projects/${projectID}/orders`, { ...order, ...more })
const place = async (home: Home, more?: object) => (await send(home, more)).body
const read = async ({ projectID, token }: Home, { id }: Media) =>
  (await ask<Media>(token, 'GET', `projects/${projectID}/media/${id}`)).body

/**
 * From `…/renders/<folder>/picture.jpg` this takes `<folder>`, the key in `taking`.
 */
const folderOf = ({ url }: Media) => basename(dirname(new URL(url).pathname))
/** Waits until an order is being carried out. */
const begun = (media: Media) =>
  vi.waitFor(() => taking.get(folderOf(media)) ?? expect.fail('The order isn’t carried out'), {
    timeout: 120_000,
  })
/**
 * Waits for the order's turn first, so orders of one line have to be finished in the order in
 * which they are taken.
 */
const finish = async (home: Home, media: Media, things: SeenItem[] = []) => {
  const { end } = await begun(media)
  end(things)
  await status(home, media).toBe('success')
}
/**
 * Asks again until the expected status comes. The result has to be awaited, or nothing is checked.
 */
const status = (home: Home, media: Media) => expect.poll(async () => (await read(home, media)).status)

await fetch(`${services.origins.webService}/service/user/device/D1`, {
  method: 'POST',
  headers: { token: emma, 'content-type': 'application/json' },
  body: JSON.stringify({ token: 'phone' }),
})
/**
 * The closing quote keeps media 12 from being found in a message about media 123.
 */
const isAbout = (messages: string, { id }: Media) => messages.includes(`"mediaId":"${id}"`)
/** What Emma's phone has been told, until it knows of these orders. */
async function messagesUpTo(...all: Media[]) {
  const messages = (await fetch(`${services.origins.push}/messages/phone`)).body?.getReader()
  let heard = ''
  // A message may arrive in pieces, so the search goes through all that was heard, not through the
  // latest piece.
  while (!all.every(media => isAbout(heard, media))) heard += new TextDecoder().decode((await messages?.read())?.value)
  await messages?.cancel()
  return heard
}

it('pictures, 360° views and films are taken by processes, and their users get a message', async () => {
  isReal = true
  const home = await newHome()
  const photograph = await place(home, { backplate: 'transparent' })
  expect(photograph).toMatchObject({ status: 'processing', typeMediaID: 2, name: 'Kitchen' })
  // The system ends a process while memory is short: its picture is taken anew.
  await expect.poll(() => takers.map(taker => taker.kill('SIGKILL'))).toEqual([true])
  // Before a chair.
  const view = { eye: { x: 7935, y: 2415, z: 400 }, sight: { x: 7525, y: 2415, z: 400 } }
  const around = await place(home, { quality: 'panoramicImages', view })
  // A film that would take minutes is deleted: the next one doesn't wait for it.
  const gone = await newHome()
  // The long film has to be under way before the next is placed, so that `video` really stands
  // behind it in the film line.
  await begun(await place(gone, film(290)))
  const video = await place(home, film(1))
  await deleteHome(gone)
  const records = join(services.dataFolder, 'data.json')
  // Copied while orders are still listed as being processed, to be put back after they have ended.
  const copy = readFileSync(records)
  const all = [photograph, around, video]
  for (const media of all) await status(home, media).toBe('success')

  const heard = await messagesUpTo(...all)
  // The photograph and the 360° view count as images. The photograph was begun twice but is
  // announced once.
  expect([heard.match(/Your image is ready/g)?.length, heard.match(/Your video is ready/g)?.length]).toEqual([2, 1])
  // A phone that listens again hears only what is new.
  const message = { data: { mediaId: '0' } }
  // Serves as an end mark: with nothing new about the orders, `messagesUpTo` would otherwise have
  // nothing to stop at.
  await fetch(`${services.origins.push}/send`, { method: 'POST', body: JSON.stringify({ user: 101, message }) })
  expect(await messagesUpTo({ ...around, id: 0 })).not.toContain('ready')

  const { url, metadata } = await read(home, photograph)
  expect(metadata).toMatchObject({ offerId: '9', resolution: [1920, 1080], levelIndex: 0 })
  const cells = metadata?.frustumData?.frustumCells ?? []
  const pins = cells.flatMap(cell =>
    cell.furnitureProducts.map(({ type, area }) => [nameIn(type[0], 2), area.voronoiCentroid] as const),
  )
  // One digit of precision allows a difference of less than 0.05: for 0.67, anything between 0.62
  // and 0.72.
  const at = (x: number, y: number) => ({ x: expect.closeTo(x, 1), y: expect.closeTo(y, 1) })
  // The refrigerator stands on the right of the sink. The hood hangs on its left, near the ceiling.
  expect(Object.fromEntries(pins), 'where pins stand on the picture').toMatchObject({
    Refrigerators: at(0.67, 0.73),
    Sinks: at(0.47, 0.66),
    Hoods: at(0.42, 0.34),
  })
  // Others can furnish a room of theirs like the one on the picture.
  const { body: shown } = await ask(noah, 'GET', `media/${photograph.id}/room`)
  expect(shown, 'the room on the picture').toMatchObject({ room: { name: 'Kitchen' } })
  const picture = await pictureOf(url)
  // Nothing else there is as black as the hood.
  const [hood] = await picture.clone().extract({ left: 40, top: 15, width: 1, height: 1 }).raw().toBuffer()
  // The first byte of a raw pixel is its red, from 0 to 255.
  expect(hood, 'the hood on the picture').toBeLessThan(60)
  // Of the four channels the first three are colours. The last is the transparency, which says
  // nothing about daylight.
  const { channels } = await picture.stats()
  // The picture shows a room in daylight: it is neither black nor white, and not all the same.
  for (const { mean, stdev } of channels.slice(0, 3))
    expect([mean > 60, mean < 220, stdev > 15]).toEqual([true, true, true])
  expect((await picture.metadata()).hasAlpha).toBe(true)

  const { photosphere, gallery, krpanoTour, stereo360Left, stereo360Right } = around.metadata ?? {}
  for (const file of [photosphere, gallery, krpanoTour, stereo360Left, stereo360Right, video.metadata?.preview]) {
    const picture = await pictureOf(`${services.origins.storage}/data/rovelleProjects/${home.projectUUID}/${file}`)
    expect((await picture.metadata()).format).toBe('jpeg')
  }
  // One grey byte for each pixel lets the pictures be compared by index. The still is shrunk to 24
  // × 16, the size that its part has in the sphere, which is 96 pixels wide.
  const [left, right, sphere, still] = await Promise.all(
    [stereo360Left, stereo360Right, photosphere, gallery].map((file, i) => {
      const picture = sharp(join(services.dataFolder, 'uploads', home.projectUUID, String(file))).greyscale()
      return (i < 3 ? picture : picture.resize(24, 16, { fit: 'fill' })).raw().toBuffer()
    }),
  )
  // Lists show what lies in the middle of the view: a quarter of what is all around.
  const differenceFrom = (column: number) =>
    still.reduce((sum, grey, i) => {
      // Pixel 25 of the still is column 1 of row 1. With `column` 84 it is compared with x = 85, y
      // = 17 of the sphere. From pixel 12 of a row on, x passes 96 and goes on at 0, because what
      // lies behind is cut by the edge.
      const [x, y] = [(column + (i % 24)) % 96, 16 + Math.floor(i / 24)]
      return sum + Math.abs(grey - sphere[y * 96 + x])
    }, 0)
  // Columns 36 to 59 lie around the middle of the sphere, at 48. Those from 84 on lie around its
  // edge, half a turn away.
  expect(differenceFrom(36), 'the still of a 360° view, compared with what lies ahead, and behind').toBeLessThan(
    differenceFrom(84) / 2,
  )
  // In glasses, what stands near lies further to the right for the left eye.
  const differenceAt = (shift: number) =>
    right.reduce((sum, grey, i) => sum + Math.abs(grey - (left.at(i + shift) ?? grey)), 0)
  // With a shift of 1, a pixel of the right eye is compared with its right neighbour in the left
  // eye's view. That has to fit at least a tenth better than the left neighbour, which it wouldn't
  // if the eyes were swapped.
  expect(differenceAt(1), 'the left eye’s view, compared a little further to the right').toBeLessThan(
    differenceAt(-1) * 0.9,
  )
  // The duration is the difference of the times, 1500 − 500, not the last time.
  expect(video.metadata).toMatchObject({ duration: 1000, resolution: [1280, 720] })
  const bytes = Buffer.from(await (await fetch(video.url)).arrayBuffer())
  // An MP4 file begins with the four bytes of a length, followed by this name.
  expect(bytes.subarray(4, 8).toString()).toBe('ftyp')

  // Records from before the end of an order take the place of damaged ones: its picture stays.
  await services.restart(() => writeFileSync(records, copy))
  // The copy lists the orders as under way, but their folders hold the finished file and no
  // `order.json`. That is how `findFinishedOrders` knows them at the start and ends them instead
  // of having them taken again.
  for (const media of all) expect((await read(home, media)).status).toBe('success')
  expect((await fetch(url)).status).toBe(200)
})

const pictureOf = async (url: string) => sharp(Buffer.from(await (await fetch(url)).arrayBuffer()))

it('only those who still take part hear that their picture or film is ready, once and in their language', () => {
  const collaborators = ['Approved', 'Removed'].map((status, i) => ({ userId: i + 2, status }))
  const projects = [{ projectID: 1, projectName: 'Den', ownerId: 1, collaborators }]
  const media = (userId: number, languages: string, more: object = {}) => ({
    ...{ id: 7, projectID: 1, typeMediaID: 2, status: 'success', orderedBy: { userId, languages } },
    ...more,
  })
  const failed = media(1, 'en', { status: 'error' })
  const underWay = media(1, 'en', { status: 'processing', order: 'order.json' })
  // Two of the five are told: the owner and the approved collaborator. The removed one, the failed
  // picture and the one under way are passed over.
  const medias = [media(1, 'fr'), media(2, 'de', { typeMediaID: 7 }), media(3, 'en'), failed, underWay]
  const world = { data: { projects, medias }, save() {} } as unknown as World
  const told = () =>
    takeReadyMessages(world).map(({ userId, message: { notification } }) => [userId, ...Object.values(notification)])
  expect(told()).toEqual([
    [1, 'Votre image est prête', 'Den'],
    [2, 'Dein Video ist fertig', 'Den'],
  ])
  // The second call reads the same records, so the first has to leave a mark in them.
  expect(told(), 'what is told again').toEqual([])
})

it('users take turns, films keep no picture waiting, and a restart nobody', async () => {
  const [emmas, noahs, chloes] = [await newHome(), await newHome(noah), await newHome(chloe)]
  const [start, end] = film(290).path
  const inBedroom = { ...end, view: { ...end.view, eye: mm(shotOf('Bedroom').camera.eye) } }
  const long = await place(emmas, { ...film(290), path: [start, inBedroom] })
  expect(long.name, 'a film is named after the room where it begins').toBe('Kitchen')
  const orders: [Home, Media][] = []
  // Placed one after the other, since their places in the line depend on when they arrive.
  for (const home of [emmas, emmas, emmas, noahs, chloes, noahs]) orders.push([home, await place(home)])
  const [first, second, third, noahsFirst, chloesOnly, noahsSecond] = orders
  // Emma's first is begun before anybody else waits. Then her second, Noah's first and Chloe's
  // make one round, and Emma's third and Noah's second the next.
  for (const [home, media] of [first, second, noahsFirst, chloesOnly, third]) {
    await begun(media)
    // The film, which is under way all the time, and a single picture.
    expect(taking.size).toBe(2)
    await finish(home, media)
  }
  // Both orders under way are given up without being settled. They stay in the records and are
  // queued again from there, so they can be finished below.
  await services.restart()
  await finish(...noahsSecond)
  await finish(emmas, long)
})

it('an order fails when its picture can’t be taken, but not because the disk or the memory is full', async () => {
  const silenced = vi.spyOn(console, 'error').mockReturnValue()
  const home = await newHome()
  const [failing, next] = [await place(home), await place(home)]
  const renders = join(services.dataFolder, 'uploads', home.projectUUID, 'images/renders')
  // Waits until the half picture is gone, which also tells that the failure was dealt with: the
  // files are cleared and the room on the disk is checked in one go. The test may therefore change
  // `disk.free` right afterwards.
  const fail = async (media: Media, error: Error) => {
    writeFileSync(join(renders, folderOf(media), 'picture.jpg'), 'half')
    const { fail } = await begun(media)
    fail(error)
    await expect.poll(() => existsSync(join(renders, folderOf(media), 'picture.jpg'))).toBe(false)
  }
  // The disk may fill up only after the order has begun; without room it wouldn't be taken at all,
  // and `begun` would wait in vain.
  await begun(failing)
  disk.free = 0
  // While the disk is full, the order is tried again without counting as short of memory, so its
  // three new tries are all left.
  await fail(failing, new Error('No space left'))
  disk.free = Infinity
  // The count goes from 0 to 3, and each time it was below 3 before, so the order is begun anew.
  // At the fourth failure 3 < 3 is false, and the order fails.
  for (let i = 0; i < 3; i++) await fail(failing, new ShortOfMemory())
  expect((await read(home, failing)).status).toBe('processing')
  await fail(failing, new ShortOfMemory())
  await status(home, failing).toBe('error')

  // The records can't be written where a folder has the name of their file. They may just be being written.
  const records = join(services.dataFolder, 'data.json.new')
  const { end } = await begun(next)
  // Fails as long as the services have a file of this name there, and is tried again until it
  // succeeds.
  await expect.poll(() => mkdirSync(records)).toBeUndefined()
  end([])
  // An order that can't be recorded is refused, while `next` has ended and keeps trying to write
  // its own end.
  expect((await send(home)).status).toBe(507)
  rmdirSync(records)
  await status(home, next).toBe('success')
  expect(isAbout(await messagesUpTo(next), failing)).toBe(false)
  // Neither the failed order nor the refused one leaves a folder behind.
  await expect.poll(() => readdirSync(renders)).toEqual([folderOf(next)])
  await services.restart()
  expect([(await read(home, failing)).status, (await read(home, next)).status]).toEqual(['error', 'success'])
  silenced.mockRestore()
})

it('an order whose answer got lost is one picture when it comes again', async () => {
  const home = await newHome()
  const uuid = crypto.randomUUID()
  const first = await place(home, { uuid })
  expect((await place(home, { uuid })).id).toBe(first.id)
  expect((await place(home, { uuid: crypto.randomUUID() })).id).not.toBe(first.id)

  const silenced = vi.spyOn(console, 'error').mockReturnValue()
  const { fail } = await begun(first)
  // With room on the disk, an error other than a lack of memory ends the order at its first try.
  fail(new Error('Out of order'))
  await status(home, first).toBe('error')
  silenced.mockRestore()
  // A failed order doesn't hold on to its uuid: the same request makes a new picture.
  expect((await place(home, { uuid })).id).not.toBe(first.id)
  // Gives up the orders that still wait, which would hold up the pictures of the next test.
  await deleteHome(home)
})

it('a user may have a hundred orders waiting; those of a removed collaborator take no place of the owner', async () => {
  const shared = { projectID: 500001, token: lucas }
  const sent = await Promise.all(Array.from({ length: 101 }, () => send(shared)))
  // An order counts until it has ended, so the one being taken is among the hundred. Sent all at
  // once, still no more than a hundred get in.
  expect(sent.map(({ status }) => status).sort()).toEqual([...Array<number>(100).fill(200), 429])
  const [taken] = sent.flatMap(({ status, body }) => (status === 200 ? [body] : []))
  const asVisitor = async () => (await ask(chloe, 'GET', `projects/${shared.projectID}/media/${taken.id}`)).status
  expect(await asVisitor(), 'what visitors see of a collaborator’s pictures').toBe(200)
  const removal = `${services.origins.webService}/service/project/${shared.projectID}/share?userId=102`
  expect((await fetch(removal, { method: 'DELETE', headers: { token: emma } })).status).toBe(204)
  expect(await asVisitor(), 'what they see after the collaborator was removed').toBe(403)
  // Lucas’s orders now take their turns as Emma’s, but they were ordered by him, so they don’t
  // count towards her hundred.
  expect((await send({ ...shared, token: emma })).status).toBe(200)
  await deleteHome(shared)
})

it('a picture stays with its level when a basement is added, or the level deleted and brought back', async () => {
  const home = await newHome()
  const [level] = doc.levels
  const inKitchen = level.items.filter(({ pos }) => roomAt(level, [pos.x, pos.y])?.name === 'Kitchen')
  // Where things stand on the picture doesn't matter here. They have to stand in the kitchen of
  // the plan, though, or the picture would have no cells to follow the level.
  const seen = inKitchen.map(({ id }) => ({
    ...{ item: id, x: 0, y: 0, width: 1, height: 1, weight: 1 },
    pin: { x: 0, y: 0 },
  }))
  const picture = await place(home)
  await finish(home, picture, seen)
  // Saves on top of the latest revision, and gives the level of the picture and those of its cells
  // as they are read afterwards.
  const save = async (levels: typeof doc.levels) => {
    const path = `projects/${home.projectID}/plan`
    const { revision } = (await ask<{ revision: number }>(emma, 'GET', path)).body
    const saved = await ask(emma, 'PUT', path, { revision, doc: storedPlan({ ...doc, levels }) })
    expect(saved.status).toBe(200)
    const { levelIndex, frustumData } = (await read(home, picture)).metadata ?? {}
    return [levelIndex, frustumData?.frustumCells.map(cell => cell.levelIndex)]
  }
  const basement = emptyLevel('basement', 'Basement', -1)
  // The basement takes index 0, so the picture's level moves to 1. Without its level the picture
  // has no index and shows no cells, but both come back with it.
  expect(await save([basement, ...doc.levels])).toEqual([1, [1]])
  expect(await save([basement])).toEqual([null, []])
  expect(await save(doc.levels)).toEqual([0, [0]])

  // Pictures of a plan that isn't stored as it is shown.
  const levels = [basement, ...doc.levels]
  const attic = { ...doc.levels[0], id: 'attic' }
  const later = await place(home, { plan: storedPlan({ ...doc, levels }) })
  const unknown = await place(home, { plan: storedPlan({ ...doc, levels: [attic] }), levelId: 'attic' })
  const placesOf = () =>
    Promise.all([later, unknown].map(async media => (await read(home, media)).metadata?.levelIndex))
  // The first was sent with its level at index 1, but counts by the stored plan, where it is at 0.
  // The attic isn't stored yet, so it has no index.
  expect(await placesOf()).toEqual([0, null])
  await finish(home, later, seen)
  await finish(home, unknown, seen)
  await save([...levels, attic])
  expect(await placesOf()).toEqual([1, 2])
  // The cells were recorded while the attic was missing from the stored plan, and still find their
  // level once it is saved.
  expect((await read(home, unknown)).metadata?.frustumData?.frustumCells[0].levelIndex).toBe(2)
})

it('deleted orders are given up, and impossible ones refused', async () => {
  const [gone, kept] = [await newHome(), await newHome()]
  await begun(await place(gone))
  const next = await place(kept)
  await deleteHome(gone)
  // Can succeed only if the deleted order has left the picture line, as it was being taken when
  // `next` was placed.
  await finish(kept, next)
  expect(existsSync(join(services.dataFolder, 'uploads', gone.projectUUID))).toBe(false)

  // In turn: a level that the plan lacks, an unknown quality, a plan without content, and a film
  // of 301,000 ms where 300,000 are allowed.
  const impossible = [{ levelId: 'none' }, { quality: 'best' }, { plan: {} }, film(301)]
  for (const more of impossible) expect((await send(kept, more)).status).toBe(400)
  expect((await send({ ...kept, token: lucas })).status).toBe(403)
})

it('only the folder of the order itself is deleted', () => {
  expect(folderIn('images/renders/4f-1/order.json')).toBe('images/renders/4f-1')
  const others = [undefined, '', 'order.json', 'images/order.json', 'images/renders/order.json']
  // A dot is not among the characters of a folder's name, a name can't be empty, and the path has
  // to begin with `images`. When an order fails, the folder found here is deleted with all that
  // lies in it.
  const outside = ['images/renders/../order.json', 'images/renders//order.json', '/images/renders/4f-1/order.json']
  for (const order of [...others, ...outside]) expect(folderIn(order)).toBeUndefined()
})
