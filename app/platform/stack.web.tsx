import type { ParamListBase } from '@react-navigation/native'
import { CardStyleInterpolators, createStackNavigator } from '@react-navigation/stack'
import { type ReactNode, useEffect, useState } from 'react'

import { Covered } from './Covered'
import { backOnce } from './backOnce'
import type { createStack as phone, ScreenOptions, Stack } from './stack'

// A screen on its way in stands beside the page: the browser of a phone would zoom out to it and lay the page out twice
// as high.
document
  .querySelector('meta[name="viewport"]')
  ?.setAttribute('content', 'width=device-width, initial-scale=1, minimum-scale=1')

export const fullScreenModal: ScreenOptions = { presentation: 'modal', animation: 'slide_from_bottom' }
export const modal = fullScreenModal
/** A browser follows its window. */
export const upright: ScreenOptions = {}

/** For whoever asked for less motion, whatever a screen's own animation is. */
const FADE = { cardStyleInterpolator: CardStyleInterpolators.forFadeFromCenter }

/** The native stack only shows and hides in a browser; the animated one moves its screens as a phone does. */
export const createStack: typeof phone = <Routes extends ParamListBase>() => {
  const { Navigator, Screen } = createStackNavigator()
  const Bare = ({ screenOptions, ...props }: { screenOptions?: ScreenOptions; children: ReactNode }) => {
    // The first screen is there without a movement. If it could move, it would be drawn twice before anybody sees it.
    const [isShown, setShown] = useState(false)
    useEffect(() => setShown(true), [])
    return (
      <Navigator
        {...props}
        UNSTABLE_router={backOnce}
        screenLayout={layout => <Covered {...layout} />}
        // Without the fixed height a long screen would scroll the page instead of its own list.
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
