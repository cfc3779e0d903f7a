import { afterEach, expect, test, vi } from 'vitest'

afterEach(() => vi.unstubAllGlobals())

/** The app's files in a browser that opens these databases, one after the other. */
async function filesIn(...databases: object[]) {
  vi.stubGlobal('indexedDB', {
    open() {
      const asked = { result: databases.shift(), onsuccess() {} }
      queueMicrotask(() => asked.onsuccess())
      return asked
    },
  })
  vi.resetModules()
  return (await import('./files.web')).files
}

test('a full device is told as such, also after the browser has closed the database', async () => {
  const closed = {
    onclose() {},
    transaction() {
      queueMicrotask(() => this.onclose())
      throw new DOMException('Closed', 'InvalidStateError')
    },
  }
  // Firefox and Safari report the write that failed first, and its reason only when the transaction has ended.
  const full = database(() => null, new DOMException('No space', 'QuotaExceededError'))
  const files = await filesIn(closed, full)
  await expect(files.write('storage/settings', '{}')).rejects.toMatchObject({ name: 'QuotaExceededError' })
})

test('a file is kept as bytes where the browser refuses any other, though it calls that complete', async () => {
  const stored: unknown[] = []
  const isRefused = (content: unknown) => content instanceof Blob
  const files = await filesIn(
    database(content => {
      stored.push(content)
      return isRefused(content) ? new DOMException('No files', 'DataCloneError') : null
    }),
  )
  await files.bring('data:text/plain,plan', 'served/plan.txt')
  expect(stored.map(isRefused)).toEqual([true, false])
})

/** A database that answers each write with an error or null, and ends its transactions as complete or aborted. */
function database(write: (content: unknown) => DOMException | null, abort?: DOMException) {
  return {
    transaction() {
      const transaction = {
        error: null as DOMException | null,
        oncomplete() {},
        onabort() {},
        commit: () =>
          queueMicrotask(() => {
            transaction.error = abort ?? null
            transaction[abort ? 'onabort' : 'oncomplete']()
          }),
      }
      return { objectStore: () => ({ transaction, put: (content: unknown) => ({ error: write(content) }) }) }
    },
  }
}
