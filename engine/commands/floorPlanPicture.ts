import type { FloorPlan } from '../plan/types'
import type { Planner } from '../planner/Planner'
import { loadPart } from '../planner/loadPart'
import { ScalePlan } from '../tools/ScalePlan'

/** Reads the picture, which can take long, and answers with what shows it, or tells the app why that can't be. */
export async function readFloorPlan(planner: Planner, path: string): Promise<() => void> {
  try {
    const floorPlan = await pictureOf(path)
    return () => {
      // The picture is kept inside the plan, so that it is there on other devices too.
      planner.replaceDoc({ levels: planner.doc.levels.map(l => (l.id === planner.level.id ? { ...l, floorPlan } : l)) })
      new ScalePlan(planner, floorPlan).start()
      planner.bridge.event('UploadFloorPlan', { success: true })
    }
  } catch (error) {
    const failure = {
      error: error instanceof Error ? error.message : String(error),
      ...(error instanceof Unreadable && { isUnreadable: true as const }),
    }
    return () => planner.bridge.event('UploadFloorPlan', failure)
  }
}

/** The file itself is to blame. */
class Unreadable extends Error {}

const longestSide = 2000
/** A plan of a home is about this wide, until the user says better (mm). */
const likelyWidth = 12_000

async function pictureOf(path: string): Promise<FloorPlan> {
  const response = await fetch(path)
  if (!response.ok) throw new Error(`The floor plan could not be read: ${response.status}`)
  const bitmap = await bitmapOf(await response.blob()).catch((error: unknown) => {
    throw new Unreadable(String(error))
  })
  const shrunk = Math.min(1, longestSide / Math.max(bitmap.width, bitmap.height))
  const canvas = document.createElement('canvas')
  canvas.width = Math.round(bitmap.width * shrunk)
  canvas.height = Math.round(bitmap.height * shrunk)
  const context = canvas.getContext('2d')
  if (!context) throw new Error('The floor plan could not be drawn')
  // Transparent pictures would turn black.
  context.fillStyle = '#ffffff'
  context.fillRect(0, 0, canvas.width, canvas.height)
  context.drawImage(bitmap, 0, 0, canvas.width, canvas.height)
  const mmPerPixel = likelyWidth / canvas.width
  return {
    url: canvas.toDataURL('image/jpeg', 0.85),
    opacity: 0.5,
    mmPerPixel,
    x: -likelyWidth / 2,
    y: (-canvas.height * mmPerPixel) / 2,
    width: canvas.width,
    height: canvas.height,
  }
}

/** A larger picture would take more memory than a phone gives to a page. */
const mostPixels = 100_000_000

async function bitmapOf(file: Blob): Promise<ImageBitmap | HTMLImageElement> {
  const isPDF = (await file.slice(0, 5).text()) === '%PDF-'
  if (!isPDF) return pictureIn(file)
  const { firstPage } = await loadPart<typeof import('./pdf')>('Pdf')
  return firstPage(await file.arrayBuffer(), longestSide)
}

/** Loads the picture without decoding it: its size is known before it takes up much memory. */
async function pictureIn(file: Blob): Promise<HTMLImageElement> {
  const image = new Image()
  image.src = URL.createObjectURL(file)
  try {
    await new Promise((resolve, reject) => {
      image.onload = resolve
      image.onerror = () => reject(new Error('The floor plan is no picture'))
    })
    if (image.width * image.height > mostPixels)
      throw new Error(`The floor plan is too large: ${image.width} × ${image.height}`)
    await image.decode()
    return image
  } finally {
    URL.revokeObjectURL(image.src)
  }
}
