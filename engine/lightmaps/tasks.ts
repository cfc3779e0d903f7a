import { Receiver, type Place } from './Receiver'

/** What the threads do to work out a scene's light. All lists are shared: they write into them. */
export type LightTask =
  | ({ kind: 'light'; place: Place } & Ledger)
  | { kind: 'round'; rays: number; isDark?: boolean }
  | { kind: 'gather' | 'direct'; spots: Uint32Array }

/** For each spot and source: what comes straight, from other surfaces, and all of it before this round. */
interface Ledger {
  direct: Float32Array
  /** Three numbers for each spot. */
  sun: Float32Array
  gathered: Float32Array
  all: Float32Array
  /** One number: how little of a spot can be seen from within. */
  buried: Float32Array
}

/** One thread's part. */
export function lightWorker() {
  let now: { receiver: Receiver; ledger: Ledger; numbers: number } | undefined
  return (task: LightTask) => {
    if (task.kind === 'light') {
      const { place, direct, sun, gathered, all, buried } = task
      const numbers = place.sources.count * 3
      now = { receiver: new Receiver(place), ledger: { direct, sun, gathered, all, buried }, numbers }
      return
    }
    if (!now) throw new Error('There is no scene yet')
    const { receiver, ledger, numbers } = now
    if (task.kind === 'round') receiver.begin(task.isDark ? undefined : ledger.all, task.rays)
    else if (task.kind === 'direct')
      for (const spot of task.spots) receiver.direct(spot, ledger.direct, spot * numbers, ledger.sun, spot * 3)
    else
      for (const spot of task.spots) {
        ledger.gathered.fill(0, spot * numbers, (spot + 1) * numbers)
        ledger.buried[spot] = receiver.gather(spot, ledger.gathered, spot * numbers)
      }
  }
}
