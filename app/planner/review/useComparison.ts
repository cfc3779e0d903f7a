/*
 * Asks the planner page to switch rooms and keeps isOriginal in step with what the page shows.
 * showOriginal sets the flag only after the page has answered, while showModified sets it at once
 * and takes it back on failure.
 */
import { useState } from 'react'

import { translate } from '@/i18n/translate'
import { usePlannerServices } from '@/plannerHost/plannerContext'
import { alert } from '@/platform/alert'
import { Logger } from '@/services/Logger'

/** Switches between a room of the plan and its proposed version. */
export function useComparison() {
  const { runAndWait } = usePlannerServices()
  const [isOriginal, setOriginal] = useState(false)
  const [canShowOriginal, setCanShowOriginal] = useState(true)
  return {
    isOriginal,
    canShowOriginal,
    async showOriginal() {
      if (isOriginal) return
      try {
        // A falsy answer leaves everything as it was, without an alert. A rejection goes to the
        // catch block, which also sets canShowOriginal to false.
        if (await runAndWait('switchToOriginalRoom')) setOriginal(true)
      } catch (failure) {
        setCanShowOriginal(false)
        Logger.devLog('onOriginalPress ERROR:', failure)
        alert(
          translate('planner.shareAndCollab.originalModifiedSwitch.errorTitle'),
          translate('planner.shareAndCollab.originalModifiedSwitch.errorMessage'),
          [{ text: translate('common.ok') }],
          { cancelable: true },
        )
      }
    },
    async showModified() {
      if (!isOriginal) return
      setOriginal(false)
      // If the page couldn't switch, the control goes back to what shows.
      await runAndWait('switchToModifiedRoom').catch(() => setOriginal(true))
    },
  }
}
