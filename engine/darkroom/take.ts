import { readFileSync } from 'node:fs'
import { setPriority } from 'node:os'
import { join } from 'node:path'

import { takeAround } from './around'
import { bringUploads } from './bringUploads'
import { takeFilm } from './film'
import { takePicture } from './picture'
import type { SeenItem } from './pins'
import { meansFor, type KeptOrder, type Taken } from './work'
import { readPlan } from '../plan/versions'

/** The services' message to this process. It names one order by the folder where its files go. */
export interface Job {
  folder: string
  /** The folder of the users' own models and pictures. */
  uploads: string
  isDraft: boolean
}
/** The messages from this process to the services: many that the work goes on, and a last one with what it shows. */
export type Report = 'busy' | { things: SeenItem[] }

process.once('message', (job: Job) => {
  // Threads take over this low priority when they start, so that everything else on this machine stays quick. Tests,
  // however, wait for their drafts.
  if (!job.isDraft) setPriority(10)
  take(job).then(
    things => process.send?.({ things } satisfies Report, () => process.exit()),
    error => {
      console.error(error)
      process.exit(1)
    },
  )
})
// Without the services nobody would receive the picture; they order it again when they are back.
process.once('disconnect', () => process.exit(1))

async function take({ folder, uploads, isDraft }: Job): Taken {
  const order = JSON.parse(readFileSync(join(folder, 'order.json'), 'utf8')) as KeptOrder
  const level = readPlan(order.plan).levels.find(({ id }) => id === order.levelId)
  if (!level) throw new Error(`The plan has no level ${order.levelId}`)
  await bringUploads(order.shapes, uploads)
  const busy = () => void process.send?.('busy' satisfies Report)
  const work = { level, folder, means: meansFor(order, isDraft), busy }
  if ('path' in order) return takeFilm({ ...work, order })
  return order.quality === 'panoramicImages' ? takeAround({ ...work, order }) : takePicture({ ...work, order })
}
