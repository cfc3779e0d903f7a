import { defineConfig } from '@playwright/test'
import { availableParallelism } from 'node:os'

import { chromiumPath, forTests } from '../tools/chromiumPath'

export default defineConfig({
  testDir: '.',
  globalSetup: '../tools/freshApp.mjs',
  // The phones' journeys have a configuration of their own.
  testIgnore: 'phone/**',
  outputDir: '../test-results',
  // Each journey has services and data of its own, so they can run side by side.
  fullyParallel: true,
  // A journey keeps more than one processor busy while its planner opens, and less than one otherwise.
  workers: Number(process.env.WORKERS ?? availableParallelism()),
  // Only what hangs ends by the clock: without a graphics chip, planners on a busy machine may take their time.
  timeout: 900_000,
  expect: { timeout: 120_000, toPass: { timeout: 120_000 } },
  reporter: [['list']],
  use: {
    viewport: { width: 390, height: 844 },
    hasTouch: true,
    locale: 'en-GB',
    // A press without a result fails before the journey's own time is up, so that the error names it.
    actionTimeout: 120_000,
    launchOptions: {
      executablePath: chromiumPath(),
      args: [
        ...forTests,
        '--disable-quic',
        '--no-first-run',
        '--disable-background-networking',
        '--disable-component-update',
        '--disable-sync',
      ],
    },
    // Recording the page at each step makes a run a fifth slower, so only errors are traced. `--trace on` records
    // everything.
    trace: { mode: 'retain-on-failure', screenshots: false, snapshots: false },
    screenshot: 'only-on-failure',
  },
})
