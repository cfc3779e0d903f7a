/*
 * Lays out one slide as a column of title, intro, picture and text, leaving out the texts that the
 * slide lacks. The caller's styles come last in each list and so override the defaults here.
 */
import { StyleSheet, View, type StyleProp, type TextStyle, type ViewProps } from 'react-native'

import { Text } from '@/components/legacy/Text'
import { IImage, type IImageProps } from '@/components/pictures/IImage'
import { device } from '@/platform/device'

export interface Slide {
  /** The key of the slide, which is also its test id. */
  key: string
  /**
   * Left out only when undefined: an empty string still renders a header with its padding.
   */
  title?: string
  intro?: string
  image: { src: number }
  /**
   * Required, but an empty string leaves it out. `SlidePager` labels the slide's dot with it when
   * there is no title.
   */
  text: string
}

interface OnBoardingSlideProps extends ViewProps {
  slide: Slide
  textStyle?: StyleProp<TextStyle>
  imageStyle?: IImageProps['style']
}

/** A page that explains something: a picture among its texts. */
export function OnBoardingSlide({
  slide: { key, title, intro, image, text },
  style,
  textStyle,
  imageStyle,
  ...frame
}: OnBoardingSlideProps) {
  // `testID` follows the spread, so the slide's key wins over one passed in by the caller.
  return (
    <View {...frame} testID={key} style={[device.isTablet && styles.tablet, style]}>
      {title !== undefined && (
        <Text category="fs24" accessibilityRole="header" style={[styles.title, textStyle]}>
          {title}
        </Text>
      )}
      {intro !== undefined && (
        <Text category="p3" style={[styles.text, styles.intro, textStyle]}>
          {intro}
        </Text>
      )}
      <IImage source={image.src} style={[styles.image, imageStyle]} />
      {text !== '' && (
        <Text category="p3" style={[styles.text, textStyle]}>
          {text}
        </Text>
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  tablet: { paddingHorizontal: 120 },
  title: { lineHeight: 32, paddingHorizontal: 6, paddingVertical: 12, textAlign: 'center' },
  text: { paddingHorizontal: 18, paddingVertical: 12, textAlign: 'center' },
  intro: { color: 'rgba(163, 163, 164, 1)' },
  image: { flex: 1, aspectRatio: 1, maxWidth: '100%', alignSelf: 'center' },
})
