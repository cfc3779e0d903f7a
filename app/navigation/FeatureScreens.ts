import type { NavigationProp, ParamListBase, RouteProp } from '@react-navigation/core'
import type { ReactNode } from 'react'

import type { ScreenOptions } from '@/platform/stack'

import type { CatalogRoutes } from './catalogRoutes'
import type { ProjectPageRoutes } from './projectRoutes'
import type { LaterScreens } from './routes'

/** Screens of a stack by their routes, each with its options and default parameters. */
export type StackScreens<Routes extends ParamListBase> = {
  [Name in keyof Routes]?: {
    component: (props: { route: RouteProp<Routes, Name>; navigation: NavigationProp<Routes> }) => ReactNode
    options?: ScreenOptions
    initialParams?: Partial<Routes[Name]>
  }
}

/**
 * What a folder of screens adds to the app. To add a screen:
 * 1. Look its route up in `routes.ts`: the parameters stand there for caller and screen, how it comes in
 *    `presentation.ts`.
 * 2. Name the component in the list of its folder, `screens/media/mediaScreens.ts` for example, under `app`.
 * 3. What stands inside the catalog's stack or the project's page goes under `catalog` or `project` instead, with its
 *    options, and isn't among the app's.
 * 4. `laterScreens.ts` collects the lists. The type check tells what is missing or wrongly named.
 */
export type FeatureScreens = {
  app?: Partial<LaterScreens>
  /** Drawn by `screensOf`. */
  catalog?: StackScreens<CatalogRoutes>
  project?: StackScreens<ProjectPageRoutes>
}
