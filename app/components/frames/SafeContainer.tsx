import { memo, useMemo, useState, type ComponentProps } from 'react'
import { StyleSheet, View, type StyleProp, type ViewProps, type ViewStyle } from 'react-native'
import Animated, { type AnimatedProps } from 'react-native-reanimated'
import { SafeAreaProvider, useSafeAreaInsets, type EdgeInsets } from 'react-native-safe-area-context'

import { edgeMask, insetSides, type Edge, type InsetMode } from './insets'
import { touches } from './touches'

interface SafeContainerProps extends Omit<AnimatedProps<ViewProps>, 'style'> {
  /** The edges to keep clear of; all four when absent. */
  edges?: readonly Edge[]
  mode?: InsetMode
  backgroundColor?: string
  style?: StyleProp<ViewStyle>
  animatedStyle?: AnimatedProps<ViewProps>['style']
}

/** Keeps its content clear of the status bar, the notch and the home indicator. */
export const SafeContainer = memo(function SafeContainer({
  edges,
  mode,
  backgroundColor,
  style,
  animatedStyle,
  ...view
}: SafeContainerProps) {
  const safe = useSafeStyle(useSafeAreaInsets(), edges, style, mode)
  return (
    <Animated.View
      {...touches(style)}
      {...view}
      style={[safe, animatedStyle, backgroundColor !== undefined && { backgroundColor }]}
    />
  )
})

/**
 * The same arithmetic for a style that a screen applies itself. With paddings, a side that the style sets by its own
 * key keeps that value.
 */
export function useSafeStyle(
  insets: EdgeInsets,
  edges?: readonly Edge[],
  style?: StyleProp<ViewStyle>,
  mode: InsetMode = 'padding',
): StyleProp<ViewStyle> {
  const mask = edgeMask(edges)
  const { top, right, bottom, left } = insets
  return useMemo(() => {
    const sides = insetSides(StyleSheet.flatten(style) ?? {}, { top, right, bottom, left }, mask, mode)
    return mode === 'margin' ? [style, sides] : [sides, style]
  }, [mask, top, right, bottom, left, style, mode])
}

/** Measures the insets anew for the views inside it, which show once that is done. */
export const LocalSafeAreaProvider = memo(function LocalSafeAreaProvider({
  children,
  ...provider
}: ComponentProps<typeof SafeAreaProvider>) {
  const [isMeasured, setMeasured] = useState(false)
  return (
    <SafeAreaProvider {...provider}>
      {isMeasured ? children : <View onLayout={() => setMeasured(true)} style={StyleSheet.absoluteFill} />}
    </SafeAreaProvider>
  )
})
