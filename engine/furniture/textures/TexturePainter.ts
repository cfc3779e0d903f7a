import type { Order, Painted } from './painterWorker'
import { isPainted, texture } from './textures'

/**
 * The worker that paints for all views. It is hired when the page starts: a page that builds a home is too busy to let
 * one begin.
 */
let hired: Worker | undefined
export function hirePainter(): Worker {
  if (hired) return hired
  hired = new Worker(new URL('Painter.js', document.baseURI))
  // It may fail before any view listens. Whoever needs textures then hires another one, and hears of it.
  hired.addEventListener('error', () => (hired = undefined))
  return hired
}

/** Has textures painted beside the page, so that no finger waits for them. */
export class TexturePainter {
  private readonly waiting = new Map<string, number>()
  private worker?: Worker

  constructor(private readonly painted: (texture: Painted) => void) {}

  get isBusy(): boolean {
    return this.waiting.size > 0
  }

  order(name: string, size: number) {
    if (this.waiting.has(name)) return
    this.waiting.set(name, size)
    // The worker doesn't have the pictures that users brought.
    if (!isPainted(name)) return this.paintHere(name, size)
    try {
      this.worker ??= this.listen(hirePainter())
      this.worker.postMessage({ name, size } satisfies Order)
    } catch {
      this.paintHere(name, size)
    }
  }

  dispose() {
    this.worker?.removeEventListener('message', this.hear)
    this.worker?.removeEventListener('error', this.paintAll)
  }

  private listen(worker: Worker): Worker {
    worker.addEventListener('message', this.hear)
    worker.addEventListener('error', this.paintAll)
    return worker
  }

  private readonly hear = ({ data }: MessageEvent<Painted>) => this.hand(data)

  /** The worker can't be loaded, as on a page without its script: the page paints by itself, one texture at a time. */
  private readonly paintAll = () => {
    this.worker = undefined
    for (const [name, size] of this.waiting) this.paintHere(name, size)
  }

  private paintHere(name: string, size: number) {
    setTimeout(() => this.hand({ name, ...texture(name, size) }))
  }

  private hand(painted: Painted) {
    // Another view may have ordered the same texture in another size.
    if (this.waiting.get(painted.name) !== painted.size) return
    this.waiting.delete(painted.name)
    this.painted(painted)
  }
}
