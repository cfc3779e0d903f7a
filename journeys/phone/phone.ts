import type { Page } from '@playwright/test'
import { readFileSync } from 'node:fs'

import { expect, test as base } from '../journey'
import { type HandedFile, type PhoneBuild, startPhone } from './startPhone'

type Options = {
  /** Who signs in. */
  person: string
  /** Push messages and analytics have a project in this build. */
  hasMessaging: boolean
  /** The phone can measure rooms with its camera. */
  hasScanner: boolean
}

/** The app as phones start it, on one that has never seen it, with fresh services behind it. */
export const test = base.extend<Options & { phone: Phone }, { platform: PhoneBuild['platform'] }>({
  platform: ['android', { option: true, scope: 'worker' }],
  person: ['Emma Hartley', { option: true }],
  hasMessaging: [false, { option: true }],
  hasScanner: [false, { option: true }],
  phone: async ({ platform, person, hasMessaging, hasScanner, shift, context, services: _running }, use) => {
    const build = { ...JSON.parse(readFileSync(`dist-${platform}/phone.json`, 'utf8')), hasMessaging, hasScanner }
    const phone = new Phone((disk, file) => startPhone({ build, shift, person, context, disk, file }))
    await use(phone)
    await phone.stop()
    expect(phone.errors).toEqual([])
  },
})

type Running = ReturnType<typeof startPhone>

/** What somebody sees and does on a phone. */
class Phone {
  private running: Running
  constructor(private readonly start: (disk?: string, file?: HandedFile) => Running) {
    this.running = start()
  }

  get errors() {
    return this.running.errors
  }
  stop(): Promise<void> {
    return this.running.stop()
  }
  /** The system ends the app, and the user opens it again, or a file with it. */
  async restart(file?: HandedFile): Promise<void> {
    await wait(WRITTEN_MS)
    const disk = this.screen.disk()
    await this.stop()
    expect(this.errors).toEqual([])
    this.running = this.start(disk, file)
  }
  /** A newcomer signs in. Ends at the question about tracking. */
  async signIn(): Promise<void> {
    await this.press('Get inspired')
    await this.press('tabProfile')
    await this.press('signInBT')
    await this.shows('Accept all')
  }
  async shows(text: string): Promise<void> {
    await this.until(() => this.screen.texts().includes(text), `“${text}” didn't come.`)
  }
  /** A short touch of a control, found by its test id or by its text. */
  async press(name: string): Promise<void> {
    await this.until(() => this.screen.find(name) !== undefined, `Nothing to press is called “${name}”.`)
    const control = this.screen.find(name)
    if (control) this.screen.touch(control)
    await wait(PRESSED_MS)
  }
  /** Presses a control that shows before it can do its work, until that is done. */
  async pressUntil(name: string, text: string): Promise<void> {
    while (!this.screen.texts().includes(text)) await this.press(name)
  }
  /** A touch beside the alert or list that lies over the app. */
  async pressBeside(): Promise<void> {
    this.screen.touchBeside()
    await wait(PRESSED_MS)
  }
  /** Types into the field that has the keyboard, in place of what it holds. */
  async type(text: string): Promise<void> {
    while (this.screen.written()) this.screen.key('')
    for (const letter of text) await this.key(letter)
  }
  /** One key, pressed by somebody who takes their time. */
  async key(letter: string): Promise<void> {
    this.screen.key(letter)
    await wait(KEY_MS)
  }
  /** What the user chooses when the app asks for a file. */
  choose({ name, type, content }: HandedFile): void {
    this.screen.choose(name, type, content.toString('latin1'))
  }
  /** Opens a file with the app, out of another one. */
  hand({ name, type, content }: HandedFile): void {
    this.screen.hand(name, type, content.toString('latin1'))
  }
  /** The app hosts a page at such an address. */
  async opensPage(address: RegExp): Promise<Page> {
    let page: Page | undefined
    await this.until(async () => (page = await this.running.pages.find(address)) !== undefined, `No page: ${address}.`)
    if (!page) throw new Error('It has just been there.')
    return page
  }
  /** What the app has told its pages by these commands, in order: each with its arguments, as they were written. */
  told(...commands: string[]): string[] {
    const command = new RegExp(`(?:window\\.|")(${commands.join('|')})(?:"?, |"|\\()(.*)\\)$`)
    return this.running.pages.told.flatMap(script => {
      const [, name, values] = command.exec(script.replace(/;true$/, '')) ?? []
      return name ? `${name} ${values}`.trim() : []
    })
  }
  /** The app has left such a page to the browser. */
  async opensBrowser(address: RegExp): Promise<void> {
    await this.until(() => this.screen.inBrowser().some(page => address.test(page)), `Not opened: ${address}.`)
  }
  /** The system ends the processes of all hosted pages, as it does when memory is short. */
  endPages(): void {
    this.screen.endPages()
  }
  /** The battery gives out while such a file is replaced. */
  endInReplacing(file: RegExp): void {
    this.screen.endsInReplacing = file
  }
  get isUpright(): boolean {
    return this.screen.isUpright()
  }

  private get screen() {
    return this.running.phone
  }
  private async until(isThere: () => boolean | Promise<boolean>, otherwise: string): Promise<void> {
    const end = Date.now() + PATIENCE_MS
    while (!(await isThere())) {
      const [error] = this.errors
      if (error) throw new Error('The app failed.', { cause: error })
      if (Date.now() > end) throw new Error(`${otherwise} The screen shows: ${this.screen.texts().join(' | ')}`)
      await wait(20)
    }
  }
}

const wait = (ms: number) => new Promise(resolve => setTimeout(resolve, ms))
const PATIENCE_MS = 30_000
/** What somebody does is written when nothing else is to do: within a second. */
const WRITTEN_MS = 1500
/** The finger leaves after 150 ms. */
const PRESSED_MS = 200
const KEY_MS = 600

export { expect } from '../journey'
