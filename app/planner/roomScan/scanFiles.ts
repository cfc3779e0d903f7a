import { keptWithPlanner } from '@/plannerHost/keptWithPlanner'
import { SERVED_FOLDER } from '@/platform/deviceServer'
import { files } from '@/platform/files'
import { Logger } from '@/services/Logger'
import { uuid } from '@/services/uuid'

import { roomRecordOf, type Scan } from './roomRecordOf'

/** Makes the scanner's file one that the planner's page can read, and gives its path. */
export async function saveForPlanner(scanOutput: string): Promise<string> {
  const text = await files.read(scanOutput)
  if (text === undefined) throw new Error('The scan is gone')
  const path = `${SERVED_FOLDER}/scans/${uuid()}.json`
  await files.write(path, JSON.stringify(roomRecordOf(JSON.parse(text) as Scan)))
  return path
}

/**
 * Scans that the page has read. If it starts again it reads them once more, so they are deleted when the planner
 * closes.
 */
class ReadScans {
  private readonly paths = new Set<string>()

  add = (path: string | undefined): void => void (path && this.paths.add(path))
  remove = (): void => this.paths.forEach(path => void files.remove(path).catch(error => Logger.devLog('scan', error)))
}
export const readScansOf = keptWithPlanner(() => new ReadScans())
