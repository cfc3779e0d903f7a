import { useEffect, useState } from 'react'
import { useWindowDimensions } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import { onKeptClear, keptBoxes } from './KeptClear'
import { type Box, bannerPlace, MARGIN } from './bannerPlace'

/** Controls that come or go slide to their place first. */
const SETTLED_AFTER_MS = 600

/** Where a banner of this height stands, once that is known. */
export function useBannerPlace(height: number) {
  const [kept, setKept] = useState<Box[]>()
  const window = useWindowDimensions()
  const { top: insetTop } = useSafeAreaInsets()
  useEffect(() => {
    let isOver = false
    let timer: ReturnType<typeof setTimeout>
    const look = async () => {
      const boxes = await keptBoxes()
      if (!isOver) setKept(boxes)
    }
    void look()
    const end = onKeptClear(() => {
      clearTimeout(timer)
      timer = setTimeout(() => void look(), SETTLED_AFTER_MS)
    })
    return () => {
      isOver = true
      clearTimeout(timer)
      end()
    }
  }, [window.width])
  return kept && bannerPlace(kept, { height, window, highest: insetTop + MARGIN })
}
