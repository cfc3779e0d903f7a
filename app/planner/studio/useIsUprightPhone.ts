import { useWindowDimensions } from 'react-native'

import { isTablet } from '@/navigation/orientation'

/** What stands side by side elsewhere has no room there. */
export function useIsUprightPhone(): boolean {
  const { width, height } = useWindowDimensions()
  return width <= height && !isTablet
}
