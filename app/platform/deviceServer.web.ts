import type { deviceServer as phone } from './deviceServer'

export const SERVED_FOLDER = 'served'

/** The service worker answers from the documents folder; there is nothing to stop. */
export const deviceServer: typeof phone = {
  async start() {
    await navigator.serviceWorker.register('/device.js')
    await navigator.serviceWorker.ready
    // The very first page was loaded before the worker: frames it opens pass by the worker until it has taken over.
    if (!navigator.serviceWorker.controller) await new Promise(resolve => navigator.serviceWorker.addEventListener('controllerchange', resolve, { once: true }))
    return `${location.origin}/device/${SERVED_FOLDER}`
  },
  async stop() {},
}
