import { Matrix4 } from 'three'

import type { Posture } from './posture'
import type { Sentences } from './sentences'

/** Puts right what was guessed: which side is up, which one is the front, and how large it is. */
export class PostureButtons {
  private readonly size: HTMLButtonElement

  constructor(
    root: HTMLElement,
    say: Sentences,
    private readonly language: string,
    private posture: Posture,
    units: readonly number[],
    private readonly changed: (posture: Posture) => void,
  ) {
    const bar = document.createElement('div')
    bar.className = 'posture'
    const button = (label: string, act: () => void) => {
      const made = document.createElement('button')
      made.type = 'button'
      // Buttons that show an arrow get their name from it; the one that shows the size, its explanation.
      made.title = label
      made.onclick = act
      bar.append(made)
      return made
    }
    // The first press takes the other one of the two axes that point up in files.
    const tipping = posture.turn.equals(new Matrix4()) ? -Math.PI / 2 : Math.PI / 2
    button(say.tip, () => this.turn(new Matrix4().makeRotationX(tipping))).innerHTML = arrow('rotate(90 12 12)')
    button(say.turn, () => this.turn(new Matrix4().makeRotationY(Math.PI / 2))).innerHTML = arrow('')
    this.size = button(say.unit, () =>
      this.change({ metres: units[(units.indexOf(this.posture.metres) + 1) % units.length] }),
    )
    this.size.className = 'size'
    root.append(bar)
  }

  /** `sides` are in metres. */
  tellSize(sides: readonly number[]) {
    const centimetres = sides.map(side => (side * 100).toLocaleString(this.language, { maximumFractionDigits: 1 }))
    this.size.textContent = `${centimetres.join(' × ')} cm`
  }

  private turn(by: Matrix4) {
    this.change({ turn: by.multiply(this.posture.turn) })
  }

  private change(change: Partial<Posture>) {
    this.posture = { ...this.posture, ...change }
    this.changed(this.posture)
  }
}

/** An arrow that runs around an axis. */
const arrow = (turn: string) =>
  `<svg viewBox="0 0 24 24" width="24" height="24" aria-hidden="true"><g transform="${turn}" fill="none" stroke="currentColor" stroke-width="1.8" stroke-linecap="round" stroke-linejoin="round"><path d="M12 3v5M12 16v5"/><path d="M20 10.5c0 2.2-3.6 4-8 4s-8-1.8-8-4 3.600-4 8-4c1.900 0 3.600.3 5 .9"/><path d="M14.500 4.500l3 3-3.500 2"/></g></svg>`
