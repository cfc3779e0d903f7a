/** Runs a task when the logic thread has nothing to draw and no finger to follow. */
export const whenIdle = (task: () => void): void => {
  if (typeof requestIdleCallback === 'function') requestIdleCallback(task)
  else setTimeout(task)
}
