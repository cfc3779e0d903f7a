import { useEffect, useState } from 'react'

import { usePlannerServices } from '@/plannerHost/plannerContext'
import { SERVED_FOLDER } from '@/platform/deviceServer'
import { Logger } from '@/services/Logger'
import { handleError } from '@/services/api/handleError'
import { RealisticPhotoDimensions } from '@/services/renderSizes'

import type { AspectRatioIndex } from '../../session/renderModes'

/** A picture of what the studio's frame shows, taken once. */
export function useSnapshot(format: AspectRatioIndex) {
  const { runAndWait, getServerURL, backToPlanner } = usePlannerServices()
  const [address, setAddress] = useState<string>()

  const fail = (error: unknown) => {
    Logger.captureException('MediaTypeSelector.getCurrentSnapshot', error)
    handleError({ onPress: backToPlanner })
  }
  useEffect(() => {
    // Only the page's own pictures are accepted: it could name any file of the device, which would then be shared.
    const isOfPage = (uri: string) =>
      /^(data:image\/|blob:)/.test(uri) || (uri.startsWith(getServerURL(`${SERVED_FOLDER}/`)) && !uri.includes('..'))
    runAndWait('getCurrentSnapshot', RealisticPhotoDimensions[format].fhdRenders)
      .then(uri => {
        if (!isOfPage(uri)) throw new Error('Not a picture of the page')
        setAddress(uri)
      })
      .catch(fail)
    // eslint-disable-next-line react-hooks/exhaustive-deps -- taken once
  }, [])
  return { address, fail }
}
