import { useCallback, useEffect, useState } from 'react'

import { useSessionExpiry } from '@/account/useSessionExpiry'
import { ROOT_FIRST_TIME_LAUNCH_KEY } from '@/models/storageKeys'
import type { RootRoutes, TabName } from '@/navigation/routes'
import { splash } from '@/platform/splash'
import { createStack, fullScreenModal, modal, type ScreenOptions } from '@/platform/stack'
import { OnBoardingContainer } from '@/screens/onboarding/OnBoardingContainer'
import { MainTabs } from '@/screens/tabs/MainTabs'
import { Logger } from '@/services/Logger'
import { loadString } from '@/services/storage'

import { later } from './later'

const { Navigator, Screen } = createStack<RootRoutes>()

const NotFoundScreen = later('NotFoundScreen')
const CompleteProfileContainer = later('CompleteProfileContainer')
const ProfileDeleteAccountStack = later('ProfileDeleteAccountStack')
const AppRating = later('AppRating')
const Privacy = later('Privacy')
const PrivacyDetails = later('PrivacyDetails')
const AppUpdateScreen = later('AppUpdateScreen')
const WhatsNewScreen = later('WhatsNewScreen')
const PlannerStack = later('PlannerStack')
const PlannerVisit = later('PlannerVisit')
const PlannerFromLink = later('PlannerFromLink')

/** Covers everything and stays alive under whatever is opened over it: a plan is being worked on. */
const planner = { ...fullScreenModal, gestureEnabled: false, freezeOnBlur: false }

/** A card over whatever shows just now. */
const popin: ScreenOptions = { presentation: 'transparentModal', animation: 'fade' }

/**
 * The frame of every screen: the onboarding on the very first launch, then the tabs, with all other screens above them.
 */
export function RootNavigator() {
  useSessionExpiry()
  const isFirstLaunch = useFirstLaunch()
  const [initialTab, setInitialTab] = useState<TabName>()
  const goToTabName = useCallback((tab: TabName) => setInitialTab(tab), [])
  if (isFirstLaunch === undefined) return null
  return (
    <Navigator id="MainFullscreenNavigator">
      {isFirstLaunch && !initialTab && (
        <Screen name="onBoardingContainer" component={OnBoardingContainer} initialParams={{ goToTabName }} />
      )}
      <Screen
        name="mainTabsStack"
        component={MainTabs}
        options={{ animationTypeForReplace: 'push' }}
        initialParams={initialTab && { initialTab }}
      />
      <Screen name="plannerContext" component={PlannerStack} options={planner} />
      <Screen name="projectDetailsFor3D" component={PlannerFromLink} options={{ animation: 'none' }} />
      <Screen name="plannerContextForVisit" component={PlannerVisit} options={planner} />
      <Screen
        name="completeProfileAfterSignupContainer"
        component={CompleteProfileContainer}
        options={{ ...fullScreenModal, gestureEnabled: false }}
      />
      <Screen name="completeAccountDeletion" component={ProfileDeleteAccountStack} options={modal} />
      <Screen name="appRating" component={AppRating} options={popin} />
      <Screen name="privacy" component={Privacy} options={popin} />
      <Screen name="privacyDetails" component={PrivacyDetails} />
      <Screen name="appUpdateAvailable" component={AppUpdateScreen} options={popin} />
      <Screen name="appUpdateNeeded" component={AppUpdateScreen} options={{ gestureEnabled: false }} />
      <Screen name="whatsNew" component={WhatsNewScreen} options={popin} />
      <Screen name="linkNotFound" component={NotFoundScreen} options={fullScreenModal} />
    </Navigator>
  )
}

function useFirstLaunch(): boolean | undefined {
  const [isFirst, setFirst] = useState<boolean>()
  useEffect(() => {
    loadString(ROOT_FIRST_TIME_LAUNCH_KEY)
      .then(value => value === null || value === '1')
      // Who can't be asked has seen it before, more likely than not.
      .catch(error => {
        Logger.captureException('RootNavigator.firstTimeLaunch', error)
        return false
      })
      .then(setFirst)
  }, [])
  useEffect(() => {
    if (isFirst !== undefined) splash.hide()
  }, [isFirst])
  return isFirst
}
