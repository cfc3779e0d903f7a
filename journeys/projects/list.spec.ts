/*
 * Checks the list of projects: how it loads page by page, and what deletions, failures, swipes and
 * a change of user do to it. The tests set the number of projects or a fault on `services` first,
 * as the list is asked for as soon as it opens. They then compare the cards on the screen with the
 * requests the server received. Cards are numbered from 0 by their place, so the highest number
 * shows whether one got lost between two pages.
 */
import type { Locator, Page } from '@playwright/test'

import { drag, hold, mouseOf, press, settled } from '../hand'
import { answerTo } from '../services'
import { expect, signIn, signOut, test } from '../signedIn'

const emma = 'emma@rovelle.test'
const cards = (page: Page) => page.getByTestId(/^project\d+BT$/)
/** The card of a project in the list; the feed below the tabs shows pictures of projects with the same names. */
const card = (page: Page, name: string) => cards(page).and(page.getByLabel(name, { exact: true }))
/**
 * The label and the count stand in one text without a space, and must match as a whole: 1 is not
 * taken for 14.
 */
const badge = (page: Page, count: number) =>
  expect(page.getByTestId('userProjectsListTab')).toHaveText(`My projects${count}`)

/**
 * Loads the app from scratch, so a second call in a test also shows what the server has kept.
 */
async function openProjects(page: Page) {
  await page.goto('/')
  await press(page.getByTestId('tabProject'))
}
/** Scrolls the list until something is there: down, and up again for cards that loaded after they were passed. */
async function scrollTo(page: Page, wanted: Locator) {
  // Fifteen turns of the wheel go down and the next fifteen up, 400 pixels each, until the element
  // exists.
  let moves = 0
  await expect(async () => {
    if ((await wanted.count()) === 0) {
      await page.mouse.move(195, 500)
      await page.mouse.wheel(0, moves++ % 30 < 15 ? 400 : -400)
    }
    // The short limit hands over to the next turn of the wheel. With the usual limit for
    // expectations, a single miss would hold up the scrolling for long.
    await expect(wanted).toBeVisible({ timeout: 400 })
  }).toPass()
}

test('somebody pages through their projects and deletes one', async ({ page, services }) => {
  await services.state({ user: emma, projects: 14 })
  await openProjects(page)
  await badge(page, 14)
  await expect(cards(page)).toHaveCount(6)
  await scrollTo(page, page.getByTestId('project13BT'))
  const pages = (await services.requests('/service/my-projects')).map(
    ({ query }) => `page ${query.page} of ${query.limit}`,
  )
  // Fourteen projects make pages of 6, 6 and 2. The exact list also rules out a page asked for
  // twice and a fourth, empty one.
  expect(pages).toEqual(['page 1 of 6', 'page 2 of 6', 'page 3 of 6'])

  const last = page.getByTestId('project13BT')
  const name = (await last.getAttribute('aria-label')) ?? ''
  // A long press on a card starts the editing of the list, which brings the delete buttons.
  await hold(last, page.getByTestId('projectDelete13BT'))
  await press(page.getByTestId('projectDelete13BT'))
  await expect(page.getByRole('alertdialog')).toContainText('Warning: Project deletion')
  // The answer is held back so that the busy button can be seen. This has to be arranged before
  // the deletion is confirmed.
  const deletion = await services.fault({ service: 'platform', method: 'DELETE', path: '/api/3/projects', held: true })
  await press(page.getByRole('button', { name: 'Ok' }))
  await expect(page.getByTestId('projectDelete13BT')).toHaveAttribute('aria-busy', 'true')
  await services.heal(deletion)
  await expect(last).toHaveCount(0)
  await badge(page, 13)
  await press(page.getByTestId('validateEditingBT'))
  await expect(page.getByTestId('projectDelete12BT')).toHaveCount(0)

  // A fresh start shows that the project is gone from the server too, not just from the screen.
  await openProjects(page)
  await badge(page, 13)
  await scrollTo(page, page.getByTestId('project12BT'))
  await expect(page.getByLabel(name, { exact: true })).toHaveCount(0)

  // A refused deletion gives the card back. One that succeeds before the next page has come leaves no hole in the list.
  await openProjects(page)
  await expect(cards(page)).toHaveCount(6)
  // The locator means whatever card is in the first place at the time. After the deletion that is
  // the next project's, so it can still tell whether the list is being edited.
  const first = page.getByTestId('projectDelete0BT')
  // Only one deletion is refused, so the second try below goes through.
  await services.fault({ service: 'platform', method: 'DELETE', path: '/api/3/projects', status: 500, times: 1 })
  await hold(page.getByTestId('project0BT'), first)
  await press(first)
  await press(page.getByRole('button', { name: 'Ok' }))
  await expect(page.getByRole('alertdialog')).toContainText('An error occurred.')
  await press(page.getByRole('button', { name: 'Ok' }))
  await expect(first, 'the button after a refused deletion').not.toHaveAttribute('aria-busy', 'true')
  await press(first)
  await press(page.getByRole('button', { name: 'Ok' }))
  await badge(page, 12)
  for (const tab of ['userSharedProjectsTab', 'userProjectsListTab']) await press(page.getByTestId(tab))
  await expect(first, 'whoever leaves the list ends its editing').toHaveCount(0)
  // Twelve cards end at number 11. After a deletion the seventh project moves into the first page,
  // so a second page counted from the old places would begin with the eighth and leave only eleven
  // cards.
  await scrollTo(page, page.getByTestId('project11BT'))
})

