import { useEffect, useState } from 'react'
import { type GestureResponderEvent, StyleSheet, type View } from 'react-native'
import Animated, { Easing, interpolate, useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated'
import { scheduleOnRN } from 'react-native-worklets'

import { IImage } from './IImage'

/** Where a view lies in the window. */
export interface Place {
  x: number
  y: number
  width: number
  height: number
}
interface Flight {
  uri: string
  from: Place
  to: Place
}

let take: (flight: Flight) => void = () => {}
/** Moves a picture from one place to another, above all screens, while they change below it. */
export const flyPicture = (flight: Flight): void => take(flight)

/** Tells where the pressed view lies in the window. Nothing happens if it is gone already. */
export function placeOf({ currentTarget }: GestureResponderEvent, use: (place: Place) => void): void {
  const view = currentTarget as unknown as View
  view.measureInWindow((x, y, width, height) => {
    if (width && height) use({ x, y, width, height })
  })
}

const FLIGHT = { duration: 320, easing: Easing.inOut(Easing.cubic) }
const LANDING = { duration: 160 }

/** Draws the pictures that fly. It lies over the navigator. */
export function FlyingPicture() {
  const [flight, setFlight] = useState<Flight>()
  useEffect(() => {
    take = setFlight
    return () => {
      take = () => {}
    }
  }, [])
  return flight ? <Flying key={JSON.stringify(flight)} {...flight} onLanded={() => setFlight(undefined)} /> : null
}

function Flying({ uri, from, to, onLanded }: Flight & { onLanded: () => void }) {
  const way = useSharedValue(0)
  const opacity = useSharedValue(1)
  useEffect(() => {
    way.set(
      withTiming(1, FLIGHT, () => {
        'worklet'
        opacity.set(
          withTiming(0, LANDING, () => {
            'worklet'
            scheduleOnRN(onLanded)
          }),
        )
      }),
    )
    // eslint-disable-next-line react-hooks/exhaustive-deps -- it flies once
  }, [])
  const style = useAnimatedStyle(() => ({
    opacity: opacity.get(),
    left: interpolate(way.get(), [0, 1], [from.x, to.x]),
    top: interpolate(way.get(), [0, 1], [from.y, to.y]),
    width: interpolate(way.get(), [0, 1], [from.width, to.width]),
    height: interpolate(way.get(), [0, 1], [from.height, to.height]),
  }))
  return (
    <Animated.View testID="flyingPicture" style={[styles.picture, style]}>
      <IImage source={{ uri }} resizeMode="cover" style={StyleSheet.absoluteFill} />
    </Animated.View>
  )
}

const styles = StyleSheet.create({
  picture: { position: 'absolute', overflow: 'hidden', borderRadius: 5, pointerEvents: 'none' },
})
