/*
 * Turns gestures on the canvas into calls on the host, for taps and drags of things, or on the
 * eye's current stance, for turning, pinching and wheeling. A grab returns whether the host took
 * what was hit. Each start halts the camera first, so a gesture begins from a standing view.
 */
import { listen, type Spot } from '../Gestures'
import type { Part, Parts } from './parts'

/** Fingers and mouse: they move the camera, unless the page takes what they are on. */
export class Fingers implements Part {
  readonly dispose: () => void

  constructor(
    canvas: HTMLCanvasElement,
    private readonly parts: Parts,
  ) {
    const { host, eye, finder, frames } = parts
    this.dispose = listen(canvas, {
      start: () => {
        canvas.focus({ preventScroll: true })
        // A glide under way ends where the camera is now, not at its goal.
        eye.halt()
        frames.hold()
      },
      free: () => frames.free(),
      tap: at => host.tapped(finder.pick(at), finder.pointAt(at)),
      doubleTap: at => this.step(at),
      grab: at => {
        const hit = finder.pick(at)
        // Must precede pointAt, which measures on the plane or walls set here; a refused grab
        // resets them to the floor.
        finder.dragFrom(hit)
        const isTaken = host.grabbed(hit, finder.pointAt(at))
        if (!isTaken) finder.dragFrom(undefined)
        return isTaken
      },
      drag: at => host.dragged(finder.pointAt(at)),
      drop: cancelled => {
        host.dropped(cancelled)
        finder.dragFrom(undefined)
      },
      turn: (dx, dy) => {
        eye.stance.turn(dx, dy)
        this.moved()
      },
      pinch: (from, to, spread, twist) => {
        eye.stance.pinch(from, to, spread, twist)
        this.moved()
      },
      wheel: (at, amount) => {
        eye.stance.wheel(at, amount)
        this.moved()
      },
      end: (speed, fingers) => {
        eye.stance.letGo(speed, fingers)
        frames.changed()
      },
    })
  }

  private moved() {
    this.parts.frames.changed()
    this.parts.host.cameraChanged()
  }

  /** At eye height a double tap on the floor walks there. */
  private step(at: Spot) {
    const { eye, finder, frames } = this.parts
    const hit = eye.mode === 'walk' ? finder.pick(at) : undefined
    if (hit?.thing.type !== 'floor') return
    const view = eye.viewpoint()
    const [x, y] = eye.onFoot.stepsTo([hit.at.x - view.eye.x, hit.at.y - view.eye.y])
    // Eye and sight shift by the same amount, so the direction of view stays.
    const away = { x: x - view.eye.x, y: y - view.eye.y }
    // Longer walks take longer: 2000 mm gives 250 + 300 = 550 ms.
    void eye.goTo(
      {
        eye: { x, y, z: view.eye.z },
        sight: { x: view.sight.x + away.x, y: view.sight.y + away.y, z: view.sight.z },
      },
      250 + Math.hypot(away.x, away.y) * 0.15,
    )
    frames.changed()
  }
}
