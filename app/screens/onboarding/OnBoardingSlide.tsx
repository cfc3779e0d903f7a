/*
 * Lays out one slide of the pager: title, picture and text, one below the other. It holds no
 * state: the content comes from the slide and the page size from the style that the pager passes
 * in.
 */
import { Image, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'

import { SafeContainer, Spacer, testProp, VStack } from '@/components'
import { Text } from '@/components/legacy/Text'
import { GlobalStyles, Style, TABLET_MAX_WIDTH, useThemedColors } from '@/theme'

import type { Slide } from './slides'

/**
 * The passed style comes after the slide's own, so it wins where both set a value. The slide's key
 * also serves as its test id.
 */
export function OnBoardingSlide({ slide, style }: { slide: Slide; style?: StyleProp<ViewStyle> }) {
  const colors = useThemedColors()
  return (
    <SafeContainer {...testProp(slide.key)} edges={['left', 'right']} style={[styles.page, style]}>
      <Spacer />
      <VStack padding={[Style.spacing.medium.x8, 0]}>
        <Text category="fs24" style={[styles.title, { color: colors.text }]}>
          {slide.title}
        </Text>
      </VStack>
      <View style={styles.picture}>
        <Image source={slide.image.src} resizeMode="cover" style={GlobalStyles.full} />
      </View>
      <VStack padding={[Style.spacing.medium.x12, 0]}>
        <Text category="p3" style={[styles.text, { color: colors.text }]}>
          {slide.text}
        </Text>
      </VStack>
      <Spacer />
    </SafeContainer>
  )
}

/**
 * Full width with an aspect ratio of 1 asks for a square picture, no wider than TABLET_MAX_WIDTH.
 */
const styles = StyleSheet.create({
  page: { alignItems: 'center', paddingVertical: Style.spacing.medium.x8 },
  title: { fontWeight: 'bold', lineHeight: 32, textAlign: 'center' },
  // On a low screen the picture shrinks, not the texts.
  picture: {
    width: '100%',
    maxWidth: TABLET_MAX_WIDTH,
    aspectRatio: 1,
    flexShrink: 1,
    marginVertical: Style.spacing.medium.x8,
  },
  text: { textAlign: 'center', maxWidth: TABLET_MAX_WIDTH },
})