test('a page that fails can be asked again, and leaves no hole', async ({ page, services }) => {
  await services.state({ user: emma, projects: 14 })
  // The first request passes, the second fails, and those after it pass again.
  await services.fault({ service: 'webService', path: '/service/my-projects', status: 500, skip: 1, times: 1 })
  await openProjects(page)
  await expect(cards(page)).toHaveCount(6)
  await scrollTo(page, page.getByText('Sorry, something went wrong'))
  await press(page.getByRole('button', { name: 'Retry' }))
  await expect(page.getByTestId('project0BT')).toBeVisible()
  await scrollTo(page, page.getByTestId('project13BT'))
  const pages = (await services.requests('/service/my-projects')).map(({ query, status }) => `${query.page}: ${status}`)
  // Retry begins again with page 1 rather than repeating page 2 alone.
  expect(pages).toEqual(['1: 200', '2: 500', '1: 200', '2: 200', '3: 200'])
})

test('projects that cannot be counted are said to be missing, and come when they can', async ({ page, services }) => {
  // This fault has no limit and lasts until it is healed. Nobody presses Retry afterwards: the
  // list has to come by itself.
  await services.fault({ service: 'platform', path: '/api/3/projects/user', status: 500 })
  await openProjects(page)
  await expect(page.getByText('Sorry, something went wrong')).toBeVisible()
  await expect(page.getByRole('button', { name: 'Retry' })).toBeVisible()
  await services.heal()
  await expect(card(page, 'Riverside flat')).toBeVisible()
})

test('a project that nobody can read is missing, and the pages behind it come all the same', async ({
  page,
  services,
  shift,
}) => {
  await services.state({ user: emma, projects: 14 })
  // The sign after the number keeps page 10 and the like from matching.
  await page.route(/my-projects\?.*page=1&/, async route => {
    const response = await answerTo(route, shift)
    const {
      count,
      rows: [broken, ...rows],
    } = (await response.json()) as { count: number; rows: object[] }
    // Only the date of the first row is spoilt. The count and the other rows stay as the server
    // sent them, so the page still looks full to whatever counts it.
    await route.fulfill({ response, json: { count, rows: [{ ...broken, dateUpdate: 'yesterday' }, ...rows] } })
  })
  await openProjects(page)
  await expect(cards(page)).toHaveCount(5)
  // One of fourteen can't be shown, so the last card is number 12.
  await scrollTo(page, page.getByTestId('project12BT'))
  // Lets requests that are still to come show up before they are compared, as a repeated page
  // would be a mistake.
  await settled(page)
  expect((await services.requests('/service/my-projects')).map(({ query }) => String(query.page))).toEqual([
    '1',
    '2',
    '3',
  ])
})

test('a swipe leads to the shared projects and back, and a pull brings what is new', async ({ page, services }) => {
  await openProjects(page)
  const shared = card(page, 'Canal apartment')
  // Being visible isn't enough here, since a list that was swiped aside can still be in the page.
  await expect(card(page, 'Riverside flat')).toBeInViewport()
  // The first one is too short to count.
  for (const way of [90, 200]) await drag(page, mouseOf(page), { x: 195, y: 300 }, { y: way })
  const firstPages = async () =>
    (await services.requests('/service/my-projects')).filter(({ query }) => String(query.page) === '1')
  // The short pull of 90 pixels would make it three if it counted.
  await expect.poll(firstPages, 'the list is asked for at the start, and after the pull').toHaveLength(2)
  // The second round shows that the way back leaves the lists ready for another swipe.
  for (const _ of [1, 2]) {
    await drag(page, mouseOf(page), { x: 340, y: 400 }, { x: -280 })
    await expect(shared).toBeInViewport()
    // Nothing waits for her there: she has joined already.
    await expect(shared.locator('..')).toHaveText(/^Canal apartmentUpdated /)
    await drag(page, mouseOf(page), { x: 60, y: 400 }, { x: 280 })
    await expect(shared).not.toBeInViewport()
    await expect(card(page, 'Riverside flat')).toBeInViewport()
  }
  // Moves the list away from its top, where a pull would refresh it.
  await page.getByTestId('project5BT').first().scrollIntoViewIfNeeded()
  // The finger stays down, because the sign would vanish once it is lifted and its absence would
  // prove nothing.
  await drag(page, mouseOf(page), { x: 195, y: 300 }, { y: 200 }, { letGo: false })
  await expect(page.getByRole('progressbar'), 'the sign of a pull, which begins at the top only').toHaveCount(0)
})

