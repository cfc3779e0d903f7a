/*
 * Checks when the baking of light asks its worker, what it asks, and what becomes of the answers.
 * baking() sets a HomeBaking on a small house whose `lights` are keyed by whether the view is
 * inside. The tests drive it through rest(), advance() and paced(), read the questions from
 * `posted`, and answer through the handlers of `hired`. One test hands the questions to the real
 * worker module, and the last one checks Lightmap alone. `posted` is shared, so it is emptied
 * before each test.
 */
import { BoxGeometry, PerspectiveCamera } from 'three'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'

import { HomeBaking } from './HomeBaking'
import { Lightmap, lightAt } from './Lightmap'
import type { Parts } from './parts'
import { catalog, covering, opening, put } from '../fixtures/products'
import { Piece } from '../furniture/Piece'
import { bringModel } from '../furniture/kinds/uploaded'
import { bringPicture } from '../furniture/textures/brought'
import type { Answer } from '../lightmaps/lightmapWorker'
import { plan } from '../plan/fixtures'
import { bare } from '../plan/rooms'
import type { Level, Ref } from '../plan/types'
import { lightingOf } from '../rays/lighting'

/**
 * The sofa has two numbers for each of 24 corners, as many as a box of one segment has: that box
 * fits, a finer one doesn't. The means 20 and 40 differ so that the last test can tell which of
 * them was used.
 */
const layout = {
  width: 8,
  height: 8,
  things: new Map([['sofa', { parts: [new Float32Array(24 * 2).fill(-0.3)], mean: 20 }]]),
  anything: 40,
}

const posted: { kind: string }[] = []
const terminate = vi.fn()
/**
 * Keeps each question and answers none by itself. A test plays the worker by calling onmessage or
 * onerror, which HomeBaking sets when it hires one.
 */
class Worker {
  onerror?: (event: { message: string }) => void
  onmessage?: (event: { data: Answer }) => void
  postMessage = (question: { kind: string }) => void posted.push(question)
  terminate = terminate
  constructor() {
    hired = this
  }
}
let hired: Worker | undefined

// The globals have to be there before baking() runs: a HomeBaking reads the number of processors
// while it is constructed, and document.baseURI when it hires its worker.
beforeEach(() => {
  vi.useFakeTimers()
  vi.stubGlobal('Worker', Worker)
  vi.stubGlobal('document', { baseURI: 'http://localhost/' })
  vi.stubGlobal('navigator', { hardwareConcurrency: 8 })
  posted.length = 0
})
afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllGlobals()
})

function baking() {
  const lights = new Map<boolean, Lightmap>()
  const house = {
    level: plan({ a: [0, 0], b: [4000, 0] }, ['a-b']),
    lights,
    forgetLight: () => lights.clear(),
    prepare: vi.fn(),
  }
  // The scene is lent at once, so a comparison of frame times is over when rest() returns.
  const frames = { changed: vi.fn(), relit: vi.fn(), lend: (work: () => unknown) => work() }
  const eye = { isInside: true, camera: new PerspectiveCamera(), size: { width: 390, height: 844 } }
  const stage = { resize: vi.fn(), draw: vi.fn(), renderer: { getContext: () => ({ readPixels: vi.fn() }) } }
  const parts = { host: { catalog }, house, eye, frames, stage } as unknown as Parts
  return { house, frames, eye, stage, baking: new HomeBaking(parts) }
}

it('leaves the plain light where a device is too slow', () => {
  const slow = baking()
  slow.baking.rest(true)
  expect(posted.map(({ kind }) => kind)).toEqual(['home'])
  expect(slow.baking.awaitsLight).toBe(true)
  // This is the light from above, while the view is inside. It doesn't end the wait, which runs
  // out after 15 of the 60 seconds, and giving up drops it too.
  slow.house.lights.set(false, new Lightmap(layout))
  vi.advanceTimersByTime(60_000)
  expect(terminate).toHaveBeenCalled()
  expect(slow.house.lights.size).toBe(0)
  // The view would stay coarse for as long as it waits.
  expect(slow.baking.awaitsLight).toBe(false)
  slow.baking.rest(true)
  expect(posted).toHaveLength(1)

  // Two processors are fewer than the least of 4, so this one has given up before its first rest.
  vi.stubGlobal('navigator', { hardwareConcurrency: 2 })
  baking().baking.rest(true)
  expect(posted).toHaveLength(1)
})

