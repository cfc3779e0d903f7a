import { type FrameRate, paceOf } from './paceOf'
import type { ThingInSight } from './thingsInSight'

interface Message {
  event?: string
  data?: unknown
  undoStackLength?: number
}
declare global {
  interface Window {
    /** The messages from the page to the app. */
    messages: Message[]
  }
}

/** Runs in the planner's page: selects a bed, drags it about, and makes sure that it was moved. */
export async function dragBed(seconds: number): Promise<FrameRate> {
  const heard = async (test: (message: Message) => boolean) => {
    while (!window.messages.some(test)) await new Promise(resolve => setTimeout(resolve, 50))
  }
  await heard(({ data }) => data === 'loadingCompleted')
  const beds = (await window.thingsInSight()).filter(
    ({ type, name }: ThingInSight) => type === 'item' && /bed/i.test(name),
  )
  const view = document.querySelector<HTMLElement>('#planner canvas')
  const bed = beds.at(beds.length / 2)
  if (!bed || !view) throw new Error('The plan shows no bed')
  const touch = { pointerId: 1, pointerType: 'touch', clientX: bed.x, clientY: bed.y, bubbles: true }
  for (const type of ['pointerdown', 'pointerup']) view.dispatchEvent(new PointerEvent(type, touch))
  await heard(({ data }) => (data as { type?: string } | undefined)?.type === 'onSelectedFurniture')
  const about = (t: number): [number, number] => [bed.x + 50 * Math.sin(t * 1.3), bed.y + 50 * Math.sin(t * 0.9)]
  // Shaders and textures are made once, however long the bed is then dragged.
  await paceOf(view, 2, { at: about, end: 'pointercancel' })
  const rate = await paceOf(view, seconds, { at: about, end: 'pointerup' })
  await heard(({ undoStackLength }) => undoStackLength === 1)
  return rate
}
