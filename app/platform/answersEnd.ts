import type { fetch as phoneFetch } from 'expo/fetch'

/** Time for the rest of an answer (ms). Only short ones are read here: long ones come by `transfer`. */
const REST_WITHIN_MS = 15_000
/** When the device reports the end of an answer, its last part is handed over within this time (ms). */
const HANDED_OVER_MS = 500

const wait = (ms: number) => new Promise(resolve => setTimeout(resolve, ms))
const ask = globalThis.fetch

// Makes reading an answer fail when its connection breaks or its request is cancelled. On a phone it would wait for
// ever.
globalThis.fetch = async (...question) => {
  const answer = (await ask(...question)) as Awaited<ReturnType<typeof phoneFetch>>
  const over = new Promise<void>(resolve => answer.addListener('readyForJSFinalization', resolve))
  const brokenOff = async (): Promise<never> => {
    await Promise.race([over, wait(REST_WITHIN_MS)])
    await wait(HANDED_OVER_MS)
    throw new TypeError('The answer broke off')
  }
  const { text, arrayBuffer } = answer
  // All other methods that read an answer use one of these.
  return Object.assign(answer, {
    text: () => Promise.race([text.call(answer), brokenOff()]),
    arrayBuffer: () => Promise.race([arrayBuffer.call(answer), brokenOff()]),
  })
}
