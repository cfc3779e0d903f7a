/** A finger that moves less than this counts as resting, in points. */
const REST = 10

/**
 * If a banner appears or the page moves between press and release, the browser presses nothing. Then this presses the
 * control on which the press began.
 */
function hold(press: PointerEvent) {
  const button = press.target instanceof Element && press.target.closest<HTMLElement>('[tabindex="0"]')
  if (!button || !press.isPrimary || press.button !== 0) return
  // A finger just beside a button counts for it: the browser itself then presses it, whatever lies under the finger.
  if (!button.contains(document.elementFromPoint(press.clientX, press.clientY))) return
  const end = new AbortController()
  const whilePressed = { capture: true, signal: end.signal }
  const release = ({ clientX: x, clientY: y }: PointerEvent) => {
    end.abort()
    const isAtRest = Math.hypot(x - press.clientX, y - press.clientY) < REST
    if (!isAtRest || !button.isConnected) return
    const isCovered = !button.contains(document.elementFromPoint(x, y))
    if (isCovered) button.click()
    endPress(button, isCovered)
  }
  window.addEventListener('pointerup', release, whilePressed)
  window.addEventListener('pointercancel', () => end.abort(), whilePressed)
  window.addEventListener('pointerdown', () => end.abort(), whilePressed)
}

/**
 * After a finger, the browser presses whatever lies there by now: a banner that slides over the button just then, or the
 * area that closes the popover which the button has opened. The press counts for the button, and only once.
 */
function endPress(button: HTMLElement, isPressed: boolean) {
  const end = new AbortController()
  const untilNext = { capture: true, signal: end.signal }
  const lead = (click: MouseEvent) => {
    end.abort()
    const isByKey = click.detail === 0
    const isMeant = !isPressed && (!button.isConnected || button.contains(click.target as Node))
    if (isByKey || isMeant) return
    click.stopPropagation()
    if (!isPressed) button.click()
  }
  window.addEventListener('click', lead, untilNext)
  window.addEventListener('pointerdown', () => end.abort(), untilNext)
}

/** Call once, before the first press. */
export function countHeldPresses() {
  if (typeof window !== 'undefined') window.addEventListener('pointerdown', hold, true)
}
