import { getDocument } from 'pdfjs-dist'
import * as worker from 'pdfjs-dist/build/pdf.worker.mjs'

// A bundle of its own, loaded only when somebody brings a PDF. With the worker's code at hand the library needs no
// further file.
Object.assign(globalThis, { pdfjsWorker: worker })

/** The first page as a picture, its longer side `longest` pixels. */
export async function firstPage(data: ArrayBuffer, longest: number): Promise<ImageBitmap> {
  const loading = getDocument({ data, isEvalSupported: false })
  try {
    const page = await (await loading.promise).getPage(1)
    const { width, height } = page.getViewport({ scale: 1 })
    const viewport = page.getViewport({ scale: longest / Math.max(width, height) })
    const canvas = document.createElement('canvas')
    canvas.width = Math.round(viewport.width)
    canvas.height = Math.round(viewport.height)
    await page.render({ canvas, viewport }).promise
    return await createImageBitmap(canvas)
  } finally {
    await loading.destroy()
  }
}
