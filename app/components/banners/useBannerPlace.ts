import { useEffect, useState } from 'react'
import { useWindowDimensions } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import { keptBoxes, onKeptClear, sinceKeptClear } from './KeptClear'
import { type Box, bannerPlace, MARGIN } from './bannerPlace'

/** Controls that come or go slide to their place first. */
const SETTLED_AFTER_MS = 600

/**
 * Where a banner of this height stands, once that is known; null if nowhere. `isSettled` is false while the controls
 * around it change: then it may cover one.
 */
export function useBannerPlace(height: number, mayCover: boolean) {
  const [kept, setKept] = useState<Box[]>()
  const [isSettled, setSettled] = useState(false)
  const window = useWindowDimensions()
  const { top: insetTop } = useSafeAreaInsets()
  useEffect(() => {
    let timer: ReturnType<typeof setTimeout> | undefined
    const look = async () => {
      const own = timer
      const boxes = await keptBoxes()
      if (own !== timer) return
      setKept(boxes)
      setSettled(true)
    }
    const wait = () => {
      setSettled(false)
      clearTimeout(timer)
      timer = setTimeout(() => void look(), SETTLED_AFTER_MS - sinceKeptClear())
    }
    wait()
    const end = onKeptClear(wait)
    return () => {
      clearTimeout(timer)
      timer = undefined
      end()
    }
  }, [window.width])
  return { place: kept && bannerPlace(kept, { height, window, highest: insetTop + MARGIN, mayCover }), isSettled }
}
