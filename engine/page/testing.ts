import { type Browser, chromium, type Page } from '@playwright/test'
import type { Server } from 'node:http'
import type { AddressInfo } from 'node:net'
import { afterAll, afterEach, beforeAll, beforeEach, expect } from 'vitest'

import { chromiumPath, forTests } from '../../tools/chromiumPath'
import { servePlanner } from '../dev/server'
import type { ThingInSight } from '../dev/thingsInSight'
import type { Doc, Level, Viewpoint } from '../plan/types'

interface Message {
  event?: string
  eventName?: string
  data?: unknown
  requestID?: number
  success?: boolean
}

let browser: Browser
let server: Server
let calls = 1000
/** Each test has a window and a stored home of its own: the furnished flat, unless it serves another one. */
export let page: Page
/** Where the planner's page is. Everything that it asks for is answered there, too. */
export let address: string

beforeAll(async () => {
  // The page is the same for all: without these it is built once, not for the services of each test worker.
  for (const name of Object.keys(process.env)) if (name.startsWith('EXPO_PUBLIC_')) delete process.env[name]
  browser = await chromium.launch({ executablePath: chromiumPath(), args: forTests })
})
afterAll(() => browser?.close())

beforeEach(async () => {
  await serve()
  const context = await browser.newContext({ viewport: { width: 390, height: 844 } })
  // As a small device has: there the planner neither bakes the light of a home nor refines its picture.
  await context.addInitScript(() => Object.defineProperty(navigator, 'hardwareConcurrency', { value: 2 }))
  context.setDefaultTimeout(0)
  page = await context.newPage()
})
afterEach(async () => {
  await page.context().close()
  server.close()
})

/** Stores this home in place of the furnished flat, before the page is opened. */
export async function serve(home?: Doc) {
  server?.close()
  server = await servePlanner(0, home)
  address = `http://localhost:${(server.address() as AddressInfo).port}/`
}

/** Opens the page as the app would. Returns what it says about unsaved work that it has found. */
export async function open(start = '') {
  await page.goto(address + start)
  await heard(m => m.data === 'loadingCompleted')
  return (await messages()).find(m => m.event === 'ShouldOpenBackup')?.data
}

/** Does something in a second window of the same browser. */
export async function inSecondWindow(work: () => Promise<void>) {
  const first = page
  page = await page.context().newPage()
  await work()
  await page.close()
  page = first
}

export const messages = () => page.evaluate('messages') as Promise<Message[]>
export async function heard(test: (message: Message) => boolean, what = String(test)): Promise<Message> {
  let found: Message | undefined
  await expect.poll(async () => (found = (await messages()).findLast(test)), { message: what }).toBeTruthy()
  return found as Message
}
export const run = (script: string) => page.evaluate(`void (${script})`)
export async function ask(name: string, ...args: unknown[]): Promise<unknown> {
  const id = ++calls
  await run(`runAndWait(${[id, JSON.stringify(name), ...args.map(a => JSON.stringify(a))].join(', ')}, )`)
  const { success, data } = await heard(m => m.requestID === id && m.success !== undefined)
  if (!success) throw new Error(String(data))
  return data
}
/** Runs scripts while a save is on its way. */
export async function whileSaving(...scripts: string[]) {
  let arrive = () => {}
  const arrived = new Promise<void>(resolve => (arrive = resolve))
  await page.route('**/plan', async route => {
    if (route.request().method() === 'PUT') await arrived
    await route.continue()
  })
  const saving = ask('save')
  for (const script of scripts) await run(script)
  arrive()
  await saving
  await page.unroute('**/plan')
}

const plan = () => `${address}api/3/projects/1/plan`
export const stored = async () => (await (await fetch(plan())).json()) as { revision: number; doc: Doc }
/** Saves the home as another device would that knows its stored version. */
export async function store(levels: Doc['levels']) {
  const { revision } = await stored()
  await fetch(plan(), { method: 'PUT', body: JSON.stringify({ revision, doc: { levels } }) })
}
/** The same for its lowest level. */
export async function storeChanged(change: (level: Level) => Level) {
  const [level, ...others] = (await stored()).doc.levels
  await store([change(level), ...others])
}

/** All that the user should find again when a page with unsaved work has ended and another one opens. */
export const unfinished = () =>
  page.evaluate(() => ({ ...window.openedPlanner.session, undo: [], redo: [], selection: [] }))

export const selected = async () =>
  (await heard(m => m.event === 'selection' && (m.data as { type: string }).type !== 'onSelectionToolbarUpdate'))
    .data as { type: string; selection: Record<string, never> }
export const steps = () => heard(m => m.eventName === 'undoRedoStateChanged')
export const viewpoint = () => page.evaluate<Viewpoint>('viewpoint()')
/** Where a finger finds each thing, once the view stands still. */
export const inSight = () => page.evaluate<ThingInSight[]>('thingsInSight()')
/** Waits for a thing that can be touched. */
export async function find(isWanted: (thing: ThingInSight) => boolean): Promise<ThingInSight> {
  let found: ThingInSight | undefined
  const look = async () => (found = (await inSight()).find(isWanted))
  await expect.poll(look, { message: String(isWanted) }).toBeDefined()
  return found as ThingInSight
}
type Point = { x: number; y: number }
export const click = ({ x, y }: Point) => page.mouse.click(x, y)
export async function drag(from: Point, to: Point) {
  await page.mouse.move(from.x, from.y)
  await page.mouse.down()
  await page.mouse.move(to.x, to.y, { steps: 4 })
  await page.mouse.up()
}
/** A hand on the page. Each call says where its fingers are now. */
export async function hand() {
  const session = await page.context().newCDPSession(page)
  return (type: 'touchStart' | 'touchMove' | 'touchEnd', ...touchPoints: Point[]) =>
    session.send('Input.dispatchTouchEvent', { type, touchPoints })
}
/** A second finger zooms: what the first one has pushed goes back. */
export async function pushAndZoom(at: Point) {
  const touch = await hand()
  const [first, second] = [
    { x: at.x + 40, y: at.y + 20 },
    { x: at.x + 90, y: at.y + 90 },
  ]
  await touch('touchStart', at)
  await touch('touchMove', first)
  await touch('touchStart', first, second)
  await touch('touchEnd')
}
