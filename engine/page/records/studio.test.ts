/*
 * Drives the studio through the app's commands in a browser page and compares what comes of it, as
 * text, with snapshot files. Camera moves are read back as viewpoints, while pictures and orders
 * are caught on their way, so that what was asked for is recorded. The steps share one page: the
 * session, the loaded path and the lens that one leaves are what the next begins with.
 */
import { expect, it } from 'vitest'

import { drawn } from './drawing'
import { hands } from './hands'
import { begin, openHome, readable } from './record'
import { sights } from './sights'
import { views } from './views'
import type { CameraRecord, RoomCameras } from '../../../app/services/planner/records'
import type { MediaOrder } from '../../plan/order'
import type { CameraPath, Doc, Viewpoint } from '../../plan/types'
import { ask, page } from '../testing'

/** Which view the studio leaves, where joysticks and paths lead the camera, and what is photographed there, in studio.txt. */

const eye = { x: 1000, y: 1500, z: 1550 }
const sight = { x: 3000, y: 2500, z: 1350 }
/**
 * Two legs of 1000 ms: the first moves the eye along x, the second along y, while it keeps looking
 * at the same point.
 */
const path: CameraPath['timeline'] = [
  { t: 0, view: { eye, sight }, fov: 70 },
  { t: 1000, view: { eye: { ...eye, x: 2000 }, sight }, fov: 60 },
  { t: 2000, view: { eye: { ...eye, x: 2000, y: 3500 }, sight }, fov: 47 },
]
const seen = () => page.evaluate(() => window.openedPlanner.view.viewpoint())
const inWords = ({ eye, sight }: Viewpoint) =>
  [eye, sight].map(at => [at.x, at.y, at.z].map(Math.round).join(' ')).join(' looks at ')

/** Someone comes from each view, sees the home in two others and leaves again: all at once, so that nothing is drawn. */
const viewsAfterwards = () =>
  page.evaluate(() => {
    // Four starts, each with three views for `second` and three for `third`, make 36 runs. Equal
    // ends fall together in the Set, so an "or" in a line means that the way through the studio
    // decides where it ends.
    const views = [0, 1, 2, 3]
    const run = (name: string, ...args: unknown[]) => window.runAndWait(0, name, ...args)
    return views.map(first => {
      const others = views.filter(view => view !== first)
      const last = others.flatMap(second =>
        others.map(third => {
          run('switchView', first)
          run('setStudioViewMode', second, true)
          run('studioStartSession')
          run('setStudioViewMode', third, true)
          run('studioStopSession')
          const { mode, isStudio } = window.openedPlanner.session.camera
          return isStudio ? `${mode} of the studio` : mode
        }),
      )
      return `from view ${first} through others in the studio and out again: view ${[...new Set(last)].join(' or ')}`
    })
  })
const lensOfWalk = () =>
  page.evaluate(() => {
    // Must run while the studio's frame and lens are the last ones set, since it tells whether
    // they reach the walk.
    window.openedPlanner.switchView(2)
    const { eye } = window.openedPlanner.solid().parts
    eye.hurry()
    return `${Math.round(eye.camera.fov)}, ${eye.frame ? 'STILL IN THE FRAME' : 'without a frame'}`
  })

/**
 * From where each room can be photographed, what a screenshot shows in each view, and the printed plans. The 3D view
 * says what it is asked for, so that nothing is drawn.
 */
async function pictures() {
  // The replaced `photograph` answers with its own request as JSON. That is passed on as if it
  // were the picture and comes out again as a thumbnail, a snapshot or the image of a record.
  await page.evaluate(() => {
    const scene = window.openedPlanner.solid()
    scene.photograph = async ({ width, height, view, fov }) => JSON.stringify({ width, height, view, fov })
  })
  const shot = (asked: string) => {
    // A picture of the flat plan doesn't come from `photograph`, so it doesn't start with a brace.
    if (!asked.startsWith('{')) return 'the plan as it is drawn'
    const { width, height, view, fov } = JSON.parse(asked) as Record<'width' | 'height' | 'fov', number> & {
      view: Viewpoint
    }
    return `${width}×${height} px, ${inWords(view)} with lens ${Math.round(fov)}`
  }
  const lines: string[] = []
  // A ratio of 16 to 9, as 170 × 9 / 16 is 95.625.
  const size = { width: 170, height: 95.625 }
  for (const [level, room, alone] of [
    ['ground'],
    ['ground', 'living'],
    ['ground', 'study'],
    ['ground', undefined, 'terrace'],
    ['loft', 'attic'],
  ] as const) {
    await begin('', alone)
    if (level !== 'ground') await page.evaluate(id => window.openedPlanner.openLevel(id), level)
    const rooms = (await ask('getCameras', room ?? null, size)) as RoomCameras[]
    const all = rooms.map(({ roomName, cameras }) => [roomName, ...(cameras ?? []).map(c => shot(c.thumbnail))])
    lines.push(
      `viewpoints of ${level}${room ? `, ${room}` : ''}${alone ? `, ${alone} open alone` : ''}: ${all.map(room => room.join('; ')).join(', ')}`,
    )
  }
  await begin()
  for (const mode of [0, 1, 3, 2]) {
    await ask('setStudioViewMode', mode, true)
    if (mode === 2) await ask('goToViewpoint', eye, sight, 0)
    const asked = (await ask('getCurrentSnapshot', { width: 192, height: 108 })) as string
    // Of view 1 just the size is kept: the text is cut at its first comma, before the coordinates.
    lines.push(`a screenshot in view ${mode}: ${mode === 1 ? shot(asked).split(',')[0] : shot(asked)}`)
  }
  await ask('loadRecord', path, 'path')
  const { record } = (await ask('saveRecord')) as { record: CameraRecord }
  lines.push(`the picture of a kept path: ${shot(record.image)}`)
  let sent = ''
  // Set up before the first plan is asked for and answered here, so the request gets to no server.
  // Of the posted body, the text from the first brace to the last one on its line is kept.
  await page.route('**/media', route => {
    sent = /{.*}/.exec(route.request().postData() ?? '')?.[0] ?? ''
    return route.fulfill({ json: { id: 1 } })
  })
  for (const level of ['ground', 'loft']) {
    await page.evaluate(id => window.openedPlanner.openLevel(id), level)
    await ask('generate2DPlan')
    lines.push(`a printed plan: ${sent.replaceAll('"', '')}`)
  }
  // Uncovers the scene's own method, so that the 3D view can draw again for the records that
  // follow.
  await page.evaluate(() => Reflect.deleteProperty(window.openedPlanner.solid(), 'photograph'))
  return lines
}

