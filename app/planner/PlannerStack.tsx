/*
 * Assembles the planner's navigation stack: the two built-in screens plus those the features
 * bring, with a presentation that depends on which screen opens first. The route's entry and the
 * login state become the inputs and the first route. Both go to PlannerScreensWrapper, which sits
 * outside the navigator so that the screens share its services. PlannerVisit narrows a link's
 * params and renders the same stack.
 */
import { useEffect, useMemo } from 'react'
import { initialWindowMetrics, SafeAreaProvider } from 'react-native-safe-area-context'

import { NotificationProvider } from '@/components/banners/NotificationProvider'
import { clearPlannerCatalogRestoreData } from '@/models/catalog/plannerCatalogRestore'
import { useUserStore } from '@/models/stores'
import { useObserved } from '@/models/useObserved'
import type { StackScreens } from '@/navigation/FeatureScreens'
import { screensOf } from '@/navigation/screensOf'
import { inputsFrom } from '@/plannerHost/plannerInputs'
import type { PlannerRoutes } from '@/plannerHost/plannerRoutes'
import { keepAwake } from '@/platform/keepAwake'
import { createStack } from '@/platform/stack'
import type { PlannerEntry } from '@/services/planner/plannerEntry'

import type { PlannerFeature } from './PlannerFeature'
import { PlannerNetworkError } from './PlannerNetworkError'
import { PlannerScreen } from './PlannerScreen'
import { PlannerScreensWrapper } from './PlannerScreensWrapper'
import { features } from './features'
import { presentationIn } from './presentation'

const { Navigator, Screen } = createStack<PlannerRoutes>()

type Screens = NonNullable<PlannerFeature['screens']>
/**
 * Merged once, when the module loads. Later spreads win, so a feature that names a screen
 * 'planner' would replace PlannerScreen.
 */
const allScreens = features.reduce<Screens>((screens, feature) => ({ ...screens, ...feature.screens }), {
  planner: PlannerScreen,
  networkError: PlannerNetworkError,
})

/**
 * A route without an entry in presentation gets its component alone, as spreading undefined adds
 * nothing.
 */
function screensIn(initialRouteName: keyof PlannerRoutes): StackScreens<PlannerRoutes> {
  const presentation = presentationIn(initialRouteName)
  return Object.fromEntries(
    Object.entries(allScreens).map(([name, component]) => [
      name,
      { component, ...presentation[name as keyof PlannerRoutes] },
    ]),
  )
}

/** The only way into the planner, whatever it opens. All screens inside share one open planner. */
export function PlannerStack({ route: { params } }: { route: { params?: PlannerEntry } }) {
  const userStore = useUserStore()
  const isAuthenticated = useObserved(() => userStore.isAuthenticated)
  // A fresh {} on each render would make inputsFrom run again each time; the memo keeps one object
  // until params change.
  const entry = useMemo((): PlannerEntry => params ?? {}, [params])
  const { inputs, initialRouteName } = useMemo(() => inputsFrom(entry, isAuthenticated), [entry, isAuthenticated])
  useEffect(() => keepAwake('planner'), [])
  useEffect(() => clearPlannerCatalogRestoreData(), [])
  // PlannerScreensWrapper calls useNotif itself, so the provider has to be outside it, not just
  // around the screens.
  return (
    // Banners of the app's own provider would lie below this screen.
    <NotificationProvider>
      <PlannerScreensWrapper params={inputs} initialRouteName={initialRouteName}>
        <SafeAreaProvider initialMetrics={initialWindowMetrics}>
          <Navigator id="plannerStack" initialRouteName={initialRouteName}>
            {screensOf(Screen, screensIn(initialRouteName))}
          </Navigator>
        </SafeAreaProvider>
      </PlannerScreensWrapper>
    </NotificationProvider>
  )
}

/**
 * Opens a plan from a link, which names the plan and nothing else: it opens in the studio, for a walk and for pictures.
 */
export function PlannerVisit({ route: { params } }: { route: { params?: PlannerEntry } }) {
  const projectID = params?.projectID
  const levelIndex = params?.levelIndex
  // Copies only these two fields, so anything else in the params, a mode included, is dropped. The
  // memo compares the two values, so a new params object that names the same plan and level keeps
  // the same entry.
  const entry = useMemo(
    (): { params: PlannerEntry } => ({ params: { projectID, levelIndex, mode: 'studioPhoto' } }),
    [projectID, levelIndex],
  )
  return <PlannerStack route={entry} />
}
