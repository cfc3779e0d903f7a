import { picker, type PickedFile } from '@/platform/picker'
import { Logger } from '@/services/Logger'
import { handleError } from '@/services/api/handleError'

import { servedCopy } from './servedCopy'

const TYPES = ['image/*', 'application/pdf']
const isWanted = (type = '') => type.startsWith('image/') || type === 'application/pdf'

/**
 * Lets the user pick a picture or a PDF, and copies it to where the app's pages can read it. null if the user picked
 * none.
 */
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
