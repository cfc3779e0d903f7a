import { picker, type PickedFile } from '@/platform/picker'
import { Logger } from '@/services/Logger'
import { handleError } from '@/services/api/handleError'

import { servedCopy } from './servedCopy'

const TYPES = ['image/*', 'application/pdf']
const isWanted = (type = '') => type.startsWith('image/') || type === 'application/pdf'

/** A picture or a PDF of the user's, as a copy that the app's pages can read. Null when there is none. */
export async function ImportFile(): Promise<PickedFile[] | null> {
  try {
    const file = await picker.file(TYPES)
    if (!file) return null
    if (!isWanted(file.type)) {
      Logger.devLog(`ImportFile: file has not requested type, type: ${file.type} - requested type: ${TYPES.join()}`)
      return null
    }
    return [{ ...file, uri: await servedCopy(file.uri, file.name) }]
  } catch (error) {
    Logger.devLog('ImportFile: ', error)
    handleError({ message: error })
    return null
  }
}
