import { files } from '@/platform/files'
import { whenIdle } from '@/platform/idle'
import { Logger } from '@/services/Logger'
import { defaultStoragePath, listDirNames, saveWithLocation, unlinkItem } from '@/services/storage'

/** Below the storage folder: for each of the user's collections a folder with one file, both named by its id. */
const FOLDER = 'favoritesLists'
const path = `${defaultStoragePath}/${FOLDER}`

const report = (error: unknown) => void Logger.captureException('offlineCopies : ', error)

/** The copies with which the user's collections work without a connection. They end with the session. */
export const offlineCopies = {
  ids: (): Promise<string[]> => listDirNames(path),
  async read(id: string): Promise<unknown> {
    const text = await files.read(`${path}/${id}/${id}`)
    return text === undefined ? undefined : JSON.parse(text)
  },
  /** Asks for the collection when there is time to write it; nothing is written when it is gone by then. */
  keep: (id: string, current: () => object | undefined): void =>
    whenIdle(() => {
      const collection = current()
      if (collection) saveWithLocation(`${FOLDER}/${id}`, id, collection).catch(report)
    }),
  remove: (id: string): Promise<void> => unlinkItem(`${path}/${id}`).catch(report),
  removeAll: (): Promise<void> => unlinkItem(path).catch(report),
}
