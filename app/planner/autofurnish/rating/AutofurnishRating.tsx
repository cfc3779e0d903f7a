/*
 * Shows a popin in which the user rates the proposals by mood. While no mood is picked, the only
 * button puts the question off; after a pick, a verdict and a share button take its place, and a
 * rate of 3 or less also brings up a choice of reasons. Sharing sends the answers to analytics and
 * records that the question is answered. Dismissing the popin counts as putting it off, even after
 * a mood was picked.
 */
import { useNavigation } from '@react-navigation/core'
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { BetaLabel, HStack, IImage, NimoButton, PopinContainer, testProp, VStack } from '@/components'
import { RateRow } from '@/components/fields/RateRow'
import { ReasonChips } from '@/components/fields/ReasonChips'
import { STAR_SIZE } from '@/components/fields/starAt'
import { Text } from '@/components/legacy'
import { type TextKey, translate } from '@/i18n/translate'
import { trackAction } from '@/services/analytics/Analytics'
import { BlackColor, useThemedColors } from '@/theme'
import { pictures } from '@/theme/icons/pictures'
import { plannerPictures } from '@/theme/icons/plannerPictures'

import { askLater, askOnNextVersion } from './ratingState'

/**
 * Ordered from worst to best, because a rate from 1 to 5 picks the entry at rate - 1. The ids also
 * name the pictures ("mood_bad") and the analytics labels ("experience_bad"), so renaming one
 * affects both.
 */
const moods = [
  { id: 'very_bad', color: 'rgb(255, 66, 50)' },
  { id: 'bad', color: 'rgb(255, 183, 6)' },
  { id: 'neutral', color: 'rgb(254, 234, 0)' },
  { id: 'well', color: 'rgb(131, 196, 0)' },
  { id: 'very_well', color: 'rgb(2, 183, 29)' },
] as const
/**
 * Each id is sent as an analytics label and completes a translation key, so its spelling must
 * match the key in the texts.
 */
const reasonIds = ['bad_images', 'bad_layout_quality', 'bad_user_exp', 'not_usefull'] as const
type Reason = (typeof reasonIds)[number]

/**
 * The cast stands in for the union of numbered keys, since a plain number can't be matched to them
 * by type. Rate 3 looks up "autofurnishRating.choices.3".
 */
const verdictOf = (rate: number) => translate(`autofurnishRating.choices.${rate}` as 'autofurnishRating.choices.1')

/** Asks how proposals were, and what was wrong with them when they weren't good. */
export function AutofurnishRating() {
  const colors = useThemedColors()
  const navigation = useNavigation()
  // 0 means that nothing is picked yet; it has no entry in moods and no verdict.
  const [rate, setRate] = useState(0)
  const [chosen, setChosen] = useState<readonly Reason[]>([])

  // Closes at once without waiting for the write. askLater handles a failed save itself, so the
  // promise can be dropped.
  const later = () => {
    navigation.goBack()
    void askLater()
  }
  // Reachable only from the button shown for a rate above 0; with 0 the index into moods would be
  // -1. Each label is a separate event: rate 2 with one reason sends "experience_bad" and then,
  // say, "bad_images".
  const share = () => {
    const action = 'application_auto_furnish_rate'
    for (const label of [`experience_${moods[rate - 1].id}`, ...chosen]) trackAction(action, label)
    navigation.goBack()
    void askOnNextVersion()
  }
  // A plain function that returns an element. As a component defined in here it would be a new
  // type on each render, and the button would be remounted.
  const button = (id: string, key: TextKey, onPress: () => void, variant: 'contained' | 'outlined') => (
    <NimoButton {...testProp(id, translate(key))} title={translate(key)} variant={variant} {...{ colors, onPress }} />
  )
  return (
    <PopinContainer {...testProp('ratingScreen')} onDismiss={later} style={styles.card}>
      <Text category="p2" style={styles.centred}>
        {translate('autofurnishRating.rateUs')}
      </Text>
      <HStack gap={10}>
        <IImage source={pictures['tools-auto']} size={25} tintColor={colors.primaryMain} />
        <Text category="h3" style={[styles.feature, { color: colors.primaryMain }]}>
          {translate('autoFurnish.command')}
        </Text>
        <BetaLabel />
      </HStack>
      <RateRow rate={rate} onChange={setRate} labelOf={verdictOf}>
        {value => <Mood {...moods[value - 1]} isChosen={value === rate} />}
      </RateRow>
      {rate === 0 ? (
        button('laterRateBT', 'appRating.actions.later', later, 'outlined')
      ) : (
        <>
          <Text category="h3" style={styles.centred}>
            {verdictOf(rate)}
          </Text>
          {rate <= 3 && (
            <VStack gap={15}>
              <Text style={styles.centred}>{translate('autofurnishRating.questions.1')}</Text>
              <Text category="h4" style={styles.centred}>
                {translate('autofurnishRating.questions.2')}
              </Text>
              <ReasonChips reasons={reasons()} chosen={chosen} onChange={setChosen} />
            </VStack>
          )}
          {button('validateRateBT', 'autofurnishRating.share', share, 'contained')}
        </>
      )}
    </PopinContainer>
  )
}

/**
 * Built on each call, so the texts are translated while rendering and not once at module load.
 */
const reasons = () =>
  Object.fromEntries(reasonIds.map(id => [id, translate(`autofurnishRating.anwsers.${id}`)])) as Record<Reason, string>

/**
 * Before a pick no value equals the rate 0, so each mood is drawn small and faded; afterwards only
 * the picked one stands out.
 */
const Mood = ({ id, color, isChosen }: (typeof moods)[number] & { isChosen: boolean }) => (
  <View style={[styles.mood, { backgroundColor: color }, isChosen ? styles.chosen : styles.faded]}>
    <IImage source={plannerPictures[`mood_${id}`]} size={STAR_SIZE} tintColor={BlackColor} />
  </View>
)

const styles = StyleSheet.create({
  card: { gap: 15, paddingVertical: 20 },
  centred: { textAlign: 'center' },
  feature: { lineHeight: 25 },
  mood: { borderRadius: STAR_SIZE / 2 },
  chosen: { transform: [{ scale: 1.1 }] },
  faded: { transform: [{ scale: 0.9 }], opacity: 0.3 },
})
