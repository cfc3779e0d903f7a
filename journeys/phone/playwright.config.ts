import { defineConfig } from '@playwright/test'

import type { PhoneBuild } from './startPhone'

/** Phones need no browser here: their own bundles run in Node.js. */
export default defineConfig<object, { platform: PhoneBuild['platform'] }>({
  testDir: '.',
  // Beside what the journeys of the browser leave.
  outputDir: '../../test-results/phones',
  fullyParallel: true,
  timeout: 60_000,
  reporter: [['list']],
  projects: [
    { name: 'android', use: { platform: 'android' } },
    { name: 'ios', use: { platform: 'ios' } },
  ],
})
