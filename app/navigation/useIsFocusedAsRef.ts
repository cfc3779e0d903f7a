import { useNavigation } from '@react-navigation/core'
import { type RefObject, useEffect, useRef } from 'react'

/** Whether the calling screen is in front, without drawing it again when that changes. */
export function useIsFocusedAsRef(): RefObject<boolean> {
  const navigation = useNavigation()
  const isFocused = useRef(navigation.isFocused())
  useEffect(() => {
    const ends = [
      navigation.addListener('focus', () => {
        isFocused.current = true
      }),
      navigation.addListener('blur', () => {
        isFocused.current = false
      }),
    ]
    return () => ends.forEach(end => end())
  }, [navigation])
  return isFocused
}
