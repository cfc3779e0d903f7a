import { lockAsync, OrientationLock, unlockAsync } from 'expo-screen-orientation'

// A browser window that isn't full screen refuses a lock: that is an answer, not a failure.
const lock = (to: OrientationLock) =>
  lockAsync(to).then(
    () => true,
    () => false,
  )

export const orientation = {
  /** Each answers whether the screen obeys. */
  portrait: (): Promise<boolean> => lock(OrientationLock.PORTRAIT_UP),
  landscape: (): Promise<boolean> => lock(OrientationLock.LANDSCAPE),
  free: (): Promise<void> => unlockAsync().catch(() => {}),
  /** As `free`, also while the user's settings keep the screen from turning. Android only. */
  always: (): Promise<boolean> => lock(OrientationLock.ALL),
}
