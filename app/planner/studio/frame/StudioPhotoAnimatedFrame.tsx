/*
 * Draws black bands around an opening that shrinks to nothing and then grows to the picture's
 * frame. The layout gives the available area, useFrameSteps runs the steps once that is known, and
 * its curtainsProgression drives the opening, the bands' shade and the sign. The frame's corners
 * and children are rendered only in the 'ready' step. The parent closes the studio through the
 * ref, and the steps then run in reverse.
 */
import { type ReactNode, type Ref, useImperativeHandle, useState } from 'react'
import { StyleSheet, View, type ViewProps } from 'react-native'
import Animated, { interpolate, type SharedValue, useAnimatedStyle, withTiming } from 'react-native-reanimated'

import { CurtainsSign, type CurtainsSignProps } from './CurtainsSign'
import { frameIn, type FrameSize } from './frameSteps'
import { type FrameVisit, useFrameSteps } from './useFrameSteps'

export interface StudioFrameHandle {
  /** Closes the studio as soon as its animation allows. */
  requestClose(): void
}
interface StudioPhotoAnimatedFrameProps
  extends ViewProps, FrameVisit, Omit<CurtainsSignProps, 'isOpening' | 'curtainsProgression'> {
  ref: Ref<StudioFrameHandle>
  /** Shows the whole planner, without a frame. */
  hidePhotoFrame: boolean
  /** Width over height. */
  aspectRatio: number
  /** Content of the frame. */
  children?: ReactNode
}

/** Curtains that close over the planner and open onto the part of it that will be in the picture. */
export function StudioPhotoAnimatedFrame({
  ref,
  presenter,
  lockTransition,
  runTransition,
  setDisplayCmd,
  onClose,
  hidePhotoFrame,
  aspectRatio,
  curtainsDownIcon,
  curtainsDownTextOpen,
  curtainsDownTextClose,
  children,
  style,
  ...view
}: StudioPhotoAnimatedFrameProps) {
  // Undefined until the first layout. An embedded visit waits for it at step 0, as the opening
  // needs real sizes to shrink from.
  const [area, setArea] = useState<FrameSize>()
  const { isReady, isOpening, curtainsProgression, requestClose } = useFrameSteps(
    { presenter, lockTransition, runTransition, setDisplayCmd, onClose },
    area !== undefined,
  )
  // Without a dependency list the handle is renewed at each render and so holds the current
  // requestClose.
  useImperativeHandle(ref, () => ({ requestClose }))

  // An area of 844 x 390 at 16:9 gives a frame of about 693 x 390. Without a frame the opening
  // takes the whole area.
  const frame = area && (hidePhotoFrame ? area : frameIn(area, aspectRatio))
  const shown = useWindowStyle(curtainsProgression, area, frame)
  // The bands are opaque up to 1, then let the planner shine through: 0.85 at 1.5 and 0.7 at 2.
  const shade = useAnimatedStyle(() => ({ opacity: interpolate(curtainsProgression.get(), [1, 2], [1, 0.7], 'clamp') }))
  // The same element stands on all four sides. Each flexes equally with its opposite, which keeps
  // the opening centred.
  const band = <Animated.View style={[styles.band, shade]} />
  return (
    <View style={styles.layer}>
      <View {...view} onLayout={({ nativeEvent }) => setArea(nativeEvent.layout)} style={[styles.area, style]}>
        {band}
        <View style={styles.row}>
          {band}
          <Animated.View testID="studioFrame" pointerEvents="box-none" style={shown}>
            {isReady && !hidePhotoFrame && corners.map((corner, i) => <View key={i} style={[styles.corner, corner]} />)}
            {isReady && children}
          </Animated.View>
          {band}
        </View>
        {band}
      </View>
      <CurtainsSign
        isOpening={isOpening}
        curtainsProgression={curtainsProgression}
        curtainsDownIcon={curtainsDownIcon}
        curtainsDownTextOpen={curtainsDownTextOpen}
        curtainsDownTextClose={curtainsDownTextClose}
      />
    </View>
  )
}

/** The opening between the curtains. While it is open, it moves to every new frame. */
const useWindowStyle = (curtains: SharedValue<number>, area: FrameSize | undefined, frame: FrameSize | undefined) =>
  useAnimatedStyle(() => {
    const progress = curtains.get()
    // Before the measurement the opening fills everything and leaves the bands no room.
    if (!area || !frame) return { width: '100%', height: '100%' }
    // Only at rest on exactly 2 does a new frame size get its own animation. In between, the
    // progression already moves the size.
    if (progress === 2) return { width: withTiming(frame.width), height: withTiming(frame.height) }
    // For an area 844 wide and a frame 693 wide, the width is 422 at 0.5, 0 at 1 and about 347 at
    // 1.5.
    return {
      width: interpolate(progress, [0, 1, 2], [area.width, 0, frame.width], 'clamp'),
      height: interpolate(progress, [0, 1, 2], [area.height, 0, frame.height], 'clamp'),
    }
  })

const corners = [
  { top: 0, left: 0, borderTopWidth: 1, borderLeftWidth: 1 },
  { top: 0, right: 0, borderTopWidth: 1, borderRightWidth: 1 },
  { bottom: 0, left: 0, borderBottomWidth: 1, borderLeftWidth: 1 },
  { bottom: 0, right: 0, borderBottomWidth: 1, borderRightWidth: 1 },
]
const styles = StyleSheet.create({
  layer: { ...StyleSheet.absoluteFill, pointerEvents: 'box-none' },
  area: { flex: 1, pointerEvents: 'box-none' },
  band: { flex: 1, backgroundColor: 'black' },
  row: { flexDirection: 'row', pointerEvents: 'box-none' },
  corner: { position: 'absolute', width: 25, height: 25, borderColor: 'white', pointerEvents: 'none' },
})
