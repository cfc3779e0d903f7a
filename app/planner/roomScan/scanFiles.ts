import { SERVED_FOLDER } from '@/platform/deviceServer'
import { files } from '@/platform/files'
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
