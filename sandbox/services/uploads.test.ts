/*
 * Starts the services once and drives them over HTTP as three users, to check how uploaded
 * pictures, models and films are reduced, refused, shared out and served. The tests run against
 * the same instance and data folder, so what one stores is still there for the next. Their order
 * therefore matters: emma's share of the disk is full after the third test, and noah's is filled
 * only after his eight uploads in an earlier one. Some tests write straight into the data folder
 * to reach a state that uploads would reach too slowly.
 */
import { randomBytes } from 'node:crypto'
import { readdirSync, statSync, truncateSync, writeFileSync } from 'node:fs'
import { type ClientRequest, request } from 'node:http'
import { join } from 'node:path'
import sharp from 'sharp'
import { afterAll, expect, it } from 'vitest'

import { askPlatform, platformTokens, startForTest } from './testing'
import type { Media, Project, UserProduct } from '../../app/services/api/types'
import { plainMaterial } from '../../engine/furniture/modelFile/plainMaterial'
import { writeModel } from '../../engine/furniture/modelFile/writeModel'
import { emptyLevel } from '../../engine/plan/level'

const services = await startForTest()
afterAll(() => services.close())
const [emma, lucas, noah] = await platformTokens(services.origins, 'emma', 'lucas', 'noah')

const ask = askPlatform(services.origins)
/**
 * The record goes in as JSON text. `FormData.set` turns each Blob into a File, which is what
 * `addUserProduct` checks for before it reads a picture or model.
 */
const formOf = (record: [name: string, value: object], files: Record<string, Uint8Array>) => {
  const form = new FormData()
  form.set(record[0], JSON.stringify(record[1]))
  for (const [name, file] of Object.entries(files)) form.set(name, new Blob([new Uint8Array(file)]), name)
  return form
}
/**
 * Gives a sharp pipeline, not bytes: each caller still picks a format and calls `toBuffer`.
 */
const pictureOf = (width: number, height = width) =>
  sharp({ create: { width, height, channels: 3, background: '#304ee4' } })
/**
 * Hands back the status beside the body, since a copy may also be refused, as with the 413 in the
 * test of a copied home.
 */
const duplicate = async (token: string, id: number) => {
  const answer = await fetch(`${services.origins.webService}/service/project/${id}/duplicate`, {
    method: 'POST',
    headers: { token, 'content-type': 'application/json' },
    body: JSON.stringify({ name: 'Copy' }),
  })
  return { status: answer.status, body: (await answer.json()) as Project }
}
const newProject = async (token: string) =>
  (
    await ask<Project>(token, 'POST', 'projects', {
      projectName: 'Loft',
      plan: { levels: [emptyLevel('a', 'Ground', 0)] },
    })
  ).body

it('what others load of a product is only its picture, and no larger than a phone can bear', async () => {
  const product = { name: 'Chair', categoryTagID: 102 }
  const upload = (files: Record<string, Uint8Array>) =>
    ask<UserProduct>(emma, 'POST', 'userProducts', formOf(['product', product], files))
  // Sharp writes IFD3 as the GPS part of the EXIF data. The fractions read as degrees, minutes and
  // seconds, here 51° 30' 0" north.
  const home = { IFD3: { GPSLatitude: '51/1 30/1 0/1', GPSLatitudeRef: 'N' } }
  // 3000 pixels are more than the 2048 that a product's picture may have on its longest side,
  // while a height of 30 keeps the work small.
  const photo = await pictureOf(3000, 30).withExif(home).jpeg().toBuffer()
  // Phones put a film behind the photo.
  const picture = Buffer.concat([photo, Buffer.from('secret'), randomBytes(12 * 2 ** 20)])
  const { body } = await upload({ picture })
  const file = await fetch(`${services.origins.storage}/data/materials/${body.nk3UUID}/picture.jpg`)
  const shown = Buffer.from(await file.arrayBuffer())
  const { exif, width } = await sharp(shown).metadata()
  // All three must hold at once: the place is gone, 3000 pixels have become 2048, and the bytes
  // behind the photo were not passed on.
  expect([exif, width, shown.includes('secret')]).toEqual([undefined, 2048, false])

  // One metre wide and high, and flat, as every z is 0. `sizeOf` turns the ranges 1, 1 and 0 into
  // 1000, 1000 and, through its lower bound, 1 millimetre. The texture's key must be the one under
  // which `model` files the picture.
  const triangle = {
    positions: new Float32Array([0, 0, 0, 1, 0, 0, 0, 1, 0]),
    normals: new Float32Array([0, 0, 1, 0, 0, 1, 0, 0, 1]),
    uvs: new Float32Array(6),
    indices: new Uint32Array([0, 1, 2]),
    material: { ...plainMaterial, key: 'own', texture: 'own/0' },
  }
  const model = (texture: Uint8Array) =>
    writeModel({
      model: { photo: [triangle], planner: [triangle], far: [triangle] },
      pictures: new Map([['own/0', texture]]),
    })
  expect(await upload({ picture, model: model(await pictureOf(1024).jpeg().toBuffer()) })).toMatchObject({
    status: 200,
    // Without any depth, it would get that of a cupboard.
    body: { shape: { values: { width: 1000, height: 1000, depth: 1 } } },
  })
  // Unlike the product's picture, a texture that is too wide is not scaled down: `sizeOf` refuses
  // the whole model.
  expect((await upload({ picture, model: model(await pictureOf(3000, 30).jpeg().toBuffer()) })).status).toBe(400)
  // It would take minutes to learn even its size.
  const drawing = endlessDrawing()
  expect((await upload({ picture, model: model(drawing) })).status).toBe(400)
  expect((await upload({ picture: drawing })).status).toBe(400)
})

