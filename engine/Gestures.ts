/** A point of the screen in CSS pixels from the element's upper left corner. */
export interface Spot {
  x: number
  y: number
}

export interface Press extends Spot {
  pointer: 'mouse' | 'touch'
  /** Whether the tap adds to the selection: the Shift key was held, or the finger stayed long enough. */
  adds: boolean
}

export interface GestureListener {
  tap(at: Press): void
  doubleTap(at: Spot): void
  /** Returns whether this finger drags a thing; then `drag` and `drop` follow. */
  grab(at: Press): boolean
  drag(at: Press): void
  drop(cancelled: boolean): void
  /** One finger or the main button moves the view. */
  turn(dx: number, dy: number): void
  /**
   * Two fingers, or another button: moved from `from` to `to`, spread by `spread`, twisted by `twist` (rad, clockwise).
   */
  pinch(from: Spot, to: Spot, spread: number, twist: number): void
  wheel(at: Spot, amount: number): void
  /** The first finger comes down. */
  start(): void
  /** Pixels per second at the moment of letting go, and how many fingers there were. */
  end(speed: Spot, fingers: 1 | 2): void
  /** No finger is down any more. */
  free?(): void
}

const slop = { mouse: 4, touch: 9 }
/** A finger that stayed this long (ms) adds to the selection. */
const longPress = 480

/**
 * Tells taps, drags and two-finger gestures apart, the same for finger, pen and mouse. Only the events' own times count:
 * while a slow frame is drawn they wait, and a clock of this page would take a quick drag for a long press.
 */
export function listen(element: HTMLElement, to: GestureListener): () => void {
  const down = new Map<number, Spot>()
  let state: 'idle' | 'waiting' | 'turning' | 'pinching' | 'dragging' | 'spent' = 'idle'
  let began: Press & { button: number; time: number } = {
    x: 0,
    y: 0,
    button: 0,
    time: 0,
    pointer: 'mouse',
    adds: false,
  }
  let lastTap: Spot & { time: number } = { x: 0, y: 0, time: -Infinity }
  let trail: (Spot & { time: number })[] = []

  const spotOf = (event: MouseEvent): Spot => {
    const box = element.getBoundingClientRect()
    return { x: event.clientX - box.left, y: event.clientY - box.top }
  }
  const middle = (): Spot => {
    const spots = [...down.values()]
    return {
      x: spots.reduce((s, p) => s + p.x, 0) / spots.length,
      y: spots.reduce((s, p) => s + p.y, 0) / spots.length,
    }
  }
  const track = (spot: Spot, time: number) => {
    trail.push({ ...spot, time })
    trail = trail.filter(t => time - t.time < 90)
  }
  /** Measured over the last moments only: a finger that stopped before it let go throws nothing. */
  const speed = (time: number): Spot => {
    const first = trail.find(t => time - t.time < 90)
    const last = trail[trail.length - 1]
    if (!first || !last || last.time - first.time < 8 || time - last.time > 60) return { x: 0, y: 0 }
    const seconds = (last.time - first.time) / 1000
    return { x: (last.x - first.x) / seconds, y: (last.y - first.y) / seconds }
  }

  const press = (event: PointerEvent) => {
    element.setPointerCapture(event.pointerId)
    const spot = spotOf(event)
    if (event.isPrimary && down.size) {
      // The view was taken away under a finger, so the event of its lifting never came.
      if (state === 'dragging') to.drop(true)
      down.clear()
    }
    down.set(event.pointerId, spot)
    trail = []
    if (down.size === 1) {
      began = {
        ...spot,
        button: event.button,
        time: event.timeStamp,
        pointer: event.pointerType === 'mouse' ? 'mouse' : 'touch',
        adds: event.shiftKey,
      }
      state = 'waiting'
      to.start()
      return
    }
    if (state === 'dragging') {
      to.drop(true)
      state = 'spent'
    } else if (down.size === 2 && state !== 'spent') state = 'pinching'
  }

  const move = (event: PointerEvent) => {
    const before = down.get(event.pointerId)
    if (!before) return
    const spot = spotOf(event)
    if (state === 'waiting' && Math.hypot(spot.x - began.x, spot.y - began.y) > slop[began.pointer]) {
      state = began.button !== 0 || began.adds ? 'pinching' : to.grab(began) ? 'dragging' : 'turning'
      // The movement up to here only told what the finger does; what it does is measured from here.
      down.set(event.pointerId, spot)
      track(spot, event.timeStamp)
      if (state === 'dragging') to.drag({ ...began, ...spot })
      return
    }
    if (state === 'waiting') return
    const from = middle()
    const other = [...down].find(([id]) => id !== event.pointerId)?.[1]
    down.set(event.pointerId, spot)
    const now = middle()
    track(now, event.timeStamp)
    if (state === 'dragging') to.drag({ ...began, ...spot })
    else if (state === 'turning') to.turn(spot.x - before.x, spot.y - before.y)
    else if (state === 'pinching') {
      const [old, current] = other
        ? [span(other, before), span(other, spot)]
        : [
            { length: 1, angle: 0 },
            { length: 1, angle: 0 },
          ]
      const twist = Math.atan2(Math.sin(current.angle - old.angle), Math.cos(current.angle - old.angle))
      to.pinch(from, now, current.length / Math.max(1, old.length), twist)
    }
  }

  const release = (event: PointerEvent) => {
    if (!down.delete(event.pointerId)) return
    const cancelled = event.type !== 'pointerup'
    if (state === 'waiting' && !cancelled && began.button === 0) {
      const stayed = began.pointer === 'touch' && event.timeStamp - began.time > longPress
      const isSecond = event.timeStamp - lastTap.time < 320 && Math.hypot(lastTap.x - began.x, lastTap.y - began.y) < 30
      lastTap = { ...began, time: isSecond ? -Infinity : event.timeStamp }
      to.tap({ ...began, adds: began.adds || stayed })
      if (isSecond) to.doubleTap(began)
    } else if (state === 'dragging') to.drop(cancelled)
    else if (state === 'turning' || state === 'pinching')
      to.end(cancelled ? { x: 0, y: 0 } : speed(event.timeStamp), state === 'turning' ? 1 : 2)
    // The finger that stays after a pinch must not jump the view.
    state = down.size ? 'spent' : 'idle'
    if (!down.size) to.free?.()
  }

  const wheel = (event: WheelEvent) => {
    event.preventDefault()
    const pixels = event.deltaY * (event.deltaMode === 1 ? 16 : event.deltaMode === 2 ? 400 : 1)
    // Browsers report the pinch of a touchpad as small turns with the control key.
    to.wheel(spotOf(event), pixels * (event.ctrlKey ? 6 : 1))
  }
  const noMenu = (event: Event) => event.preventDefault()

  element.style.touchAction = 'none'
  element.addEventListener('pointerdown', press)
  element.addEventListener('pointermove', move)
  element.addEventListener('pointerup', release)
  element.addEventListener('pointercancel', release)
  element.addEventListener('wheel', wheel, { passive: false })
  element.addEventListener('contextmenu', noMenu)
  return () => {
    element.removeEventListener('pointerdown', press)
    element.removeEventListener('pointermove', move)
    element.removeEventListener('pointerup', release)
    element.removeEventListener('pointercancel', release)
    element.removeEventListener('wheel', wheel)
    element.removeEventListener('contextmenu', noMenu)
  }
}

const span = (a: Spot, b: Spot) => ({
  length: Math.hypot(b.x - a.x, b.y - a.y),
  angle: Math.atan2(b.y - a.y, b.x - a.x),
})
