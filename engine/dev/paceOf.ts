export interface FrameRate {
  framesPerSecond: number
}

export interface Stroke {
  /** The position of the finger after this many seconds. */
  at(seconds: number): [x: number, y: number]
  /** Ends the stroke normally, or cancels it, which puts back what was dragged. */
  end: 'pointerup' | 'pointercancel'
}

/** A finger moves over a view for some seconds, to turn it unless told otherwise. Every frame on the screen counts. */
export async function paceOf(element: HTMLElement, seconds: number, stroke?: Stroke): Promise<FrameRate> {
  const canvas = element.querySelector('canvas') ?? element
  const { width, height, left, top } = canvas.getBoundingClientRect()
  const turn: Stroke = {
    at: t => [width * (0.5 + 0.45 * Math.sin(t * 1.3)), t && height * (0.5 + 0.1 * Math.sin(t * 0.9))],
    end: 'pointercancel',
  }
  const { at, end } = stroke ?? turn
  const send = (type: string, x: number, y: number) =>
    canvas.dispatchEvent(
      new PointerEvent(type, {
        pointerId: 1,
        pointerType: 'touch',
        clientX: left + x,
        clientY: top + y,
        bubbles: true,
      }),
    )
  const captures = canvas.setPointerCapture
  // Only real pointers can be captured.
  canvas.setPointerCapture = () => undefined
  const times: number[] = []
  send('pointerdown', ...at(0))
  await new Promise<void>(resolve => {
    let began = 0
    let last = 0
    const move = (time: number) => {
      began ||= time
      const t = (time - began) / 1000
      if (last) times.push(time - last)
      last = time
      send('pointermove', ...at(t))
      if (t < seconds) requestAnimationFrame(move)
      else resolve()
    }
    requestAnimationFrame(move)
  })
  send(end, ...at(seconds))
  canvas.setPointerCapture = captures
  // The first frames still make what is then kept.
  const steady = times.slice(Math.floor(times.length / 5))
  const all = steady.reduce((sum, ms) => sum + ms, 0)
  return { framesPerSecond: (steady.length * 1000) / all }
}
