import { useNavigation } from '@react-navigation/core'
import { useEffect } from 'react'

import { onBack } from '@/platform/back'
import { useLiveRef } from '@/services/useLiveRef'

/** Back would leave the planner, and what isn't saved with it. `act` answers whether it has used the press. */
export function useBack(act: () => boolean): void {
  const navigation = useNavigation()
  const newest = useLiveRef(act)
  useEffect(() => onBack(() => navigation.isFocused() && newest.current()), [navigation, newest])
}
