import type { deviceServer as phone } from './deviceServer'

export const SERVED_FOLDER = 'served'
/**
 * A browser replaces a worker at once only when its address is another one. So the number grows whenever the app needs
 * what an older worker can't do.
 */
const WORKER = `${location.origin}/device.js?2`

/** In a browser the service worker serves the documents folder, so there is nothing to stop. */
export const deviceServer: typeof phone = {
  async start() {
    const { serviceWorker } = navigator
    // The worker is registered only once: registering it again would wait for the browser's search for a newer one,
    // which can start as late as a minute after the page has loaded.
    if ((await serviceWorker.getRegistration())?.active?.scriptURL !== WORKER) await serviceWorker.register(WORKER)
    const { active } = await serviceWorker.ready
    // A page that was loaded before the worker, or reloaded by force, has frames that ignore the worker until it has
    // taken over.
    if (serviceWorker.controller?.scriptURL !== WORKER) {
      const takenOver = new Promise(resolve =>
        serviceWorker.addEventListener('controllerchange', resolve, { once: true }),
      )
      // An older one gives way by itself, unless it is kept busy.
      if (active?.scriptURL === WORKER) active.postMessage('take over')
      await takenOver
    }
    return `${location.origin}/device/${SERVED_FOLDER}`
  },
  async stop() {},
}
