import { memo, useEffect, useId } from 'react'
import Animated, {
  type DerivedValue,
  Easing,
  type SharedValue,
  useAnimatedProps,
  useDerivedValue,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated'
import Svg, { Defs, Image, Path, type PathProps, Pattern, Polyline } from 'react-native-svg'

import { images } from '@/assets/images'
import { MainColor } from '@/theme'

import {
  basePoints,
  frontCornerOf,
  ROOM_SURFACE_BOUNDARIES,
  roomPolygons,
  type RoomPolygons,
  type RoomShape,
  toPath,
  WALLS_HEIGHT_BOUNDARIES,
} from './roomDrawing'

const AnimatedPath = Animated.createAnimatedComponent(Path)

interface RoomSVGProps {
  /** Area in m². If absent, that of the largest room. */
  roomSurface?: SharedValue<number>
  /** Height in cm. If absent, that of the highest walls. */
  ceilingHeight?: SharedValue<number>
  size: number
  /** If absent, the outline of the largest room is drawn around this one. */
  shape?: RoomShape
}

/**
 * A small drawing of the room that is being created, from above. It follows the finger without work for the logic
 * thread.
 */
export const RoomSVG = memo(function RoomSVG({ roomSurface, ceilingHeight, size, shape }: RoomSVGProps) {
  const front = useSharedValue(frontCornerOf(undefined, size))
  useEffect(() => {
    front.set(withTiming(frontCornerOf(shape, size), { duration: 400, easing: Easing.ease }))
  }, [front, shape, size])

  const hasShape = shape !== undefined
  const polygons = useDerivedValue(() =>
    roomPolygons({
      size,
      surface: roomSurface?.get() ?? ROOM_SURFACE_BOUNDARIES.max,
      height: ceilingHeight?.get() ?? WALLS_HEIGHT_BOUNDARIES.max,
      front: front.get(),
      hasShape,
    }),
  )
  // Each drawing needs an id of its own for its pattern, as two can be in one page.
  const pattern = `floorPattern${useId()}`
  return (
    <Svg width={size} height={size} viewBox={`0 0 ${size} ${size}`}>
      <Defs>
        <Pattern id={pattern} patternUnits="userSpaceOnUse" x={-50} y={0} width={size} height={size}>
          <Image href={images.floorImage.src} width={1.5 * size} height={1.5 * size} />
        </Pattern>
      </Defs>
      {!hasShape && <LargestRoom size={size} />}
      <Face polygons={polygons} name="wallsBorder" fill="rgb(22, 82, 167)" />
      <Face polygons={polygons} name="leftWall" fill="rgb(12, 94, 160)" />
      <Face polygons={polygons} name="rightWall" fill="rgb(15, 124, 204)" />
      <Face polygons={polygons} name="floorBorder" fill="#8F796D" />
      <Face polygons={polygons} name="floor" fill={`url(#${pattern})`} />
    </Svg>
  )
})

function Face({
  polygons,
  name,
  ...path
}: PathProps & { polygons: DerivedValue<RoomPolygons>; name: keyof RoomPolygons }) {
  const shown = useAnimatedProps(() => ({ d: toPath(polygons.get()[name]) }))
  return <AnimatedPath {...path} animatedProps={shown} />
}

function LargestRoom({ size }: { size: number }) {
  const { top, topLeft, topRight, middle, middleLeft, middleRight, bottom } = basePoints(size)
  const line = { stroke: MainColor, strokeWidth: 2, strokeDasharray: '5,5' }
  const through = (...points: number[][]) => points.map(point => point.join(',')).join(' ')
  return (
    <>
      <Polyline
        {...line}
        fill="#D6ECF9"
        points={through(middleRight, bottom, middleLeft, topLeft, top, topRight, middleRight, middle, top)}
      />
      <Polyline {...line} fill="none" points={through(middle, middleLeft)} />
    </>
  )
}
