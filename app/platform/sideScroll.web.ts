import type { ViewStyle } from 'react-native'

export const snapCard = { scrollSnapAlign: 'start' } as ViewStyle
export const snapRow = (inset: number) => ({ scrollSnapType: 'x mandatory', scrollPaddingLeft: inset }) as ViewStyle

export const neverScrolled = { overflow: 'clip' } as unknown as ViewStyle
export const leftToFingers = { touchAction: 'pan-x pan-y' } as ViewStyle

/*
 * A browser scrolls under a finger, but not under a pressed mouse, and a mouse wheel only goes up and down:
 * without this, rows that scroll sideways would end at the screen's edge for everyone who has a mouse.
 */
const CLAIM = 6
/** Share of the way that is left after each millisecond. */
const FRICTION = 0.996

/** The row that would scroll if a finger did the same: a control on the way may keep sideways movements for itself. */
function rowAt(target: EventTarget | null): HTMLElement | undefined {
  for (let view = target instanceof HTMLElement ? target : null; view; view = view.parentElement) {
    const { overflowX, touchAction } = getComputedStyle(view)
    if (overflowX === 'auto' && view.scrollWidth > view.clientWidth + 1) return view
    if (view.matches('input, textarea') || touchAction === 'none' || touchAction === 'pan-y') return
  }
}

/** A row that the mouse has let go of, and that still moves. */
let runningOut = new AbortController()

function follow(down: PointerEvent) {
  // Whatever is pressed may want the row elsewhere.
  runningOut.abort()
  if (down.pointerType !== 'mouse' || down.button !== 0) return
  const row = rowAt(down.target)
  if (!row) return
  const start = row.scrollLeft
  const snapping = row.style.scrollSnapType
  let isClaimed = false
  let speed = 0
  let last = { x: down.clientX, time: down.timeStamp }

  const stop = new AbortController()
  const move = (event: PointerEvent) => {
    // It was let go where this page couldn't see it. What is pressed next is meant.
    if (!event.buttons) return leave()
    const way = event.clientX - down.clientX
    if (!isClaimed && Math.abs(way) < CLAIM) return
    if (!isClaimed) {
      isClaimed = true
      row.style.scrollSnapType = 'none'
      // What a browser tells the controls when it takes a finger's movement for scrolling.
      down.target?.dispatchEvent(
        new PointerEvent('pointercancel', { bubbles: true, pointerId: down.pointerId, pointerType: 'mouse' }),
      )
    }
    event.stopPropagation()
    row.scrollLeft = start - way
    const elapsed = event.timeStamp - last.time
    if (elapsed > 0) speed = 0.6 * ((last.x - event.clientX) / elapsed) + 0.4 * speed
    last = { x: event.clientX, time: event.timeStamp }
  }
  const leave = () => {
    stop.abort()
    if (isClaimed) row.style.scrollSnapType = snapping
  }
  const end = (event: PointerEvent) => {
    stop.abort()
    if (!isClaimed) return
    // The press that moved the row isn't one on the card under it.
    window.addEventListener('click', swallow, { capture: true, once: true })
    setTimeout(() => window.removeEventListener('click', swallow, true))
    // A mouse that rested before it let go throws nothing.
    runOut(row, event.timeStamp - last.time > 60 ? 0 : speed, snapping)
  }
  // The mouse would select the texts that it moves over.
  const whilePressed = { capture: true, signal: stop.signal }
  window.addEventListener('selectstart', refuse, whilePressed)
  window.addEventListener('pointermove', move, whilePressed)
  window.addEventListener('pointerup', end, whilePressed)
  window.addEventListener('pointerdown', leave, whilePressed)
}

/** The mouse that drags something hasn't pressed what lies under it. */
export function noPressAfterDrag(): void {
  const drag = new AbortController()
  const { signal } = drag
  window.addEventListener('click', swallow, { capture: true, signal })
  for (const end of ['pointerup', 'pointercancel'])
    window.addEventListener(end, () => setTimeout(() => drag.abort()), { capture: true, signal })
  // Its end may have been out of sight: a new press is none of its business.
  window.addEventListener('pointerdown', () => drag.abort(), { capture: true, signal })
}

