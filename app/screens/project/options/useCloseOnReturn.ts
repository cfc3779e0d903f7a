import { useNavigation } from '@react-navigation/core'
import { useEffect } from 'react'

/** A menu closes by itself once the user comes back from what it opened. */
export function useCloseOnReturn(): void {
  const navigation = useNavigation()
  useEffect(() => {
    let hasBeenLeft = false
    const ends = [
      navigation.addListener('blur', () => {
        hasBeenLeft = true
      }),
      navigation.addListener('focus', () => {
        if (hasBeenLeft) navigation.goBack()
      }),
    ]
    return () => ends.forEach(end => end())
  }, [navigation])
}
