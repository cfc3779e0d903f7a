import { readFileSync } from 'node:fs'
import { join } from 'node:path'
import { setTimeout as wait } from 'node:timers/promises'

import type { FrustumCell } from '../../../app/services/api/types'
import type { KeptOrder } from '../../../engine/darkroom/work'
import { Turns } from '../Turns'
import type { World } from '../World'
import { freeBytes } from '../files'
import { cellsOf, clearOrder, folderOf, payerOf } from './orderRecords'
import { ShortOfMemory, takeInProcess } from './takeInProcess'
import { noteCells } from '../projects/mediaRecords'
import type { StoredMedia } from '../records'

const FILM = 7
/** In bytes. With less room on the disk every order would fail, one after the other. */
const leastRoom = 50 * 2 ** 20
/** How often an order is begun anew because memory was short. */
const mostShort = 3

type Ending = { cells: FrustumCell[] } | 'failed'

/**
 * Carries out ordered pictures and films. Both kinds have a line of their own, in which one is taken after the other and
 * users take turns. The records say what is left to do, so the work goes on after a restart.
 */
export class Darkroom {
  private readonly lines = { picture: new Turns(1), film: new Turns(1) }
  /** The orders in the lines. Each is given up when its media is deleted or the services end. */
  private readonly orders = new Map<string, { givenUp: AbortController; ended: Promise<void> }>()
  private isClosed = false

  constructor(
    private readonly world: World,
    private readonly isDraft: boolean,
    private readonly take = takeInProcess,
  ) {
    world.whenWritten(() => this.look())
    this.look()
  }

  async close() {
    this.isClosed = true
    const orders = [...this.orders.values()]
    for (const { givenUp } of orders) givenUp.abort()
    await Promise.all(orders.map(({ ended }) => ended))
  }

  /** Follows the records. */
  private look() {
    if (this.isClosed) return
    const { medias } = this.world.data
    for (const media of medias) if (media.order && !this.orders.has(nameOf(media))) this.queue(media)
    const names = new Set(medias.map(nameOf))
    for (const [name, { givenUp }] of this.orders) if (!names.has(name)) givenUp.abort()
  }

  private queue(media: StoredMedia) {
    const name = nameOf(media)
    const givenUp = new AbortController()
    const ended = this.lines[media.typeMediaID === FILM ? 'film' : 'picture']
      .take(payerOf(this.world, media), () => this.carryOut(media, givenUp.signal))
      .catch(error => givenUp.signal.aborted || console.error('An order could not be carried out:', error))
      .then(() => void this.orders.delete(name))
    this.orders.set(name, { givenUp, ended })
  }

  private async carryOut(ordered: StoredMedia, givenUp: AbortSignal) {
    const ending = await this.endingOf(ordered, givenUp)
    // If they can't be written, the records go back and list the order again.
    for (;;) {
      const media = this.world.data.medias.find(other => nameOf(other) === nameOf(ordered))
      if (!media) return
      this.settle(media, ending)
      try {
        return await this.world.keep()
      } catch {
        await this.pause(givenUp)
      }
    }
  }

  /** Takes the picture or film, anew if only the disk or the memory was too full for it. */
  private async endingOf(media: StoredMedia, givenUp: AbortSignal): Promise<Ending> {
    const folder = folderOf(this.world, media)
    if (!folder) return 'failed'
    const job = { folder, uploads: this.world.path('uploads', 'products'), isDraft: this.isDraft }
    for (let short = 0; ; await this.pause(givenUp)) {
      givenUp.throwIfAborted()
      if (!this.hasRoom()) continue
      try {
        const things = await this.take(job, givenUp)
        // The project's plan may have changed since it was ordered.
        const order = JSON.parse(readFileSync(join(folder, 'order.json'), 'utf8')) as KeptOrder
        return { cells: cellsOf(order, things) }
      } catch (error) {
        givenUp.throwIfAborted()
        console.error('An order could not be carried out:', error)
        clearOrder(this.world, media)
        if (this.hasRoom() && !(error instanceof ShortOfMemory && short++ < mostShort)) return 'failed'
      }
    }
  }

  private settle(media: StoredMedia, ending: Ending) {
    const folder = folderOf(this.world, media)
    media.status = ending === 'failed' ? 'error' : 'success'
    if (ending !== 'failed' && ending.cells.length) noteCells(media, ending.cells)
    if (folder) this.world.discard(ending === 'failed' ? folder : join(folder, 'order.json'))
    delete media.order
  }

  private hasRoom() {
    return freeBytes(this.world.folder) >= leastRoom
  }

  /** Gives the disk or the memory time to empty. */
  private pause(givenUp: AbortSignal) {
    return wait(this.isDraft ? 100 : 10_000, undefined, { signal: givenUp })
  }
}

/** Names an order by its project, too, because a copy of a project has the same orders in a folder of its own. */
const nameOf = ({ projectID, path }: StoredMedia) => `${projectID} ${path}`
