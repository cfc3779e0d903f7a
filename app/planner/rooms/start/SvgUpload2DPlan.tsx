import Svg, { G, Path, type SvgProps } from 'react-native-svg'

const [floor, top, left, right] = ['#DCE2FC', '#A0AEF3', '#304EE4', '#2237A2']

/**
 * A point of the picture for one of a plan that is 10 wide and 7 deep: x goes to the lower right, y to the lower left.
 */
const at = (x: number, y: number, height = 0) => `${140.5 + (x - y) * 18} ${28 + (x + y) * 9 - height}`
const face = (...corners: string[]) => `M${corners.join('L')}Z`

const HEIGHT = 13
const THICKNESS = 0.35
type Wall = readonly [x: number, y: number, width: number, depth: number]
/** Walls, from back to front. */
const walls: readonly Wall[] = [
  [0, 0, 10, THICKNESS],
  [0, 0, THICKNESS, 7],
  [4, 0, THICKNESS, 2.4],
  [0, 3.6, 2.1, THICKNESS],
  [4, 3.6, THICKNESS, 3.4],
  [4, 4.2, 2.2, THICKNESS],
  [7.4, 4.2, 2.6, THICKNESS],
  [10 - THICKNESS, 0, THICKNESS, 7],
  [0, 7 - THICKNESS, 6, THICKNESS],
  [7.2, 7 - THICKNESS, 2.8, THICKNESS],
]

/** A floor plan whose walls rise from the paper. */
export const SvgUpload2DPlan = (props: SvgProps) => (
  <Svg viewBox="0 0 335 194" fill="none" {...props}>
    <Path d={face(at(0, 0), at(10, 0), at(10, 7), at(0, 7))} fill={floor} />
    {walls.map(([x, y, width, depth]) => {
      const [toX, toY] = [x + width, y + depth]
      return (
        <G key={`${x} ${y} ${width}`}>
          <Path d={face(at(x, y, HEIGHT), at(toX, y, HEIGHT), at(toX, toY, HEIGHT), at(x, toY, HEIGHT))} fill={top} />
          <Path d={face(at(x, toY), at(toX, toY), at(toX, toY, HEIGHT), at(x, toY, HEIGHT))} fill={left} />
          <Path d={face(at(toX, y), at(toX, toY), at(toX, toY, HEIGHT), at(toX, y, HEIGHT))} fill={right} />
        </G>
      )
    })}
  </Svg>
)
