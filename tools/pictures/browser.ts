import { chromium } from '@playwright/test'
import { build } from 'esbuild'

import { chromiumPath } from '../chromiumPath'

/** A page of headless Chromium that runs a script of this folder, and `call` for the functions it puts on `window`. */
export async function openStudio(entry: string) {
  const bundle = await build({
    entryPoints: [new URL(entry, import.meta.url).pathname],
    bundle: true,
    format: 'esm',
    write: false,
    logLevel: 'error',
  })
  const browser = await chromium.launch({
    executablePath: chromiumPath(),
    args: ['--use-angle=swiftshader', '--enable-unsafe-swiftshader', '--ignore-gpu-blocklist'],
  })
  const page = await browser.newPage()
  page.on('pageerror', error => console.error('page:', error.message))
  page.on('console', message => {
    if (message.type() === 'error') console.error('page:', message.text().slice(0, 400))
  })
  // films can only be written on a page that the browser trusts
  await page.route('http://localhost/', route =>
    route.fulfill({ contentType: 'text/html', body: '<!doctype html><title>Studio</title>' }),
  )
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
