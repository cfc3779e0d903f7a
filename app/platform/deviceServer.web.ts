import type { deviceServer as phone } from './deviceServer'

export const SERVED_FOLDER = 'served'

/** In a browser the service worker serves the documents folder, so there is nothing to stop. */
export const deviceServer: typeof phone = {
  async start() {
    const { serviceWorker } = navigator
    // The worker is registered only once: registering it again would wait for the browser's search for a newer one,
    // which can start as late as a minute after the page has loaded.
    if (!(await serviceWorker.getRegistration())?.active) await serviceWorker.register('/device.js')
    const { active } = await serviceWorker.ready
    // A page that was loaded before the worker, or reloaded by force, has frames that ignore the worker until it has
    // taken over.
    if (!serviceWorker.controller) {
      const takenOver = new Promise(resolve =>
        serviceWorker.addEventListener('controllerchange', resolve, { once: true }),
      )
      active?.postMessage('take over')
      await takenOver
    }
    return `${location.origin}/device/${SERVED_FOLDER}`
  },
  async stop() {},
}
