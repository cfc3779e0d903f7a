import { ImageBitmapLoader, ImageLoader } from 'three'

import { Unusable } from './Unusable'
import { bring } from './bring'

/** A worker of its own: no file can hold up the page, however long it takes. */
self.onmessage = async ({ data: fileURL }: MessageEvent<string>) => {
  try {
    self.postMessage(await bring(fileURL))
  } catch (error) {
    console.warn(error)
    self.postMessage(error instanceof Unusable ? error.reason : 'unreadable')
  }
}

// Most formats load their pictures as elements of a page, which a worker doesn't have.
Object.assign(ImageLoader.prototype, {
  load(this: ImageLoader, ...args: Parameters<ImageBitmapLoader['load']>) {
    new ImageBitmapLoader(this.manager).setPath(this.path).load(...args)
  },
})