it('leaves the plain light where a device is short of memory, and does not try again', () => {
  vi.spyOn(console, 'warn').mockImplementation(() => undefined)
  // Rests, runs the shortage, then moves and rests again. `asks` counts what is posted after the
  // shortage; even a pause would show, because a HomeBaking that has given up posts nothing.
  const after = (deviceMemory: number, shortage?: (own: HomeBaking) => void) => {
    vi.stubGlobal('navigator', { hardwareConcurrency: 8, deviceMemory })
    const { baking: own, house } = baking()
    own.rest(true)
    if (shortage) house.lights.set(true, new Lightmap(layout))
    shortage?.(own)
    posted.length = 0
    own.rest(false)
    own.rest(true)
    return { isLit: house.lights.has(true), asks: posted.length > 0 }
  }
  const plain = { isLit: false, asks: false }
  expect(after(8)).toEqual({ isLit: false, asks: true })
  expect(after(2)).toEqual(plain)
  // An iPhone warns; elsewhere the worker finds no more room.
  expect(after(8, own => own.giveUp())).toEqual(plain)
  // `hired` is read only when this runs, after the first rest, so it is the worker of this very
  // home.
  expect(after(8, () => hired?.onerror?.({ message: 'Array buffer allocation failed' }))).toEqual(plain)
})

it('leaves the plain light where frames in baked light take longer, even if the view has not moved before', () => {
  /** What the view draws in a moment takes so long (ms), now and then longer: something else keeps the device busy. */
  const staysAfter = (frames: number[], { plain, kept }: Record<'plain' | 'kept', number>, noise = [0]) => {
    const { baking: own, house, stage } = baking()
    let isLit = false
    let drawn = 0
    // timeFrame() prepares the scene before it draws, so the kind of light noted here decides how
    // far the next draw moves the fake clock.
    house.prepare.mockImplementation((_eye, _height, _quality, { isLit: isShown }) => (isLit = isShown))
    stage.draw.mockImplementation(() => vi.advanceTimersByTime((isLit ? kept : plain) + noise[drawn++ % noise.length]))
    own.rest(true)
    house.lights.set(true, new Lightmap(layout))
    own.rest(false)
    // Frames are noted only while this view has its light, hence after it is set. Thirty frames go
    // round the list: ten entries with one of 90 make 27 short frames and 3 long ones.
    for (let i = 0; i < 30; i++) own.paced(frames[i % frames.length], 1)
    expect(house.lights.has(true)).toBe(true)
    own.rest(true)
    // Only the comparison draws here, so `drawn` tells whether there was one.
    return { stays: house.lights.has(true), isTried: drawn > 0 }
  }
  const [lost, tried, untried] = [
    { stays: false, isTried: true },
    { stays: true, isTried: true },
    { stays: true, isTried: false },
  ]
  expect(staysAfter([60], { plain: 40, kept: 60 })).toEqual(lost)
  expect(staysAfter([33, 17], { plain: 15, kept: 24 })).toEqual(lost)
  expect(staysAfter([60], { plain: 60, kept: 55 })).toEqual(tried)
  // Both kinds of light take 50 ms. The noise goes round its 7 values from draw to draw, and such
  // single delays must not count against baked light.
  expect(staysAfter([60], { plain: 50, kept: 50 }, [0, 30, 0, 0, 5, 40, 12])).toEqual(tried)
  // The screen asks for no more.
  expect(staysAfter([17, 17, 17, 17, 17, 17, 17, 17, 17, 90], { plain: 10, kept: 15 })).toEqual(untried)
})

