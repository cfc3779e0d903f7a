import { defineConfig } from '@playwright/test'

import journeys from '../playwright.config'
import type { PhoneBuild } from './startPhone'

/** Runs the phones' own bundles in Node.js, with a browser for the pages that they show. */
export default defineConfig<object, { platform: PhoneBuild['platform'] }>({
  testDir: '.',
  // Kept apart from the results of the browser's journeys.
  outputDir: '../../test-results/phones',
  fullyParallel: true,
  workers: journeys.workers,
  timeout: journeys.timeout,
  reporter: [['list']],
  expect: journeys.expect,
  use: journeys.use,
  projects: [
    { name: 'android', use: { platform: 'android' } },
    { name: 'ios', use: { platform: 'ios' } },
  ],
})
