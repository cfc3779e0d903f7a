/*
 * Checks how stored files count towards a user's share of the disk, by running the services and
 * looking straight into their data folder. The tests pad a stored file to a huge size, then ask
 * over HTTP whether another home or a bigger plan is still accepted. They share one running
 * instance and the same two users, so homes and files from one test are still there in the next,
 * and the order of the tests matters. Lucas brings the files; Emma is the control whose requests
 * must keep working.
 */
import { strToU8, zipSync } from 'fflate'
import { existsSync, readdirSync, statSync, truncateSync } from 'node:fs'
import { join } from 'node:path'
import sharp from 'sharp'
import { afterAll, expect, it } from 'vitest'

import { askPlatform, communityHeaders, platformTokens, startForTest } from './testing'
import type { Intent, Project } from '../../app/services/api/types'
import { settings } from '../../app/services/settings'
import { cutOut } from '../../engine/plan/cut'
import { emptyLevel } from '../../engine/plan/level'
import type { Doc } from '../../engine/plan/types'

/**
 * 6 GiB, or 6,442,450,944 bytes. Reached with truncateSync, which lengthens a file with zero
 * bytes, so the tests need not upload that much.
 */
const full = 6 * 2 ** 30
const emmasHome = 500001
const services = await startForTest()
afterAll(() => services.close())
const [emma, lucas] = await platformTokens(services.origins, 'emma', 'lucas')

const ask = askPlatform(services.origins)
const newHome = (token: string) =>
  ask<Project>(token, 'POST', 'projects', { projectName: 'Loft', plan: { levels: [emptyLevel('a', 'Ground', 0)] } })
const picture = () =>
  sharp({ create: { width: 9, height: 9, channels: 4, background: '#304ee480' } })
    .png()
    .toBuffer()
/**
 * Sends as Lucas whatever the path, so a file put into Emma's home is still one that he brought.
 */
const upload = async (path: string, name: string, record: object) => {
  const form = new FormData()
  form.set(name, JSON.stringify(record))
  form.set('picture', new Blob([new Uint8Array(await picture())]), 'picture')
  expect((await ask(lucas, 'POST', path, form)).status).toBe(200)
}

/** Proposes a room of Emma's home, with a picture, and returns the address of that picture. */
async function propose(id: string, projectID: number) {
  // The room comes from Emma's home even when the proposal is for another project, so only
  // projectID decides where the proposal belongs.
  const { doc } = (await ask<{ doc: Doc }>(emma, 'GET', `projects/${emmasHome}/plan`)).body
  const [level] = doc.levels
  const cut = cutOut(level, level.rooms[0].id)
  const thumbnail = `data:image/png;base64,${(await picture()).toString('base64')}`
  const metaContent = {
    currentUUID: cut?.room.id,
    name: 'Room',
    areaFloor: 9,
    levelUUID: level.id,
    status: 'updateRoom',
    plan: cut,
    SCdata: { title: 'Mine', description: null, thumbnail },
  }
  const { status, body } = await ask<Intent>(lucas, 'POST', `intents/${id}`, { projectID, metaContent })
  expect(status).toBe(200)
  // The picture went in as a data URL; what comes back is the address the service gave it.
  return body.metaContent.SCdata?.thumbnail
}

const headers = await communityHeaders(services.origins, 'lucas@rovelle.test')
const send = async (path: string, body: FormData | string) => {
  const answer = await fetch(services.origins.tavio + path, { method: 'POST', headers, body })
  return { status: answer.status, text: await answer.text() }
}

/** Sends a package to the community, as the app does. */
function sendPackage(thumbnail: Uint8Array) {
  const form = new FormData()
  form.set('community_id', `tavio:prd:${settings.tenant}:community:${settings.communityIds.other}`)
  form.set('title', 'Loft')
  const content = zipSync({ 'data.json': strToU8('{}'), 'thumbnail.png': thumbnail })
  form.set('userFile', new File([new Uint8Array(content)], 'a.3drvlprj'))
  return send('/api/media/add', form)
}

