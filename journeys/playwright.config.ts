import { defineConfig } from '@playwright/test'

import { chromiumPath } from '../tools/chromiumPath'

export default defineConfig({
  testDir: '.',
  // They have a setting of their own, and need no browser.
  testIgnore: 'phone/**',
  outputDir: '../test-results',
  // Each journey has services and data of its own, so they run beside each other.
  fullyParallel: true,
  // Each keeps more than one processor busy while its planner opens, and less than one else.
  workers: Number(process.env.WORKERS ?? 4),
  // Without a graphics chip planners side by side take their time.
  timeout: 150_000,
  expect: { timeout: 20_000 },
  reporter: [['list']],
  use: {
    viewport: { width: 390, height: 844 },
    hasTouch: true,
    locale: 'en-GB',
    // A press for which nothing comes says so before its journey ends.
    actionTimeout: 90_000,
    launchOptions: {
      executablePath: chromiumPath(),
      args: [
        '--disable-quic',
        '--no-first-run',
        '--disable-background-networking',
        '--disable-component-update',
        '--disable-sync',
      ],
    },
    // With a copy of the page at each step a run takes a fifth longer. `--trace on` keeps them.
    trace: { mode: 'retain-on-failure', screenshots: false, snapshots: false },
    screenshot: 'only-on-failure',
  },
})
