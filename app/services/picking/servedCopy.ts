import { SERVED_FOLDER } from '@/platform/deviceServer'
import { files } from '@/platform/files'
import { uuid } from '@/services/uuid'

const FOLDER = `${SERVED_FOLDER}/imports`

/**
 * Puts a file where the pages that the app hosts can read it, and answers with its address. The one before it has been
 * read by then.
 */
export const servedCopy = (address: string, name = 'fallback-name'): Promise<string> =>
  inTurn(async () => {
    await files.remove(FOLDER)
    // The name comes from outside: only letters and digits of its last part are kept.
    const safe = (name.split(/[/\\]/).pop() ?? '').replace(/[^\p{L}\p{N}.-]+/gu, '_').replace(/^\.+/, '')
    const path = `${FOLDER}/${uuid()}-${safe}`
    await files.bring(address, path)
    return files.uri(path)
  })

/** Once a page has read it, a large file need not stay on the device. */
export const dropServedCopy = (copy: string): Promise<void> =>
  inTurn(() => files.remove(`${FOLDER}/${decodeURIComponent(copy.split('/').pop() ?? '')}`))

/** The next file may come while the page of the one before still closes. */
function inTurn<Result>(work: () => Promise<Result>): Promise<Result> {
  const result = last.then(work)
  last = result.catch(() => {})
  return result
}
let last: Promise<unknown> = Promise.resolve()
