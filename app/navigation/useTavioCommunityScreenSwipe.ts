import { type NavigationProp, type ParamListBase, useFocusEffect, useNavigation } from '@react-navigation/core'
import { useCallback } from 'react'

import { useTavio } from '@/services/release/remoteConfig'

/** The community lies beside the tabs, but is never reached by a swipe: that would compete with lists and pictures. */
export function useTavioCommunityScreenSwipe(): void {
  const navigation = useNavigation()
  const isOn = useTavio()
  useFocusEffect(
    useCallback(() => {
      if (!isOn) return
      const lock = () =>
        holderOfCommunity(navigation as unknown as NavigationProp<ParamListBase>)?.setOptions({ swipeEnabled: false })
      lock()
      return lock
    }, [isOn, navigation]),
  )
}

function holderOfCommunity(from: NavigationProp<ParamListBase>): NavigationProp<ParamListBase> | undefined {
  for (let navigator: NavigationProp<ParamListBase> | undefined = from; navigator; navigator = navigator.getParent()) {
    if (navigator.getState()?.routeNames.includes('tavio_community')) return navigator
  }
  return undefined
}
