import { build } from 'esbuild'
import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import { fileURLToPath } from 'node:url'

import { forPages } from '../build'
import type { FrameRate } from './paceOf'

/** The functions of a browser page that the measurements use. */
export interface BenchedPage {
  goto(address: string): Promise<unknown>
  evaluate<T>(script: string): Promise<T>
}

type House = Record<'space' | 'walk', FrameRate>
type Flat = Record<'plain' | 'kept', number>

/**
 * Frames per second while a finger turns a house of 40 rooms and 300 pieces, from above and at eye height, and how long a
 * frame of a flat takes in plain and in baked light (ms).
 */
export async function benchScene(page: BenchedPage, seconds = 4): Promise<House & Flat> {
  const entry = (name: string) => fileURLToPath(new URL(`../${name}.ts`, import.meta.url))
  const { outputFiles } = await build({
    ...forPages,
    entryPoints: {
      Bench: entry('dev/bench'),
      Painter: entry('furniture/textures/painterWorker'),
      Light: entry('lightmaps/lightmapWorker'),
    },
    outdir: '/',
    format: 'iife',
    globalName: 'sceneBench',
  })
  const server = createServer((request, response) => {
    const script = outputFiles.find(file => request.url === file.path)
    response.setHeader('Content-Type', script ? 'text/javascript' : 'text/html')
    response.end(script ? script.contents : '<!doctype html><body style="margin:0"><script src="/Bench.js"></script>')
  })
  await new Promise<void>(resolve => server.listen(0, resolve))
  try {
    await page.goto(`http://localhost:${(server.address() as AddressInfo).port}/`)
    const house = await page.evaluate<House>(`sceneBench.bench(${seconds})`)
    return { ...house, ...(await page.evaluate<Flat>(`sceneBench.benchLight()`)) }
  } finally {
    server.close()
  }
}
