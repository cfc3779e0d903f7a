import { expect, it } from 'vitest'

import { ask, click, drag, find, heard, messages, open, page, run, selected, viewpoint } from './testing'
import type { CameraRecord } from '../../app/services/planner/records'
import { flat } from '../fixtures/flat'
import type { MediaOrder } from '../plan/order'
import { roomAt } from '../plan/rooms'

it('begins at eye height in the room of what was selected, on the plan or in space, each time', async () => {
  await open()
  const [level] = flat.levels
  const standsIn = async () => {
    const { eye } = await viewpoint()
    return eye.z < level.height ? roomAt(level, [eye.x, eye.y])?.name : 'above'
  }
  for (const [mode, type, name, room] of [
    [0, 'item', 'Bathtub', 'Bathroom'],
    [0, 'item', 'Sofa', 'Living room'],
    [0, 'floor', 'Children’s room', 'Children’s room'],
    [0, 'floor', 'Terrace', 'Terrace'],
    [1, 'floor', 'Bathroom', 'Bathroom'],
    [0, 'opening', 'Front door', 'Hall'],
  ] as const) {
    await run(`switchView(${mode})`)
    await click(await find(t => t.type === type && t.name === name))
    await run('switchView(2)')
    await expect.poll(standsIn, { message: name }).toBe(room)
  }

  // Furniture is in the way only as long as it stands there.
  const stand = (eye: object, sight: object) => run(`goToViewpoint(${JSON.stringify([eye, sight]).slice(1, -1)}, 0)`)
  await stand({ x: 9600, y: 4100, z: 1550 }, { x: 9600, y: 4500, z: 550 })
  const stepAhead = async () => {
    await page.mouse.wheel(0, -250)
    await page.evaluate('new Promise(done => requestAnimationFrame(() => requestAnimationFrame(done)))')
    return Math.round((await viewpoint()).eye.y)
  }
  expect(await stepAhead()).toBe(4330)
  await click({ x: 195, y: 422 })
  await expect.poll(async () => (await selected()).type).toBe('onSelectedFurniture')
  await run('removeSelection()')
  expect(await stepAhead()).toBeGreaterThan(4600)

  // A door opens for who comes near.
  await stand({ x: 8500, y: 4600, z: 1550 }, { x: 8500, y: 2500, z: 1200 })
  const { x, y } = await find(({ type, name }) => type === 'floor' && name === 'Bathroom')
  // A double tap on the floor leads there.
  await page.mouse.dblclick(x, y)
  await expect.poll(standsIn).toBe('Bathroom')
})

it('leaves in sight what is dragged at eye height to where a wall stands', async () => {
  await open()
  await run('switchView(2)')
  // The camera comes down from above the house.
  await find(({ type }) => type === 'ceiling')
  const table = () => find(({ name }) => name === 'Dining table')
  // Whoever drags there looks around; only what is selected comes along.
  await drag(await table(), { x: 200, y: 400 })
  expect((await messages()).some(m => 'undoStackLength' in m && m.undoStackLength === 1)).toBe(false)
  await click(await table())
  await expect.poll(async () => (await selected()).type).toBe('onSelectedFurniture')
  await drag(await table(), { x: 330, y: 260 })
  await heard(m => m.eventName === 'undoRedoStateChanged' && 'undoStackLength' in m && m.undoStackLength === 1)
  await table()
})

