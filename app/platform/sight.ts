/**
 * Calls with whether a view can be seen, now and after each change. On a phone, lists remove what is far out of sight,
 * so what exists counts as seen.
 */
export const followSight = (_view: unknown, listener: (isSeen: boolean) => void): (() => void) => {
  listener(true)
  return () => {}
}
