import { droppedFiles } from './droppedFiles'
import type { links as phone } from './links'

// The app's own schemes. An address with one of them comes back to the app, as on a phone, whether the app or a page in
// it has opened it.
const OWN = /^(rvl|com\.zentor\.rovelle):\/\//

const listeners = new Set<(url: string) => void>()
const { pathname, search, hash } = window.location
const opened = pathname === '/' ? null : `rvl:/${pathname}${search}${hash}`
// The address bar always shows the plain address: a reload starts at the tabs, as on a phone.
if (opened) history.replaceState(history.state, '', '/')

/** Hands a file that is dropped on this page to the app. Otherwise the browser would open it instead of the app. */
export function takeDroppedFiles(page: Window): void {
  page.addEventListener('dragover', event => isTextForField(event) || event.preventDefault())
  page.addEventListener('drop', event => {
    if (isTextForField(event)) return
    event.preventDefault()
    const [file] = event.dataTransfer?.files ?? []
    if (!file) return
    const address = droppedFiles.keep(file)
    listeners.forEach(listener => listener(address))
  })
}
/** The browser puts such a text where it is dropped. */
const isTextForField = ({ target, dataTransfer }: DragEvent) =>
  !dataTransfer?.types.includes('Files') && (target as Element).matches?.('input, textarea')
takeDroppedFiles(window)

export const links: typeof phone = {
  first: async () => opened,
  subscribe(listener) {
    listeners.add(listener)
    return () => {
      listeners.delete(listener)
    }
  },
  async open(url) {
    if (OWN.test(url)) listeners.forEach(listener => listener(url))
    else window.open(url, '_blank', 'noopener')
  },
  canOpen: async url => OWN.test(url) || /^(https?|mailto|tel):/.test(url),
  openSettings: async () => void window.open('/settings/', '_blank', 'noopener'),
}
