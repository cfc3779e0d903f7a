import type { APIResponse, Page, Route } from '@playwright/test'
import { spawn } from 'node:child_process'
import { mkdirSync, mkdtempSync, rmSync, symlinkSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { fileURLToPath } from 'node:url'

import type { ServiceName } from '../sandbox/services/addresses'

const root = fileURLToPath(new URL('..', import.meta.url))
const PORTS = 4600
const LAST_PORT = 4612
const APP_PORT = 8081
/** The port on which a phone serves the planner's page to itself. */
const PHONE_PORT = 3030
export const appAddress = `http://localhost:${APP_PORT}`

/** A browser option that leads the addresses in the app's build to services that listen `shift` ports higher. */
export function addressRules(shift: number): string {
  const ports = [APP_PORT, ...Array.from({ length: LAST_PORT - PORTS + 1 }, (_, i) => PORTS + i)]
  const rules = ports.map(port => `MAP localhost:${port} 127.0.0.1:${port + shift}`)
  return `--host-resolver-rules=${[...rules, `MAP 127.0.0.1:${PHONE_PORT} 127.0.0.1:${PHONE_PORT + shift}`].join(',')}`
}

export type Request = {
  service: string
  method: string
  path: string
  query: Record<string, string[]>
  headers: Record<string, string>
  body: unknown
  status: number
  time: number
}
export type Fault = {
  service: ServiceName
  method?: string
  path?: string
  status?: number
  body?: unknown
  held?: boolean
  drop?: boolean | 'midway'
  skip?: number
  times?: number
}

/**
 * Starts the local services of one worker, with data and ports of their own. Workers can share a folder of resized
 * pictures, so that each is made only once.
 */
export async function startServices(
  shift: number,
  appFolder = process.env.JOURNEY_APP ?? 'dist',
  sharedPictures?: string,
) {
  const data = mkdtempSync(join(tmpdir(), 'rovelle-journey-'))
  if (sharedPictures) {
    mkdirSync(sharedPictures, { recursive: true })
    symlinkSync(sharedPictures, join(data, 'resized'))
  }
  const process = spawn(
    'node',
    ['--import', 'tsx', 'sandbox/start.ts', `--data=${data}`, `--app=${appFolder}`, `--shift=${shift}`, '--drafts'],
    { cwd: root },
  )
  let output = ''
  await new Promise<void>((resolve, reject) => {
    process.stdout.on('data', text => {
      if ((output += text).includes('running')) resolve()
    })
    process.stderr.on('data', text => {
      output += text
    })
    process.on('close', code => reject(new Error(`The services ended with ${code}:\n${output}`)))
  })
  const ask = async (method: string, path: string, body?: unknown) => {
    const response = await fetch(`http://127.0.0.1:${PORTS + shift}/_test/${path}`, {
      method,
      body: JSON.stringify(body),
      // Connections aren't kept: a busy worker could use one just when it is being closed.
      headers: { 'content-type': 'application/json', connection: 'close' },
    })
    if (!response.ok) throw new Error(`${method} ${path}: ${response.status} ${await response.text()}`)
    return response
  }
  return {
    /** Makes the next matching requests fail, wait until `heal` or return something else. */
    fault: async (fault: Fault): Promise<number> => (await (await ask('POST', 'faults', fault)).json()).id,
    heal: async (id?: number): Promise<void> =>
      void (await ask('DELETE', id === undefined ? 'faults' : `faults/${id}`)),
    /** Changes conditions: maintenance, flags, the lifetime of tokens, versions, a user's state. */
    state: async (change: object): Promise<void> => void (await ask('POST', 'state', change)),
    reset: async (): Promise<void> => void (await ask('POST', 'reset', {})),
    requests: async (part = ''): Promise<Request[]> =>
      ((await (await ask('GET', 'log')).json()) as Request[]).filter(({ path }) => path.includes(part)),
    stop() {
      process.removeAllListeners('close')
      process.kill()
      rmSync(data, { recursive: true, force: true })
    },
  }
}
export type Services = Awaited<ReturnType<typeof startServices>>

/** The answer to a request that a journey has stopped. Such a request knows nothing of the browser's `addressRules`. */
export function answerTo(route: Route, shift: number): Promise<APIResponse> {
  const url = new URL(route.request().url())
  url.port = String(Number(url.port) + shift)
  return route.fetch({ url: url.href })
}

/** Lets the next request to this address arrive, and its answer get lost. */
export const loseAnswer = (page: Page, address: string | RegExp, shift: number): Promise<unknown> =>
  page.route(
    address,
    async route => {
      await answerTo(route, shift)
      await route.abort()
    },
    { times: 1 },
  )
