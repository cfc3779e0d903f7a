/**
 * The task runs after this time (ms) at the latest: a page that draws nothing, as behind the sign-in window, is never
 * told that it is idle.
 */
const AT_LATEST_MS = 500

/** Runs a task when the logic thread has nothing to draw and no finger to follow. */
export const whenIdle = (task: () => void): void => {
  if (typeof requestIdleCallback === 'function') requestIdleCallback(task, { timeout: AT_LATEST_MS })
  else setTimeout(task)
}
