import { expect, type Frame, type Page } from '@playwright/test'

import { press, pressAt, uncovered } from '../hand'

/** One of Emma's projects: a house with a basement and two floors. */
export const HOUSE = 500002

/** Opens a project in 3D and waits until its plan can be used. */
export async function openPlan(page: Page, project = HOUSE): Promise<void> {
  await page.goto(`/en/project/${project}/3d`)
  await loaded(page)
}

export async function loaded(page: Page): Promise<void> {
  await expect(page.getByTestId('switch2DBT')).toBeVisible()
  await expect(page.getByTestId('plannerLoader')).toHaveCount(0)
}

/**
 * Adds a new room with the suggested values. Each step has a button of the same name, so it is looked for on its own
 * page.
 */
export async function takeSuggestedRoom(page: Page): Promise<void> {
  for (const step of [1, 2, 3]) await press(page.getByTestId(`createRoomStep${step}Screen`).getByTestId('nextBT'))
}

/** Makes a change that is easy to see: adds a floor to the house. */
export async function addFloor(page: Page): Promise<void> {
  await press(page.getByTestId('levelBT'))
  await press(page.getByTestId('addFloorBT'))
  await expect(page.getByTestId('addFloorBT')).toHaveCount(0)
  await expect(page.getByTestId('saveBT')).toBeEnabled()
}

export async function save(page: Page): Promise<void> {
  await press(page.getByTestId('saveBT'))
  await saved(page)
}
/** Waits until the plan is saved. The button is also disabled while saving, so this checks that it isn't busy. */
export const saved = (page: Page) =>
  expect(page.getByTestId('saveBT').and(page.locator('[aria-busy=false]'))).toBeDisabled()

/** The names of the levels, from the highest to the lowest. */
export async function levels(page: Page): Promise<string[]> {
  await press(page.getByTestId('levelBT'))
  const rows = page.getByTestId(/^floor\d+Item$/)
  await expect(rows.first()).toBeVisible()
  const names = await rows.allTextContents()
  await pressAt(page, { x: 20, y: 600 })
  await expect(rows).toHaveCount(0)
  return names.map(name => name.replace(' ✓', ''))
}

/** The page inside the app that draws the plan. */
export function planPage(page: Page): Frame {
  const frame = page.frames().find(shown => shown.url().includes('/device/'))
  if (!frame) throw new Error('The planner shows no page')
  return frame
}

/** Makes the planner's page refuse these commands, each with its reason, in place of those refused so far. */
export const refuse = (page: Page, reasons: Record<string, string>): Promise<unknown> =>
  planPage(page).evaluate(
    faults => Object.assign(window, { plannerFaults: faults }),
    Object.fromEntries(Object.entries(reasons).map(([command, reason]) => [command, { refuse: reason }])),
  )

type Entry = { way: string; name: string; data?: unknown }
/**
 * The data of all messages with this name between the app and the planner's page, including those that are just being
 * sent.
 */
export const said = (page: Page, name: string): Promise<unknown[]> =>
  planPage(page).evaluate(async wanted => {
    await new Promise(resolve => setTimeout(resolve))
    return (window as unknown as { plannerLog: Entry[] }).plannerLog
      .filter(({ name }) => name === wanted)
      .map(({ data }) => data ?? null)
  }, name)

export interface ThingInSight {
  type: string
  name: string
  x: number
  y: number
}
/** The things on the plan that can be touched, and where, once the view stands still. */
export const thingsInSight = (page: Page): Promise<ThingInSight[]> => planPage(page).evaluate('thingsInSight()')

export const alert = (page: Page) => page.getByRole('alertdialog')
export const choose = (page: Page, text: string) => press(alert(page).getByRole('button', { name: text, exact: true }))

/** Waits for a thing on the plan and returns where it can be touched: of several, one that no toolbar covers. */
export async function find(page: Page, isWanted: (thing: ThingInSight) => boolean): Promise<ThingInSight> {
  let found: ThingInSight[] = []
  const look = async () => (found = (await thingsInSight(page)).filter(isWanted)).length
  await expect.poll(look, 'what is looked for on the plan').toBeGreaterThan(0)
  const free = await page.evaluate(
    points => points.findIndex(({ x, y }) => document.elementFromPoint(x, y)?.tagName === 'IFRAME'),
    found.map(({ x, y }) => ({ x, y })),
  )
  return found[Math.max(0, free)]
}

export async function tap(page: Page, point: { x: number; y: number }): Promise<void> {
  await uncovered(page, point)
  await page.touchscreen.tap(point.x, point.y)
}

/** Touches a thing on the plan, by the name of its product or the end of it: "sofa". Walls are called "wall". */
export const touch = async (page: Page, name: string): Promise<void> =>
  tap(page, await find(page, thing => thing.name === name || thing.name.endsWith(` ${name}`)))

/** Cuts off the device's network until `findConnection`. */
export async function loseConnection(page: Page): Promise<void> {
  await page.context().setOffline(true)
  await expect(page.getByText('Internet connection lost')).toBeVisible()
}
export async function findConnection(page: Page): Promise<void> {
  await page.context().setOffline(false)
  await expect(page.getByText('Internet connection lost')).toHaveCount(0)
}
