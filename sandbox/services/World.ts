import { randomBytes, randomUUID } from 'node:crypto'
import { existsSync, mkdirSync, readFileSync, renameSync, rmSync, writeFileSync } from 'node:fs'
import { rename, rm, writeFile } from 'node:fs/promises'
import { dirname, join } from 'node:path'
import { setTimeout as wait } from 'node:timers/promises'

import type { Origins } from './addresses'
import type { Conditions } from './control'
import { firstConditions } from './control'
import { emptyBroken } from './emptyBroken'
import type { Fault } from './faults'
import { withFeatures } from './features'
import type { KeptRequest } from './log'
import type { Data, Ground } from './records'
import { digest } from '../data/ids'

/** In characters. A text of Node.js has at most 2 ** 29. */
const longest = 2 ** 28

/** A file reaches the disk before it takes another's place: a power cut would leave an empty one otherwise. */
const lasting = { mode: 0o600, flush: true }

/** The records of all services, and the file in which they are kept. Every service reads and changes the same ones. */
export class World {
  data: Data
  conditions: Conditions = firstConditions()
  faults: Fault[] = []
  /** Requests that wait until their fault is deleted. */
  held: { id: number; release: () => void }[] = []
  log: KeptRequest[] = []
  /** The key that signs tokens and sessions. It is made once, so that they stay valid after a restart. */
  readonly secret: string
  /** How often writing the records failed, which put them back to the state on the disk. */
  losses = 0

  /** The sessions of the account server that earlier resets have found: each reset restores them. */
  private sessions: Data['openid'] = {}
  /** The records as the disk has them. */
  private kept: string
  private keptId?: number
  private writing = Promise.resolve()
  private waiting?: Promise<void>
  /** Everybody waits while the records are made a text: thousands of changes must leave time for other requests. */
  private pause?: Promise<void>
  private obsolete: string[] = []
  private replacements: { from: string; to: string }[] = []
  /** Files that no record on the disk names yet. */
  private created: string[] = []
  private listeners: (() => void)[] = []

  constructor(
    readonly origins: Origins,
    readonly folder: string,
    private readonly firstGround: () => Ground,
  ) {
    const secret = read(this.path('secret'))?.trim() ?? ''
    // One that was cut off or emptied could be guessed.
    this.secret = /^[0-9a-f]{64}$/.test(secret) ? secret : randomBytes(32).toString('hex')
    const stored = read(this.path('data.json'))
    if (stored === undefined && ['uploads', 'lastId'].some(name => existsSync(this.path(name))))
      throw unreadable(this.path('data.json'), 'missing')
    this.data = withFeatures(stored === undefined ? firstGround() : readRecords(stored, this.path('data.json')))
    emptyBroken(this.data)
    // Sessions and open windows outlive an older copy of the records; their numbers must not go to something else.
    this.data.lastId = Math.max(this.data.lastId, Number(read(this.path('lastId'))) || 0)
    this.kept = JSON.stringify(this.data)
    if (this.secret !== secret) this.writeFirst('secret', this.secret)
    // What differs from older records is worked out anew at each start, so a full disk doesn't prevent it.
    if (stored === undefined) this.writeFirst('data.json', this.kept)
    this.created = []
  }

  path(...names: string[]) {
    return join(this.folder, ...names)
  }

  /** Writes a file whole or not at all: a full disk never leaves half of one, nor harms the one before. */
  writeFile(path: string, content: string | Uint8Array) {
    mkdirSync(dirname(path), { recursive: true })
    try {
      if (!existsSync(path)) this.willName(path)
      writeFileSync(`${path}.new`, content, lasting)
      renameSync(`${path}.new`, path)
    } catch (error) {
      rmSync(`${path}.new`, { force: true })
      throw error
    }
  }

  /** Writes a file without which the services can't start. */
  private writeFirst(name: string, content: string) {
    try {
      this.writeFile(this.path(name), content)
    } catch (error) {
      throw new Error(
        `${this.path(name)} can't be written (${String(error)}). Nothing was changed. Make room on its disk, and start again.`,
      )
    }
  }

  /** Tells of a file or folder that nobody needs if the records that name it can't be written. */
  willName(path: string) {
    this.created.push(path)
  }

  /** Writes files that belong together: if one finds no room, none stays. */
  writeFiles(files: readonly (readonly [path: string, content: Uint8Array])[]) {
    const written: string[] = []
    try {
      for (const [path, content] of files) {
        this.writeFile(path, content)
        written.push(path)
      }
    } catch (error) {
      for (const path of written) rmSync(path, { force: true })
      throw error
    }
  }

  /** Replaces a file once the records are written; until then the old one stays. */
  replaceFile(path: string, content: Uint8Array) {
    const from = `${path}.${randomUUID()}`
    this.writeFile(from, content)
    this.replacements.push({ from, to: path })
  }

  /**
   * Deletes a file or folder once records that no longer name it are written. Nothing may fail between this call and
   * the change of the records.
   */
  discard(path: string) {
    this.obsolete.push(path)
  }

  /** Calls the listener after each attempt to write changed records, also when it failed and put them back. */
  whenWritten(listener: () => void) {
    this.listeners.push(listener)
  }

  /** By how many characters the records may still grow. */
  get roomLeft() {
    return longest - this.kept.length
  }

  /** Proves that these services have named something: nobody else can work it out. */
  signature(...named: (string | number)[]): string {
    return digest([this.secret, ...named].join(' ')).slice(0, 40)
  }

  /** Says in an address for whom it is, where a request carries no token. */
  seal(holder: string | number, ...named: string[]): string {
    return `${holder}.${this.signature(...named, holder)}`
  }

