import type { Locator, Page } from '@playwright/test'

import { leave } from './device'
import { press } from './hand'
import { HOUSE } from './planner/plan'
import type { Fault } from './services'
import { expect, kept, test } from './signedIn'

interface Way {
  /** Where a service never answers. */
  hung?: Fault
  /** Goes to where it will be asked for, and answers with the last step. */
  go(page: Page): Promise<() => Promise<unknown>>
  /** Shows that the app has stopped waiting, and where the user can go from there. */
  end(page: Page): Locator
}
const retry = (page: Page) => page.getByRole('button', { name: 'Retry' }).last()

const ways: Record<string, Way> = {
  'the planner’s build': {
    hung: { service: 'appCdn', path: '/planner', held: true },
    async go(page) {
      await page.goto('/')
      await press(page.getByTestId('tabCatalog'))
      await press(page.getByTestId('searchInputPrd0ItemPicker'))
      await expect(page.getByTestId('switch3DBT')).toBeVisible()
      return async () => {
        await press(page.getByTestId('switch3DBT'))
        // Long before the end there is a word about it.
        await expect(page.getByText('Loading in progress, please wait...')).toBeVisible()
      }
    },
    end: retry,
  },
  'a page of the community': {
    hung: { service: 'tavio', path: '/addin', held: true },
    async go(page) {
      await page.goto(`/en/project/${HOUSE}`)
      await press(page.getByTestId('projectShareBT'))
      const publish = page.getByText('Publish on Rovelle community')
      await expect(publish).toBeVisible()
      return () => press(publish)
    },
    end: retry,
  },
  'a part of the app itself': {
    async go(page) {
      await page.route(/\/plannerScreens/, () => {})
      return () => page.goto(`/en/project/${HOUSE}/visit/0`)
    },
    end: page => page.getByRole('button', { name: 'Close' }),
  },
  'a picture of the news': {
    hung: { service: 'storage', path: '/data/pages/', held: true },
    async go(page) {
      await page.goto('/')
      await kept(page, '@APP_UPDATE_STATE3', '1.0.0')
      return async () => {
        await leave(page, oldVersion)
        await page.reload()
        await expect(page.getByText('New features !')).toBeVisible()
        await expect(news(page).getByRole('progressbar')).toBeVisible()
      }
    },
    end: page => news(page).filter({ hasNot: page.getByRole('progressbar') }),
  },
}
const news = (page: Page) => page.getByTestId('whatsNewScreen')

/** The version before this one was the last whose news were shown. */
const oldVersion = {
  'storage/%40APP_UPDATE_STATE3': '{"version":"0.9.0","minVersion":"1.0.0","latestVersion":"1.0.0"}',
}

test('whatever is never answered ends with a way on', async ({ context, services }) => {
  const waiting = []
  for (const [name, { go, ...way }] of Object.entries(ways)) {
    const page = await context.newPage()
    waiting.push({ name, page, open: await go(page), ...way })
  }
  for (const { hung } of waiting) if (hung) await services.fault(hung)
  for (const { open } of waiting) await open()
  for (const { name, page, end } of waiting) {
    // An alert may say what is wrong before the page offers to try again.
    const ok = page.getByRole('alertdialog').getByRole('button', { name: 'Ok' })
    await page.addLocatorHandler(ok, () => press(ok))
    // The app gives up after half a minute.
    await expect(end(page), name).toBeVisible()
    if (end !== retry) continue
    await press(retry(page))
    await expect(retry(page), `${name}, which is awaited again`).toHaveCount(0)
  }
})
