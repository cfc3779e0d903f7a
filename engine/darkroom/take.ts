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
/**
 * The services ask the process to rest while other orders come first, at once or where it can end without loss, and to go
 * on afterwards.
 */
export type Signal = 'rest' | 'rest once saved' | 'go on'
/** The messages from this process to the services. One that rests has "saved" if it can end without loss. */
export type Report = 'busy' | 'resting' | 'saved' | { things: SeenItem[] }

/** Set while other orders come first; it resolves when this one may go on. */
let pause: Promise<void> | undefined
let isResting = false
let hasToSave = false
let goOn = () => {}

process.on('message', (message: Job | Signal) => {
  if (message === 'rest' || message === 'rest once saved') {
    hasToSave = message === 'rest once saved'
    pause ??= new Promise(resolve => {
      goOn = resolve
    })
  } else if (message === 'go on') {
    pause = undefined
    isResting = false
    report()
    goOn()
  } else begin(message)
})

const report = () => void process.send?.('busy' satisfies Report)

/** Rests if the services have asked for it, and tells them. */
function rest(isSaved: boolean) {
  if (!pause || (hasToSave && !isSaved && !isResting)) return report()
  if (!isResting) {
    isResting = true
    process.send?.((isSaved ? 'saved' : 'resting') satisfies Report)
  }
  return pause
}

function begin(job: Job) {
  // Threads take over this low priority when they start, so that everything else on this machine stays quick.
  setPriority(10)
  take(job).then(
    things => process.send?.({ things } satisfies Report, () => process.exit()),
    error => {
      console.error(error)
      process.exit(1)
    },
  )
}
// Without the services nobody would receive the picture; they order it again when they are back.
process.once('disconnect', () => process.exit(1))

async function take({ folder, uploads, isDraft }: Job): Taken {
  const order = JSON.parse(readFileSync(join(folder, 'order.json'), 'utf8')) as KeptOrder
  const level = readPlan(order.plan).levels.find(({ id }) => id === order.levelId)
  if (!level) throw new Error(`The plan has no level ${order.levelId}`)
  await bringUploads(order.shapes, uploads)
  const work = { level, folder, means: meansFor(order, isDraft), busy: () => rest(false) }
  if ('path' in order) return takeFilm({ ...work, order, busy: report, rest })
  return order.quality === 'panoramicImages' ? takeAround({ ...work, order }) : takePicture({ ...work, order })
}