it('records a walk, plays it, corrects it, and orders a film of it', async () => {
  await open('?language=fr-FR&roomUUIDs=["study"]')
  await run('setStudioViewMode(2, true)')
  await ask('studioStartSession')
  await run('startRecord()')
  await page.evaluate(`new Promise(done => {
    const began = performance.now()
    const step = () => {
      const isOver = performance.now() - began > 1500
      onJoysticksDragMove(isOver ? null : { angle: 0, force: 1 }, isOver ? null : { angle: Math.PI / 2, force: 0.2 })
      if (isOver) done()
      else requestAnimationFrame(step)
    }
    step()
  })`)
  await run('stopRecord()')
  const duration = (await heard(m => m.event === 'OnNewRecord')).data as number
  expect(duration).toBeGreaterThan(1500)
  const recorded = async () => (await ask('saveRecord')) as { record: CameraRecord; levelUUID: string }
  const { record, levelUUID } = await recorded()
  expect(levelUUID).toBe(await ask('getCurrentLevelUUID'))
  expect(record.image).toMatch(/^data:image\/jpeg/)
  const [{ eye }] = record.timeline.map(({ view }) => view)
  expect(roomAt(flat.levels[0], [eye.x, eye.y])?.name).toBe('Children’s room')

  // On the next visit the studio has its usual lens again, and another walk begins anew.
  await run('onChangeFOV(47)')
  await ask('studioStopSession')
  await run('switchView(1)')
  await run('setStudioViewMode(2, true)')
  await run('startRecord(), stopRecord()')
  const { record: short } = await recorded()
  expect(short.timeline.at(-1)).toMatchObject({ fov: 70 })
  expect(short.timeline.at(-1)?.t).toBeLessThan(duration)

  // The app kept the first path, and gives it back.
  await run(`loadRecord(${JSON.stringify(record.timeline)}, "${record.uuid}")`)
  expect((await heard(m => m.event === 'OnNewRecord')).data).toBe(duration)
  await run(`updatePlayer(${duration}, true)`)
  await run('updatePlayer(0, true)')
  // The app's joysticks come back for the correction, and set the lens to theirs.
  await run('onChangeFOV(47)')
  await run('onJoysticksDragMove(null, { angle: Math.PI / 2, force: 1 })')
  await run('registerFrame(0)')
  const { record: corrected } = await recorded()
  expect(corrected.uuid).toBe(record.uuid)
  // Who has kept a path can choose the lens again.
  await run('onChangeFOV(47)')
  expect(await page.evaluate(() => window.openedPlanner.solid().fov), 'the lens after the path').toBe(47)
  expect(corrected.timeline[0]).toMatchObject({ t: 0, fov: 70, isCorrected: true })
  expect(corrected.timeline[0].view.sight).not.toEqual(record.timeline[0].view.sight)

  expect(await ask('getAvailableBackplates')).toContainEqual(expect.objectContaining({ id: 'sea', name: 'Mer' }))
  const ordered = page.waitForRequest('**/orders')
  await page.route('**/orders', route => route.fulfill({ json: { id: 1 } }))
  await ask('generateMediaRequest', true, 'video720p', null, 'sea', 1, false)
  const order = (await ordered).postDataJSON() as MediaOrder
  expect(order).toMatchObject({ quality: 'video720p', aspectRatio: 1, backplate: 'sea', levelId: levelUUID })
  expect('path' in order && order.path.at(-1)?.t).toBe(duration)
  // Who has opened one room by itself sees only that, also in the film.
  expect(order.plan.levels[0].rooms.map(({ name }) => name)).toEqual(['Children’s room'])
  await page.route('**/orders', route => route.fulfill({ status: 404 }))
  await expect(ask('generateMediaRequest', true, 'sdRenders', null, 'sea', 0, false)).rejects.toThrow(
    'Project does not exist',
  )

  const light = () => ask('getSunAndLightsInfos')
  await ask('changeCameraMood', 'night')
  expect(await light()).toMatchObject({ selectedMoodId: 'night', lightsOn: true })
  await ask('switchLights', false)
  await expect(ask('generateMediaRequest', true, 'sdRenders', null, 'sea', 0, false)).rejects.toThrow('NO_LIGHT')
  // Whoever moves the sun ends the mood.
  await run('changeSunPosition(1, 0.9)')
  expect(await light()).toEqual({ azimuth: expect.closeTo(1), polarAngle: 0.9, hasLights: true, lightsOn: false })

  // The studio leads back to the view from which it was opened this time.
  await ask('studioStopSession')
  expect(await heard(m => m.eventName === 'changeViewMode')).toMatchObject({ viewMode: 1 })
})