/** A small drawing without a size, of a hundred thousand long curves. */
function endlessDrawing() {
  // Each group uses the one before it ten times, so `g5` stands for 10^5 copies of the curve,
  // although the text holds only fifty references in its groups.
  const tens = Array.from({ length: 5 }, (_, i) => `<g id="g${i + 1}">${`<use href="#g${i}"/>`.repeat(10)}</g>`)
  // The steps are relative, so each of the thousand moves on by 9 and 9, and the path ends at
  // 9000, 9000. Dashes of length 1 cut its stroke into very many pieces.
  const curve = `<path id="g0" stroke="#000" stroke-dasharray="1" d="M0 0${'c1 2 3 4 9 9'.repeat(1000)}"/>`
  return Buffer.from(
    `<svg xmlns="http://www.w3.org/2000/svg"><defs>${curve}${tens.join('')}</defs><use href="#g5"/></svg>`,
  )
}

it('of somebody’s many photos only a few are taken in at a time, and others don’t wait for them', async () => {
  // Noise hardly compresses, so the PNG stays near its 2,430,000 raw bytes.
  const photo = await sharp(randomBytes(900 * 900 * 3), { raw: { width: 900, height: 900, channels: 3 } })
    .png()
    .toBuffer()
  const address = (name: string) => `${services.origins.ai}/uploads/${name}/whole`
  // Resolves once nine bytes are written. As the header promises the whole length, the service
  // goes on waiting for the rest and the upload stays open.
  const begin = (name: string) =>
    new Promise<ClientRequest>(begun => {
      const upload = request(address(name), { method: 'PUT', headers: { 'content-length': photo.length } })
      // Destroying the request later raises an error on it, which would end the test run if
      // nothing listened.
      upload.on('error', () => {}).write(photo.subarray(0, 9), () => begun(upload))
    })
  const slow = await Promise.all(['a', 'b', 'c', 'd'].map(begin))
  const done: string[] = []
  // Not awaited, because it is expected to wait until the four slow uploads let go.
  const next = fetch(address('e'), { method: 'PUT', body: new Uint8Array(photo) }).then(({ status }) =>
    done.push(`guest ${status}`),
  )
  const form = formOf(['product', { name: 'Tile', categoryTagID: 361, categoryID: 3 }], { picture: photo })
  done.push(`emma ${(await ask(emma, 'POST', 'userProducts', form)).status}`)
  slow.forEach(upload => upload.destroy())
  await next
  // The order is the proof: emma was served while the guests' places were taken, and the fifth
  // guest upload went through after they were freed.
  expect(done).toEqual(['emma 200', 'guest 200'])
})

it('a user who has filled their share of the disk still saves plans, and others notice nothing', async () => {
  const { projectID, projectUUID } = await newProject(emma)
  const media = { typeMediaID: 3 }
  const upload = async (token: string, id: number) =>
    (
      await ask<Media>(
        token,
        'POST',
        `projects/${id}/media`,
        formOf(['media', media], { picture: await pictureOf(9).jpeg().toBuffer() }),
      )
    ).status
  expect(await upload(emma, projectID)).toBe(200)
  // The service picks the folder's name, so it is read from the disk after the first upload.
  const [folder] = readdirSync(join(services.dataFolder, 'uploads', projectUUID, 'images/renders'))
  const large = join(services.dataFolder, 'uploads', projectUUID, 'images/renders', folder, 'video.mp4')
  writeFileSync(large, '')
  // Stretches the empty file to 6 GiB without writing its content, which costs hardly any room on
  // file systems with sparse files.
  truncateSync(large, 6 * 2 ** 30)
  expect(await upload(emma, projectID)).toBe(413)
  expect(await upload(lucas, (await newProject(lucas)).projectID)).toBe(200)
  const doc = { levels: [emptyLevel('b', 'Ground', 0)] }
  const plan = `projects/${projectID}/plan`
  // A plan is sent with the revision it builds on, so the current one is read first.
  const { revision } = (await ask<{ revision: number }>(emma, 'GET', plan)).body
  expect((await ask(emma, 'PUT', plan, { revision, doc })).status).toBe(200)

  // A film is sent in the parts that players ask for, and never read as a whole.
  const address = `${services.origins.storage}/data/rovelleProjects/${projectUUID}/images/renders/${folder}/video.mp4`
  const part = async (range: string) => {
    const answer = await fetch(address, { headers: { range } })
    return [answer.status, answer.headers.get('content-range'), (await answer.arrayBuffer()).byteLength]
  }
  const size = 6 * 2 ** 30
  expect(await part('bytes=0-1')).toEqual([206, `bytes 0-1/${size}`, 2])
  // A range without a start counts from the end: the last five bytes, up to and including `size -
  // 1`.
  expect(await part('bytes=-5')).toEqual([206, `bytes ${size - 5}-${size - 1}/${size}`, 5])
  // The first byte asked for lies just behind the last one, so there is nothing to send and the
  // answer names only the size.
  expect(await part(`bytes=${size}-`)).toEqual([416, `bytes */${size}`, 0])
})

