import { fork, type ChildProcess } from 'node:child_process'
import { readFileSync } from 'node:fs'
import { join } from 'node:path'
import { fileURLToPath } from 'node:url'

import type { FrustumCell } from '../../../app/services/api/types'
import type { SeenItem } from '../../../engine/darkroom/pins'
import type { Job, Report } from '../../../engine/darkroom/take'
import type { KeptOrder } from '../../../engine/darkroom/work'
import type { World } from '../World'
import { cellsOf, clearOrder, folderOf, payerOf } from './orderRecords'
import type { StoredMedia } from '../records'

const root = fileURLToPath(new URL('../../..', import.meta.url))
/** Work that says nothing for so long (ms) has come to a stop. */
const patience = 5 * 60_000

type Ending = { cells: FrustumCell[] } | 'failed'

const FILM = 7
type Kind = 'film' | 'picture'
const kindOf = ({ typeMediaID }: StoredMedia): Kind => (typeMediaID === FILM ? 'film' : 'picture')

/**
 * Takes what was ordered, one after the other, each in a process of its own: that gives all memory back, and nothing that
 * happens there reaches the services. A film takes so long that pictures don't wait for it. What is left to do stands in
 * the records, so it goes on after a restart.
 */
export class Darkroom {
  private readonly taking = new Map<Kind, { order: string; process: ChildProcess }>()
  /** When each user had their last turn: whoever orders much waits for everybody else. */
  private readonly turns = new Map<number | undefined, number>()
  private turn = 0
  /** How orders ended: a full disk takes what was written back to what was there before. */
  private readonly endings = new Map<string, Ending>()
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
      [...this.taking.values()].map(({ process }) => {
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
      const taking = this.taking.get(kind)
      if (!taking) this.takeNext(waiting)
      else if (!waiting.some(media => nameOf(media) === taking.order)) taking.process.kill()
    }
  }

  private takeNext(waiting: StoredMedia[]) {
    const turnOf = (media: StoredMedia) => this.turns.get(payerOf(this.world, media)) ?? 0
    const [next] = waiting.sort((a, b) => turnOf(a) - turnOf(b) || a.id - b.id)
    if (!next) return
    this.turns.set(payerOf(this.world, next), ++this.turn)
    this.take(next)
  }

  private take(media: StoredMedia) {
    const order = nameOf(media)
    const folder = folderOf(this.world, media)
    const taker = fork(fileURLToPath(new URL('../../../engine/darkroom/take.ts', import.meta.url)), {
      cwd: root,
      execArgv: ['--import', 'tsx'],
    })
    const kind = kindOf(media)
    this.taking.set(kind, { order, process: taker })
    let ending: Ending = 'failed'
    let watch = setTimeout(() => taker.kill('SIGKILL'), patience)
    taker.on('message', (report: Report) => {
      if (report !== 'busy' && folder) ending = endingOf(folder, report.things)
      clearTimeout(watch)
      watch = setTimeout(() => taker.kill('SIGKILL'), patience)
    })
    const end = () => {
      clearTimeout(watch)
      if (this.taking.get(kind)?.process !== taker) return
      this.taking.delete(kind)
      if (this.isClosed) return
      if (ending === 'failed') clearOrder(this.world, media)
      this.endings.set(order, ending)
      this.look()
      this.world.keep().then(
        () => this.endings.delete(order),
        error => console.error('How an order ended could not be written yet:', error),
      )
    }
    taker.once('exit', end)
    // It never began, or can't be reached.
    taker.on('error', end)
    const uploads = this.world.path('uploads', 'products')
    if (folder) taker.send({ folder, uploads, isDraft: this.isDraft } satisfies Job)
    else taker.kill()
  }

  private settle(media: StoredMedia, ending: Ending) {
    const folder = folderOf(this.world, media)
    media.status = ending === 'failed' ? 'error' : 'success'
    if (ending !== 'failed' && ending.cells.length)
      media.metadata = { ...media.metadata, frustumData: { frustumCells: ending.cells } }
    if (folder) this.world.discard(join(folder, 'order.json'))
    delete media.order
  }
}

/** What the picture shows of the plan that was ordered: the project's own may have changed since. */
function endingOf(folder: string, things: readonly SeenItem[]): Ending {
  try {
    return { cells: cellsOf(JSON.parse(readFileSync(join(folder, 'order.json'), 'utf8')) as KeptOrder, things) }
  } catch (error) {
    // Its project was deleted at this very moment.
    console.error('What a picture shows could not be told:', error)
    return 'failed'
  }
}

/** A copy of a project has the same orders in a folder of its own. */
const nameOf = ({ projectID, order }: StoredMedia) => `${projectID} ${order}`
