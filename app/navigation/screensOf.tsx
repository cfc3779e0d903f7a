import type { ParamListBase } from '@react-navigation/core'
import type { ReactNode } from 'react'

import type { ScreenOptions, Stack } from '@/platform/stack'

type Listed = { component: (props: never) => ReactNode; options?: ScreenOptions; initialParams?: object }

/** Draws a list of screens inside their stack. All of them get the parameters `given`. */
export const screensOf = <Routes extends ParamListBase>(
  Screen: Stack<Routes>['Screen'],
  screens: { [Name in keyof Routes]?: Listed },
  given?: object,
) =>
  Object.entries<Listed | undefined>(screens).map(
    ([name, screen]) =>
      screen && <Screen key={name} name={name} {...screen} initialParams={{ ...given, ...screen.initialParams }} />,
  )
