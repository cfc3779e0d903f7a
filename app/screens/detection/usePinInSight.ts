import { useEffect, useEffectEvent, useRef } from 'react'
import type { ScrollView, ScrollViewProps } from 'react-native'

import { PIN_BOX } from '@/components/pictures/pins/tilePlace'

import type { Size } from './drawnSize'

interface Place {
  x: number
  y: number
}

/**
 * For the scroll view around a picture: starts in the picture's middle, and scrolls when the chosen pin is out of
 * sight.
 */
export function usePinInSight(seen: Size | undefined, drawn: Size | undefined, pin: Place | undefined) {
  const ref = useRef<ScrollView>(null)
  const moved = useRef<Place>({ x: 0, y: 0 })
  const show = ({ x, y }: Place, animated: boolean) => {
    if (!seen || !drawn) return
    ref.current?.scrollTo({
      x: pin ? inSight(pin.x, x, seen.width, drawn.width) : x,
      y: pin ? inSight(pin.y, y, seen.height, drawn.height) : y,
      animated,
    })
  }
  const showChosen = useEffectEvent(() => show(moved.current, true))
  useEffect(() => showChosen(), [pin?.x, pin?.y])
  return {
    ref,
    scrollEventThrottle: 16,
    onScroll: ({ nativeEvent }) => (moved.current = nativeEvent.contentOffset),
    onContentSizeChange: () =>
      seen && drawn && show({ x: (drawn.width - seen.width) / 2, y: (drawn.height - seen.height) / 2 }, false),
  } satisfies ScrollViewProps & { ref: unknown }
}

/**
 * How far to scroll so that the pin at `place` is fully visible. If it is already, nothing changes; otherwise it comes
 * to the middle, as far as the picture's edge allows.
 */
export function inSight(place: number, moved: number, seen: number, drawn: number): number {
  const isSeen = place - PIN_BOX / 2 >= moved && place + PIN_BOX / 2 <= moved + seen
  return isSeen ? moved : Math.max(0, Math.min(place - seen / 2, drawn - seen))
}
