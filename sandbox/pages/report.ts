/**
 * The app can't see where a page of another origin is and what it does in its frame. This script, the first in every
 * page here, tells the app: `begins` (the app answers with the script to run before the page's own), `state`, `text`,
 * `open` for addresses of the app, and `leaves` before the page goes elsewhere, which it does when the app answers
 * `go`.
 */
export const reportScript = (app: string) => `(() => {
  if (parent === window) return
  const app = ${JSON.stringify(app)}
  const tell = message => parent.postMessage(message, app)
  // The frame's steps are kept in its name, which lasts from page to page. In the tab's own history they would outlive
  // the frame.
  const steps = JSON.parse(name || '[]')
  const state = loading => tell({ state: { url: location.href, loading, canGoBack: steps.length > 0 } })
  const go = url => {
    leaving = true
    name = JSON.stringify(steps)
    location.replace(url)
  }
  let leaving = false
  window.ReactNativeWebView = { postMessage: text => tell({ text }) }
  // For a step that a page takes by itself, as not every browser tells of those.
  window.leaveFor = url => tell({ leaves: url })
  window.goBack = () => { const url = steps.pop(); if (url) go(url) }
  addEventListener('message', ({ origin, source, data }) => {
    if (origin !== app || source !== parent) return
    if (typeof data.run === 'string') (0, eval)(data.run)
    if (typeof data.go === 'string') { steps.push(location.href); go(data.go) }
  })
  window.navigation?.addEventListener('navigate', event => {
    const { url } = event.destination
    if (/^(rvl|com\\.zentor\\.rovelle):/.test(url)) { event.preventDefault(); tell({ open: url }); return }
    if (leaving || event.hashChange || event.downloadRequest !== null || event.navigationType !== 'push' || !event.cancelable) return
    event.preventDefault()
    if (event.formData) {
      fetch(url, { method: 'POST', body: new URLSearchParams(event.formData) }).then(answer => go(answer.url))
      return
    }
    tell({ leaves: url })
  })
  // Otherwise the browser would open a file that is dropped here, in place of the app and of what was being written.
  for (const type of ['dragover', 'drop'])
    addEventListener(type, event => event.dataTransfer.types.includes('Files') && event.preventDefault())
  addEventListener('beforeunload', () => state(true))
  addEventListener('load', () => state(false))
  tell({ begins: true })
  state(true)
})()`
