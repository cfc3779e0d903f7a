// The build for older browsers: the newest one never answers in a phone's page before iOS 26.
import { getDocument, type PDFDocumentLoadingTask, PDFWorker } from 'pdfjs-dist/legacy/build/pdf.mjs'

import { afterSeconds } from '../planner/afterSeconds'

/** In seconds. The library never comes to the end of some files. */
const longestReading = 30

/** The first page as a picture, its longer side `longest` pixels. */
export function firstPage(data: ArrayBuffer, longest: number): Promise<ImageBitmap> {
  const reader = new Worker(new URL('PdfReader.js', document.baseURI))
  const loading = getDocument({
    data,
    worker: PDFWorker.create({ port: reader }),
    // Where the decoders of scanned pictures lie.
    wasmUrl: new URL('.', document.baseURI).href,
    isEvalSupported: false,
  })
  return new Promise<ImageBitmap>((resolve, reject) => {
    reader.onerror = ({ message }) => reject(new Error(message))
    const giveUp = () => {
      reject(new Error('The PDF takes too long to read'))
      // Stops the drawing. A busy worker doesn't confirm it, so nobody waits.
      void loading.destroy()
    }
    // Nothing is drawn while the page is out of sight.
    const stop = afterSeconds(longestReading, giveUp, () => !document.hidden)
    draw(loading, longest).finally(stop).then(resolve, reject)
  }).finally(() => reader.terminate())
}

async function draw(loading: PDFDocumentLoadingTask, longest: number): Promise<ImageBitmap> {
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
