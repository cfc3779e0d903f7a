/*
 * Shows the opening page of the picture search: a short introduction, the search field and a few
 * sample descriptions as chips. The page keeps no state of its own. It takes the whole result of
 * useRoomPictures as its props, hands it on to PictureSearch and calls its search when a chip is
 * tapped. That search stores the prompt and marks that the user has asked, after which the state
 * is no longer 'landing' and another view takes this page's place.
 */
import { ScrollView, StyleSheet, View } from 'react-native'

import { Chip, Icon, testProp, TText } from '@/components'
import { translate } from '@/i18n/translate'
import { MainColor, Style, TABLET_MAX_WIDTH, useThemedColors } from '@/theme'

import { PictureSearch } from './PictureSearch'
import type { RoomPictures } from './useRoomPictures'

/**
 * Translation keys, not texts: they are translated while rendering, and the translated text is
 * also what gets searched. Each key serves as a React key and a test id too, so it must not occur
 * twice.
 */
const suggestions = [
  'autoFurnish.selectMedias.suggestions.modernLivingRoom',
  'autoFurnish.selectMedias.suggestions.greyBathroom',
  'autoFurnish.selectMedias.suggestions.bohemianBedroom',
  'autoFurnish.selectMedias.suggestions.woodenDiningRoom',
] as const

/** Examples that help users describe what they like. */
export function Landing(pictures: RoomPictures) {
  const colors = useThemedColors()
  // With "handled", a tap on a chip counts even while the keyboard is open; by default the first
  // tap would only close the keyboard.
  return (
    <ScrollView
      {...testProp('mediasSelectorInitial')}
      keyboardShouldPersistTaps="handled"
      contentContainerStyle={styles.page}
    >
      <View style={styles.column}>
        <Icon name="magicFurnish" size={48} color={MainColor} />
        <TText category="h2" textAlign="center" color={colors.text}>
          {translate('autoFurnish.selectMedias.title')}
        </TText>
        <TText category="desc" textAlign="center" color={colors.text}>
          {translate('autoFurnish.selectMedias.subtitle')}
        </TText>
        <TText category="h3" color={colors.text} style={styles.label}>
          {translate('autoFurnish.selectMedias.searchPlaceholder')}
        </TText>
        <PictureSearch {...pictures} />
        <View {...testProp('popularInspirationsSection')} style={styles.popular}>
          <TText category="h3" color={colors.text}>
            {translate('autoFurnish.selectMedias.popularInspirations')}
          </TText>
          <View style={styles.chips}>
            {suggestions.map(key => (
              <Chip
                key={key}
                {...testProp(`suggestion_${key}`, translate(key))}
                text={translate(key)}
                color={colors.text}
                backgroundColor={colors.backgroundSelector}
                borderColor={colors.border}
                onPress={() => pictures.search(translate(key))}
              />
            ))}
          </View>
        </View>
      </View>
    </ScrollView>
  )
}

const { small, medium } = Style.spacing
/**
 * The column centres its children at their own width, so the label and the suggestions need
 * alignSelf to start at the left edge or fill the width.
 */
const styles = StyleSheet.create({
  page: { alignItems: 'center', padding: medium.x8 },
  column: { width: '100%', maxWidth: TABLET_MAX_WIDTH, alignItems: 'center', gap: small.x6 },
  label: { alignSelf: 'flex-start', marginTop: medium.x8 },
  popular: { alignSelf: 'stretch', gap: small.x6, marginTop: medium.x8 },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: small.x4 },
})
