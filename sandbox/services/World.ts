import { randomBytes, randomUUID } from 'node:crypto'
import { existsSync, mkdirSync, readFileSync, renameSync, rmSync, writeFileSync } from 'node:fs'
import { rename, writeFile } from 'node:fs/promises'
import { dirname, join } from 'node:path'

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
  /** How often records could not be written, and went back to what they were. */
  losses = 0

  /** Sessions of the account server as they were when a reset first met them. */
  private sessions: Data['openid'] = {}
  /** The records as they lie on the disk. */
  private kept: string
  private writing = Promise.resolve()
  private waiting?: Promise<void>
  private obsolete: string[] = []
  private replacements: { from: string; to: string }[] = []
  private listeners: (() => void)[] = []

  constructor(
    readonly origins: Origins,
    readonly folder: string,
    private readonly firstGround: () => Ground,
  ) {
    this.secret = read(this.path('secret'))?.trim() || randomBytes(32).toString('hex')
    const stored = read(this.path('data.json'))
    this.data = withFeatures(stored === undefined ? firstGround() : readRecords(stored, this.path('data.json')))
    this.kept = JSON.stringify(this.data)
    this.writeFile(this.path('secret'), this.secret)
    if (this.kept !== stored) this.writeFile(this.path('data.json'), this.kept)
  }

  path(...names: string[]) {
    return join(this.folder, ...names)
  }

  /** A file is there whole, or as it was before: a disk that is full cuts off nothing that was good. */
  writeFile(path: string, content: string | Uint8Array) {
    mkdirSync(dirname(path), { recursive: true })
    try {
      writeFileSync(`${path}.new`, content, { mode: 0o600 })
      renameSync(`${path}.new`, path)
    } catch (error) {
      rmSync(`${path}.new`, { force: true })
      throw error
    }
  }

  /** Puts a file in the place of another, once the records lie on the disk: until then the one before stays. */
  replaceFile(path: string, content: Uint8Array) {
    const from = `${path}.${randomUUID()}`
    this.writeFile(from, content)
    this.replacements.push({ from, to: path })
  }

  /**
   * Deletes a file or folder that the records name no more, once they lie on the disk like that. Nothing may fail between
   * this and the change of the records.
   */
  discard(path: string) {
    this.obsolete.push(path)
  }

  /** Hears when changed records lie on the disk, and when they went back to what was there before. */
  whenWritten(listener: () => void) {
    this.listeners.push(listener)
  }

  /** An id that no record has. */
  nextId() {
    return ++this.data.lastId
  }

  /**
   * The first data again. Whoever was signed in at this or an earlier reset is signed in after it, also if they have left
   * since: each journey begins with a copy of the same signed-in browser.
   */
  reset() {
    const { openid, signingKeys } = this.data
    this.sessions = { ...structuredClone(openid), ...this.sessions }
    this.data = { ...withFeatures(this.firstGround()), openid: structuredClone(this.sessions), signingKeys }
    this.conditions = firstConditions()
    this.faults = []
    this.log = []
    this.obsolete = []
    this.replacements = []
    rmSync(this.path('uploads'), { recursive: true, force: true })
    return this.keep()
  }

  /**
   * Resolves once everything that was changed lies on the disk; requests that come together share one write. When that
   * fails, the records are what they were before, and nobody who changed them since `losses` was read is told that all
   * is well.
   */
  async keep(losses = this.losses) {
    this.waiting ??= this.writing
      .catch(() => {})
      .then(() => {
        this.waiting = undefined
        return (this.writing = this.write())
      })
    await this.waiting
    if (losses !== this.losses) throw new Error('The records went back to what was written before')
  }

  /** Keeps what nobody waits for. */
  async save() {
    await this.keep().catch(error => console.error('The records could not be written:', error))
  }

  private async write() {
    const text = JSON.stringify(this.data)
    const [obsolete, replacements] = [this.obsolete.splice(0), this.replacements.splice(0)]
    if (text !== this.kept) {
      try {
        await writeFile(this.path('data.json.new'), text, { mode: 0o600 })
        await rename(this.path('data.json.new'), this.path('data.json'))
        this.kept = text
      } catch (error) {
        this.losses++
        this.data = JSON.parse(this.kept) as Data
        this.obsolete = []
        for (const { from } of [...replacements, ...this.replacements.splice(0)]) rmSync(from, { force: true })
        throw error
      } finally {
        for (const hear of this.listeners) hear()
      }
      for (const path of obsolete) rmSync(path, { recursive: true, force: true })
    }
    // What was deleted meanwhile needs no new file.
    for (const { from, to } of replacements) if (existsSync(from)) renameSync(from, to)
  }
}

const read = (path: string) => (existsSync(path) ? readFileSync(path, 'utf8') : undefined)

/** Whoever has nothing but half a file loses no more than that: it stays as it is. */
function readRecords(text: string, file: string): Data {
  try {
    const data = JSON.parse(text) as Data
    if (Array.isArray(data.users) && Array.isArray(data.projects)) return data
  } catch {
    // Said below, with what can be done.
  }
  throw new Error(
    `What users did can't be read: ${file} is cut off or damaged. It was left as it is. Put a copy of it in its place, or begin anew with "npm start -- --fresh", which deletes it.`,
  )
}
