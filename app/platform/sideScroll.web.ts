import type { ViewStyle } from 'react-native'

export const snapCard = { scrollSnapAlign: 'start' } as ViewStyle
export const snapRow = (inset: number) => ({ scrollSnapType: 'x mandatory', scrollPaddingLeft: inset }) as ViewStyle

export const neverScrolled = { overflow: 'clip' } as unknown as ViewStyle
export const focusAbove = (bar: number) => ({ scrollPaddingBottom: bar }) as ViewStyle
export const leftToFingers = { touchAction: 'pan-x pan-y' } as ViewStyle

/*
 * A browser scrolls under a finger, but not under a pressed mouse, and a mouse wheel only goes up and down:
 * without this, rows that scroll sideways would end at the screen's edge for everyone who has a mouse.
 */
const CLAIM = 6
/** The share of the speed that is left after each millisecond. */
const FRICTION = 0.996

/** The row that a finger would scroll from here. A control in between may keep sideways movements for itself. */
function rowAt(target: EventTarget | null): HTMLElement | undefined {
  for (let view = target instanceof HTMLElement ? target : null; view; view = view.parentElement) {
    const { overflowX, touchAction } = getComputedStyle(view)
    if (overflowX === 'auto' && view.scrollWidth > view.clientWidth + 1) return view
    if (view.matches('input, textarea') || touchAction === 'none' || touchAction === 'pan-y') return
  }
}

/** Stops the row that still moves after the mouse has let go of it. */
let runningOut = new AbortController()

function follow(down: PointerEvent) {
  // Any press stops the row, as it may want to move it elsewhere.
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
    // The mouse was let go outside the page. The next press counts as usual.
    if (!event.buttons) return leave()
    const way = event.clientX - down.clientX
    if (!isClaimed && Math.abs(way) < CLAIM) return
    if (!isClaimed) {
      isClaimed = true
      row.style.scrollSnapType = 'none'
      // Tells the controls that the press is over, as a browser does when it takes a finger's movement for scrolling.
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
    // The click at the end of a drag must not press the card under the mouse.
    window.addEventListener('click', swallow, { capture: true, once: true })
    setTimeout(() => window.removeEventListener('click', swallow, true))
    // A mouse that rested before it let go gives the row no speed.
    runOut(row, event.timeStamp - last.time > 60 ? 0 : speed, snapping)
  }
  // Otherwise the mouse would select the texts that it moves over.
  const whilePressed = { capture: true, signal: stop.signal }
  window.addEventListener('selectstart', refuse, whilePressed)
  window.addEventListener('pointermove', move, whilePressed)
  window.addEventListener('pointerup', end, whilePressed)
  window.addEventListener('pointerdown', leave, whilePressed)
}

/** Keeps the end of a drag from counting as a click on what lies under the mouse. */
export function noPressAfterDrag(): void {
  const drag = new AbortController()
  const { signal } = drag
  window.addEventListener('click', swallow, { capture: true, signal })
  for (const end of ['pointerup', 'pointercancel'])
    window.addEventListener(end, () => setTimeout(() => drag.abort()), { capture: true, signal })
  // The drag may have ended outside the page: a new press is not part of it.
  window.addEventListener('pointerdown', () => drag.abort(), { capture: true, signal })
}

const refuse = (event: Event) => event.preventDefault()

function swallow(click: MouseEvent) {
  click.stopPropagation()
  click.preventDefault()
}

/** Lets the row run on with the speed of the mouse until it comes to rest, or to the nearest card. */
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

/** Where a row comes to rest after running this far: on one of its cards, if it has any. */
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

/** After this pause (ms), a turn of the wheel counts as a new one: the browser reports each for a while. */
const WHEEL_RESTS_MS = 150
let wheeledAt = -Infinity

/** Turns pages with the wheel, where there is nothing to scroll up or down. */
function wheel(event: WheelEvent) {
  const { deltaX, deltaY, timeStamp, target, ctrlKey } = event
  if (ctrlKey || Math.abs(deltaX) >= Math.abs(deltaY)) return
  const isNew = timeStamp - wheeledAt > WHEEL_RESTS_MS
  wheeledAt = timeStamp
  if (isNew) turnPage(target, Math.sign(deltaY))
}

/** Turns the pages in the middle of the window with the arrow keys, unless something else uses them. */
function key({ key, target, defaultPrevented, altKey, ctrlKey, metaKey }: KeyboardEvent) {
  const way = { ArrowLeft: -1, ArrowRight: 1 }[key]
  // A screen or panel may have the focus only for its content: then the keys are free.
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

/** The fingers and the mouse whose press the page has heard of. */
const heard = new Set<number>()
/** Whether a slider of a film, such as its time, follows the press. */
let isSliding = false
/** The browser's own controls lie this near to the lower edge of a film. */
const CONTROLS = 80

/**
 * A film with the browser's own controls may keep presses for itself and let only the movement through. Then a drag
 * begins with that, so that pages also turn over a film.
 */
function begin(event: PointerEvent) {
  const { target, pointerId, pointerType, isPrimary, buttons, clientX, clientY } = event
  if (!buttons) {
    // The mouse may have been let go over a film, which kept that, too.
    heard.delete(pointerId)
    isSliding = false
  }
  if (!buttons || isSliding || heard.has(pointerId) || !(target instanceof HTMLVideoElement)) return
  if (clientY > target.getBoundingClientRect().bottom - CONTROLS) return
  // What begins the drag isn't part of it: it would give the finger back to the film.
  event.stopPropagation()
  const place = { pointerId, pointerType, isPrimary, buttons, clientX, clientY }
  target.parentElement?.dispatchEvent(new PointerEvent('pointerdown', { ...place, bubbles: true }))
}

/** What a slider of the film follows is no drag: gestures give it back, and hear nothing of it until it ends. */
function slide({ target: film }: Event) {
  if (!(film instanceof HTMLVideoElement)) return
  isSliding = true
  film.addEventListener('pointermove', keep)
  for (const pointerId of heard) {
    film.releasePointerCapture(pointerId)
    film.dispatchEvent(new PointerEvent('pointercancel', { bubbles: true, pointerId }))
  }
}
function keep(event: Event) {
  if (isSliding) event.stopPropagation()
}

/** The film loses a finger to the drag, which isn't the end of the drag. */
function goOn(event: PointerEvent) {
  if (!event.buttons) isSliding = false
  if (event.target instanceof HTMLVideoElement) event.stopPropagation()
}

if (typeof window !== 'undefined') {
  window.addEventListener(
    'pointerdown',
    ({ pointerId }) => {
      heard.add(pointerId)
      isSliding = false
    },
    true,
  )
  for (const end of ['pointerup', 'pointercancel'] as const)
    window.addEventListener(end, ({ pointerId }) => heard.delete(pointerId), true)
  window.addEventListener('pointermove', begin, true)
  window.addEventListener('lostpointercapture', goOn, true)
  window.addEventListener('input', slide, true)
  window.addEventListener('pointerdown', follow, true)
  window.addEventListener('wheel', wheel, { passive: true })
  window.addEventListener('keydown', key)
  // Otherwise the browser drags a copy of the picture, and nothing else gets the mouse's movements.
  window.addEventListener('dragstart', refuse, true)
}
