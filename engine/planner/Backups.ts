import { createStore, del, delMany, getMany, keys, type UseStore } from 'idb-keyval'

import { newId } from '../plan/ids'
import type { Doc, Proposal } from '../plan/types'
import { readPlan, storedPlan } from '../plan/versions'

export interface Backup {
  date: string
  doc: Doc
  currentLevel: string
  /** The revision of the stored plan that the work began with. */
  revision?: number
  /** An earlier one, from which the plan comes: the user has taken back what came in since. */
  basedOn?: number
  /**
   * The proposal that was changed, in the state that the work began with; null for work on the plan itself. Copies of
   * earlier versions don't tell.
   */
  proposal?: Pick<Proposal, 'intentUUID' | 'dateUpdate'> | null
  /** The plan as it was when the work began. */
  base?: Doc
  /** Only this room could be changed. */
  singleRoom?: string
  /** See `Planner`: the project may have been made, though the page ended before it heard so. */
  newProject?: string
  /** Plans that were sent, as text, while nobody knows whether the server took them. */
  unanswered?: string[]
}

interface LeftCopy extends Backup {
  name: string
}

export interface BackupKey {
  projectID?: number
  /** A new room for this project that hasn't been proposed yet: no part of the user's own new home. */
  proposedFor?: number | string
  intentUUID?: string
  room?: string
  /** Null for work that was done signed out: the next user who signs in on this device is offered it. */
  userId?: number | string | null
}

/**
 * Unsaved plans, kept in the page's own storage per user, project and room. Each open page has a copy that only it
 * replaces and removes, as the same project may be open beside it. The next page finds the copies of those that ended.
 */
export class Backups {
  private readonly store = finished(createStore('planner-backups', 'plans'))
  private page = newId()
  /** The name under which this page's copy is stored. */
  private held: string | undefined
  /** Names of copies that were set aside. */
  private readonly aside: string[] = []
  private last: Promise<unknown> = Promise.resolve()

  constructor() {
    claim(this.page)
  }

  /** Fails when the device's storage is full. */
  keep(key: BackupKey, { doc, base, ...backup }: Backup): Promise<void> {
    const name = textOf(key) + PAGE + this.page
    return this.inTurn(async () => {
      if (isLeft) return
      const copy = { ...backup, doc: storedPlan(doc), base: base && storedPlan(base) }
      await this.store('readwrite', plans => put(plans, name, copy))
      // The plan got a project since, or another room shows: the backup goes under a new name.
      if (this.held !== name) await this.letGo()
      this.held = name
    })
  }

  drop = (): Promise<void> => this.inTurn(() => this.letGo())

  /**
   * Keeps the copy of work that gives way to another version. If this page ends before anything is saved, the next one
   * offers it.
   */
  setAside = (): Promise<void> =>
    this.inTurn(async () => {
      if (this.held === undefined) return
      this.aside.push(this.held)
      this.held = undefined
      this.page = newId()
      claim(this.page)
    })

  /** The user has saved: no copy is needed any more. */
  clear = (): Promise<void> =>
    this.inTurn(async () => {
      await this.letGo()
      await delMany(this.aside.splice(0), this.store)
    })

  private async letGo() {
    if (this.held !== undefined) await del(this.held, this.store)
    this.held = undefined
  }

  /** A copy that is still being written when it should go would stay for ever. */
  private inTurn(task: () => Promise<void>): Promise<void> {
    const turn = this.last.then(task)
    this.last = turn.catch(() => {})
    return turn
  }

  /**
   * Copies that ended pages left behind, the latest first: those of the plan's room, and of all proposals for it. With
   * them come those of other rooms for which `comesToo` says so.
   */
  async abandoned(key: BackupKey, comesToo: (room: string) => boolean): Promise<LeftCopy[]> {
    const open = await openPages()
    const names = (await keys<string>(this.store)).filter(name => {
      const [plan, page] = name.split(PAGE)
      const [, room] = plan.split(' ')
      const wanted = comesToo(room) ? [key, { ...key, room }] : [key]
      return !open.has(page) && wanted.some(one => [textOf(one), textOf({ ...one, userId: null })].includes(plan))
    })
    const copies = await getMany<Backup | undefined>(names, this.store)
    return copies.flatMap((copy, i) => read(copy, names[i])).sort((a, b) => b.date.localeCompare(a.date))
  }

  /** Takes over the copy of a page that has ended, to go on with its work or to remove it. */
  adopt(name: string) {
    this.held = name
    const [, page] = name.split(PAGE)
    if (page) claim(page)
  }

  /** Removes the copy of a page that has ended, unless another page went on with it since. */
  async remove(name: string) {
    const [, page] = name.split(PAGE)
    if (!page || !(await openPages()).has(page)) await del(name, this.store)
  }
}

/**
 * Safari freezes a page that is left together with the transactions that it hasn't finished, and every other page would
 * wait for them for ever. So each one is finished by the browser alone.
 */
const finished =
  (store: UseStore): UseStore =>
  (mode, work) =>
    store(mode, plans => {
      const result = work(plans)
      plans.transaction.commit()
      return result
    })

/**
 * A page that is being left counts as one in the background, and is asked for a copy. It has stored each step when it was
 * made, and would only bring back what the user has just given up.
 */
let isLeft = false
const told = new AbortController()
globalThis.top?.addEventListener('pagehide', () => (isLeft = true), told)
globalThis.top?.addEventListener('pageshow', () => (isLeft = false), told)
// The window outlives a planner that is closed, and would keep its whole page in memory.
globalThis.addEventListener?.('pagehide', ({ persisted }) => persisted || told.abort())

/**
 * Only at the end of a transaction do browsers name the reason of a failure, such as a full device, and Safari calls one
 * complete although it has refused the copy.
 */
const put = (plans: IDBObjectStore, name: string, copy: object) =>
  new Promise<void>((resolve, reject) => {
    const { transaction } = plans
    const request = plans.put(copy, name)
    transaction.oncomplete = () => (request.error ? reject(request.error) : resolve())
    transaction.onabort = () => reject(transaction.error)
  })

const PAGE = ' page '
const textOf = ({ projectID, proposedFor, intentUUID, room, userId }: BackupKey) =>
  [
    projectID ?? intentUUID ?? (proposedFor === undefined ? 'new' : `for ${proposedFor}`),
    room ?? 'level',
    ...(userId ? [userId] : []),
  ].join(' ')

function read(copy: Backup | undefined, name: string): LeftCopy[] {
  try {
    return copy ? [{ ...copy, doc: readPlan(copy.doc), base: copy.base && readPlan(copy.base), name }] : []
  } catch {
    // A copy that a later version of this page wrote can't be read here; it stays for when that version is back.
    return []
  }
}

/** A page holds a lock with its name until it ends, in whatever way. Copies of earlier versions name no page. */
const claim = (page: string) => void navigator.locks?.request(`planner-backup ${page}`, () => new Promise(() => {}))

async function openPages(): Promise<Set<string | undefined>> {
  const { held = [] } = (await navigator.locks?.query()) ?? {}
  return new Set(held.map(({ name }) => name?.replace('planner-backup ', '')))
}
