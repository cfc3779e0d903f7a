/*
 * A browser scrolls under a finger, but not under a pressed mouse, and a mouse wheel only goes up and down:
 * without this, rows that scroll sideways would end at the screen's edge for everyone who has a mouse.
 */
const CLAIM = 6
/** Share of the speed that is left after each millisecond. */
const FRICTION = 0.996

/** The row that would scroll if a finger did the same: a control on the way may keep sideways movements for itself. */
function rowAt(target: EventTarget | null): HTMLElement | undefined {
  for (let view = target instanceof HTMLElement ? target : null; view; view = view.parentElement) {
    const { overflowX, touchAction } = getComputedStyle(view)
    if (overflowX === 'auto' && view.scrollWidth > view.clientWidth + 1) return view
    if (view.matches('input, textarea') || touchAction === 'none' || touchAction === 'pan-y') return
  }
}

function follow(down: PointerEvent) {
  if (down.pointerType !== 'mouse' || down.button !== 0) return
  const row = rowAt(down.target)
  if (!row) return
  const start = row.scrollLeft
  let isClaimed = false
  let speed = 0
  let last = { x: down.clientX, time: down.timeStamp }

  const move = (event: PointerEvent) => {
    const way = event.clientX - down.clientX
    if (!isClaimed && Math.abs(way) < CLAIM) return
    if (!isClaimed) {
      isClaimed = true
      row.style.scrollSnapType = 'none'
      // What a browser tells the controls when it takes a finger's movement for scrolling.
      down.target?.dispatchEvent(new PointerEvent('pointercancel', { bubbles: true, pointerId: down.pointerId, pointerType: 'mouse' }))
    }
    event.stopPropagation()
    row.scrollLeft = start - way
    const elapsed = event.timeStamp - last.time
    if (elapsed > 0) speed = 0.6 * ((last.x - event.clientX) / elapsed) + 0.4 * speed
    last = { x: event.clientX, time: event.timeStamp }
  }
  const end = (event: PointerEvent) => {
    window.removeEventListener('pointermove', move, true)
    window.removeEventListener('pointerup', end, true)
    if (!isClaimed) return
    // The press that moved the row isn't one on the card under it.
    window.addEventListener('click', swallow, { capture: true, once: true })
    setTimeout(() => window.removeEventListener('click', swallow, true))
    glide(row, event.timeStamp - last.time > 60 ? 0 : speed)
  }
  window.addEventListener('pointermove', move, true)
  window.addEventListener('pointerup', end, true)
}

function swallow(click: MouseEvent) {
  click.stopPropagation()
  click.preventDefault()
}

/** Runs out at the speed that the mouse left, unless something else moves the row. */
function glide(row: HTMLElement, speed: number) {
  let place = row.scrollLeft
  let before = performance.now()
  const step = (now: number) => {
    const elapsed = now - before
    before = now
    speed *= FRICTION ** elapsed
    const isDisturbed = Math.abs(row.scrollLeft - place) > 2
    place += speed * elapsed
    row.scrollLeft = place
    const isAtEnd = place <= 0 || place >= row.scrollWidth - row.clientWidth
    if (Math.abs(speed) < 0.05 || isDisturbed || isAtEnd) row.style.scrollSnapType = ''
    else requestAnimationFrame(step)
  }
  requestAnimationFrame(step)
}

if (typeof window !== 'undefined') {
  window.addEventListener('pointerdown', follow, true)
  // Else the browser drags a copy of the card's picture along.
  window.addEventListener('dragstart', event => { if (rowAt(event.target)) event.preventDefault() }, true)
}
