import { defineConfig } from '@playwright/test'

import { chromiumPath } from '../tools/chromiumPath'

export default defineConfig({
  testDir: '.',
  // They have a setting of their own, and need no browser.
  testIgnore: 'phone/**',
  outputDir: '../test-results',
  // Each journey has services and data of its own, so they run beside each other.
  fullyParallel: true,
  workers: Number(process.env.WORKERS ?? 4),
  // Without a graphics chip four planners side by side take their time.
  timeout: 150_000,
  expect: { timeout: 20_000 },
  reporter: [['list']],
  use: {
    viewport: { width: 390, height: 844 },
    hasTouch: true,
    locale: 'en-GB',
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
    trace: 'retain-on-failure',
  },
})
