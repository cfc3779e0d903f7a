import { lockAsync, OrientationLock, unlockAsync } from 'expo-screen-orientation'

type Turn = () => Promise<boolean>
// Whether a lock succeeded. A browser window that isn't full screen refuses it, which is no failure.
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

/** What the app has asked for last. It takes effect once no screen has to stay upright. */
let wanted = free
let uprightScreens = 0
const want =
  (turn: Turn): Turn =>
  () => {
    wanted = turn
    return uprightScreens ? upright() : turn()
  }

export const orientation = {
  /** All of these answer whether the screen obeys. */
  portrait: want(upright),
  landscape: want(lock(OrientationLock.LANDSCAPE)),
  free: want(free),
  /** Like `free`, but also if the user's settings keep the screen from turning. Android only. */
  always: want(lock(OrientationLock.ALL)),
}

/** Keeps the screen upright until the returned function is called, whatever the app asks for meanwhile. */
export function keepUpright(): () => void {
  if (uprightScreens++ === 0) void upright()
  return () => {
    if (--uprightScreens === 0) void wanted()
  }
}