it('keeps the light of a level while another one is looked at, and never shows it there', async () => {
  vi.useRealTimers()
  const heard: Answer[] = []
  vi.stubGlobal('self', { postMessage: (answer: Answer) => void heard.push(answer) })
  // Has to come after `self` is stubbed: answers go out through its postMessage, and work() looks
  // for the handler on it.
  await import('../lightmaps/lightmapWorker')
  const { baking: own, house } = baking()
  const corners = { a: [0, 0], b: [900, 0], c: [900, 900], d: [0, 900] } satisfies Parameters<typeof plan>[0]
  const ground = { ...plan(corners, ['a-b', 'b-c', 'c-d', 'd-a']), id: 'ground' }
  const attic = { ...plan(corners, ['a-b']), id: 'attic' }
  // Changes the floor while the view moves and drops the light, so whatever `lights` holds
  // afterwards came from an answer.
  const goTo = (level: Level) => {
    own.rest(false)
    house.forgetLight()
    house.level = level
  }
  // Takes the questions out of `posted`, so each reaches the worker once. hear() leaves `heard` as
  // it is, so the same answers can be played again on another level.
  const work = () => posted.splice(0).forEach(data => self.onmessage?.({ data } as MessageEvent))
  const lights = () => heard.flatMap(answer => (answer.kind === 'light' ? [answer] : []))
  const hear = () => heard.forEach(data => hired?.onmessage?.({ data }))

  // Time flies, so that the worker listens in between whether the view moves.
  let clock = 0
  vi.stubGlobal('performance', { now: () => (clock += 10) })
  const lightAs = (light: Level['light']) => {
    goTo({ ...ground, light })
    own.rest(true)
  }
  const shown = () => lights().map(({ glow }) => glow)
  const [day, haze, night] = [{ polarAngle: 0.5 }, { polarAngle: 0.5, mood: 'nordic' }, { polarAngle: Math.PI }].map(
    light => ({ azimuth: 0, ...light }) as Level['light'],
  )
  const glowAt = (light: Level['light']) => lightingOf(light, [], false).lampStrength

  // Both questions are posted before the worker gets either, and both answers must carry the glow
  // of the later one.
  lightAs(day)
  lightAs(night)
  work()
  await expect.poll(shown, { message: 'a first light, and a fine one' }).toHaveLength(2)
  expect(shown(), 'the light as it is now').toEqual([glowAt(night), glowAt(night)])
  hear()
  expect(house.lights.has(true)).toBe(true)
  heard.length = 0
  lightAs({ ...day, azimuth: 2 })
  lightAs({ ...haze, azimuth: 2 })
  work()
  await expect.poll(shown, { message: 'the light of a new hour, at once and when the sun is there' }).toHaveLength(3)
  expect(shown(), 'the light as it is now').toEqual([glowAt(day), glowAt(haze), glowAt(haze)])

  goTo(attic)
  goTo(ground)
  own.rest(true)
  heard.length = 0
  // No await stands between work() and hear(), so the worker has to answer within the call, from
  // the light it kept.
  work()
  hear()
  expect(house.lights.has(true)).toBe(true)

  goTo(attic)
  // These answers still name the ground floor, so they are dropped, both while the view moves and
  // after it has come to rest.
  hear()
  own.rest(true)
  hear()
  expect(house.lights.has(true)).toBe(false)
  heard.length = 0
  work()
  expect(shown(), 'the light of a level that has none yet').toEqual([])
  await expect.poll(shown).toHaveLength(2)
})

it('asks at once when a lamp is switched, and for a moved thing when the view rests', () => {
  const { baking: own, house } = baking()
  const lamp = put('floorLamp', 0, 0, 0)
  house.level = plan({}, [], { items: [lamp] })
  house.lights.set(true, new Lightmap(layout))
  own.rest(true)
  own.rest(false)
  const asked = () => posted.filter(({ kind }) => kind === 'home').length
  // The copy keeps walls, rooms and openings the same objects, which advance() needs to recognise
  // a home where only lamps were switched. The new angle is more than that, so nothing is asked
  // until the view rests.
  house.level = { ...house.level, items: [{ ...lamp, angle: 1 }] }
  own.advance(0.1, 0)
  expect(asked()).toBe(1)
  own.rest(true)
  expect(asked()).toBe(2)
  house.level = { ...house.level, items: [{ ...house.level.items[0], lightOn: true }] }
  own.advance(0.1, 0)
  expect(asked()).toBe(3)
})

