/*
 * Listens to the reachability of the platform and lays `UnavailabilityScreen` over the app while
 * either flag is set. The children are rendered in both cases, which is why their state survives
 * the cover.
 */
import { type ReactNode, useEffect, useState } from 'react'

import { images } from '@/assets/images'
import { whenIdle } from '@/platform/idle'
import { keepAtHand } from '@/platform/packaged'
import { Logger } from '@/services/Logger'
import { checkInternetConnection, onPlatformReachability } from '@/services/reachability'

import { UnavailabilityScreen } from './UnavailabilityScreen'

/** Covers the app while the platform is under maintenance or refuses the device. What lies below stays as it was. */
export function PlatformNetworkProvider({ children }: { children: ReactNode }) {
  const [{ isBacklisted, isUnderMaintenance }, setStatus] = useState({ isBacklisted: false, isUnderMaintenance: false })
  const [isLoading, setLoading] = useState(false)
  // The subscription returns its own end, which React calls on unmount.
  useEffect(() => onPlatformReachability(setStatus), [])
  useEffect(
    () =>
      whenIdle(() => keepAtHand([images.imageError.src, images.noNetworkErrorRVL.src, images.unavailableErrorRVL.src])),
    [],
  )
  useEffect(() => {
    if (isBacklisted) Logger.captureException("[Blacklisted] User's IP Address is blacklisted")
  }, [isBacklisted])
  // Also runs on mount, so the first breadcrumb says `Available` before any status has come in.
  useEffect(() => {
    Logger.addBreadcrumb({ level: 'info', message: `[Platform] ${isUnderMaintenance ? 'unavailable' : 'Available'}` })
  }, [isUnderMaintenance])

  // Governs only the busy state of the button. The cover itself goes when the subscription reports
  // both flags as false.
  const retry = async () => {
    setLoading(true)
    await checkInternetConnection().finally(() => setLoading(false))
  }
  return (
    <>
      {children}
      {(isUnderMaintenance || isBacklisted) && <UnavailabilityScreen action={retry} isLoading={isLoading} />}
    </>
  )
}
