import type { deviceServer as phone } from './deviceServer'

export const SERVED_FOLDER = 'served'

/** The service worker answers from the documents folder; there is nothing to stop. */
export const deviceServer: typeof phone = {
  async start() {
    const { serviceWorker } = navigator
    // Browsers look for a newer worker by themselves, as late as a minute after a page has come. To register it again
    // would wait for that.
    if (!(await serviceWorker.getRegistration())?.active) await serviceWorker.register('/device.js')
    const { active } = await serviceWorker.ready
    // The very first page was loaded before the worker, one that was reloaded by force past it: frames they open pass
    // by the worker until it has taken over.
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
