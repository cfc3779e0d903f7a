import { fork, type ChildProcess } from 'node:child_process'
import { readFileSync } from 'node:fs'
import { join } from 'node:path'
import { fileURLToPath } from 'node:url'

import type { FrustumCell } from '../../../app/services/api/types'
import type { SeenItem } from '../../../engine/darkroom/pins'
import type { Job, Report, Signal } from '../../../engine/darkroom/take'
import type { KeptOrder } from '../../../engine/darkroom/work'
import type { World } from '../World'
import { freeBytes } from '../files'
import { cellsOf, clearOrder, folderOf, payerOf } from './orderRecords'
import { noteCells } from '../projects/mediaRecords'
import type { StoredMedia } from '../records'

const root = fileURLToPath(new URL('../../..', import.meta.url))
/** An order whose process reports nothing for this long (ms) is ended. */
const patience = 5 * 60_000
/** The machine may have slept that long itself: the process then has this much more time (ms) to report. */
const lastChance = 60_000
/** In bytes. With less room on the disk every order would fail, one after the other. */
const leastRoom = 50 * 2 ** 20
/** How often (ms) a full disk is looked at again. */
const recheck = 10_000
/** How often an order is begun anew whose process the system has ended, as it does while memory is short. */
const mostKills = 3
/** An order may take hours: after this long (ms) it rests if another user waits. */
const longestTurn = 10 * 60_000
const longestDraftTurn = 1000
/**
 * An order that rests keeps its memory, 2 GB for a large picture. When so many rest, the next picture is taken to its
 * end, and the next film until its first part is finished.
 */
const mostResting = 3

type Ending = { cells: FrustumCell[] } | 'failed'

const FILM = 7
type Kind = 'film' | 'picture'
const kindOf = ({ typeMediaID }: StoredMedia): Kind => (typeMediaID === FILM ? 'film' : 'picture')

interface Taker {
  order: string
  process: ChildProcess
  /** Its time is up: it rests as soon as another user waits for the same kind. */
  isTurnOver?: true
}

/** Those who wait for one kind. A picture's turn is none in the line for films. */
interface Line {
  /** Counts the turns. */
  turn: number
  /**
   * When each user had their last turn, or came after it: the one who waited longest is next, however many orders, or
   * accounts, others have.
   */
  turns: Map<number | undefined, number>
  /** The users whose orders wait. */
  waiting: Set<number | undefined>
}

/**
 * Carries out ordered pictures and films one after the other, each in a process of its own, which gives all memory back
 * and can't harm the services when it fails. Pictures don't wait for films, and an order that takes long rests while
 * other users get theirs. The records say what is left to do, so the work goes on after a restart.
 *
 * A film may take hours. Its process ends when it has to rest between two parts, because the finished ones lie on the
 * disk: however many films are under way, none has to wait for another's end.
 */
export class Darkroom {
  private readonly taking = new Map<Kind, Taker>()
  /** The paused processes by the names of their orders: they go on at their user's next turn. */
  private readonly resting = new Map<string, ChildProcess>()
  private readonly lines: Record<Kind, Line> = {
    picture: { turn: 0, turns: new Map(), waiting: new Set() },
    film: { turn: 0, turns: new Map(), waiting: new Set() },
  }
  /** How orders ended. Kept until it is written: if the disk is full, the records go back and still list the order. */
  private readonly endings = new Map<string, Ending>()
  /** How often the system has ended an order's process. */
  private readonly kills = new Map<string, number>()
  /** Memory is short until then, as far as one can tell. */
  private shortUntil = 0
  private waitsForRoom?: NodeJS.Timeout
  private isClosed = false

  constructor(
    private readonly world: World,
    private readonly isDraft: boolean,
  ) {
    world.whenWritten(() => this.look())
    this.look()
  }

  async close() {
    this.isClosed = true
    await Promise.all(
      [...[...this.taking.values()].map(({ process }) => process), ...this.resting.values()].map(process => {
        const ended = new Promise(resolve => process.once('exit', resolve))
        process.kill()
        return ended
      }),
    )
  }

  /** Follows the records: the next order begins, and one whose media was deleted ends. */
  private look() {
    if (this.isClosed) return
    const { medias } = this.world.data
    for (const media of medias) {
      const ending = media.order && this.endings.get(nameOf(media))
      if (ending) this.settle(media, ending)
    }
    for (const kind of ['picture', 'film'] as const) {
      const waiting = medias.filter(media => media.order && kindOf(media) === kind)
      const line = this.lines[kind]
      const users = new Set(waiting.map(media => payerOf(this.world, media)))
      // Whoever comes now stands behind all who wait already, but before the one who is having their turn.
      for (const user of users)
        if (!line.waiting.has(user)) line.turns.set(user, Math.max(line.turns.get(user) ?? 0, line.turn - 0.5))
      line.waiting = users
      const next = this.nextOf(waiting, line)
      const taking = this.taking.get(kind)
      const taken = waiting.find(media => nameOf(media) === taking?.order)
      if (!taking) this.takeNext(next)
      else if (!taken) taking.process.kill()
      else if (
        taking.isTurnOver &&
        next &&
        (payerOf(this.world, next) !== payerOf(this.world, taken) || (this.isLeft(taken) && !this.isLeft(next)))
      )
        taking.process.send((this.countResting(kind) < mostResting ? 'rest' : 'rest once saved') satisfies Signal)
    }
    const orders = new Set(medias.map(nameOf))
    for (const [order, process] of this.resting) if (!orders.has(order)) process.kill()
  }

