/*
 * Turns an upload that needs a mounted component into a promise. A call of `uploadLocalProjects`
 * stores the promise's callbacks in state, which mounts the overlay. The overlay's `onEnd`
 * unmounts it again and settles the promise.
 */
import { createContext, type ReactNode, useCallback, useContext, useMemo, useState } from 'react'

import { LegacyUploadOverlay } from './LegacyUploadOverlay'

interface BackgroundPushIntent {
  /**
   * Uploads the project that is waiting on this device, behind a screen with its progress. Throws if the upload fails.
   */
  uploadLocalProjects: (userID: number) => Promise<void>
}
const BackgroundPushIntentContext = createContext<BackgroundPushIntent>({
  // Without a provider above, a caller gets a rejection it can handle like a failed upload, rather
  // than a promise that never settles.
  uploadLocalProjects: () => Promise.reject(new Error('Nothing here uploads projects')),
})
export const useBackgroundPushIntent = (): BackgroundPushIntent => useContext(BackgroundPushIntentContext)

interface Upload {
  userID: number
  onEnd: (failure?: Error) => void
}

export function BackgroundPushIntentWebview({ children }: { children: ReactNode }) {
  const [upload, setUpload] = useState<Upload>()
  // Depends on nothing that changes, so the context value stays the same object while an upload
  // starts and ends.
  const uploadLocalProjects = useCallback(
    (userID: number) =>
      new Promise<void>((resolve, reject) =>
        setUpload({
          userID,
          onEnd(failure) {
            setUpload(undefined)
            if (failure) reject(failure)
            else resolve()
          },
        }),
      ),
    [],
  )
  return (
    <BackgroundPushIntentContext value={useMemo(() => ({ uploadLocalProjects }), [uploadLocalProjects])}>
      {children}
      {upload && <LegacyUploadOverlay {...upload} />}
    </BackgroundPushIntentContext>
  )
}
