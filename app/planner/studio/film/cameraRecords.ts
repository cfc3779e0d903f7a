import type { CameraRecord } from '@/services/planner/records'
import { load, save } from '@/services/storage'

/** The camera's paths over a level that were kept on this device, newest first. */
export const recordsOf = async (levelUUID: string): Promise<readonly CameraRecord[]> =>
  (await load<CameraRecord[]>(keyOf(levelUUID))) ?? []

/** Adds a path, or replaces its former version, and puts it first. */
export const addRecord = (record: CameraRecord, levelUUID: string) =>
  change(levelUUID, records => [record, ...without(record, records)])

export const removeRecord = (record: CameraRecord, levelUUID: string) =>
  change(levelUUID, records => without(record, records))

const keyOf = (levelUUID: string) => `@rec_v2${levelUUID}`
const without = ({ uuid }: CameraRecord, records: readonly CameraRecord[]) =>
  records.filter(other => other.uuid !== uuid)

let lastChange: Promise<unknown> = Promise.resolve()

/**
 * Runs changes of a list one after the other, as each builds on the one before. A list that can't be read stays as it
 * is.
 */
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
