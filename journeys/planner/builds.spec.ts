/*
 * Leads one plan through changing builds of the planner and a lost network. The address of the
 * planner's page tells which build runs, so it is compared between the steps. Faults add up until
 * they are healed, so the order of the steps counts.
 */
import { expect, test } from '../signedIn'
import { alert, choose, loaded, openPlan, planPage } from './plan'

test('the planner opens whenever there is a connection and a good build; a broken one never takes its place', async ({
  page,
  services,
}) => {
  await openPlan(page)
  const first = planPage(page).url()

  await services.state({ build: 'second' })
  // Holding the download keeps the loader on the screen long enough to be read; `heal` with this
  // fault lets it go on.
  const download = await services.fault({ service: 'appCdn', path: '/planner/builds/second.zip', held: true })
  await page.goto('/en/project/500002/3d')
  await expect(page.getByTestId('plannerLoader')).toContainText('Creation of drawings')
  await services.heal(download)
  await loaded(page)
  const second = planPage(page).url()
  expect(second).toContain('/second/')
  expect(second).not.toBe(first)

  await services.state({ build: 'broken' })
  await services.fault({ service: 'appCdn', path: '/planner/builds/broken.zip', body: 'no archive' })
  await page.goto('/en/project/500002/3d')
  await expect(alert(page)).toContainText('Sorry')
  await choose(page, 'Ok')
  await expect(page.getByTestId('projectOpenBT')).toBeVisible()

  await services.heal()
  for (const service of ['appCdn', 'platform'] as const) await services.fault({ service, path: '/', drop: true })
  await page.goto('/en/project/500002/3d')
  await expect(page.getByText('No Internet connection', { exact: true })).toBeVisible()
  await expect(page.getByTestId('tabInspi')).toBeVisible()

  await services.heal()
  await services.state({ build: 'second' })
  await openPlan(page)
  // Only the part before the question mark names the build.
  expect(planPage(page).url().split('?')[0]).toBe(second.split('?')[0])
})
