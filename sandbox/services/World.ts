import { randomBytes } from 'node:crypto'
import { existsSync, mkdirSync, readFileSync, rmSync } from 'node:fs'
import { rename, writeFile } from 'node:fs/promises'
import { join } from 'node:path'

import type { Origins } from './addresses'
import type { Conditions } from './control'
import { firstConditions } from './control'
import type { Fault } from './faults'
import { withFeatures } from './features'
import type { LogEntry } from './log'
import type { Data, Ground } from './records'

/** Everything the services know. Each of them reads and changes the same records. */
export class World {
  data: Data
  conditions: Conditions = firstConditions()
  faults: Fault[] = []
  log: LogEntry[] = []
  /** Signs tokens and sessions. Made once: what was signed before a restart stays good after it. */
  readonly secret: string

  private saving = Promise.resolve()
  private timer?: NodeJS.Timeout
  private written = ''

  constructor(
    readonly origins: Origins,
    readonly folder: string,
    private readonly firstGround: () => Ground,
  ) {
    mkdirSync(folder, { recursive: true })
    this.secret = read(this.path('secret'))?.trim() || randomBytes(32).toString('hex')
    const stored = read(this.path('data.json'))
    this.data = withFeatures(stored ? (JSON.parse(stored) as Data) : firstGround())
    this.save()
  }

  path(...names: string[]) {
    return join(this.folder, ...names)
  }

  /** An id that no record has. */
  nextId() {
    return ++this.data.lastId
  }

  /** The first data again. Sessions stay: who was signed in before is signed in after it. */
  reset() {
    const { openid, signingKeys } = this.data
    this.data = { ...withFeatures(this.firstGround()), openid, signingKeys }
    this.conditions = firstConditions()
    this.faults = []
    this.log = []
    rmSync(this.path('uploads'), { recursive: true, force: true })
    this.save()
  }

  /** Writes soon; several changes in a row are written once. */
  save() {
    this.timer ??= setTimeout(() => void this.write(), 50)
  }

  async close() {
    if (this.timer) await this.write()
    await this.saving
  }

  private write() {
    clearTimeout(this.timer)
    this.timer = undefined
    this.saving = this.saving.then(async () => {
      const text = JSON.stringify(this.data)
      if (text === this.written) return
      // A half-written file must never take the place of a whole one.
      await writeFile(this.path('secret'), this.secret, { mode: 0o600 })
      await writeFile(this.path('data.json.new'), text, { mode: 0o600 })
      await rename(this.path('data.json.new'), this.path('data.json'))
      this.written = text
    })
    return this.saving
  }
}

const read = (path: string) => (existsSync(path) ? readFileSync(path, 'utf8') : undefined)
