import type { CameraRecord } from '@/services/planner/records'
import { load, save } from '@/services/storage'

/** The camera's paths over a level that were kept on this device, newest first. */
export const recordsOf = async (levelUUID: string): Promise<readonly CameraRecord[]> =>
  (await load<CameraRecord[]>(keyOf(levelUUID))) ?? []

/** A path that was kept before takes its new form, and comes first. */
export const addRecord = (record: CameraRecord, levelUUID: string) =>
  change(levelUUID, records => [record, ...without(record, records)])

export const removeRecord = (record: CameraRecord, levelUUID: string) =>
  change(levelUUID, records => without(record, records))

const keyOf = (levelUUID: string) => `@rec_v2${levelUUID}`
const without = ({ uuid }: CameraRecord, records: readonly CameraRecord[]) =>
  records.filter(other => other.uuid !== uuid)

let lastChange: Promise<unknown> = Promise.resolve()

/** One after the other: each begins with what the one before has left. A list that can't be read stays as it is. */
function change(
  levelUUID: string,
  next: (records: readonly CameraRecord[]) => readonly CameraRecord[],
): Promise<readonly CameraRecord[]> {
  const changed = lastChange.then(async () => {
    const records = next(await recordsOf(levelUUID))
    await save(keyOf(levelUUID), records)
    return records
  })
  lastChange = changed.catch(() => {})
  return changed
}
