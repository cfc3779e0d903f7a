import type { BrowserContext } from '@playwright/test'
import { unzipSync } from 'fflate'
import { createHash } from 'node:crypto'
import { readFileSync } from 'node:fs'
import vm from 'node:vm'

import { HostedPages } from './HostedPages'
import { type Claims, isClaimedBy } from './claims'
import { serve } from './localServer'
import { Cookies, follow, signIn } from './network'
import { packagedFile } from './packagedFile'

/** What the build says about its phone: see tools/phone/build.mjs. */
export type PhoneBuild = Claims & {
  platform: 'android' | 'ios'
  /** The bundle's path. */
  script: string
  /** Whether push messages and analytics have a project. Then a message wakes the app before the user opens it. */
  hasMessaging: boolean
  /** The phone can measure rooms with its camera. */
  hasScanner: boolean
}
type Surroundings = {
  build: PhoneBuild
  /** The local services listen this many ports higher than the app believes. */
  shift: number
  /** The person to tap on the sign-in page. */
  person: string
  /** The browser that shows the app's pages. */
  context: BrowserContext
  /** The files that an earlier run of the app left on the device. */
  disk?: string
  /** The file with which the user starts the app. */
  file?: HandedFile
}
export type HandedFile = { name: string; type: string; content: Buffer }
/** The phone's functions, made by system/*.js in the phone's own JavaScript context. */
type System = {
  start(): void
  /** Without one the app can run, but not be seen. */
  hasWindow: boolean
  texts(): string[]
  find(name: string): object | undefined
  touch(control: object): void
  /** Touches beside the alert that lies over the app. */
  touchBeside(): void
  /** Sends an event of the system to the app. */
  emit(name: 'hardwareBackPress'): void
  /** Types a letter; an empty text deletes the last one. */
  key(letter: string): void
  /** The text of the focused field. */
  written(): string | undefined
  /** The addresses of the pages that the app shows. */
  pages(): string[]
  /** Ends the processes of these pages, as the system does when memory is short. */
  endPages(): void
  /** Chooses a file for the app, which has asked for one. */
  choose(name: string, type: string, binary: string): void
  /** Hands a file to the app from another one. */
  hand(name: string, type: string, binary: string): void
  /** The addresses that the app has opened in the browser. */
  inBrowser(): string[]
  isUpright(): boolean
  disk(): string
  /** There is no space for what the app downloads. */
  isFull?: boolean
  /** What the app has stored under this key. */
  stored(key: string): string | undefined
  /**
   * The app ends the next time that it replaces such a file, after deleting the old one and before writing the new one.
   */
  endsInReplacing?: RegExp
  served(path: string): string | undefined
  pageTells(tag: number, event: string, details: string): void
  pageAsks(tag: number, details: string): Promise<boolean>
}

/** The order in which the parts are loaded: each needs those before it. */
const SYSTEM = ['engine', 'views', 'fields', 'modules', 'animations', 'device', 'outside', 'pages', 'scanner']
/** How long the app runs after a message has woken it, until the user opens it. */
const WOKEN_MS = 500
const bundles = new Map<string, vm.Script>()

/**
 * Runs a phone's own bundle without a phone: real React Native, animations and navigation over a small made-up device.
 * What it can't show: layout, drawing and native code. The pages that the app hosts are real.
 */
export function startPhone({ build, shift, person, context, disk = '[]', file }: Surroundings) {
  const errors: unknown[] = []
  const timers = new Set<NodeJS.Timeout>()
  const binary = (text: string) => Buffer.from(text, 'latin1')
  const cookies = new Cookies()
  const pages = new HostedPages({ context, cookies, isAndroid: build.platform === 'android' })
  const server = serve(path => phone.served(path))
  /**
   * Functions of Node.js that the phone uses. Only texts, numbers and functions are passed, because objects must come
   * from the phone's own context.
   */
  const machine = {
    build: JSON.stringify(build),
    disk,
    report: (error: unknown) => void errors.push(error),
    after(job: () => void, delay: number): number {
      const timer = setTimeout(() => {
        timers.delete(timer)
        job()
      }, delay)
      timers.add(timer)
      return Number(timer)
    },
    forget: (id: number) => clearTimeout(id),
    now: () => performance.now(),
    request: (
      method: string,
      url: string,
      headers: string,
      body: string | undefined,
      hasCookies: boolean,
    ): Promise<string> =>
      follow(
        shift,
        hasCookies ? cookies : undefined,
        method,
        url,
        JSON.parse(headers),
        body === undefined ? undefined : binary(body),
      ).then(
        ({ body, ...answer }) => JSON.stringify({ ...answer, binary: body.toString('latin1') }),
        error => JSON.stringify({ error: String(error) }),
      ),
    clearCookies: () => cookies.clear(),
    signIn: (page: string) => signIn(shift, page, person),
    hash: (text: string) => createHash('sha256').update(text).digest('base64url'),
    toBase64: (text: string) => binary(text).toString('base64'),
    fromBase64: (text: string) => Buffer.from(text, 'base64').toString('latin1'),
    unzip: (archive: string) =>
      JSON.stringify(
        Object.entries(unzipSync(binary(archive))).map(([name, bytes]) => [
          name,
          Buffer.from(bytes).toString('latin1'),
        ]),
      ),
    /** The content of a picture that comes with the app, by the system's name for it. */
    packaged: (name: string) => packagedFile(name).toString('latin1'),
    isClaimed: (address: string, type?: string) => isClaimedBy(build, address, type),
    listen: (port: number) => server.listen(port + shift),
    openPage: (tag: number, source: string) =>
      pages.open(tag, JSON.parse(source), {
        tell: (event, details) => phone.pageTells(tag, event, JSON.stringify(details)),
        ask: details => phone.pageAsks(tag, JSON.stringify(details)),
      }),
    orderPage: (tag: number, command: string, value: string) => pages.order(tag, command, value),
    closePage: (tag: number) => pages.close(tag),
    /** Animations run in a JavaScript context of their own. */
    world: () => vm.runInContext('globalThis', vm.createContext()),
  }

  const world = vm.createContext()
  const phone: System = vm.runInContext('({})', world)
  for (const name of SYSTEM) {
    const text = readFileSync(new URL(`system/${name}.js`, import.meta.url), 'utf8')
    // The function is passed as text, so that it finds the phone's own objects.
    const play = vm.runInContext(`(${text.replace('export default ', '')})`, world, { filename: `${name}.js` })
    play(phone, machine)
  }
  phone.hasWindow = !build.hasMessaging
  if (file) phone.hand(file.name, file.type, file.content.toString('latin1'))
  const bundle =
    bundles.get(build.script) ?? new vm.Script(readFileSync(build.script, 'utf8'), { filename: build.script })
  bundles.set(build.script, bundle)
  bundle.runInContext(world)
  const open = () => {
    phone.hasWindow = true
    phone.start()
  }
  // If its code fails while loading, the system ends the app.
  if (!errors.length && build.hasMessaging) machine.after(open, WOKEN_MS)
  else if (!errors.length) open()

  return {
    errors,
    phone,
    pages,
    async stop(): Promise<void> {
      timers.forEach(clearTimeout)
      pages.closeAll()
      await server.close()
    },
  }
}
