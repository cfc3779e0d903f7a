import { SERVED_FOLDER } from '@/platform/deviceServer'
import { files } from '@/platform/files'
import { uuid } from '@/services/uuid'

const FOLDER = `${SERVED_FOLDER}/imports`

/**
 * Copies a file to where the app's pages can read it, and answers with its address. The former copy is deleted, as it
 * has been read by then.
 */
export const servedCopy = (address: string, name = 'fallback-name'): Promise<string> =>
  inTurn(async () => {
    await files.remove(FOLDER)
    // The name comes from outside, so only letters and digits of its last part are used.
    const safe = (name.split(/[/\\]/).pop() ?? '').replace(/[^\p{L}\p{N}.-]+/gu, '_').replace(/^\.+/, '')
    const path = `${FOLDER}/${uuid()}-${safe}`
    await files.bring(address, path)
    return files.uri(path)
  })

/** Deletes the copy after a page has read it, as the file may be large. */
export const dropServedCopy = (copy: string): Promise<void> =>
  inTurn(() => files.remove(`${FOLDER}/${decodeURIComponent(copy.split('/').pop() ?? '')}`))

/** Runs operations one after the other: the next file may come while the page for the former one is still closing. */
function inTurn<Result>(work: () => Promise<Result>): Promise<Result> {
  const result = last.then(work)
  last = result.catch(() => {})
  return result
}
let last: Promise<unknown> = Promise.resolve()
