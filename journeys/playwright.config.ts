import { defineConfig } from '@playwright/test'
import { accessSync, constants } from 'node:fs'
import { delimiter, join } from 'node:path'

/** The machine's own browser, or the one that CHROMIUM names. */
function chromium(): string {
  const places = [
    process.env.CHROMIUM,
    ...(process.env.PATH ?? '')
      .split(delimiter)
      .flatMap((folder: string) => ['chromium', 'chromium-browser', 'google-chrome'].map(name => join(folder, name))),
  ]
  const found = places.find(path => {
    try {
      accessSync(path ?? '', constants.X_OK)
      return true
    } catch {
      return false
    }
  })
  if (!found) throw new Error('No Chromium was found on this machine: install it, or name it in CHROMIUM.')
  return found
}

export default defineConfig({
  testDir: '.',
  outputDir: '../test-results',
  // Each journey has services and data of its own, so they run beside each other.
  fullyParallel: true,
  workers: Number(process.env.WORKERS ?? 4),
  timeout: 60_000,
  expect: { timeout: 10_000 },
  reporter: [['list']],
  use: {
    viewport: { width: 390, height: 844 },
    hasTouch: true,
    locale: 'en-GB',
    launchOptions: {
      executablePath: chromium(),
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
