import { defineConfig } from '@playwright/test'

import journeys from '../playwright.config'
import type { PhoneBuild } from './startPhone'

/** A phone's own bundle runs in Node.js; the browser shows the pages that it hosts. */
export default defineConfig<object, { platform: PhoneBuild['platform'] }>({
  testDir: '.',
  // Beside what the journeys of the browser leave.
  outputDir: '../../test-results/phones',
  fullyParallel: true,
  timeout: 90_000,
  reporter: [['list']],
  expect: journeys.expect,
  use: journeys.use,
  projects: [
    { name: 'android', use: { platform: 'android' } },
    { name: 'ios', use: { platform: 'ios' } },
  ],
})
