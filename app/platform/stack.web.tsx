import type { ParamListBase } from '@react-navigation/native'
import { CardStyleInterpolators, createStackNavigator } from '@react-navigation/stack'
import { type ReactNode, useEffect, useState } from 'react'

import { Covered } from './Covered'
import { backOnce } from './backOnce'
import { neverScrolled } from './sideScroll'
import type { createStack as phone, ScreenOptions, Stack } from './stack'

// A screen that slides in stands beside the page at first: the browser of a phone would zoom out to it, and lay out the
// page twice as high.
document
  .querySelector('meta[name="viewport"]')
  ?.setAttribute('content', 'width=device-width, initial-scale=1, minimum-scale=1')

/** A field that takes the focus while its screen still slides in would scroll the planner towards it, for good in Safari. */
const cardStyle = { flex: 1, ...neverScrolled }
export const fullScreenModal: ScreenOptions = {
  presentation: 'modal',
  animation: 'slide_from_bottom',
  ...{ cardStyle },
}
export const modal = fullScreenModal
/** A browser window has no orientation to lock. */
export const upright: ScreenOptions = {}

/** The animation for users who have asked for less motion, in place of the screen's own. */
const FADE = { cardStyleInterpolator: CardStyleInterpolators.forFadeFromCenter }

/** In a browser the native stack shows screens without any movement, so this uses the animated one. */
export const createStack: typeof phone = <Routes extends ParamListBase>() => {
  const { Navigator, Screen } = createStackNavigator()
  const Bare = ({ screenOptions, ...props }: { screenOptions?: ScreenOptions; children: ReactNode }) => {
    // The first screen appears without an animation, which would draw it twice before it is seen.
    const [isShown, setShown] = useState(false)
    useEffect(() => setShown(true), [])
    return (
      <Navigator
        {...props}
        UNSTABLE_router={backOnce}
        screenLayout={layout => <Covered {...layout} />}
        // The fixed height keeps a long screen from scrolling the page instead of its own list.
        screenOptions={{
          headerShown: false,
          animation: isShown ? 'slide_from_right' : 'none',
          cardStyle: { flex: 1 },
          ...(screenOptions as object),
          ...(matchMedia('(prefers-reduced-motion: reduce)').matches && FADE),
        }}
      />
    )
  }
  return { Navigator: Bare, Screen } as unknown as Stack<Routes>
}
