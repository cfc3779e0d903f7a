import { useCallback, useState } from 'react'
import { useWindowDimensions, type LayoutChangeEvent } from 'react-native'

import { columnsOf } from '@/components/lists/gridLayout'
import { device } from '@/platform/device'

/** In a browser, everything on a covered screen reports a width of 0. A list that followed would lose its place. */
export const isHidden = (width: number): boolean => width === 0

/** The window's size until the view that carries `onLayout` is laid out, then that view's. */
export function useComputedLayout() {
  const window = useWindowDimensions()
  const [measured, setMeasured] = useState<{ width: number; height: number }>()
  const onLayout = useCallback(
    ({
      nativeEvent: {
        layout: { width, height },
      },
    }: LayoutChangeEvent) => {
      if (isHidden(width)) return
      setMeasured(before => (before?.width === width && before.height === height ? before : { width, height }))
    },
    [],
  )
  const { width, height } = measured ?? window
  return { width, height, onLayout }
}

export function useComputeColumnsFromWindow(numColumns: number) {
  const { width, height } = useWindowDimensions()
  return { width, numColumns: columnsOf(numColumns, width, height, device.isTablet) }
}

/** Column count and width of the list that carries `onLayout`. */
export function useComputeColumnsFromLayout(numColumns: number, initWidth?: number) {
  const window = useWindowDimensions()
  const grid = useCallback(
    (width: number) => ({ width, numColumns: columnsOf(numColumns, width, window.height, device.isTablet) }),
    [numColumns, window.height],
  )
  const [measured, setMeasured] = useState(() => grid(initWidth ?? window.width))
  const onLayout = useCallback(
    ({ nativeEvent }: LayoutChangeEvent) => {
      if (isHidden(nativeEvent.layout.width)) return
      const next = grid(nativeEvent.layout.width)
      setMeasured(before => (before.width === next.width && before.numColumns === next.numColumns ? before : next))
    },
    [grid],
  )
  return { ...measured, onLayout }
}
