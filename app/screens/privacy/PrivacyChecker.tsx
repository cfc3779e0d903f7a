import type { NavigationProp, NavigationState } from '@react-navigation/native'
import { useNavigation } from '@react-navigation/native'
import { useEffect } from 'react'

import { useUserStore } from '@/models/stores'
import { useObserved } from '@/models/useObserved'
import { container, type MainRoutes } from '@/navigation/routes'
import { isWriting } from '@/platform/writing'
import { InitAnalytics } from '@/services/analytics/InitAnalytics'
import { loadTrackingChoice } from '@/services/analytics/trackingChoice'
import { buildTrackingUserProperties } from '@/services/analytics/userProperties'

/** A tab that opens on an inner page reports that page only after it is drawn, within this time (ms). */
const ARRIVAL_MS = 100

/**
 * Starts the analytics once the user has chosen. Until then it asks for the choice, at moments when nothing else is
 * going on.
 */
export function PrivacyChecker() {
  const navigation = useNavigation<NavigationProp<MainRoutes, 'main'>>()
  const userStore = useUserStore()
  const hasSetConsent = useObserved(() => userStore.hasSetConsent)
  const id = useObserved(() => userStore.id)
  const profileType = useObserved(() => userStore.profileType)
  const createdAt = useObserved(() => userStore.createdAt)

  useEffect(() => {
    if (!hasSetConsent) return
    void loadTrackingChoice().then(choice =>
      InitAnalytics(choice === 'accepted', id, buildTrackingUserProperties(id, profileType, createdAt)),
    )
  }, [hasSetConsent, id, profileType, createdAt])

  useEffect(() => {
    if (hasSetConsent) return
    const ask = () => {
      if (isCalmMoment(navigation.getState()) && !isWriting()) container.navigate('privacy')
    }
    // The user may have gone to another tab before this was mounted: then it asks. Otherwise it waits for the next
    // change.
    if (navigation.getState().routes[0]?.state) ask()
    let timer: ReturnType<typeof setTimeout>
    const unsubscribe = navigation.addListener('state', () => {
      clearTimeout(timer)
      timer = setTimeout(ask, ARRIVAL_MS)
    })
    return () => {
      clearTimeout(timer)
      unsubscribe()
    }
  }, [hasSetConsent, navigation])
  return null
}

/**
 * Whether the first page of a tab shows, as users aren't asked in the middle of something. The profile doesn't count.
 */
function isCalmMoment({ index, routes }: NavigationState): boolean {
  const main = routes.find(({ name }) => name === 'main')
  if (index !== 0 || !main) return false
  const root = container.getRootState()
  // The question for a rating may have come first. Of two that lie on each other, people see only the upper one.
  if (root?.routes[root.index].name === 'appRating') return false
  if (!main.state) return true
  // A tab with its pages already open doesn't report them until they change, so they are read from the container.
  const area = root?.routes.find(({ name }) => name === 'mainTabsStack')?.state
  const tabs = area?.routes.find(({ key }) => key === main.key)?.state
  const pages = tabs?.routes[tabs.index ?? 0]?.state
  return pages !== undefined && (pages.index ?? 0) === 0 && pages.routes[0]?.name !== 'myAccount'
}