it('asks with the shapes of all that the home is made of, and once more when some were still missing', () => {
  const { baking: own, house } = baking()
  const ref = (dbId: string): Ref => ({ dbId, type: 'productMaterial' })
  const covered = (dbId: string) => ({ ...bare, material: ref(dbId) })
  const [lamp, door] = [put('floorLamp', 0, 0, 0), opening('door', 'a-b', 2000, 800, 2000, 0)]
  house.level = plan({ a: [0, 0], b: [4000, 0] }, [['a-b', { sides: [covered('wall'), covered('other side')] }]], {
    items: [{ ...lamp, product: ref('lamp'), values: { shade: ref('linen') } }],
    openings: [{ ...door, product: ref('door'), values: { metal: ref('brass') } }],
    rooms: [{ id: 'room', name: '', type: 15, inside: [0, 0], floor: covered('floor'), ceiling: covered('ceiling') }],
  })
  // With a light in place, a second rest on the same level asks only for the camera if all shapes
  // were found. A second question with shapes therefore shows that some were missing.
  house.lights.set(true, new Lightmap(layout))
  const asked = () =>
    posted.flatMap(question => ('shapes' in question ? [question.shapes as Map<string, unknown>] : []))
  own.rest(true)
  const parts = ['brass', 'ceiling', 'door', 'floor', 'lamp', 'linen', 'other side', 'wall']
  expect([...asked()[0].keys()].sort()).toEqual(parts)
  own.rest(false)
  own.rest(true)
  expect(asked()).toHaveLength(2)
})

it('sends models and pictures that users brought before the home in which they are, and each only once', () => {
  const { baking: own, house } = baking()
  const { parts } = new Piece('photo', 0).block('#20a040', [1, 1, 1], [0, 0, 0]).built()
  for (const name of ['chest', 'late chest']) bringModel(name, { photo: parts, planner: parts, far: parts })
  for (const name of ['wallpaper', 'late wallpaper'])
    bringPicture(name, { size: 32, color: new Uint8ClampedArray(32 * 32 * 4) })
  // Returns in posting order what the worker is sent: the names in each map, and 'the home' for
  // the home itself. Pauses carry no map and leave no trace.
  const sentWith = (models: string[], finishes: string[]) => {
    posted.length = 0
    house.level = plan({ a: [0, 0], b: [4000, 0] }, ['a-b'], {
      items: models.map(model => put('uploaded', 0, 0, 0, { model })),
      rooms: finishes.map(id => ({ id, name: '', type: 15, inside: [0, 0], floor: covering(id), ceiling: bare })),
    })
    own.rest(false)
    own.rest(true)
    return posted.flatMap(({ kind, ...sent }) => {
      if (kind === 'home') return 'the home'
      return (Object.values(sent) as unknown[]).flatMap(own => (own instanceof Map ? [...own.keys()] : []))
    })
  }
  expect(sentWith(['chest'], ['wallpaper'])).toEqual(['chest', 'wallpaper', 'the home'])
  const later = ['late chest', 'late wallpaper', 'the home']
  expect(sentWith(['chest', 'late chest'], ['wallpaper', 'late wallpaper'])).toEqual(later)
})

it('does not dazzle a user who leaves a dark room for the view from above', () => {
  const { baking: own, house, eye } = baking()
  const above = new Lightmap(layout)
  house.lights.set(true, new Lightmap(layout)).set(false, above)
  own.rest(true)
  hired?.onmessage?.({ data: { kind: 'exposure', exposure: 9 } })
  own.rest(false)
  eye.isInside = false
  // The last question was asked from inside, so advance() leaves the light from above alone.
  own.advance(0.05, 0)
  // Asking from above takes over that light's own exposure, 1. Were it still 9, the step of 0.05 s
  // below would raise the light to 9 ** (0.05 / 0.35), about 1.37.
  own.rest(true)
  own.rest(false)
  own.advance(0.05, 50)
  expect(above.exposure).toBe(1)
})

it('lights a changed thing with the mean of its light, and a new thing with the mean of the home', () => {
  const map = new Lightmap(layout)
  const placesOf = (id: string, segments: number) => {
    const shared = new BoxGeometry(1, 1, 1, segments)
    const own = map.fitted(shared, id, 0)
    expect(shared.hasAttribute(lightAt)).toBe(false)
    return [...own.getAttribute(lightAt).array].slice(0, 2)
  }
  const close = (places: number[], expected: number[]) =>
    places.forEach((place, i) => expect(place).toBeCloseTo(expected[i], 5))
  close(placesOf('sofa', 1), [-0.3, -0.3])
  // Two segments make 32 corners instead of 24, so the old places don't fit: -2 comes first, then
  // the sofa's mean, 20. The lamp isn't in the layout at all and gets the 40 of the home.
  close(placesOf('sofa', 2), [-2, 20])
  close(placesOf('lamp', 1), [-2, 40])
})
