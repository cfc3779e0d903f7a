import type { followSight as phone } from './sight'

const listeners = new Map<Element, (isSeen: boolean) => void>()
/** A page beside the one in front touches its edge, which counts as intersecting, but nothing of it is seen. */
const SOMETHING = 0.0001
const observer =
  typeof IntersectionObserver === 'undefined'
    ? undefined
    : new IntersectionObserver(
        views =>
          views.forEach(({ target, intersectionRatio }) => listeners.get(target)?.(intersectionRatio >= SOMETHING)),
        { threshold: [0, SOMETHING] },
      )

export const followSight: typeof phone = (view, listener) => {
  if (!(view instanceof Element) || !observer) return () => {}
  listeners.set(view, listener)
  observer.observe(view)
  return () => {
    listeners.delete(view)
    observer.unobserve(view)
  }
}
