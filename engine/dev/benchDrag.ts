import { build } from 'esbuild'
import type { AddressInfo } from 'node:net'
import { fileURLToPath } from 'node:url'

import type { BenchedPage } from './benchScene'
import type { FrameRate } from './paceOf'
import { servePlanner } from './server'
import { forPages } from '../build'
import { large } from '../fixtures/large'

/** Frames per second while a finger drags a bed through a house of 40 rooms and 300 pieces, in the plan and in 3D. */
export async function benchDrag(page: BenchedPage, seconds = 4): Promise<Record<'flat' | 'solid', FrameRate>> {
  const { outputFiles } = await build({
    ...forPages,
    entryPoints: [fileURLToPath(new URL('dragBed.ts', import.meta.url))],
    format: 'iife',
    globalName: 'dragBench',
  })
  const server = await servePlanner(0, large())
  const drag = async (viewMode: 0 | 1) => {
    await page.goto(`http://localhost:${(server.address() as AddressInfo).port}/?viewMode=${viewMode}`)
    await page.evaluate(`${outputFiles[0].text}; window.dragBench = dragBench`)
    return page.evaluate<FrameRate>(`dragBench.dragBed(${seconds})`)
  }
  try {
    return { solid: await drag(1), flat: await drag(0) }
  } finally {
    server.close()
  }
}
