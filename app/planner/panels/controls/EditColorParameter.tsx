/*
 * Offers the colours of a bulb as cells on a strip with a selector that slides over them. Tap,
 * drag, arrow keys and accessibility actions all end in one function, which moves the selector to
 * the nearest cell and then stores that colour. The selector's position lives in a shared value,
 * measured as its left edge; the chosen index lives in React state.
 */
import { LinearGradient } from 'expo-linear-gradient'
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { Gesture, GestureDetector } from 'react-native-gesture-handler'
import Animated, { interpolateColor, useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated'
import { scheduleOnRN } from 'react-native-worklets'

import { testProp } from '@/components'
import { Text } from '@/components/legacy'
import { translate } from '@/i18n/translate'
import { notPressedByKeys, onKeys } from '@/platform/keys'
import { GreyColors } from '@/theme'

import { type EditedParameter, possibleSet, setValue } from '../editedParameter'
import { colorCode, nearestCell, stripOf } from './colorStrip'

const SNAP = { duration: 150 }
const HEIGHT = 50

interface EditColorParameterProps {
  parameter: EditedParameter
  /** While the lamp is off, its colour can't be chosen. */
  lampIsOn: boolean
}

/** The colour of a bulb, from warm to cold. */
export function EditColorParameter({ parameter, lampIsOn }: EditColorParameterProps) {
  // Stays 0 until the first layout. The strip waits for it, since its cells are computed from the
  // width, and is keyed by it: a new width mounts a new strip whose selector starts at the right
  // edge.
  const [width, setWidth] = useState(0)
  return (
    <View
      {...testProp(`${parameter.id}Strip`, parameter.displayName)}
      aria-disabled={!lampIsOn}
      onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
      style={[styles.control, !lampIsOn && styles.off]}
    >
      {width > 0 && possibleSet(parameter).length > 0 && (
        <ColorStrip key={width} parameter={parameter} width={width} disabled={!lampIsOn} />
      )}
      <View style={styles.labels}>
        <Text>{translate('lights.warm')}</Text>
        <Text>{translate('lights.cold')}</Text>
      </View>
    </View>
  )
}

interface ColorStripProps {
  parameter: EditedParameter
  width: number
  disabled: boolean
}

function ColorStrip({ parameter, width, disabled }: ColorStripProps) {
  // Colours, codes and edges are parallel lists; one index means the same cell in all of them.
  const colors = possibleSet(parameter).map(Number)
  const codes = colors.map(colorCode)
  const { cell, edges } = stripOf(width, colors.length)
  // A current value that isn't among the colours gives −1, which becomes the first cell. Nothing
  // is stored for that.
  const [chosen, setChosen] = useState(Math.max(0, colors.indexOf(Number(parameter.currentValue))))
  const x = useSharedValue(edges[chosen])

  // Runs on the React Native thread. The state makes the keys and the announced position go on
  // from the new cell; the parameter gets the colour as a number.
  const choose = (index: number) => {
    setChosen(index)
    setValue(parameter, colors[index])
  }
  const settleNear = (position: number) => {
    'worklet'
    const index = nearestCell(position, edges)
    // Already at rest on that cell, so tapping the chosen colour neither animates nor stores
    // anything.
    if (x.get() === edges[index]) return
    x.set(withTiming(edges[index], SNAP))
    scheduleOnRN(choose, index)
  }
  // The touch is taken as the middle of the selector: with cells 60 wide, a tap at 150 means a
  // left edge of 120.
  const tap = Gesture.Tap()
    .enabled(!disabled)
    .onEnd(({ x: at }) => settleNear(at - cell / 2))
  // Five points sideways start the drag; twenty points up or down before that give the touch up,
  // so that a panel around it can scroll.
  const drag = Gesture.Pan()
    .enabled(!disabled)
    .activeOffsetX([-5, 5])
    .failOffsetY([-20, 20])
    .onUpdate(({ x: at }) => {
      const position = at - cell / 2
      // Positions beyond the ends are skipped and the selector stays where it last was. With a
      // width of 300 and cells of 60, the last position is 240.
      if (position >= 0 && position <= width - cell) x.set(position)
    })
    .onEnd(() => settleNear(x.get()))
  const keys = onKeys(key => {
    const next = chosen + (key === 'ArrowRight' ? 1 : key === 'ArrowLeft' ? -1 : 0)
    // Other keys leave next at chosen, and past either end there is no colour: with five colours,
    // ArrowRight on index 4 asks for index 5. In these cases the handler returns false.
    if (disabled || next === chosen || !colors[next]) return false
    settleNear(edges[next])
    return true
  })

  // The colour blends between neighbours while the selector moves. Interpolation needs at least
  // two points, so a single colour is used as it is.
  const selector = useAnimatedStyle(() => ({
    transform: [{ translateX: x.get() }],
    backgroundColor: edges.length > 1 ? interpolateColor(x.get(), edges, codes) : codes[0],
  }))
  // A gradient needs two colours.
  const [first, second = first, ...rest] = codes
  return (
    <GestureDetector gesture={Gesture.Race(tap, drag)} touchAction="pan-y">
      <View
        {...notPressedByKeys}
        {...keys}
        accessible
        tabIndex={disabled ? -1 : 0}
        accessibilityRole="adjustable"
        accessibilityLabel={parameter.displayName}
        aria-valuemin={1}
        aria-valuemax={colors.length}
        aria-valuenow={chosen + 1}
        accessibilityActions={[{ name: 'increment' }, { name: 'decrement' }]}
        onAccessibilityAction={({ nativeEvent }) => {
          // Past either end the edge is undefined and the action does nothing.
          const next = edges[chosen + (nativeEvent.actionName === 'increment' ? 1 : -1)]
          if (next !== undefined && !disabled) settleNear(next)
        }}
        style={styles.strip}
      >
        <LinearGradient
          colors={[first, second, ...rest]}
          start={{ x: 0, y: 0 }}
          end={{ x: 1, y: 0 }}
          style={StyleSheet.absoluteFill}
        />
        {edges.map(left => (
          <View key={left} style={[styles.cell, styles.outline, { left, width: cell }]} />
        ))}
        <Animated.View style={[styles.cell, { width: cell }, selector]} />
      </View>
    </GestureDetector>
  )
}

const styles = StyleSheet.create({
  control: { width: '100%', paddingTop: 5, gap: 5 },
  off: { opacity: 0.3 },
  strip: { width: '100%', height: HEIGHT, borderRadius: 10, overflow: 'hidden' },
  cell: {
    position: 'absolute',
    height: HEIGHT,
    borderRadius: 10,
    borderWidth: 1,
    borderColor: GreyColors._500,
    pointerEvents: 'none',
  },
  outline: { opacity: 0.1 },
  labels: { flexDirection: 'row', justifyContent: 'space-between' },
})
