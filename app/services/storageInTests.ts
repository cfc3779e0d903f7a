import { files } from '@/platform/files'

import { allWritten, defaultStoragePath } from './storage'

/** Changes are saved when the thread has nothing else to do, and each write takes its time. */
export async function savesDone(): Promise<void> {
  await new Promise(resolve => setTimeout(resolve, 30))
  await allWritten()
}

/** A device that stores nothing; what the test before still had to save doesn't come back. */
export async function emptyStorage(): Promise<void> {
  await savesDone()
  await files.remove(defaultStoragePath)
}
