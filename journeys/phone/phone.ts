import type { Page } from '@playwright/test'
import { readFileSync } from 'node:fs'

import { expect, test as base } from '../journey'
import { type HandedFile, type PhoneBuild, startPhone } from './startPhone'

type Options = {
  /** The name of the person who signs in. */
  person: string
  /** Whether push messages and analytics are set up in this build. */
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
    const phone = new Phone(platform, (disk, file) => startPhone({ build, shift, person, context, disk, file }))
    await use(phone)
    await phone.stop()
    expect(phone.errors).toEqual([])
  },
})

type Running = ReturnType<typeof startPhone>

/** What somebody sees and does on a phone. */
class Phone {
  private running: Running
  constructor(
    private readonly platform: PhoneBuild['platform'],
    private readonly start: (disk?: string, file?: HandedFile) => Running,
  ) {
    this.running = start()
  }

  get errors() {
    return this.running.errors
  }
  stop(): Promise<void> {
    return this.running.stop()
  }
  /**
   * Waits until the app has stored this text on the phone, under this key. It stores its changes when nothing else is to
   * do, so a journey that ends the app waits for what it needs afterwards.
   */
  async keeps(key: string, text: string): Promise<void> {
    await this.until(() => !!this.screen.stored(key)?.includes(text), `“${text}” isn't stored under “${key}”.`)
  }
  /** Ends the app as the system does, and opens it again, if wanted with a file. */
  async restart(file?: HandedFile): Promise<void> {
    await this.until(() => !this.screen.endsInReplacing, 'The file in whose replacement the app ends stays.')
    const disk = this.screen.disk()
    await this.stop()
    expect(this.errors).toEqual([])
    this.running = this.start(disk, file)
  }
  /** Signs in a new user. Ends at the question about tracking. */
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
  /** Presses a control that is visible before it works, again and again until the text is there. By then it may be gone. */
  async pressUntil(name: string, text: string): Promise<void> {
    const isDone = () => this.screen.texts().includes(text)
    while (!isDone()) {
      await this.until(() => isDone() || this.screen.find(name) !== undefined, `Neither “${name}” nor “${text}” came.`)
      if (!isDone()) await this.press(name)
    }
  }
  /** Leaves what has this control with the phone's own key. An iPhone has none: there the control is pressed. */
  async back(control: string): Promise<void> {
    if (this.platform === 'ios') return this.press(control)
    await this.until(() => this.screen.find(control) !== undefined, `There is no “${control}” to leave.`)
    this.screen.emit('hardwareBackPress')
    await wait(PRESSED_MS)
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
  /** Types one letter, with the pause of somebody who takes their time. */
  async key(letter: string): Promise<void> {
    this.screen.key(letter)
    await wait(KEY_MS)
  }
  /** Chooses this file when the app asks for one. */
  choose({ name, type, content }: HandedFile): void {
    this.screen.choose(name, type, content.toString('latin1'))
  }
  /** Opens a file with this app from another one. */
  hand({ name, type, content }: HandedFile): void {
    this.screen.hand(name, type, content.toString('latin1'))
  }
  /** Waits until the app shows a page with such an address. */
  async opensPage(address: RegExp): Promise<Page> {
    let page: Page | undefined
    await this.until(async () => (page = await this.running.pages.find(address)) !== undefined, `No page: ${address}.`)
    if (!page) throw new Error('It has just been there.')
    return page
  }
  /**
   * The calls of these commands that the app has made in its pages, in order, each with its arguments as they were
   * written.
   */
  told(...commands: string[]): string[] {
    const command = new RegExp(`(?:window\\.|")(${commands.join('|')})(?:"?, |"|\\()(.*)\\)$`)
    return this.running.pages.told.flatMap(script => {
      const [, name, values] = command.exec(script.replace(/;true$/, '')) ?? []
      return name ? `${name} ${values}`.trim() : []
    })
  }
  /** Waits until the app has opened such an address in the browser. */
  async opensBrowser(address: RegExp): Promise<void> {
    await this.until(() => this.screen.inBrowser().some(page => address.test(page)), `Not opened: ${address}.`)
  }
  /** The system ends the processes of all hosted pages, as it does when memory is short. */
  endPages(): void {
    this.screen.endPages()
  }
  /** Ends the app in the middle of replacing such a file, as if the battery gave out. */
  endInReplacing(file: RegExp): void {
    this.screen.endsInReplacing = file
  }
  /** Leaves no space for what the app downloads, or gives it back. */
  fill(isFull: boolean): void {
    this.screen.isFull = isFull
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
const PATIENCE_MS = 120_000
/** How long a press lasts: long enough for the app to see it, which takes 150 ms. */
const PRESSED_MS = 200
const KEY_MS = 600

export { expect } from '../journey'