it('every file that a user has brought here counts for them, and for nobody else', async () => {
  const { projectID } = (await newHome(lucas)).body
  await upload(`projects/${projectID}/media`, 'media', { typeMediaID: 3 })
  await upload(`projects/${projectID}/media`, 'media', { typeMediaID: 5 })
  await upload(`projects/${emmasHome}/media`, 'media', { typeMediaID: 3 })
  await upload('userProducts', 'product', { name: 'Chair', categoryTagID: 102 })
  const params = { file_content: `data:image/png;base64,${(await picture()).toString('base64')}` }
  expect((await send('/api/user/uploadpreviewpicture/', JSON.stringify({ params }))).status).toBe(200)
  expect((await sendPackage(await picture())).status).toBe(200)
  await propose('theirs', emmasHome)
  // The home keeps the picture of a proposal that is gone.
  const image = await propose('own', projectID)
  // The home must take over the picture before the proposal is deleted, or this would not show
  // that a picture still in use survives.
  expect((await ask(lucas, 'PUT', `projects/${projectID}/`, { image })).status).toBe(200)
  expect((await ask(lucas, 'DELETE', 'intents/own')).status).toBe(200)

  const uploads = join(services.dataFolder, 'uploads')
  // The recursive listing also names folders, which have no content to pad. It is taken once, so
  // homes created in the loop below aren't visited.
  const files = readdirSync(uploads, { recursive: true })
    .map(name => join(uploads, String(name)))
    .filter(path => statSync(path).isFile())
  // Plan, three uploads, product, portrait, package with picture, and two proposals' pictures.
  expect(files).toHaveLength(10)
  // One file at a time is padded and then cut back to its old size, which leaves its first bytes
  // as they were. Each refusal is therefore down to that file alone.
  for (const file of files) {
    const { size } = statSync(file)
    truncateSync(file, full)
    // The path is part of the comparison so that a failure names the file that wasn't counted.
    expect([file, (await newHome(lucas)).status, (await newHome(emma)).status]).toEqual([file, 413, 200])
    truncateSync(file, size)
  }
  expect((await newHome(lucas)).status).toBe(200)

  const kept = join(uploads, new URL(image ?? '').pathname.replace('/data/rovelleProjects/', ''))
  expect(existsSync(kept)).toBe(true)
  // Clearing the image removes the last use of the picture, and its file must go with it.
  await ask(lucas, 'PUT', `projects/${projectID}/`, { image: null })
  expect(existsSync(kept)).toBe(false)
})

it('homes don’t grow past the share little by little', async () => {
  const { projectID, projectUUID } = (await newHome(lucas)).body
  const other = (await newHome(lucas)).body
  const folder = join(services.dataFolder, 'uploads', other.projectUUID)
  // This home alone fills the share, and it stays padded after the test ends.
  truncateSync(join(folder, readdirSync(folder)[0]), full)
  // Each save needs the current revision, so it is read afresh. The size counts base64 characters:
  // 0.5 gives 524,288 of them and 1.5 gives 1,572,864.
  const save = async (megabytes: number) => {
    const { revision } = (await ask<{ revision: number }>(lucas, 'GET', `projects/${projectID}/plan`)).body
    const url = `data:image/jpeg;base64,${'A'.repeat(megabytes * 2 ** 20)}`
    const floorPlan = { url, opacity: 1, mmPerPixel: 1, x: 0, y: 0, width: 1, height: 1 }
    const doc = { levels: [{ ...emptyLevel('a', 'Ground', 0), floorPlan }] }
    return (await ask(lucas, 'PUT', `projects/${projectID}/plan`, { revision, doc })).status
  }
  // Small plans are still accepted with the share full. The third is refused although it adds only
  // about 0.6 to the second, so small steps can't add up to a large plan.
  expect([await save(0.5), await save(0.9), await save(1.5)]).toEqual([200, 200, 413])
  expect(readdirSync(join(services.dataFolder, 'uploads', projectUUID))).toHaveLength(1)
})

it('a small package that unpacks to more than fits is refused, and nothing of it kept', async () => {
  // Counts folders as well as files, so even an empty folder left behind would fail the test.
  const stored = () => readdirSync(join(services.dataFolder, 'uploads'), { recursive: true }).length
  const before = stored()
  // 31,457,280 zero bytes compress to a tiny fraction of that, so the package itself is small and
  // only unpacking shows the real size.
  const { status, text } = await sendPackage(new Uint8Array(30 * 2 ** 20))
  expect([status, text, stored()]).toEqual([400, expect.stringContaining('thumbnail.png is too large'), before])
})
