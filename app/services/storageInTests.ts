import { files } from '@/platform/files'

import { allWritten, defaultStoragePath } from './storage'

/**
 * Waits until changes are saved. That happens when the thread is idle, and some first read what is stored, so this
 * waits for a number of reads.
 */
export async function savesDone(): Promise<void> {
  for (let turn = 0; turn < 3; turn++) {
    await new Promise(resolve => setTimeout(resolve, 10))
    await files.read(defaultStoragePath + '/none')
    await allWritten()
  }
}

/** Empties the storage. Changes that the former test had yet to save are saved before, so that they don't return. */
export async function emptyStorage(): Promise<void> {
  await savesDone()
  await files.remove(defaultStoragePath)
}
