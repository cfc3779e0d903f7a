import { lockAsync, OrientationLock, unlockAsync } from 'expo-screen-orientation'

// A browser window that isn't full screen refuses a lock: that is an answer, not a failure.
const lock = (to: OrientationLock) => lockAsync(to).catch(() => {})

export const orientation = {
  portrait: (): Promise<void> => lock(OrientationLock.PORTRAIT_UP),
  landscape: (): Promise<void> => lock(OrientationLock.LANDSCAPE),
  free: (): Promise<void> => unlockAsync().catch(() => {}),
}
