import { useWindowDimensions } from 'react-native'

import { isTablet } from '@/navigation/orientation'

/** Whether the screen is an upright phone, on which some controls don't fit side by side. */
export function useIsUprightPhone(): boolean {
  const { width, height } = useWindowDimensions()
  return width <= height && !isTablet
}
