import { encodeQR } from 'qr'
import { memo, useMemo } from 'react'
import { StyleSheet, View } from 'react-native'
import Svg, { Path } from 'react-native-svg'

import { images } from '@/assets/images'
import { Style } from '@/theme'

import { IImage } from './IImage'

interface QRCodeProps {
  text: string
  size: number
  /** Size of the app's icon in the middle. */
  logoSize: number
}

/**
 * A QR code, which another phone's camera reads. It stays dark on white, also in dark mode: many cameras read nothing
 * else.
 */
export const QRCode = memo(function QRCode({ text, size, logoSize }: QRCodeProps) {
  const { modules, path } = useMemo(() => drawingOf(text), [text])
  const place = (size - logoSize) / 2
  return (
    <View style={styles.ground}>
      <Svg width={size} height={size} viewBox={`0 0 ${modules} ${modules}`}>
        <Path d={path} fill="black" />
      </Svg>
      <IImage
        source={images.rvl_icon.src}
        size={logoSize}
        style={[styles.logo, { top: MARGIN + place, left: MARGIN + place }]}
      />
    </View>
  )
})

/** The icon hides a part of the code, so it is made with the highest redundancy: a quarter of it may be missing. */
function drawingOf(text: string) {
  const rows = encodeQR(text, 'raw', { ecc: 'quartile', border: 1 })
  const path = rows.flatMap((row, y) => row.map((isDark, x) => (isDark ? `M${x} ${y}h1v1h-1z` : ''))).join('')
  return { modules: rows.length, path }
}

const MARGIN = 10
const styles = StyleSheet.create({
  ground: { padding: MARGIN, borderRadius: Style.borderRadius.x2, backgroundColor: 'white' },
  logo: { position: 'absolute', borderRadius: 10 },
})
