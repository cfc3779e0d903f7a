import { Irradiance, type BakedScene } from './Irradiance'

/** The tasks of the threads that bake a scene's light. All lists are shared memory, into which they write. */
export type BakeTask =
  | ({ kind: 'light'; place: BakedScene } & Ledger)
  | { kind: 'round'; rays: number; isDark?: boolean }
  | { kind: 'gather' | 'direct'; luxels: Uint32Array }

/** For each luxel and source: what comes straight, from other surfaces, and all of it before this round. */
interface Ledger {
  direct: Float32Array
  /** Three numbers for each luxel. */
  sun: Float32Array
  gathered: Float32Array
  all: Float32Array
  /** One number for each luxel: how little of it can be seen from within. */
  buried: Float32Array
}

/** The work of one thread. */
export function bakeWorker() {
  let now: { irradiance: Irradiance; ledger: Ledger; numbers: number } | undefined
  return (task: BakeTask) => {
    if (task.kind === 'light') {
      const { place, direct, sun, gathered, all, buried } = task
      const numbers = place.sources.count * 3
      now = { irradiance: new Irradiance(place), ledger: { direct, sun, gathered, all, buried }, numbers }
      return
    }
    if (!now) throw new Error('There is no scene yet')
    const { irradiance, ledger, numbers } = now
    if (task.kind === 'round') irradiance.begin(task.isDark ? undefined : ledger.all, task.rays)
    else if (task.kind === 'direct')
      for (const luxel of task.luxels) irradiance.direct(luxel, ledger.direct, luxel * numbers, ledger.sun, luxel * 3)
    else
      for (const luxel of task.luxels) {
        ledger.gathered.fill(0, luxel * numbers, (luxel + 1) * numbers)
        ledger.buried[luxel] = irradiance.gather(luxel, ledger.gathered, luxel * numbers)
      }
  }
}