  /** For whom an address is, unless somebody else made it up. */
  holderOf(seal: string | undefined, ...named: string[]): string | undefined {
    const holder = seal?.split('.')[0]
    return holder !== undefined && seal === this.seal(holder, ...named) ? holder : undefined
  }

  /** An id that no record has. */
  nextId() {
    return ++this.data.lastId
  }

  /**
   * Goes back to the first data. Sessions that exist now or at an earlier reset stay valid, even if their user has
   * signed out since, because each journey begins with a copy of the same signed-in browser.
   */
  reset() {
    const { openid, signingKeys } = this.data
    this.sessions = { ...structuredClone(openid), ...this.sessions }
    this.data = { ...withFeatures(this.firstGround()), openid: structuredClone(this.sessions), signingKeys }
    this.conditions = firstConditions()
    this.faults = []
    this.held = []
    this.log = []
    this.obsolete = []
    this.replacements = []
    rmSync(this.path('uploads'), { recursive: true, force: true })
    return this.keep()
  }

  /**
   * Writes all changes to the disk; requests that come together share one write. If writing fails, the records go back
   * to the state on the disk, and this rejects for everybody who changed them since `losses` was read.
   */
  async keep(losses = this.losses) {
    this.waiting ??= this.writing
      .catch(() => {})
      .then(() => this.pause)
      .then(() => {
        this.waiting = undefined
        return (this.writing = this.write())
      })
    await this.waiting
    if (losses !== this.losses) throw new Error('The records went back to what was written before')
  }

  /** Writes changes for which no request waits; a failure is only logged. */
  async save() {
    await this.keep().catch(error => console.error('The records could not be written:', error))
  }

  /** The records as a text; undefined if Node.js could not read it at the next start. */
  private written(): string | undefined {
    try {
      const text = JSON.stringify(this.data)
      return text.length < longest ? text : undefined
    } catch {
      return undefined
    }
  }

  /** Keeps the last id apart from the records, which an older copy may replace. */
  private async keepLastId() {
    const { lastId } = this.data
    if (lastId === this.keptId) return
    await this.replaceText('lastId', `${lastId}`)
    this.keptId = lastId
  }

  private async replaceText(name: string, text: string) {
    await writeFile(this.path(`${name}.new`), text, lasting)
    await rename(this.path(`${name}.new`), this.path(name))
  }

  private async write() {
    const start = performance.now()
    const text = this.written()
    this.pause = wait(2 * (performance.now() - start))
    const [obsolete, replacements] = [this.obsolete.splice(0), this.replacements.splice(0)]
    const created = this.created.splice(0)
    if (text !== this.kept) {
      try {
        if (text === undefined) throw new Error('The records are too long to be read again')
        await this.keepLastId()
        await this.replaceText('data.json', text)
        this.kept = text
      } catch (error) {
        this.losses++
        this.data = JSON.parse(this.kept) as Data
        this.obsolete = []
        this.replacements = []
        // On a full disk they would leave no room for anything else.
        for (const path of [...created, ...this.created.splice(0)]) rmSync(path, { recursive: true, force: true })
        await rm(this.path('data.json.new'), { force: true }).catch(() => {})
        throw error
      } finally {
        for (const hear of this.listeners) {
          try {
            hear()
          } catch (error) {
            // What was written is written, whatever fails because of it.
            console.error('A change could not be followed:', error)
          }
        }
      }
      for (const path of obsolete) rmSync(path, { recursive: true, force: true })
    }
    // The new file is gone if its project was deleted meanwhile.
    for (const { from, to } of replacements) if (existsSync(from)) renameSync(from, to)
  }
}

function read(path: string): string | undefined {
  try {
    return existsSync(path) ? readFileSync(path, 'utf8') : undefined
  } catch (error) {
    // A disk that fails names no file.
    throw unreadable(path, `damaged (${String(error)})`)
  }
}

const unreadable = (file: string, how: string) =>
  new Error(
    `What users did can't be read: ${file} is ${how}. Nothing was changed. Put a copy of it in its place, or begin anew with "npm start -- --fresh", which deletes what is left.`,
  )

/** Reads the records. A damaged file is left as it is, so that what it still holds can be saved by hand. */
function readRecords(text: string, file: string): Data {
  try {
    const data = JSON.parse(text) as Data
    if (isWhole(data)) return data
  } catch {
    // The error below says what is wrong and what can be done.
  }
  throw unreadable(file, 'cut off or damaged')
}

const lists = [
  'accounts',
  'users',
  'projects',
  'medias',
  'intents',
  'conversations',
  'devices',
  'mails',
  'signingKeys',
] as const

/** All other records are lists, also those of the features. */
const notLists = new Set<string>(['openid', 'topics', 'lastId'] satisfies (keyof Data)[])

/** Services that began with a part of the records would fail at every other request, and write down what is left. */
const isWhole = (data: Data): boolean =>
  lists.every(name => Array.isArray(data[name])) &&
  isRecord(data.openid) &&
  (data.topics === undefined || isRecord(data.topics)) &&
  Number.isInteger(data.lastId) &&
  Object.entries(data).every(
    ([name, value]) => notLists.has(name) || (Array.isArray(value) && value.every(isRecord)),
  ) &&
  data.signingKeys.every(({ kty, n, d }) => kty && n && d) &&
  // What everybody's requests read of all records.
  data.projects.every(
    ({ projectUUID, collaborators }) => projectUUID && Array.isArray(collaborators) && collaborators.every(isRecord),
  ) &&
  data.intents.every(({ metaContent }) => isRecord(metaContent)) &&
  data.conversations.every(({ messages }) => Array.isArray(messages)) &&
  data.medias.every(({ creationDate }) => creationDate)

const isRecord = (value: unknown) => typeof value === 'object' && value !== null
