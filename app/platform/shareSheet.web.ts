import { contentAt } from './contentAt.web'
import type { shareSheet as phone } from './shareSheet'

export const shareSheet: typeof phone = {
  isAvailable: () => 'share' in navigator,
  open: ({ title, message }) => share({ title, text: message }),
  /** If the browser can't share files, the file goes to the user's downloads. */
  async openFile(uri, type) {
    const content = await contentAt(uri)
    const name = `Rovelle.${type.split('/')[1]?.replace('jpeg', 'jpg')}`
    const files = [new File([content], name, { type })]
    if ('canShare' in navigator && navigator.canShare({ files })) return share({ files })
    const link = Object.assign(document.createElement('a'), { href: URL.createObjectURL(content), download: name })
    link.click()
    // The browser reads the address only after the click.
    setTimeout(() => URL.revokeObjectURL(link.href), 60_000)
    return 'download'
  },
}

async function share(data: ShareData): Promise<string | null> {
  try {
    await navigator.share(data)
    return ''
  } catch (error) {
    if (error instanceof DOMException && error.name === 'AbortError') return null
    throw error
  }
}
