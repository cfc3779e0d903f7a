import { createStore, type UseStore } from 'idb-keyval'

/** A store that the browser keeps, also in private windows. All requests of a transaction must be made at its start. */
export function browserStore(database: string, name: string): UseStore {
  let store = createStore(database, name)
  const run: UseStore = (mode, work) =>
    store(mode, values => {
      const result = work(values)
      // Safari keeps a page that was left as it was: the next page would wait for ever for what it hadn't finished.
      values.transaction.commit()
      return result
    })
  return async (mode, work) => {
    try {
      return await run(mode, work)
    } catch (error) {
      if (!(error instanceof DOMException && error.name === 'InvalidStateError')) throw error
      // The browser has closed the database, as Firefox does after a failure, and only says so later. It can be opened
      // anew at once.
      store = createStore(database, name)
      return run(mode, work)
    }
  }
}
