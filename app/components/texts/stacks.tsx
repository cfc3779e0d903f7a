/*
 * Builds the layout components from two factories: `stack` lines children up along a column or
 * row, ZStackWrapper lays them over each other. Both take a host view and a preset, merge the
 * preset with the props at render, and let touches on empty parts through. Alignment words are
 * looked up in a style table, one for columns and one for rows, so callers write `top` or `left`
 * whatever the direction. The layers of a ZStack are themselves HStacks.
 */
import { Children, isValidElement, memo, type ComponentType, type FunctionComponent } from 'react'
import { StyleSheet, View, type ViewProps, type ViewStyle } from 'react-native'
import Animated from 'react-native-reanimated'

import { touches } from '@/components/frames/touches'
import { getPadding, GlobalStyles, type Sides } from '@/theme'

type Vertical = 'top' | 'center' | 'bottom'
type Horizontal = 'left' | 'center' | 'right'

interface LayerProps {
  vAlignment?: Vertical
  hAlignment?: Horizontal
  flex?: boolean
  fullWidth?: boolean
  /** Lays the children out from the far end. */
  reverse?: boolean
}
interface StackProps extends LayerProps {
  gap?: number
  backgroundColor?: string
  /** One number for all sides, [horizontal, vertical] or [left, top, right, bottom]. */
  padding?: Sides
}

/**
 * In a column the main axis is vertical, so the vertical word sets `justifyContent` and the
 * horizontal one `alignItems`. The key type demands all nine pairs, as `stack` builds the key from
 * the two words. With `reverse` the main axis starts at the bottom, so `top_left` then packs the
 * children at the bottom.
 */
export const VStackStyles = StyleSheet.create<Record<`${Vertical}_${Horizontal}` | 'reverse', ViewStyle>>({
  top_left: { justifyContent: 'flex-start', alignItems: 'flex-start' },
  top_center: { justifyContent: 'flex-start', alignItems: 'center' },
  top_right: { justifyContent: 'flex-start', alignItems: 'flex-end' },
  center_left: { justifyContent: 'center', alignItems: 'flex-start' },
  center_center: { justifyContent: 'center', alignItems: 'center' },
  center_right: { justifyContent: 'center', alignItems: 'flex-end' },
  bottom_left: { justifyContent: 'flex-end', alignItems: 'flex-start' },
  bottom_center: { justifyContent: 'flex-end', alignItems: 'center' },
  bottom_right: { justifyContent: 'flex-end', alignItems: 'flex-end' },
  reverse: { flexDirection: 'column-reverse' },
})

/**
 * The roles are swapped against the column table: `top_right` is `flex-end` along the row and
 * `flex-start` across it.
 */
export const HStackStyles: typeof VStackStyles = StyleSheet.create({
  top_left: { flexDirection: 'row', justifyContent: 'flex-start', alignItems: 'flex-start' },
  top_center: { flexDirection: 'row', justifyContent: 'center', alignItems: 'flex-start' },
  top_right: { flexDirection: 'row', justifyContent: 'flex-end', alignItems: 'flex-start' },
  center_left: { flexDirection: 'row', justifyContent: 'flex-start', alignItems: 'center' },
  center_center: { flexDirection: 'row', justifyContent: 'center', alignItems: 'center' },
  center_right: { flexDirection: 'row', justifyContent: 'flex-end', alignItems: 'center' },
  bottom_left: { flexDirection: 'row', justifyContent: 'flex-start', alignItems: 'flex-end' },
  bottom_center: { flexDirection: 'row', justifyContent: 'center', alignItems: 'flex-end' },
  bottom_right: { flexDirection: 'row', justifyContent: 'flex-end', alignItems: 'flex-end' },
  reverse: { flexDirection: 'row-reverse' },
})

export const VStack = stack(View, VStackStyles)
export const HStack = stack(View, HStackStyles)
/**
 * Without `hAlignment` the children are still centred across; AppInfo passes `left` for that
 * reason.
 */
export const Column = stack(View, VStackStyles, { vAlignment: 'top', fullWidth: true })
export const Row = stack(View, HStackStyles, { hAlignment: 'left', fullWidth: true })