it('the pictures of somebody with many uploads keep nobody else waiting', async () => {
  const [crowded, quiet] = [await newProject(noah), await newProject(lucas)]
  const picture = await pictureOf(3000).jpeg().toBuffer()
  const upload = () =>
    ask<Media>(noah, 'POST', `projects/${crowded.projectID}/media`, formOf(['media', { typeMediaID: 3 }], { picture }))
  const uploads = await Promise.all(Array.from({ length: 8 }, upload))
  const shown: string[] = []
  const show = async (whose: string, address: string) => {
    expect((await fetch(address)).status).toBe(200)
    shown.push(whose)
  }
  // Starts eight requests for another size of noah's pictures without awaiting them, so that
  // lucas's request arrives while they are under way.
  const crowd = uploads.map(({ body }) => show('noah', body.url.replace('.jpg', '_1920.webp')))
  await show(
    'lucas',
    `${services.origins.storage}/data/rovelleProjects/${quiet.projectUUID}/images/thumbnails/default.jpg`,
  )
  // The count includes lucas's own picture, so at most four of noah's eight may have come before
  // it.
  expect(shown.length).toBeLessThan(6)
  await Promise.all(crowd)
})

it('the copy of a project has its pictures without filling the disk, and keeps them', async () => {
  const { projectID, projectUUID } = await newProject(lucas)
  const picture = await pictureOf(9).jpeg().toBuffer()
  const media = formOf(['media', { typeMediaID: 3 }], { picture })
  const { body: taken } = await ask<Media>(lucas, 'POST', `projects/${projectID}/media`, media)
  await ask(lucas, 'PUT', `projects/${projectID}/`, { image: taken.url })
  const { body: copy } = await duplicate(lucas, projectID)
  const renders = (uuid: string) => join(services.dataFolder, 'uploads', uuid, 'images/renders')
  const [folder] = readdirSync(renders(projectUUID))
  // Two links mean that both projects' folders name the same content, so the copy adds no bytes.
  // Removing one name leaves the content to the other, which the requests after the deletion rely
  // on.
  expect(statSync(join(renders(projectUUID), folder, 'picture.jpg')).nlink).toBe(2)
  await ask(lucas, 'DELETE', `projects/${projectID}/user/102`)
  const { body } = await ask<{ rows: Media[] }>(lucas, 'GET', `projects/${copy.projectID}/media`)
  for (const address of [body.rows[0].url, copy.image]) expect((await fetch(address ?? '')).status).toBe(200)
})

it('the copies of a home take the room of whoever copies it, not of those who took pictures in it', async () => {
  const picture = await pictureOf(9).jpeg().toBuffer()
  const upload = () =>
    ask<Media>(lucas, 'POST', 'projects/500001/media', formOf(['media', { typeMediaID: 3 }], { picture }))
  await upload()
  const { body: copy } = await duplicate(noah, 500001)
  const [folder] = readdirSync(join(services.dataFolder, 'uploads', copy.projectUUID, 'images/renders'))
  const large = join(services.dataFolder, 'uploads', copy.projectUUID, 'images/renders', folder, 'video.mp4')
  // The film lies in noah's copy, so it must count for him: lucas can still add to the original,
  // while noah's next copy is refused.
  writeFileSync(large, '')
  truncateSync(large, 6 * 2 ** 30)
  expect((await upload()).status).toBe(200)
  expect((await duplicate(noah, 500001)).status).toBe(413)
})

it('browsers follow only what there is to follow', async () => {
  const follow = async (topic: string, token = 'browser') =>
    (await fetch(`${services.origins.push}/topics/${topic}/${token}`, { method: 'PUT' })).status
  expect(await follow('marketing_en')).toBe(204)
  // `constructor` is found on every ordinary object, so a bare lookup by name would take it for a
  // topic.
  for (const topic of ['constructor', 'marketing_xx', 'x'.repeat(50_000)]) expect(await follow(topic)).toBe(404)
  expect(await follow('marketing_en', 'x'.repeat(50_000))).toBe(404)
})
