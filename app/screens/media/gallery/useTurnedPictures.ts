import { useEffect } from 'react'

import { MessageHelper } from '@/components/banners/MessageHelper'
import { useNotif } from '@/components/banners/NotificationProvider'
import { isTablet, letTurn } from '@/navigation/orientation'
import { isAutoRotationOn } from '@/platform/autoRotation'
import { orientation } from '@/platform/orientation'

/**
 * Lets the screen turn for pictures in landscape, also for users who keep it from turning elsewhere. They are told so.
 */
export function useTurnedPictures(): void {
  const notif = useNotif()
  useEffect(() => {
    const release = letTurn()
    if (!isTablet && !isAutoRotationOn()) {
      void orientation.always()
      notif(MessageHelper.unlockYourScreen())
    }
    return release
  }, [notif])
}
