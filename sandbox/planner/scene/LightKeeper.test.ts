/*
 * Checks when the light keeper asks its worker for light, when it falls back to the plain light,
 * and how a lightmap gives things their places. A stubbed Worker records questions in `posted` and
 * computes nothing; a test plays the answers itself through `hired`, the worker created last.
 * Timers are fake, and globals are stubbed before each test and restored after it, so a test can
 * pose as a weak device.
 */
import { BoxGeometry, PerspectiveCamera } from 'three'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'

import { LightKeeper } from './LightKeeper'
import { Lightmap, lightAt } from './Lightmap'
import type { Parts } from './parts'
import type { Answer } from '../../light/pageWorker'
import { catalog, put } from '../fixtures/products'
import { plan } from '../model/fixtures'

/**
 * The sofa has one part with two numbers for each of 24 vertices, which is the vertex count of a
 * plain box.
 */
const layout = {
  width: 8,
  height: 8,
  things: new Map([['sofa', { parts: [new Float32Array(24 * 2).fill(-0.3)], mean: 20 }]]),
  anything: 40,
}

const posted: { kind: string }[] = []
const terminate = vi.fn()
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

function keeper() {
  const lights = new Map<boolean, Lightmap>()
  // forgetLight really empties the map, so the tests can read from `lights` whether the light was
  // dropped.
  const house = { level: plan({}, []), lights, forgetLight: () => lights.clear() }
  const frames = { changed: vi.fn(), relit: vi.fn() }
  const eye = { isInside: true, camera: new PerspectiveCamera() }
  const parts = { host: { catalog }, house, eye, frames } as unknown as Parts
  return { house, frames, eye, keeper: new LightKeeper(parts) }
}

it('leaves the plain light where a device is too slow', () => {
  const slow = keeper()
  slow.keeper.rest(true)
  expect(posted.map(({ kind }) => kind)).toEqual(['home'])
  // Put in by hand, so that the timeout has something to remove.
  slow.house.lights.set(false, new Lightmap(layout))
  vi.advanceTimersByTime(60_000)
  expect(terminate).toHaveBeenCalled()
  expect(slow.house.lights.size).toBe(0)
  slow.keeper.rest(true)
  // Still the one question from before: after the timeout a new rest asks nothing.
  expect(posted).toHaveLength(1)

  vi.stubGlobal('navigator', { hardwareConcurrency: 2 })
  keeper().keeper.rest(true)
  expect(posted).toHaveLength(1)
})

it('leaves the plain light where a device is short of memory, and does not try again', () => {
  vi.spyOn(console, 'warn').mockImplementation(() => undefined)
  const after = (deviceMemory: number, shortage?: (own: LightKeeper) => void) => {
    vi.stubGlobal('navigator', { hardwareConcurrency: 8, deviceMemory })
    const { keeper: own, house } = keeper()
    own.rest(true)
    if (shortage) house.lights.set(true, new Lightmap(layout))
    shortage?.(own)
    // Forgets the first question, so that `asks` tells only whether a later rest tries again.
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
  expect(after(8, () => hired?.onerror?.({ message: 'Array buffer allocation failed' }))).toEqual(plain)
})

it('leaves the plain light where frames come slower with the kept one, and are felt', () => {
  const staysAfter = (plain: number, kept: number) => {
    const { keeper: own, house } = keeper()
    // Thirty frames of equal length give the keeper a steady pace to compare.
    const turn = (ms: number) => Array.from({ length: 30 }, () => own.paced(ms, 1))
    turn(plain)
    house.lights.set(true, new Lightmap(layout))
    turn(kept)
    return house.lights.has(true)
  }
  // From 40 to 60 milliseconds is slower and felt, so the light goes. From 60 to 40 is faster, and
  // from 17 to 25 is slower but still quick, so both keep it.
  expect([staysAfter(40, 60), staysAfter(60, 40), staysAfter(17, 25)]).toEqual([false, true, true])
})

it('asks at once when a lamp is switched, and for a moved thing when the view rests', () => {
  const { keeper: own, house } = keeper()
  const lamp = put('floorLamp', 0, 0, 0)
  house.level = plan({}, [], { items: [lamp] })
  house.lights.set(true, new Lightmap(layout))
  own.rest(true)
  own.rest(false)
  const asked = () => posted.filter(({ kind }) => kind === 'home').length
  // Only the angle changes, so the count stays at 1 while the view moves and reaches 2 at rest.
  // The switched lamp below raises it to 3 without a rest.
  house.level = { ...house.level, items: [{ ...lamp, angle: 1 }] }
  own.advance(0.1, 0)
  expect(asked()).toBe(1)
  own.rest(true)
  expect(asked()).toBe(2)
  house.level = { ...house.level, items: [{ ...house.level.items[0], lightOn: true }] }
  own.advance(0.1, 0)
  expect(asked()).toBe(3)
})

it('does not dazzle who leaves a dark room for the view from above', () => {
  const { keeper: own, house, eye } = keeper()
  const above = new Lightmap(layout)
  house.lights.set(true, new Lightmap(layout)).set(false, above)
  own.rest(true)
  // A strong exposure for the dark room, which must not reach the map for the view from above.
  hired?.onmessage?.({ data: { kind: 'exposure', exposure: 9 } })
  own.rest(false)
  eye.isInside = false
  own.advance(0.05, 0)
  own.rest(true)
  own.rest(false)
  own.advance(0.05, 50)
  expect(above.exposure).toBe(1)
})

it('gives a thing its own light as long as it has its form, then its mean, and a new one that of the home', () => {
  const map = new Lightmap(layout)
  const placesOf = (id: string, segments: number) => {
    // One segment gives 24 vertices, as stored for the sofa; two give 32, which no longer fit, so
    // the sofa's mean of 20 is expected. The unknown lamp gets the 40 of the whole layout.
    const shared = new BoxGeometry(1, 1, 1, segments)
    const own = map.fitted(shared, id, 0)
    // The shared geometry must stay untouched, since other things may use it with light of their
    // own.
    expect(shared.hasAttribute(lightAt)).toBe(false)
    return [...own.getAttribute(lightAt).array].slice(0, 2)
  }
  const close = (places: number[], expected: number[]) =>
    places.forEach((place, i) => expect(place).toBeCloseTo(expected[i], 5))
  close(placesOf('sofa', 1), [-0.3, -0.3])
  close(placesOf('sofa', 2), [-2, 20])
  close(placesOf('lamp', 1), [-2, 40])
})
