import { contentAt } from './contentAt.web'
import type { photoGallery as phone } from './photoGallery'

/** In a browser, saved pictures go to the user's downloads. */
export const photoGallery: typeof phone = {
  save: async address =>
    download(await contentAt(address), new URL(address, location.href).pathname.split('/').pop() ?? ''),
}

export function download(content: Blob, name: string): void {
  const link = Object.assign(document.createElement('a'), { href: URL.createObjectURL(content), download: name })
  link.click()
  // The browser reads the address only after the click.
  setTimeout(() => URL.revokeObjectURL(link.href), 60_000)
}
