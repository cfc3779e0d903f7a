import { readFileSync } from 'node:fs'

const browser = readFileSync(new URL('system/browser.js', import.meta.url), 'utf8')

/** A script that makes a page, or a worker, like one on the oldest supported phone. */
export const olderBrowser = `(${browser.replace('export default ', '')})();`
