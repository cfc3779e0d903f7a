/*
 * Draws the bar of buttons for the selection and lets the user drag it. `restingPlace` fixes where
 * the bar and its arrow lie, and `useDrag` adds an offset and a rotation to that as shared values,
 * so a drag moves the bar without rendering React again. The same shared values drive the arrow,
 * the zones at both edges and the buttons. When the bar is let go, it settles as pinned or docked,
 * and only then is the mode handed to `makeToolbarDockable`.
 */
import { Fragment } from 'react'
import { StyleSheet, View } from 'react-native'
import { Gesture, GestureDetector } from 'react-native-gesture-handler'
import Animated, {
  FadeIn,
  type SharedValue,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated'
import { scheduleOnRN } from 'react-native-worklets'

import { IImage } from '@/components'
import { KeptClear } from '@/components/banners/KeptClear'
import type { DockMode } from '@/services/planner/vocabulary'
import { MainColor, useIsDark, useThemedColors, WhiteColor } from '@/theme'
import { plannerPictures } from '@/theme/icons/plannerPictures'

import { ToolbarButtonCell } from './ToolbarButtonCell'
import type { ToolbarButton } from './toolbarButtons'
import {
  type Anchor,
  type Area,
  ARROW_SIZE,
  boxOf,
  contentWidthOf,
  dockedOffset,
  HANDLE_SIZE,
  ITEM_SIZE,
  modeAt,
  pointedAt,
  releasedTo,
  restingPlace,
} from './toolbarPlace'

/**
 * Degrees; a docked bar is the horizontal one turned by this much, not a second layout.
 */
const UPRIGHT = 90
const TURN = { duration: 100 }
const MOVE = { duration: 150 }

interface PlannerFloatingToolbarInnerProps {
  /** The edge at which the user left the last bar, or "pin". */
  mode: DockMode
  anchor: Anchor
  area: Area
  buttons: readonly ToolbarButton[]
  /** Whether the bar can be docked upright at an edge. */
  dockable?: boolean
  tintColor: string
  borderColor: string
  /** Called with the edge at which the bar was let go. */
  makeToolbarDockable: (mode: DockMode) => void
}

/** A bar that points at its anchor, and can be dragged away from it or docked at an edge of the plan. */
export function PlannerFloatingToolbarInner({
  mode,
  anchor,
  area,
  buttons,
  dockable = buttons.length > 1,
  tintColor,
  borderColor,
  makeToolbarDockable,
}: PlannerFloatingToolbarInnerProps) {
  const colors = useThemedColors()
  const isDark = useIsDark()
  // The length of the bar while horizontal. It stays the same when the bar is turned, so the
  // placing functions get it together with the rotation or mode.
  const width = contentWidthOf(buttons.length)
  const { bar, arrow } = restingPlace(anchor, width, area)
  const { gesture, isDragging, wasDragged, rotation, wouldDock, heldMode, translateX, translateY } = useDrag({
    startMode: dockable ? mode : 'pin',
    anchor,
    area,
    bar,
    width,
    dockable,
    makeToolbarDockable,
  })

  // The order matters: with the translation before the rotation, the bar follows the finger along
  // the axes of the screen even when it stands upright.
  const placed = useAnimatedStyle(() => ({
    transform: [{ translateX: translateX.get() }, { translateY: translateY.get() }, { rotate: `${rotation.get()}deg` }],
  }))
  // The arrow shows only while the bar is pinned, at rest and almost at its first place. Offsets
  // of 2 and 1 add up to 3 and keep it; 3 and 1 add up to 4 and hide it.
  const pointing = useAnimatedStyle(() => {
    const isPinned = Math.abs(translateX.get()) + Math.abs(translateY.get()) < 4
    return { opacity: heldMode.get() === 'pin' && isPinned && !isDragging.get() ? 1 : 0 }
  })
  const separator = <View style={[styles.separator, { backgroundColor: borderColor }]} />

  return (
    <View style={[styles.area, { width: area.width, height: area.height }]}>
      {dockable && (
        <>
          <DockZone mode="dockLeft" areaHeight={area.height} isDragging={isDragging} wouldDock={wouldDock} />
          <DockZone mode="dockRight" areaHeight={area.height} isDragging={isDragging} wouldDock={wouldDock} />
        </>
      )}
      <View style={[styles.thing, pointedAt(anchor)]}>
        <KeptClear />
      </View>
      <Animated.View style={[styles.arrow, arrow, { backgroundColor: colors.backgroundPaperPanel }, pointing]} />
      <Animated.View
        entering={dockable && mode !== 'pin' ? undefined : FadeIn.duration(MOVE.duration)}
        pointerEvents="box-none"
        style={[styles.place, bar, { width }]}
      >
        <GestureDetector gesture={gesture}>
          <Animated.View
            role="toolbar"
            testID="selectionToolbar"
            style={[styles.bar, { backgroundColor: colors.backgroundSelector }, placed]}
          >
            <KeptClear />
            <IImage
              source={plannerPictures['grab-handle']}
              size={HANDLE_SIZE}
              tintColor={isDark ? WhiteColor : undefined}
            />
            {separator}
            {buttons.map((button, place) => (
              <Fragment key={button.key}>
                {place > 0 && separator}
                <ToolbarButtonCell
                  button={button}
                  isAlone={buttons.length === 1}
                  tintColor={tintColor}
                  rotation={rotation}
                  // With a mouse, the end of a drag also counts as a click on a button.
                  onPress={() => {
                    // Read at the moment of the press: a plain tap leaves `wasDragged` false, as
                    // it is set only once the pan becomes active.
                    if (!wasDragged.get()) button.action()
                  }}
                />
              </Fragment>
            ))}
          </Animated.View>
        </GestureDetector>
      </Animated.View>
    </View>
  )
}

interface DragOptions {
  startMode: DockMode
  anchor: Anchor
  area: Area
  /**
   * The resting place before any drag; the translations are counted from here.
   */
  bar: { left: number; top: number }
  width: number
  dockable: boolean
  makeToolbarDockable: (mode: DockMode) => void
}

/** Moves the bar with the finger. The logic thread only learns where it was let go. */
function useDrag({ startMode, anchor, area, bar, width, dockable, makeToolbarDockable }: DragOptions) {
  // Shared values take their start value only when the component mounts. A new anchor or mode
  // therefore needs a new `key`, as `PlannerFloatingToolbar` gives, or the bar would keep its old
  // offset.
  const start = dockedOffset(startMode, bar, width, area)
  const translateX = useSharedValue(start.x)
  const translateY = useSharedValue(start.y)
  // The orientation the bar has or is turning to. `rotation` cannot tell this, as it passes
  // through the angles in between during the animation.
  const isHorizontal = useSharedValue(startMode === 'pin')
  const rotation = useSharedValue(startMode === 'pin' ? 0 : UPRIGHT)
  const heldMode = useSharedValue<DockMode>(startMode)
  const wouldDock = useSharedValue<DockMode>('pin')
  const isDragging = useSharedValue(false)
  const wasDragged = useSharedValue(false)

  const boxNow = () => {
    'worklet'
    return boxOf(bar, width, { x: translateX.get(), y: translateY.get() }, rotation.get())
  }
  // The callbacks run in the order begin, start, change, end, finalize. Begin comes with the first
  // touch, before it is known whether it will be a drag, so the flag of the last drag is cleared
  // there.
  const gesture = Gesture.Pan()
    .onBegin(() => wasDragged.set(false))
    .onStart(() => {
      wasDragged.set(true)
      isDragging.set(true)
    })
    .onChange(({ changeX, changeY }) => {
      translateX.set(translateX.get() + changeX)
      translateY.set(translateY.get() + changeY)
      if (!dockable) return
      const next = modeAt(boxNow(), isHorizontal.get(), width, area)
      // Goes on only when the orientation has to change: a horizontal bar that stays "pin", or an
      // upright one that is still at an edge, needs no turn. Without this, the turn would be
      // started again on every move.
      if ((next === 'pin') === isHorizontal.get()) return
      isHorizontal.set(next === 'pin')
      rotation.set(withTiming(next === 'pin' ? 0 : UPRIGHT, TURN))
      wouldDock.set(next)
    })
    .onEnd(() => {
      // Ends a turn that is still under way, so the bar settles at exactly 0 or 90 degrees.
      rotation.set(isHorizontal.get() ? 0 : UPRIGHT)
      // Shared values that were just set are only read correctly from the next frame on.
      const offset = { x: translateX.get(), y: translateY.get() }
      // Measured with the final angle, not with `boxNow`, which could still read an angle from the
      // middle of the turn.
      const box = boxOf(bar, width, offset, isHorizontal.get() ? 0 : UPRIGHT)
      const next = dockable ? modeAt(box, isHorizontal.get(), width, area) : 'pin'
      const { x, y } =
        next === 'pin' ? releasedTo(box, anchor, offset, width, area) : dockedOffset(next, bar, width, area)
      // `releasedTo` may leave out a coordinate; the bar then stays where it was let go along that
      // axis.
      if (x !== undefined) translateX.set(withTiming(x, MOVE))
      if (y !== undefined) translateY.set(withTiming(y, MOVE))
      heldMode.set(next)
      // The gesture runs on the UI thread, and the callback is an ordinary function of the React
      // Native thread, so it has to be scheduled there. It is also called with "pin".
      scheduleOnRN(makeToolbarDockable, next)
    })
    .onFinalize(() => {
      // This also runs when the pan is cancelled, so the zones do not stay visible. `wasDragged`
      // is left as it is, because the click that follows a drag still has to be ignored.
      isDragging.set(false)
      wouldDock.set('pin')
    })
  return { gesture, isDragging, wasDragged, rotation, wouldDock, heldMode, translateX, translateY }
}

interface DockZoneProps {
  mode: 'dockLeft' | 'dockRight'
  areaHeight: number
  isDragging: SharedValue<boolean>
  wouldDock: SharedValue<DockMode>
}

/** Shows, during a drag, that the bar can be docked at this edge. */
function DockZone({ mode, areaHeight, isDragging, wouldDock }: DockZoneProps) {
  // Three looks: gone without a drag, small and faint during one, and larger and stronger when the
  // bar would dock at this edge.
  const look = useAnimatedStyle(() => {
    const [scale, opacity] = !isDragging.get() ? [0, 0] : wouldDock.get() === mode ? [1.4, 0.5] : [0.8, 0.2]
    return { opacity: withTiming(opacity), transform: [{ scale: withTiming(scale) }] }
  })
  // Half of the zone lies outside the area, which clips it, so a half-rounded shape of 60 remains
  // at scale 1. An area 700 high puts its top at (700 - 300) / 2 = 200.
  const side = mode === 'dockLeft' ? { left: -ZONE.width / 2 } : { right: -ZONE.width / 2 }
  return <Animated.View style={[styles.zone, { top: (areaHeight - ZONE.height) / 2 }, side, look]} />
}

/**
 * Has to stand before `styles`, which spreads it while the module loads.
 */
const ZONE = { width: 120, height: 300 }
const styles = StyleSheet.create({
  area: { position: 'absolute', top: 0, left: 0, overflow: 'hidden', pointerEvents: 'box-none' },
  zone: {
    position: 'absolute',
    ...ZONE,
    borderRadius: ZONE.width / 2,
    backgroundColor: MainColor,
    pointerEvents: 'none',
  },
  arrow: {
    position: 'absolute',
    width: ARROW_SIZE,
    height: ARROW_SIZE,
    transform: [{ rotate: '45deg' }],
    pointerEvents: 'none',
  },
  thing: { position: 'absolute', pointerEvents: 'none' },
  place: { position: 'absolute', height: ITEM_SIZE },
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    width: '100%',
    height: '100%',
    borderRadius: 8,
    overflow: 'hidden',
  },
  separator: { width: 1, height: '80%', borderRadius: 0.5 },
})
