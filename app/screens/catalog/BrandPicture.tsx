import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'

import { NetworkImage, Placeholder, TText } from '@/components'
import { useThemedColors, WhiteColor } from '@/theme'

export const BRAND_PICTURE_HEIGHT = 200

interface Props {
  name: string
  uri: string
  style?: StyleProp<ViewStyle>
}

/** The picture with which a partner brand is shown, under its name. */
export function BrandPicture({ name, uri, style }: Props) {
  const { placeholder1, placeholder2 } = useThemedColors()
  return (
    <View style={[styles.picture, style]}>
      <NetworkImage
        uri={uri}
        placeholder={
          <Placeholder colors={[placeholder1, placeholder2, placeholder1]} reverse style={StyleSheet.absoluteFill} />
        }
        style={StyleSheet.absoluteFill}
      />
      <TText category="h3" color={WhiteColor} style={styles.name}>
        {name}
      </TText>
    </View>
  )
}

const styles = StyleSheet.create({
  picture: { height: BRAND_PICTURE_HEIGHT },
  // Many of the pictures are light, so the text has a shadow.
  name: { position: 'absolute', top: 10, left: 10, textShadowColor: 'rgba(0, 0, 0, .7)', textShadowRadius: 4 },
})
