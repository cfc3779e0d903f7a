/*
 * Moves the viewer while keys are down. Key events merely fill and empty a set of codes; the
 * steering happens in `advance`, which adds up what the held codes ask for and hands the stance
 * one sum for the elapsed seconds. A press also tells the frames of a change, and `advance`
 * answers true as long as a key is held.
 */
import type { Steering } from './Stance'
import type { Part, Parts } from './parts'

const ways: Record<string, Partial<Steering>> = {
  ArrowUp: { forward: 1 },
  KeyW: { forward: 1 },
  ArrowDown: { forward: -1 },
  KeyS: { forward: -1 },
  KeyA: { right: -1 },
  KeyD: { right: 1 },
  ArrowLeft: { turn: -1 },
  ArrowRight: { turn: 1 },
  KeyQ: { turn: -1 },
  KeyE: { turn: 1 },
}

/** Keys held down walk through the house, or around it. */
export class Keys implements Part {
  private readonly held = new Set<string>()

  constructor(
    private readonly canvas: HTMLCanvasElement,
    private readonly parts: Parts,
  ) {
    canvas.tabIndex = 0
    // The app gives the focus to the page as a whole, not to the canvas.
    addEventListener('keydown', this.press)
    addEventListener('keyup', this.release)
    // A keyup that happens while the window lacks focus doesn't arrive here, and its key would
    // stay held.
    addEventListener('blur', this.leave)
  }

  advance(seconds: number): boolean {
    if (!this.held.size) return false
    const steering: Steering = { forward: 0, right: 0, turn: 0 }
    // Opposite keys cancel: W and S together give 1 - 1 = 0.
    for (const key of this.held) {
      const { forward = 0, right = 0, turn = 0 } = ways[key]
      steering.forward += forward
      steering.right += right
      steering.turn += turn
    }
    this.parts.eye.stance.steer(steering, seconds)
    this.parts.host.cameraChanged()
    return true
  }

  dispose() {
    removeEventListener('keydown', this.press)
    removeEventListener('keyup', this.release)
    removeEventListener('blur', this.leave)
  }

  /**
   * An arrow field, so that `dispose` removes the very function that was added. Shortcuts with
   * Ctrl, Meta or Alt stay with the browser.
   */
  private readonly press = (event: KeyboardEvent) => {
    if (!this.canvas.isConnected || !(event.code in ways) || event.ctrlKey || event.metaKey || event.altKey) return
    this.held.add(event.code)
    event.preventDefault()
    this.parts.frames.changed()
  }
  private readonly release = (event: KeyboardEvent) => this.held.delete(event.code)
  private readonly leave = () => this.held.clear()
}
