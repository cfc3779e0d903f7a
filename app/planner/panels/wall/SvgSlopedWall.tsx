import Svg, { Line, Path, Text } from 'react-native-svg'

import { useThemedColors } from '@/theme'

const FACE = '#A0AEF3'
const LINE = '#C7C8CB'

/** A corner of a room whose wall leans in above: A is its upright part, B how far it leans, C the room's height. */
export function SvgSlopedWall() {
  const { text } = useThemedColors()
  const line = { stroke: LINE, strokeWidth: 1.5 }
  const measure = { stroke: text, strokeWidth: 1 }
  const letter = { fontSize: 13, fontWeight: '600', textAnchor: 'middle' } as const
  return (
    <Svg width={218} height={179} viewBox="0 0 218 179">
      {/* the back wall, and the ceiling and floor that run towards the eye */}
      <Path d="M70 40 H124 L160 78 V126 H70 Z" fill="none" {...line} />
      <Path d="M70 40 L36 16 M70 126 L36 152 M160 126 L186 152" fill="none" {...line} />
      <Path d="M36 16 V152 H186" fill="none" {...line} />
      {/* what leans */}
      <Path d="M124 40 L160 78 L186 84 L134 16 Z" fill={FACE} stroke={FACE} strokeWidth={1.5} strokeLinejoin="round" />
      <Path d="M186 84 V152 M36 16 H134" fill="none" {...line} />
      <Line x1={134} y1={16} x2={134} y2={152} stroke={FACE} strokeWidth={1.5} strokeDasharray="4 4" />
      {/* measures */}
      <Path d="M196 84 V152 M192 84 H200 M192 152 H200" fill="none" {...measure} />
      <Text x={208} y={123} fill={text} {...letter}>
        A
      </Text>
      <Path d="M134 162 H186 M134 158 V166 M186 158 V166" fill="none" {...measure} />
      <Text x={160} y={177} fill={text} {...letter}>
        B
      </Text>
      <Path d="M24 16 V152 M20 16 H28 M20 152 H28" fill="none" {...line} />
      <Text x={11} y={89} fill={LINE} {...letter}>
        C
      </Text>
    </Svg>
  )
}