test('a second user of the device sees only their own projects', async ({ page, shift }) => {
  // Holds one function for each answer that was kept back. Calling it delivers the answer.
  const onTheirWay: (() => Promise<void>)[] = []
  await page.route(/my-projects\?.*page=2&/, async route => {
    // The answer is fetched at once, while the first user is signed in, and only its delivery
    // waits.
    const response = await answerTo(route, shift)
    onTheirWay.push(() => route.fulfill({ response }))
  })
  await openProjects(page)
  await expect(card(page, 'Riverside flat')).toBeVisible()
  await page.mouse.move(195, 500)
  // Scrolls on until the second page has been asked for and its answer is held. Signing out
  // earlier would leave nothing to arrive late.
  await expect(async () => {
    await page.mouse.wheel(0, 400)
    expect(onTheirWay).toHaveLength(1)
  }).toPass()
  await press(page.getByTestId('tabProfile'))
  await signOut(page)
  await signIn(page, 'Noah Whitfield')
  await expect(card(page, 'Brooklyn loft')).toBeVisible()
  // Only now the second page of the first user arrives.
  for (const arrive of onTheirWay) await arrive()
  await settled(page)
  // Rows from the late answer would show up as further cards here, and in the count below.
  await expect(cards(page)).toHaveCount(1)
  await badge(page, 1)
})

test('a user without projects is invited to make one', async ({ page, services }) => {
  await services.state({ user: emma, projects: 0 })
  await page.goto('/en/projects/create')
  await expect(page.getByRole('dialog', { name: 'Start your project' })).toBeFocused()
  await page.keyboard.press('Escape')
  // Once the dialog is closed, the address must not open it again.
  await expect(page.getByTestId('createFromShape'), 'a link starts one new project').toHaveCount(0)
  await badge(page, 0)
  await expect(page.getByText("Let's start your first project")).toBeVisible()
  // On a phone held sideways there is little height, and the button must still be in view as a
  // whole.
  await page.setViewportSize({ width: 844, height: 390 })
  await expect(page.getByTestId('createFirstProjectBT')).toBeInViewport({ ratio: 1 })
  await page.setViewportSize({ width: 390, height: 844 })
  await press(page.getByTestId('userSharedProjectsTab'))
  await expect(card(page, 'Canal apartment')).toBeVisible()
})

test('a card opens its project; one without a plan can only go', async ({ page }) => {
  await openProjects(page)
  await press(card(page, 'House on the hill'))
  await expect(page.getByTestId('projectOpenBT')).toBeVisible()
  await page.goto('/')
  await press(page.getByTestId('tabProject'))
  const sketch = card(page, 'First sketch')
  await scrollTo(page, sketch)
  await press(sketch)
  // The question offers removal as the only way on, and its button deletes the project without the
  // list being edited.
  await expect(page.getByRole('alertdialog')).toContainText('You cannot open this project because it is empty.')
  await press(page.getByRole('button', { name: 'Remove this project' }))
  await expect(sketch).toHaveCount(0)
})

test.describe('on a tablet', () => {
  test.use({ viewport: { width: 1024, height: 768 } })

  test('twelve projects come at once, three beside each other', async ({ page, services }) => {
    await openProjects(page)
    // The last of the twelve may lie below the screen, so it only has to exist.
    await expect(page.getByTestId('project11BT')).toBeAttached()
    const inFirstRow = () =>
      cards(page).evaluateAll(all => {
        const tops = all.map(card => card.getBoundingClientRect().top)
        // Cards count as one row if their tops differ by less than two pixels, which allows for
        // fractions. Without cards the result is 0, and the poll goes on.
        return tops.filter(top => Math.abs(top - tops[0]) < 2).length
      })
    await expect.poll(inFirstRow).toBe(3)
    const [first] = await services.requests('/service/my-projects')
    // The wider screen asks for twelve at once, where the phone asks for six.
    expect(String(first.query.limit)).toBe('12')
  })
})
