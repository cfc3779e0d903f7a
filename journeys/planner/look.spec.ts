import { boxOf, press } from '../hand'
import { expect, test } from '../signedIn'
import { alert, loaded, openPlan, planPage, said } from './plan'

test('a project loads, is seen from above, in space and at eye height, and closes without a question', async ({
  page,
  services,
}) => {
  // Each phase of loading waits until its text has been read.
  const held = new Map<string, number>()
  for (const [phase, service, path] of [
    ['Property evaluation', 'appCdn', '/planner/planner.json'],
    ['Creation of drawings', 'appCdn', '/planner/builds'],
    ['Wall construction', 'platform', '/api/3/projects/500002/plan'],
  ] as const)
    held.set(phase, await services.fault({ service, path, held: true }))
  const phases: string[] = []
  await page.exposeFunction('phase', (text: string) => {
    if (phases.at(-1) !== text) phases.push(text)
  })
  await page.addInitScript(() =>
    new MutationObserver(() => {
      const title = document.querySelector('[data-testid=plannerLoader] [dir=auto]')?.textContent
      if (title) void (window as unknown as { phase(text: string): void }).phase(title)
    }).observe(document, { subtree: true, childList: true, characterData: true }),
  )
  await page.goto('/')
  await press(page.getByTestId('tabProject'))
  await press(page.getByTestId('project1BT'))
  const open = page.getByTestId('projectOpenBT')
  await press(page.getByTestId('lvl-2-Tab'))
  // The connection is lost once the planner has begun: nothing can start, and the only button leads out.
  const connection = /\/ping\//
  await page.route(
    /\/planner\.json/,
    async route => {
      await page.route(connection, test => test.abort())
      await route.abort()
    },
    { times: 1 },
  )
  // Opening a plan first tests the connection.
  const ping = await services.fault({ service: 'platform', path: '/ping/', held: true })
  await press(open)
  await expect(open).toHaveAttribute('aria-busy', 'true')
  await services.heal(ping)
  await press(page.getByRole('button', { name: 'Close', exact: true }).filter({ hasText: 'Close' }))
  await expect(open, 'the page from which the planner was to open').toBeVisible()
  await page.unroute(connection)
  await press(open)
  for (const [phase, request] of held) {
    await expect(page.getByTestId('plannerLoader')).toContainText(phase)
    await services.heal(request)
  }
  await loaded(page)
  expect(phases).toEqual(['Property evaluation', 'Creation of drawings', 'Lay foundations', 'Wall construction'])

  const [signIn] = await said(page, 'authenticate')
  expect(signIn).toEqual([{ distributionID: 'eAGzRj', token: '…' }, 'http://localhost:4600/', 'en-GB'])
  expect(await said(page, '1'), 'the level that the page showed opens').toEqual([
    expect.objectContaining({ projectID: 500002, levelIdx: 2, editionMode: true, readonly: false }),
  ])
  for (const [button, mode, key] of [
    ['switch3DBT', 1, 'ArrowUp'],
    ['switchFPBT', 2, 'ArrowLeft'],
    ['switch2DBT', 0],
  ] as const) {
    await press(page.getByTestId(button))
    await expect(page.getByTestId(button)).toHaveAttribute('aria-pressed', 'true')
    expect((await said(page, 'changeViewMode')).at(-1)).toEqual({ viewMode: mode })
    await expect(planPage(page).locator('canvas').first()).toBeVisible()
    if (!key) continue
    // Keys walk at once: nobody has to press the picture first.
    const view = () =>
      planPage(page).evaluate(async () => {
        for (let frames = 0; frames < 2; frames++) await new Promise(requestAnimationFrame)
        return JSON.stringify((window as unknown as { viewpoint(): unknown }).viewpoint())
      })
    let before = ''
    const stands = () =>
      expect.poll(async () => before === (before = await view()), 'whether the view stands still').toBe(true)
    await stands()
    await page.keyboard.down(key)
    await expect.poll(view).not.toBe(before)
    // The page doesn't hear of a key that is let go over a menu of the app.
    if (mode === 2) await press(page.getByTestId('levelBT'))
    await page.keyboard.up(key)
    await stands()
    if (mode === 2) await page.goBack()
  }
  // Whoever looks closely at the ground beside the house has lost it from sight.
  await page.mouse.move(195, 720)
  await page.mouse.wheel(0, -2500)
  const reframe = page.getByRole('button', { name: 'Reframe' })
  await press(reframe)
  await expect(reframe).toHaveCount(0)
  expect(await said(page, 'plannerReframe'), 'whether the plan comes back into view').toEqual([[true]])
  await press(page.getByTestId('closeBT'))
  await expect(page.getByRole('heading', { name: 'House on the hill' })).toBeInViewport()
  await expect(page.getByTestId('closeBT')).toHaveCount(0)
  await expect(alert(page)).toHaveCount(0)
})

test.describe('on somebody else’s project', () => {
  test.use({ person: 'Noah Whitfield' })
  test('a visitor looks and can’t change anything', async ({ page }) => {
    await openPlan(page)
    // The feed under the planner also names people, so this takes the last name.
    await expect(page.getByText('Emma Hartley').last()).toBeVisible()
    await expect(page.getByTestId('saveBT')).toHaveCount(0)
    await expect(page.getByTestId('undoBT')).toHaveCount(0)
    await press(page.getByTestId('levelBT'))
    // The menu shows the floors as the house has them, the highest at the top.
    const [upper, lower] = await Promise.all([2, 1].map(floor => boxOf(page.getByTestId(`floor${floor}Item`))))
    expect(upper.y).toBeLessThan(lower.y)
    await press(page.getByTestId('floor2Item'))
    await expect(page.getByText('1st', { exact: true })).toBeVisible()
    await press(page.getByTestId('levelBT'))
    await expect(page.getByTestId('floor2Item')).toBeVisible()
    await expect(page.getByTestId('addFloorBT')).toHaveCount(0)
    // Back closes an open menu first.
    await page.goBack()
    await expect(page.getByTestId('floor2Item')).toHaveCount(0)
    await expect(page.getByTestId('levelBT')).toBeVisible()

    await press(page.getByTestId('settingsBT'))
    await expect(page.getByTestId('levelHeightInput'), 'the height of somebody else’s level').toBeDisabled()
    await expect(page.getByTestId('lightsToggle'), 'a switch for somebody else’s lamps').toHaveCount(0)

    // The web site's link for visitors names a level and opens the studio.
    await page.goto('/en/project/500002/visit/0')
    await expect(page.getByTestId('aerianMode')).toBeVisible()
    expect(await said(page, '1')).toEqual([expect.objectContaining({ levelIdx: '0', readonly: true })])
    await press(page.getByTestId('aerianMode'))
    await expect(page.getByTestId('videoMode')).toBeVisible()
    await page.goBack()
    await expect(page.getByTestId('videoMode')).toHaveCount(0)
    await press(page.getByTestId('quitBt'))
    await expect(page.getByTestId('studioFrame')).toHaveCount(0)
  })
})