it('moves the camera and orders what is written down', async () => {
  await openHome()
  const record: string[] = []
  await begin()
  // Soft, so that a difference in one snapshot doesn't keep the later ones from being compared.
  await expect.soft(await hands()).toMatchFileSnapshot('hands.txt')
  await expect.soft(await sights()).toMatchFileSnapshot('sights.txt')
  record.push(...(await viewsAfterwards()))

  await ask('setStudioViewMode', 2, true)
  await ask('studioStartSession')

  await ask('setJoysticksSensibility', 20_000, 20)
  // Angles are in radians from straight up, so a quarter turn points to the left.
  const up = { angle: 0, force: 1 }
  const left = { angle: Math.PI / 2, force: 1 }
  for (const [name, ...sticks] of [
    ['the left joystick up', up, null],
    ['the left joystick to the left', left, null],
    ['the right joystick up', null, up],
    ['the right joystick to the left', null, left],
  ]) {
    // Back to the same place before each stick, so that no line depends on the one before.
    await ask('goToViewpoint', eye, sight, 0)
    // The first step after a rest always has the same length.
    await page.evaluate(() => (performance.now = () => Date.now() * 1000))
    // The clock now counts a millisecond as a second, so the time since the last step looks like a
    // long rest and the speed of the machine doesn't show in the distance.
    await ask('onJoysticksDragMove', ...sticks)
    // The browser's `now` lives on the prototype, so deleting the replacement brings it back.
    await page.evaluate('delete performance.now')
    record.push(`${String(name)}: ${inWords(await seen())}`)
  }

  await ask('loadRecord', path, 'path')
  // Halfway through the first and the second leg, where no entry of the path gives the view
  // outright.
  for (const t of [500, 1500]) {
    await ask('updatePlayer', t)
    record.push(`the path after ${t} ms: ${inWords(await seen())}`)
  }
  let order: MediaOrder | undefined
  await page.route('**/orders', route => {
    order = route.request().postDataJSON() as MediaOrder
    return route.fulfill({ json: { id: 1 } })
  })
  for (const [quality, shape, frame, room] of [
    ['fhdRenders', 0],
    ['fhdRenders', 1],
    ['fhdRenders', 2],
    ['fhdRenders', 1, 1],
    ['panoramicImages', 0],
    ['video720p', 0],
    ['video720p', 1],
    ['video720p', 2],
    ['video720p', 0, undefined, 'study'],
  ] as const) {
    // A path has been loaded above, so `followsPath` is put off before the camera is placed by
    // hand. `singleRoom` is set in every round, so a row without a room clears it.
    await page.evaluate(singleRoom => {
      const host = window.openedPlanner
      host.session = { ...host.session, singleRoom, camera: { ...host.session.camera, followsPath: false } }
    }, room)
    // Place, frame and lens come before the wait for two animation frames. The second callback
    // runs in a later frame than the first, which leaves the planner time to draw them.
    await ask('goToViewpoint', eye, sight, 0)
    await ask('setStudioFrame', frame ?? null)
    await ask('onChangeFOV', 70)
    // The picture is ordered as it was last drawn.
    await page.evaluate('new Promise(drawn => requestAnimationFrame(() => requestAnimationFrame(drawn)))')
    await ask('generateMediaRequest', true, quality, null, 'sea', shape, false)
    if (!order) throw new Error('Nothing was ordered')
    const { plan, aspectRatio, levelId, backplate } = order
    // An order with a path is told moment by moment; one without is itself the single moment, with
    // its own view and lens.
    const moments = 'path' in order ? order.path : [order]
    const rooms = (plan as Doc).levels.flatMap(level => level.rooms.map(({ id }) => id))
    record.push(
      [
        `${order.quality} of ${levelId} by the ${backplate}`,
        `shape ${aspectRatio}${frame ? ` from a frame of ${frame}` : ''}`,
        `rooms ${rooms.join(' ')}`,
        ...moments.map(({ view, fov }) => `${inWords(view)} with lens ${Math.round(fov)}`),
      ].join('; '),
    )
  }
  // Leaves an upright frame and another lens behind, so that `lensOfWalk` can tell whether a walk
  // is rid of them.
  await ask('setStudioFrame', 9 / 16)
  await ask('onChangeFOV', 47)
  await ask('studioStopSession')
  // The arguments are awaited from left to right, so the walk is looked at before `pictures`
  // begins anew and changes the view.
  record.push(`a walk after the studio: lens ${await lensOfWalk()}`, ...(await pictures()))
  await expect.soft(readable(`${record.join('\n')}\n`)).toMatchFileSnapshot('studio.txt')
  await expect.soft(await drawn()).toMatchFileSnapshot('drawing.txt')
  await expect.soft(await views()).toMatchFileSnapshot('views.txt')
})
