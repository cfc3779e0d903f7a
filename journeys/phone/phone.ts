import { readFileSync } from 'node:fs'

import { expect, test as base } from '../journey'
import { type PhoneBuild, startPhone } from './startPhone'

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
  phone: async ({ platform, person, hasMessaging, hasScanner, shift, services: _running }, use) => {
    const build = { ...JSON.parse(readFileSync(`dist-${platform}/phone.json`, 'utf8')), hasMessaging, hasScanner }
    const phone = new Phone(disk => startPhone({ build, shift, person, disk }))
    await use(phone)
    phone.stop()
    expect(phone.errors).toEqual([])
  },
})

type Running = ReturnType<typeof startPhone>

/** What somebody sees and does on a phone. */
class Phone {
  private running: Running
  constructor(private readonly start: (disk?: string) => Running) {
    this.running = start()
  }

  get errors() {
    return this.running.errors
  }
  stop(): void {
    this.running.stop()
  }
  /** The system ends the app, and the user opens it again. */
  async restart(): Promise<void> {
    await wait(WRITTEN_MS)
    const disk = this.running.disk()
    this.stop()
    expect(this.errors).toEqual([])
    this.running = this.start(disk)
  }
  async shows(text: string): Promise<void> {
    await this.until(() => this.running.texts().includes(text), `“${text}” didn't come.`)
  }
  /** A short touch of a control, found by its test id or by its text. */
  async press(name: string): Promise<void> {
    await this.until(() => this.running.find(name) !== undefined, `Nothing to press is called “${name}”.`)
    const control = this.running.find(name)
    if (control) this.running.touch(control)
    await wait(PRESSED_MS)
  }
  /** Presses a control that shows before it can do its work, until that is done. */
  async pressUntil(name: string, text: string): Promise<void> {
    while (!this.running.texts().includes(text)) await this.press(name)
  }
  /** The app hosts a page at such an address. */
  async opensPage(address: RegExp): Promise<void> {
    await this.until(() => this.running.pages().some(page => address.test(page)), `No page is at ${address}.`)
  }
  /** The system ends the processes of all hosted pages, as it does when memory is short. */
  endPages(): void {
    this.running.endPages()
  }

  private async until(isThere: () => boolean, otherwise: string): Promise<void> {
    const end = Date.now() + PATIENCE_MS
    while (!isThere()) {
      const [error] = this.errors
      if (error) throw new Error('The app failed.', { cause: error })
      if (Date.now() > end) throw new Error(`${otherwise} The screen shows: ${this.running.texts().join(' | ')}`)
      await wait(20)
    }
  }
}

const wait = (ms: number) => new Promise(resolve => setTimeout(resolve, ms))
const PATIENCE_MS = 10_000
/** What somebody does is written when nothing else is to do: within a second. */
const WRITTEN_MS = 1500
/** The finger leaves after 150 ms. */
const PRESSED_MS = 200

export { expect } from '../journey'
