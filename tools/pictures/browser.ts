import { chromium } from '@playwright/test'
import { build } from 'esbuild'
import { unzipSync } from 'fflate'
import { fileURLToPath } from 'node:url'

import { buildPlanner, forPages } from '../../engine/build'
import { chromiumPath } from '../chromiumPath'

/**
 * Opens a page of headless Chromium that runs a script of this folder. `call` runs the functions that the script puts
 * on `window`.
 */
export async function openStudio(entry: string) {
  const bundle = await build({
    ...forPages,
    entryPoints: [fileURLToPath(new URL(entry, import.meta.url))],
    format: 'esm',
  })
  // The scripts and files beside the planner's page, which also paint and light scenes here.
  const beside = unzipSync((await buildPlanner()).zip)
  const browser = await chromium.launch({
    executablePath: chromiumPath(),
    args: ['--use-angle=swiftshader', '--enable-unsafe-swiftshader', '--ignore-gpu-blocklist'],
  })
  const page = await browser.newPage()
  page.on('pageerror', error => console.error('page:', error.message))
  page.on('console', message => {
    if (message.type() === 'error') console.error('page:', message.text().slice(0, 400))
  })
  // the page is served as localhost, because browsers write films only on pages that they trust
  await page.route('http://localhost/**', route => {
    const script = beside[`MobileApp${new URL(route.request().url()).pathname}`]
    return route.fulfill(
      script
        ? { contentType: 'text/javascript', body: Buffer.from(script) }
        : { contentType: 'text/html', body: '<!doctype html><title>Studio</title>' },
    )
  })
  await page.goto('http://localhost/')
  await page.addScriptTag({ content: bundle.outputFiles[0].text, type: 'module' })
  await page.waitForFunction('window.studio', null, { timeout: 120_000 })
  const call = <T>(name: string, argument: unknown): Promise<T> =>
    page.evaluate(
      ([n, a]) => (window as unknown as { studio: Record<string, (x: unknown) => unknown> }).studio[n as string](a),
      [name, argument],
    ) as Promise<T>
  return { page, call, close: () => browser.close() }
}
