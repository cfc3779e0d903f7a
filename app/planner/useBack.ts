import { useNavigation } from '@react-navigation/core'
import { useEffect } from 'react'

import { onBack } from '@/platform/back'
import { useLiveRef } from '@/services/useLiveRef'

/**
 * Handles Back, which would otherwise leave the planner with its unsaved work. `act` answers whether it has used the
 * press.
 */
export function useBack(act: () => boolean): void {
  const navigation = useNavigation()
  const newest = useLiveRef(act)
  useEffect(() => onBack(() => navigation.isFocused() && newest.current()), [navigation, newest])
}
