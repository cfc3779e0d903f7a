import { build } from 'esbuild'
import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import { fileURLToPath } from 'node:url'

import type { Pace } from '../scene/bench'

/** What is needed of a page of the browser that measures. */
interface Page {
  goto(address: string): Promise<unknown>
  evaluate<T>(script: string): Promise<T>
}

/** Frames per second while a finger turns a house of 40 rooms and 300 pieces: from above, and at eye height. */
export async function benchScene(page: Page, seconds = 4): Promise<Record<'space' | 'walk', Pace>> {
  const entry = (name: string) => fileURLToPath(new URL(`../scene/${name}.ts`, import.meta.url))
  const { outputFiles } = await build({
    entryPoints: { Bench: entry('bench'), Painter: entry('painter') },
    outdir: '/',
    bundle: true,
    write: false,
    format: 'iife',
    globalName: 'sceneBench',
    minify: true,
    logLevel: 'warning',
  })
  const server = createServer((request, response) => {
    const script = outputFiles.find(file => request.url === file.path)
    response.setHeader('Content-Type', script ? 'text/javascript' : 'text/html')
    response.end(script ? script.contents : '<!doctype html><body style="margin:0"><script src="/Bench.js"></script>')
  })
  await new Promise<void>(resolve => server.listen(0, resolve))
  try {
    await page.goto(`http://localhost:${(server.address() as AddressInfo).port}/`)
    return await page.evaluate(`sceneBench.bench(${seconds})`)
  } finally {
    server.close()
  }
}
