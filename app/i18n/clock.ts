import { createAtom } from 'mobx'

import { isAppActive, onAttention } from '@/platform/attention'

const MINUTE_MS = 60_000

let ends: (() => void)[] = []
const clock = createAtom(
  'clock',
  () => {
    const timer = setInterval(() => isAppActive() && clock.reportChanged(), MINUTE_MS)
    ends = [
      () => clearInterval(timer),
      // Timers sleep when the phone does.
      onAttention(attention => attention === 'active' && clock.reportChanged()),
    ]
  },
  () => ends.forEach(end => end()),
)

/** The time (ms), for texts that say how long ago something was: while one shows, its observer hears of every minute. */
export function now(): number {
  clock.reportObserved()
  return Date.now()
}
