import type { fetch as phoneFetch } from 'expo/fetch'

/** Only short answers are read here: longer ones come by `transfer`. */
const REST_WITHIN_MS = 15_000
/** What has come is handed over a moment after the device has said that all is over. */
const HANDED_OVER_MS = 500

const wait = (ms: number) => new Promise(resolve => setTimeout(resolve, ms))
const ask = globalThis.fetch

// On a phone the rest of an answer whose connection breaks, or whose question is cancelled, neither comes nor fails:
// whatever reads it would wait for ever.
globalThis.fetch = async (...question) => {
  const answer = (await ask(...question)) as Awaited<ReturnType<typeof phoneFetch>>
  const over = new Promise<void>(resolve => answer.addListener('readyForJSFinalization', resolve))
  const brokenOff = async (): Promise<never> => {
    await Promise.race([over, wait(REST_WITHIN_MS)])
    await wait(HANDED_OVER_MS)
    throw new TypeError('The answer broke off')
  }
  const { text, arrayBuffer } = answer
  // All other ways to read an answer end in one of these.
  return Object.assign(answer, {
    text: () => Promise.race([text.call(answer), brokenOff()]),
    arrayBuffer: () => Promise.race([arrayBuffer.call(answer), brokenOff()]),
  })
}
