/*
 * Draws an animated view whose padding or margin has grown by the safe area insets of the chosen
 * edges. The presets below are the same view with the edges filled in.
 */
import { useMemo } from 'react'
import { StyleSheet, type StyleProp, type ViewProps, type ViewStyle } from 'react-native'
import Animated, { type AnimatedProps } from 'react-native-reanimated'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import { edgeMask, insetSides, type Edge, type InsetMode } from './insets'
import { touches } from './touches'

export interface AnimatedSafeAreaViewProps extends Omit<AnimatedProps<ViewProps>, 'style'> {
  edges?: readonly Edge[]
  mode?: InsetMode
  style?: StyleProp<ViewStyle>
  animatedStyle?: AnimatedProps<ViewProps>['style']
}

/**
 * Adds the insets of its edges to every padding or margin, also to those that the style sets by their own key (unlike
 * `SafeContainer`).
 */
export function AnimatedSafeAreaView({
  edges,
  mode = 'padding',
  style,
  animatedStyle,
  ...view
}: AnimatedSafeAreaViewProps) {
  const mask = edgeMask(edges)
  const { top, right, bottom, left } = useSafeAreaInsets()
  // The computed sides come after `style` and so win over its own keys: a `paddingBottom` of 8
  // with an inset of 34 gives 42. The insets are listed one by one, so a new object with equal
  // numbers computes nothing anew.
  const safe = useMemo(
    () => [style, insetSides(StyleSheet.flatten(style) ?? {}, { top, right, bottom, left }, mask, mode)],
    [style, top, right, bottom, left, mask, mode],
  )
  return <Animated.View {...touches(style)} {...view} style={[safe, animatedStyle]} />
}

/**
 * `preset` may be called above its declaration only because function declarations are hoisted.
 */
export const ContainerSafeTop = preset(['top'])
export const ContainerSafeBottom = preset(['bottom'])
export const ContainerSafeHorizontal = preset(['left', 'right'])
export const ContainerSafeTopHorizontal = preset(['top', 'left', 'right'])
export const ContainerSafeLeft = preset(['left'])
export const ContainerSafeRight = preset(['right'])
export const ContainerSafeBottompHorizontal = preset(['bottom', 'left', 'right'])

function preset(edges: readonly Edge[]) {
  return function SafeEdges(props: AnimatedSafeAreaViewProps) {
    // The props come last, so `edges` given by a caller replace those of the preset.
    return <AnimatedSafeAreaView edges={edges} {...props} />
  }
}
