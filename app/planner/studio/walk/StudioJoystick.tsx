/*
 * Draws a joystick and reports how it is held through a shared value that the parent owns. One pan
 * gesture moves the pad under the finger, lets the knob follow and writes angle and force; the end
 * of the gesture puts everything back. All of this happens in shared values, so a moving stick
 * causes no React render.
 */
import { memo } from 'react'
import { StyleSheet, View, type ViewProps } from 'react-native'
import { Gesture, GestureDetector } from 'react-native-gesture-handler'
import Animated, { type SharedValue, useAnimatedStyle, useSharedValue } from 'react-native-reanimated'

import type { Joystick } from '@/services/planner/records'

import { HALF_JOYSTICK_SIZE, HALF_PAD_SIZE, joystickAt, PAD_SIZE } from './joystick'

interface StudioJoystickProps extends ViewProps {
  /** The stick's position, written while it is held. */
  ioJoystickData: SharedValue<Joystick | null>
  /** The stick only moves sideways. */
  isLockY?: boolean
}

const centre = { x: HALF_PAD_SIZE, y: HALF_PAD_SIZE }
const corner = { x: 0, y: 0 }

/** A joystick whose pad jumps under the finger and whose knob follows it. */
export const StudioJoystick = memo(function StudioJoystick({
  ioJoystickData,
  isLockY = false,
  style,
  ...view
}: StudioJoystickProps) {
  const isHeld = useSharedValue(false)
  const pad = useSharedValue(corner)
  const knob = useSharedValue(centre)
  // With no least distance, a finger that rests without moving is enough to hold the stick.
  const hold = Gesture.Pan()
    .minDistance(0)
    .onBegin(({ x, y }) => {
      isHeld.set(true)
      // A touch at (30, 90) moves the pad by (-30, 30), which puts its centre under the finger.
      pad.set({ x: x - HALF_PAD_SIZE, y: y - HALF_PAD_SIZE })
      // No force, but not null either: this is what tells the parent that the stick is held.
      ioJoystickData.set({ angle: 0, force: 0 })
    })
    .onUpdate(({ x, y }) => {
      // The finger is measured from the zone, so the pad's shift is taken off first. With the pad
      // at (-30, 30), a finger at (90, 90) becomes (120, 60), which is full force to the right.
      const now = joystickAt(x - pad.get().x, y - pad.get().y, isLockY)
      knob.set(now.knob)
      ioJoystickData.set(now.data)
    })
    .onFinalize(() => {
      isHeld.set(false)
      pad.set(corner)
      knob.set(centre)
      // Null means released, which differs from a held stick with a force of 0.
      ioJoystickData.set(null)
    })
  const padLook = useAnimatedStyle(() => ({
    backgroundColor: isHeld.get() ? 'rgba(38, 38, 38, 0.6)' : 'rgba(38, 38, 38, 0.4)',
    transform: [{ translateX: pad.get().x }, { translateY: pad.get().y }],
  }))
  // The knob is placed by its corner, so half its size comes off its centre. A locked pad begins
  // 24 points lower, and taking those off as well keeps the knob in the middle of the flatter pad.
  const knobLook = useAnimatedStyle(() => ({
    opacity: isHeld.get() ? 1 : 0.4,
    transform: [
      { translateX: knob.get().x - HALF_JOYSTICK_SIZE },
      { translateY: knob.get().y - HALF_JOYSTICK_SIZE - (isLockY ? LOCKED_INSET : 0) },
    ],
  }))
  return (
    <GestureDetector gesture={hold}>
      <View {...view} style={[styles.zone, style]}>
        <Animated.View style={[styles.pad, isLockY && styles.locked, padLook]}>
          <Animated.View style={[styles.knob, knobLook]} />
        </Animated.View>
      </View>
    </GestureDetector>
  )
})

const LOCKED_INSET = 0.4 * HALF_PAD_SIZE
const styles = StyleSheet.create({
  zone: { width: PAD_SIZE, height: PAD_SIZE },
  pad: {
    width: PAD_SIZE,
    height: PAD_SIZE,
    borderRadius: HALF_PAD_SIZE,
    borderWidth: 0.5,
    borderColor: 'rgba(255, 255, 255, 0.2)',
    pointerEvents: 'none',
  },
  locked: { top: LOCKED_INSET, height: PAD_SIZE - 2 * LOCKED_INSET },
  knob: {
    position: 'absolute',
    width: 2 * HALF_JOYSTICK_SIZE,
    height: 2 * HALF_JOYSTICK_SIZE,
    borderRadius: HALF_JOYSTICK_SIZE,
    borderWidth: 0.5,
    borderColor: 'rgba(255, 255, 255, 0.1)',
    backgroundColor: 'white',
  },
})
