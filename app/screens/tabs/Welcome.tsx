/*
 * Shows a square picture with a translated heading and text below it, coloured by the current
 * theme. It keeps no state: the caller chooses the picture and passes translation keys, not
 * finished texts.
 */
import { Image, StyleSheet, View } from 'react-native'

import { SafeContainer, TText, VStack } from '@/components'
import { type TextKey, translate } from '@/i18n/translate'
import { GlobalStyles, Style, useThemedColors } from '@/theme'

/** What a tab shows while its own screens are still to come. */
export function Welcome({ picture, title, text }: { picture: number; title: TextKey; text: TextKey }) {
  const colors = useThemedColors()
  return (
    <SafeContainer
      edges={['top', 'left', 'right']}
      style={[GlobalStyles.flex, { backgroundColor: colors.backgroundPaperPanel }]}
    >
      <VStack flex gap={Style.spacing.medium.x12} padding={[Style.spacing.medium.x12, 0]}>
        <View style={styles.picture}>
          <Image source={picture} style={GlobalStyles.full} />
        </View>
        <TText category="h1" textAlign="center" color={colors.text}>
          {translate(title)}
        </TText>
        <TText category="normal" textAlign="center" color={colors.description} style={styles.text}>
          {translate(text)}
        </TText>
      </VStack>
    </SafeContainer>
  )
}

/**
 * The picture takes the full width up to 420 and stays square: 300 wide gives 300 high, while 600
 * of room gives 420 by 420. The hidden overflow makes the rounded corners cut the image inside.
 */
const styles = StyleSheet.create({
  picture: { width: '100%', maxWidth: 420, aspectRatio: 1, borderRadius: Style.borderRadius.x4, overflow: 'hidden' },
  text: { maxWidth: 380, lineHeight: 23 },
})
