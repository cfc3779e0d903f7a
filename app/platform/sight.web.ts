import type { followSight as phone } from './sight'

const listeners = new Map<Element, (isSeen: boolean) => void>()
/**
 * The share of a view that must be in sight. A page next to the visible one touches its edge, which would count as 0.
 */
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
