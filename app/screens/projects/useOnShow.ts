import { useNavigation } from '@react-navigation/native'
import { useEffect } from 'react'

import { onAttention } from '@/platform/attention'
import { useLiveRef } from '@/services/useLiveRef'

/** Runs each time the screen comes to the front, and each time the app does. */
export function useOnShow(action: () => void): void {
  const navigation = useNavigation()
  const latest = useLiveRef(action)
  useEffect(() => {
    if (navigation.isFocused()) latest.current()
    const ends = [navigation.addListener('focus', () => latest.current()), onAttention(attention => { if (attention === 'active') latest.current() })]
    return () => ends.forEach(end => end())
  }, [navigation, latest])
}
