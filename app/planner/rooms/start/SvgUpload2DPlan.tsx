import Svg, { G, Path, type SvgProps } from 'react-native-svg'

const [sheet, floor, wall, dark] = ['#EAEDFC', '#C8D1FA', '#A0AEF3', '#304EE4']

/** A floor plan on its sheet, seen from above at an angle: one half is still a drawing, the other has its walls. */
export const SvgUpload2DPlan = (props: SvgProps) => (
  <Svg viewBox="0 0 335 194" fill="none" {...props}>
    {/* The plan is drawn flat, 200 wide and 140 deep, and laid down by the matrix. */}
    <G transform="matrix(0.78 0.39 -0.78 0.39 120.6 30)">
      <Path d="M-16 -16H216V156H-16Z" fill={sheet} />
      <Path d="M0 0H200V140H0Z" fill={floor} />
      <Path
        d="M0 0H200V140H0ZM110 0V52M110 84V140M0 76H64M92 76H110M110 96H150M178 96H200"
        stroke={dark}
        strokeWidth={5}
        strokeLinecap="square"
      />
      <Path
        d="M64 76A28 28 0 0 1 92 104M92 76V104M110 52A32 32 0 0 0 142 84M110 84H142"
        stroke={dark}
        strokeWidth={1.5}
      />
      <Path
        d="M14 12H58V34H14ZM14 96H44V128H14ZM132 110H184V130H132ZM140 22H176V50H140Z"
        stroke={wall}
        strokeWidth={3}
      />
    </G>
  </Svg>
)
