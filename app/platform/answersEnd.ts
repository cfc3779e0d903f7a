/** Only short answers are read here: longer ones come by `transfer`. */
const REST_WITHIN_MS = 15_000

const ask = globalThis.fetch

// On a phone the rest of an answer whose connection breaks, or whose question is cancelled, neither comes nor fails:
// whatever reads it would wait for ever.
globalThis.fetch = async (...question) => {
  const answer = await ask(...question)
  const inTime =
    <Body>(read: () => Promise<Body>) =>
    (): Promise<Body> =>
      new Promise((resolve, reject) => {
        const end = setTimeout(() => reject(new TypeError('The answer broke off')), REST_WITHIN_MS)
        read
          .call(answer)
          .finally(() => clearTimeout(end))
          .then(resolve, reject)
      })
  // All other ways to read an answer end in one of these.
  return Object.assign(answer, { text: inTime(answer.text), arrayBuffer: inTime(answer.arrayBuffer) })
}
