import { useNavigation } from '@react-navigation/core'
import { useEffect } from 'react'

/** Closes a menu when the user returns from a screen that it has opened. */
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
