import type { shareSheet as phone } from './shareSheet'

export const shareSheet: typeof phone = {
  isAvailable: () => 'share' in navigator,
  async open({ title, message }) {
    try {
      await navigator.share({ title, text: message })
      return ''
    } catch (error) {
      if (error instanceof DOMException && error.name === 'AbortError') return null
      throw error
    }
  },
}
