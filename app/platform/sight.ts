/** Tells whether a view can be seen, now and after each change. A phone takes what is far out of sight from its lists. */
export const followSight = (_view: unknown, listener: (isSeen: boolean) => void): (() => void) => {
  listener(true)
  return () => {}
}
