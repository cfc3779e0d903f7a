import { type BrowserContext, expect, type Locator, test as base } from '@playwright/test'
import { rmSync } from 'node:fs'
import { join } from 'node:path'

import { addressRules, appAddress, type Services, startServices } from './services'
import { watchScript } from '../engine/dev/watchScript'

/**
 * Makes the browser report two processors, as a small device has. Journeys run side by side, and on such a device the
 * planner doesn't work out the light of homes.
 */
export const onSmallDevice = (context: BrowserContext) =>
  context.addInitScript(() => Object.defineProperty(navigator, 'hardwareConcurrency', { value: 2 }))

/** Records what the planner's page and the app tell each other, and what the page shows, for `planner/plan.ts`. */
export const watchPlanner = async (context: BrowserContext) => context.addInitScript({ content: await watchScript() })

/**
 * Collects the errors that nothing catches in the pages. Without this a press that ends in an error would just seem to
 * do nothing.
 */
export function uncaughtIn(context: BrowserContext): readonly string[] {
  const errors: string[] = []
  context.on('weberror', error => errors.push(error.error().stack || String(error.error())))
  return errors
}

/** The app with fresh services behind it, on a device that has never seen it. */
export const test = base.extend<
  { services: Services },
  { shift: number; ownServices: Services; homes: Map<string, Promise<string>> }
>({
  shift: [
    async ({}, use, { parallelIndex }) => use(Number(process.env.JOURNEY_PORTS ?? 20_000) + parallelIndex * 100),
    { scope: 'worker' },
  ],
  ownServices: [
    async ({ shift }, use, { project }) => {
      const services = await startServices(shift, undefined, join(project.outputDir, 'pictures'))
      await use(services)
      services.stop()
    },
    { scope: 'worker' },
  ],
  /**
   * Folders of browsers that belong to somebody: signedIn.ts fills them. They stand here because a worker ends, and its
   * services with it, when the next journey has other things to share.
   */
  homes: [
    async ({}, use) => {
      const homes = new Map<string, Promise<string>>()
      await use(homes)
      for (const home of homes.values()) rmSync(await home, { recursive: true, force: true })
    },
    { scope: 'worker' },
  ],
  services: [
    async ({ ownServices }, use) => {
      await ownServices.reset()
      await use(ownServices)
    },
    { auto: true },
  ],
  launchOptions: [
    async ({ launchOptions, shift }, use) => {
      await use({ ...launchOptions, args: [...(launchOptions.args ?? []), addressRules(shift)] })
    },
    { scope: 'worker' },
  ],
  baseURL: appAddress,
  context: async ({ context }, use) => {
    await onSmallDevice(context)
    await watchPlanner(context)
    const errors = uncaughtIn(context)
    await use(context)
    expect(errors).toEqual([])
  },
})

/** The spoken name of a card once it has loaded; until then it is "Loading". */
export async function nameOf(card: Locator): Promise<string> {
  await expect(card).toHaveAccessibleName(/^(?!Loading$)./)
  return (await card.getAttribute('aria-label')) ?? ''
}

export { expect }
