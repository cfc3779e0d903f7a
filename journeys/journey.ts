import { test as base } from '@playwright/test'

import { type Services, startServices } from './services'

const FIRST_PORT = 4600
const LAST_PORT = 4612
const APP_PORT = 8081

/** The app with fresh services behind it, on a device that has never seen it. */
export const test = base.extend<{ services: Services }, { shift: number; ownServices: Services }>({
  shift: [async ({}, use, { parallelIndex }) => use(20_000 + parallelIndex * 100), { scope: 'worker' }],
  ownServices: [async ({ shift }, use) => {
    const services = await startServices(shift)
    await use(services)
    services.stop()
  }, { scope: 'worker' }],
  services: [async ({ ownServices }, use) => {
    await ownServices.reset()
    await use(ownServices)
  }, { auto: true }],
  // The app knows its services by the addresses it was built with; this browser finds them elsewhere.
  launchOptions: [async ({ launchOptions, shift }, use) => {
    const ports = [APP_PORT, ...Array.from({ length: LAST_PORT - FIRST_PORT + 1 }, (_, i) => FIRST_PORT + i)]
    const rules = ports.map(port => `MAP localhost:${port} 127.0.0.1:${port + shift}`).join(',')
    await use({ ...launchOptions, args: [...(launchOptions.args ?? []), `--host-resolver-rules=${rules}`] })
  }, { scope: 'worker' }],
  baseURL: `http://localhost:${APP_PORT}`,
})

export { expect } from '@playwright/test'