// The same on an animated view: these take animated styles, entering and exiting animations.
export const AVStack = stack(Animated.View, VStackStyles)
export const AHStack = stack(Animated.View, HStackStyles)
export const AColumn = stack(Animated.View, VStackStyles, { vAlignment: 'top', fullWidth: true })
export const ARow = stack(Animated.View, HStackStyles, { hAlignment: 'left', fullWidth: true })

/** Children over each other: the first gives the size and is drawn at the bottom. */
export const ZStack = ZStackWrapper(View)
/**
 * The full width goes to the host and to each layer's HStack, so `left` or `right` aligns within
 * the whole width.
 */
export const LayerStack = ZStackWrapper(View, { fullWidth: true })
export const AZStack = ZStackWrapper(Animated.View)
export const ALayerStack = ZStackWrapper(Animated.View, { fullWidth: true })

/** Takes the space that its neighbours in a stack leave. */
export const Spacer = memo(({ style, ...view }: ViewProps) => (
  <View {...view} style={[styles.passTouches, GlobalStyles.flex, style]} />
))
Spacer.displayName = 'Spacer'

/**
 * Called while the module loads, so the style tables must stand above the calls. `styles` may
 * stand below, because it is read only when a Stack renders.
 */
function stack<Props>(ViewHostComponent: ComponentType<Props>, table: typeof VStackStyles, preset?: StackProps) {
  const HostView = ViewHostComponent as unknown as ComponentType<ViewProps>
  function Stack(props: ViewProps & StackProps) {
    // Props win over the preset, even when undefined: a Column given `vAlignment={undefined}`
    // loses `top` and falls back to `center`.
    const {
      flex,
      fullWidth,
      gap,
      backgroundColor,
      padding,
      vAlignment = 'center',
      hAlignment = 'center',
      reverse,
      style,
      ...view
    } = { ...preset, ...props }
    // `reverse` must follow the table entry, since each row entry sets `flexDirection: 'row'` and
    // would undo it. The caller's style is last and overrides both.
    return (
      <HostView
        {...touches([styles.passTouches, style])}
        {...view}
        style={[
          flex && GlobalStyles.flex,
          fullWidth && GlobalStyles.fullWidth,
          { gap, backgroundColor },
          getPadding(padding),
          table[`${vAlignment}_${hAlignment}`],
          reverse && table.reverse,
          style,
        ]}
      />
    )
  }
  // The cast gives callers the host's own props back, such as `entering` on an animated view; it
  // does nothing at run time.
  return memo(Stack) as unknown as FunctionComponent<Props & StackProps>
}

export function ZStackWrapper<Props>(ViewHostComponent: ComponentType<Props>, preset?: LayerProps) {
  const HostView = ViewHostComponent as unknown as ComponentType<ViewProps>
  function Layers(props: ViewProps & LayerProps) {
    // The alignments have no default here: left undefined, they reach HStack, which centres on
    // both axes.
    const { flex, fullWidth, vAlignment, hAlignment, reverse, style, children, ...view } = { ...preset, ...props }
    // `toArray` drops null and booleans before the index counts, so in `[false, A, B]` A stays in
    // the flow and gives the size, while B is stretched over it. Plain text has no key and takes
    // its index.
    const layers = Children.toArray(children).map((child, i) => (
      <HStack
        key={isValidElement(child) ? child.key : i}
        flex={flex}
        fullWidth={fullWidth}
        vAlignment={vAlignment}
        hAlignment={hAlignment}
        style={i > 0 && styles.over}
      >
        {child}
      </HStack>
    ))
    // `over` is already assigned by now, so reversing changes just the drawing order: the first
    // child still gives the size but is drawn on top. The array is new in each render, so
    // reversing it in place touches nothing of the caller's.
    return (
      <HostView
        {...touches([styles.passTouches, style])}
        {...view}
        style={[fullWidth && GlobalStyles.fullWidth, flex && GlobalStyles.flex, style]}
      >
        {reverse ? layers.reverse() : layers}
      </HostView>
    )
  }
  return memo(Layers) as unknown as FunctionComponent<Props & LayerProps>
}

const styles = StyleSheet.create({
  // A touch on an empty part reaches what lies behind.
  passTouches: { pointerEvents: 'box-none' },
  over: { position: 'absolute', top: 0, right: 0, bottom: 0, left: 0 },
})