  /**
   * Of one kind: the order of whoever had their last turn longest ago. What removed collaborators left in a project
   * comes after the orders of its owner.
   */
  private nextOf(waiting: readonly StoredMedia[], { turns }: Line): StoredMedia | undefined {
    const [first] = waiting
      .map(media => {
        const turn = turns.get(payerOf(this.world, media)) ?? 0
        return { media, turn, isLeft: Number(this.isLeft(media)) }
      })
      .sort((a, b) => a.turn - b.turn || a.isLeft - b.isLeft || a.media.id - b.media.id)
    return first?.media
  }

  private countResting(kind: Kind) {
    return this.world.data.medias.filter(media => kindOf(media) === kind && this.resting.has(nameOf(media))).length
  }

  private isLeft(media: StoredMedia) {
    return media.orderedBy?.userId !== payerOf(this.world, media)
  }

  private hasRoom() {
    return Date.now() >= this.shortUntil && freeBytes(this.world.folder) >= leastRoom
  }

  private noteKill(order: string) {
    const kills = (this.kills.get(order) ?? 0) + 1
    this.kills.set(order, kills)
    // None of the orders is to blame, unless it happens to the same one again and again.
    if (kills <= mostKills) this.shortUntil = Date.now() + recheck
  }

  private takeNext(next: StoredMedia | undefined): void {
    if (!next) return
    if (!this.hasRoom()) {
      this.waitsForRoom ??= setTimeout(() => {
        this.waitsForRoom = undefined
        this.look()
      }, recheck).unref()
      return
    }
    const line = this.lines[kindOf(next)]
    line.turns.set(payerOf(this.world, next), ++line.turn)
    const rested = this.resting.get(nameOf(next))
    if (!rested) return this.take(next)
    this.resting.delete(nameOf(next))
    this.beginTurn(next, rested)
    rested.send('go on' satisfies Signal)
  }

  private beginTurn(media: StoredMedia, process: ChildProcess) {
    const taker: Taker = { order: nameOf(media), process }
    this.taking.set(kindOf(media), taker)
    const end = () => {
      taker.isTurnOver = true
      this.look()
    }
    setTimeout(end, this.isDraft ? longestDraftTurn : longestTurn).unref()
  }

  private take(media: StoredMedia): void {
    const order = nameOf(media)
    const folder = folderOf(this.world, media)
    const taker = begin()
    if (!taker) {
      this.shortUntil = Date.now() + recheck
      return this.takeNext(media)
    }
    const kind = kindOf(media)
    this.beginTurn(media, taker)
    let ending: Ending = 'failed'
    let watch: NodeJS.Timeout
    const waitForReport = () => {
      watch = setTimeout(() => {
        watch = setTimeout(() => taker.kill('SIGKILL'), lastChance)
      }, patience)
    }
    waitForReport()
    taker.on('message', (report: Report) => {
      clearTimeout(watch)
      if (report === 'resting' || report === 'saved') {
        this.taking.delete(kind)
        if (report === 'saved') taker.kill()
        else this.resting.set(order, taker)
        return this.look()
      }
      if (report !== 'busy' && folder) ending = endingOf(folder, report.things)
      waitForReport()
    })
    const end = (_code?: number | null, signal?: NodeJS.Signals | null) => {
      clearTimeout(watch)
      if (signal === 'SIGKILL' && !taker.killed) this.noteKill(order)
      const hasRested = this.resting.get(order) === taker && this.resting.delete(order)
      const isTaking = this.taking.get(kind)?.process === taker && this.taking.delete(kind)
      // One that ended in its rest begins anew, unless it was done at that moment.
      if (this.isClosed || !(isTaking || (hasRested && ending !== 'failed'))) return
      if (ending === 'failed') clearOrder(this.world, media)
      // If the disk or memory is full without it, it isn't to blame, and is taken anew once there is room.
      if (ending === 'failed' && !this.hasRoom()) return this.look()
      this.kills.delete(order)
      this.endings.set(order, ending)
      this.look()
      this.world.keep().then(
        () => this.endings.delete(order),
        error => console.error('How an order ended could not be written yet:', error),
      )
    }
    taker.once('exit', end)
    // An order that was done at that moment can't be told to rest any more; its end still comes.
    taker.on('error', () => {})
    const uploads = this.world.path('uploads', 'products')
    if (folder) taker.send({ folder, uploads, isDraft: this.isDraft } satisfies Job)
    else taker.kill()
  }

  private settle(media: StoredMedia, ending: Ending) {
    const folder = folderOf(this.world, media)
    media.status = ending === 'failed' ? 'error' : 'success'
    if (ending !== 'failed' && ending.cells.length) noteCells(media, ending.cells)
    if (folder) this.world.discard(ending === 'failed' ? folder : join(folder, 'order.json'))
    delete media.order
  }
}

/** A process that takes a picture; undefined while the machine can't begin any. */
function begin(): ChildProcess | undefined {
  try {
    const process = fork(fileURLToPath(new URL('../../../engine/darkroom/take.ts', import.meta.url)), {
      cwd: root,
      execArgv: ['--import', 'tsx'],
    })
    if (process.pid !== undefined) return process
    process.on('error', error => console.error('A picture has to wait:', error))
  } catch (error) {
    console.error('A picture has to wait:', error)
  }
  return undefined
}

/**
 * Works out what the picture shows from the plan that was ordered, since the project's plan may have changed meanwhile.
 */
function endingOf(folder: string, things: readonly SeenItem[]): Ending {
  try {
    return { cells: cellsOf(JSON.parse(readFileSync(join(folder, 'order.json'), 'utf8')) as KeptOrder, things) }
  } catch (error) {
    // Its project was deleted at this very moment, and the order's file with it.
    console.error('What a picture shows could not be told:', error)
    return 'failed'
  }
}

/** Names an order by its project, too, because a copy of a project has the same orders in a folder of its own. */
const nameOf = ({ projectID, order }: StoredMedia) => `${projectID} ${order}`
