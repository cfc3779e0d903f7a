import { useCallback, useEffect, useRef, useState } from 'react'

import { Logger } from '@/services/Logger'
import { loadString, saveString } from '@/services/storage'

export const FURNITURE_DETECTION_ONBOARDING = '@FURNITURE_DETECTION_ONBOARDING'
export const ASSISTANT_PLANNER_ENTRY_SEEN = '@ASSISTANT_PLANNER_ENTRY_SEEN'

/** Whether a new feature is still to be pointed out: until its first use, which is remembered under the key. */
export function useFeatureHighlight(key: string) {
  const [shouldHighlight, highlight] = useState(false)
  // The key whose stored answer is still awaited. A first use before it comes has the last word.
  const awaited = useRef<string>(undefined)

  useEffect(() => {
    awaited.current = key
    loadString(key)
      .then(stored => awaited.current === key && highlight(stored === null))
      .catch(error => Logger.captureException('useFeatureHighlight.read', error))
    return () => {
      awaited.current = undefined
      highlight(false)
    }
  }, [key])

  const dismiss = useCallback(() => {
    awaited.current = undefined
    highlight(false)
    saveString(key, 'OK').catch(error => Logger.captureException('useFeatureHighlight.dismiss', error))
  }, [key])

  return { shouldHighlight, dismiss }
}
