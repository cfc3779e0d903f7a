import { files } from '@/platform/files'

import { allWritten, defaultStoragePath } from './storage'

/**
 * Changes are saved when the thread has nothing else to do, and some look first at what is stored: on a busy machine
 * that takes as long as the reads here.
 */
export async function savesDone(): Promise<void> {
  for (let turn = 0; turn < 3; turn++) {
    await new Promise(resolve => setTimeout(resolve, 10))
    await files.read(defaultStoragePath + '/none')
    await allWritten()
  }
}

/** A device that stores nothing; what the test before still had to save doesn't come back. */
export async function emptyStorage(): Promise<void> {
  await savesDone()
  await files.remove(defaultStoragePath)
}
