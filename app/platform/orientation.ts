import { lockAsync, OrientationLock, unlockAsync } from 'expo-screen-orientation'

type Turn = () => Promise<boolean>
// A browser window that isn't full screen refuses a lock: that is an answer, not a failure.
const obeyed = (turn: Promise<void>): Promise<boolean> =>
  turn.then(
    () => true,
    () => false,
  )
const lock =
  (to: OrientationLock): Turn =>
  () =>
    obeyed(lockAsync(to))
const upright = lock(OrientationLock.PORTRAIT_UP)
const free: Turn = () => obeyed(unlockAsync())

/** What the app asked for last. It waits while a screen in front stays upright. */
let wanted = free
let uprightScreens = 0
const want =
  (turn: Turn): Turn =>
  () => {
    wanted = turn
    return uprightScreens ? upright() : turn()
  }

export const orientation = {
  /** Each answers whether the screen obeys. */
  portrait: want(upright),
  landscape: want(lock(OrientationLock.LANDSCAPE)),
  free: want(free),
  /** As `free`, also while the user's settings keep the screen from turning. Android only. */
  always: want(lock(OrientationLock.ALL)),
}

/** Keeps the screen upright until the release that it answers with is called, whatever the app asks for meanwhile. */
export function keepUpright(): () => void {
  if (uprightScreens++ === 0) void upright()
  return () => {
    if (--uprightScreens === 0) void wanted()
  }
}
