import type { Order, Painted } from './painterWorker'
import { isPainted, texture } from './textures'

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
      this.worker ??= this.hire()
      this.worker.postMessage({ name, size } satisfies Order)
    } catch {
      this.paintHere(name, size)
    }
  }

  dispose() {
    this.worker?.terminate()
  }

  private hire(): Worker {
    const worker = new Worker(new URL('Painter.js', document.baseURI))
    worker.onmessage = ({ data }: MessageEvent<Painted>) => this.hand(data)
    worker.onerror = () => {
      // The worker can't be loaded, as on a page without its script: the page paints by itself, one texture at a time.
      worker.onerror = null
      for (const [name, size] of this.waiting) this.paintHere(name, size)
    }
    return worker
  }

  private paintHere(name: string, size: number) {
    setTimeout(() => {
      if (this.waiting.has(name)) this.hand({ name, ...texture(name, size) })
    })
  }

  private hand(painted: Painted) {
    this.waiting.delete(painted.name)
    this.painted(painted)
  }
}
