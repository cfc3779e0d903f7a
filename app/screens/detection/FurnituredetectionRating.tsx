/*
 * Shows a card on which the user rates the picture search with stars and can say what should
 * improve. The rating is local state and starts at 0, which means that none is given yet. It goes
 * to useRating, which supplies sharing, putting off and the chosen improvements. The same number
 * decides about the verdict, the question and which of the two buttons is there.
 */
import type { NavigationProp } from '@react-navigation/core'
import { useState } from 'react'
import { StyleSheet } from 'react-native'

import { IImage, NimoButton, PopinContainer, Row, testProp } from '@/components'
import { Text } from '@/components/legacy'
import { type TextKey, translate } from '@/i18n/translate'
import type { RootRoutes } from '@/navigation/routes'
import { Stars } from '@/screens/rating/Stars'
import { MainColor, useThemedColors } from '@/theme'
import { pictures } from '@/theme/icons/pictures'

import { ImprovementChips } from './ImprovementChips'
import { useRating } from './useRating'

/**
 * The keys are the ratings from 1 to 5. There is no text for 0, so the lookup has to stay behind
 * the check for a rating above 0.
 */
const VERDICTS: Record<number, TextKey> = {
  1: 'furnituredetectionRating.choices.1',
  2: 'furnituredetectionRating.choices.2',
  3: 'furnituredetectionRating.choices.3',
  4: 'furnituredetectionRating.choices.4',
  5: 'furnituredetectionRating.choices.5',
}

/** Asks for a rating of the search by picture, and after a low one for what could be better. */
export function FurnituredetectionRating({
  navigation,
}: {
  /**
   * Only these two methods are needed, so the screen can serve both in the app's stack and in the
   * catalog's, where it is registered as well.
   */
  navigation: Pick<NavigationProp<RootRoutes>, 'goBack' | 'isFocused'>
}) {
  const colors = useThemedColors()
  const [rating, setRating] = useState(0)
  const { share, later, isSharing, improvements, setImprovements } = useRating(rating, () => {
    // The user may have closed the screen while the rating was being sent.
    if (navigation.isFocused()) navigation.goBack()
  })
  // A rating of 2 shows its verdict, the question with the chips, and the share button. A rating
  // of 4 leaves out the question, and 0 leaves only the stars and the button for later. Dismissing
  // the card does the same as that button, since both call later.
  return (
    <PopinContainer {...testProp('ratingScreen')} onDismiss={later} style={styles.card}>
      <Text category="p2">{translate('furnituredetectionRating.rateUs')}</Text>
      <Row gap={8} fullWidth={false}>
        <IImage source={pictures.screenshot} size={25} tintColor={MainColor} />
        <Text category="h3" style={styles.feature}>
          {translate('furnitureDetection.command')}
        </Text>
      </Row>
      <Stars rate={rating} onChange={setRating} />
      {rating > 0 && <Text category="h3">{translate(VERDICTS[rating])}</Text>}
      {rating > 0 && rating <= 3 && (
        <>
          <Text category="h4">{translate('furnituredetectionRating.questions.1')}</Text>
          <ImprovementChips chosen={improvements} onChange={setImprovements} />
        </>
      )}
      {rating > 0 ? (
        <NimoButton
          {...testProp('validateRateBT', translate('furnituredetectionRating.share'))}
          title={translate('furnituredetectionRating.share')}
          isLoading={isSharing}
          colors={colors}
          onPress={() => void share()}
        />
      ) : (
        <NimoButton
          {...testProp('laterRateBT', translate('appRating.actions.later'))}
          title={translate('appRating.actions.later')}
          variant="outlined"
          colors={colors}
          onPress={later}
        />
      )}
    </PopinContainer>
  )
}

const styles = StyleSheet.create({ card: { paddingVertical: 20, gap: 12 }, feature: { color: MainColor } })
