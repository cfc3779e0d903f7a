import type { Point } from '../view'

const radius = 80
/** The distance between the finger and the magnifying glass (px). */
const gap = 50
const zoom = 2

/** A magnifying glass over the finger, which hides the very spot that it points at. */
export class Lens {
  private readonly glass = document.createElement('canvas')
  private frame = 0

  constructor(parent: HTMLElement) {
    this.glass.className = 'lens'
    this.glass.hidden = true
    parent.after(this.glass)
  }

  /** `view`: what is looked at. It draws its next picture before this one is taken. */
  follow({ x, y }: Point, view: HTMLElement) {
    if (!(view instanceof HTMLCanvasElement)) return
    cancelAnimationFrame(this.frame)
    this.frame = requestAnimationFrame(() => this.draw(x, y, view))
  }

  hide() {
    cancelAnimationFrame(this.frame)
    this.glass.hidden = true
  }

  private draw(x: number, y: number, view: HTMLCanvasElement) {
    const { glass } = this
    const ratio = view.width / view.clientWidth
    const side = 2 * radius * ratio
    if (glass.width !== side) glass.width = glass.height = side
    const context = glass.getContext('2d')
    if (!context) return
    const seen = side / zoom
    context.clearRect(0, 0, side, side)
    context.drawImage(view, x * ratio - seen / 2, y * ratio - seen / 2, seen, seen, 0, 0, side, side)
    // At the upper edge there is no room above the finger.
    const isAbove = y > 2 * radius + gap
    const left = Math.min(Math.max(x - radius, 0), view.clientWidth - 2 * radius)
    const top = isAbove ? y - gap - 2 * radius : y + gap
    glass.style.transform = `translate(${left}px, ${top}px)`
    glass.hidden = false
  }
}