const refuse = (event: Event) => event.preventDefault()

function swallow(click: MouseEvent) {
  click.stopPropagation()
  click.preventDefault()
}

/** Moves on at the speed that the mouse left until it has run out, or to the card nearest to there. */
function runOut(row: HTMLElement, speed: number, snapping: string) {
  const end = Math.min(Math.max(endOf(row, speed / -Math.log(FRICTION)), 0), row.scrollWidth - row.clientWidth)
  const run = (runningOut = new AbortController())
  run.signal.addEventListener('abort', () => {
    row.style.scrollSnapType = snapping
  })
  let place = row.scrollLeft
  let before = performance.now()
  const step = (now: number) => {
    if (run.signal.aborted) return
    const isDisturbed = Math.abs(row.scrollLeft - place) > 2
    const isThere = Math.abs(end - place) < 0.5
    if (isDisturbed || isThere) return run.abort()
    place = end - (end - place) * FRICTION ** (now - before)
    before = now
    row.scrollLeft = place
    requestAnimationFrame(step)
  }
  requestAnimationFrame(step)
}

/** Where a row comes to rest that was thrown so far: on one of its cards, if it has some. */
function endOf(row: HTMLElement, thrown: number): number {
  const cards = cardsOf(row)
  const [first] = cards
  if (!first) return row.scrollLeft + thrown
  // Pages turn one at a time.
  const reach = first.clientWidth < row.clientWidth ? Infinity : row.clientWidth / 2
  const place = row.scrollLeft + Math.min(Math.max(thrown, -reach), reach)

  const edge = row.getBoundingClientRect().left + (parseFloat(row.style.scrollPaddingLeft) || 0) - row.scrollLeft
  return cards
    .map(card => card.getBoundingClientRect().left - edge)
    .reduce((best, card) => (Math.abs(card - place) < Math.abs(best - place) ? card : best))
}

const cardsOf = (row: HTMLElement) =>
  [...row.querySelectorAll('*')].filter(card => getComputedStyle(card).scrollSnapAlign !== 'none')

/** How often the browser reports one movement of a wheel, which goes on by itself for a while. */
const WHEEL_RESTS_MS = 150
let wheeledAt = -Infinity

/** Where there is nothing to scroll up or down, the wheel turns pages. */
function wheel(event: WheelEvent) {
  const { deltaX, deltaY, timeStamp, target, ctrlKey } = event
  if (ctrlKey || Math.abs(deltaX) >= Math.abs(deltaY)) return
  const isNew = timeStamp - wheeledAt > WHEEL_RESTS_MS
  wheeledAt = timeStamp
  if (isNew) turnPage(target, Math.sign(deltaY))
}

/** Keys that nothing else has asked for turn the pages in the middle of the window. */
function key({ key, target, defaultPrevented, altKey, ctrlKey, metaKey }: KeyboardEvent) {
  const way = { ArrowLeft: -1, ArrowRight: 1 }[key]
  // A screen or panel that holds the focus for what is on it.
  const isFree = target instanceof HTMLElement && target.tabIndex < 0
  if (!way || !isFree || defaultPrevented || altKey || ctrlKey || metaKey) return
  turnPage(document.elementFromPoint(window.innerWidth / 2, window.innerHeight / 2), way)
}

function turnPage(target: EventTarget | null, way: number) {
  const row = rowAt(target)
  const [first] = row ? cardsOf(row) : []
  if (!row || !first || first.clientWidth < row.clientWidth - 1) return
  for (let view: HTMLElement | null = row; view; view = view.parentElement)
    if (view.scrollHeight > view.clientHeight + 1 && ['auto', 'scroll'].includes(getComputedStyle(view).overflowY))
      return
  runningOut.abort()
  row.scrollBy({ left: way * row.clientWidth, behavior: 'smooth' })
}

if (typeof window !== 'undefined') {
  window.addEventListener('pointerdown', follow, true)
  window.addEventListener('wheel', wheel, { passive: true })
  window.addEventListener('keydown', key)
  // Else the browser carries a copy of the picture under the mouse, and nothing else gets the movement.
  window.addEventListener('dragstart', refuse, true)
}
