/*
 * Lets the user pick one background picture from a horizontal list and then moves on to sending
 * the order. The render mode comes from the order's context and decides which backgrounds are
 * loaded, whether the cards have titles and what the order button says. The earlier choices come
 * as route parameters and are passed on with the picked id.
 */
import type { NavigationProp, RouteProp } from '@react-navigation/core'
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import { NimoButton, ProgressiveStaticFlatList, Spinner, testProp, TText } from '@/components'
import { translate } from '@/i18n/translate'
import { usePlannerServices } from '@/plannerHost/plannerContext'
import { useThemedColors } from '@/theme'

import { type OrderRoutes, useOrder } from '../orderRoutes'
import { OrderStep } from './OrderStep'
import { PHOTO_CARD_MARGIN, PHOTO_CARD_WIDTH, PhotoCard } from './PhotoCard'
import { trackChoice } from './trackChoice'
import { isPlain, useBackplates } from './useBackplates'

interface RenderBackplateSelectorProps {
  route: RouteProp<OrderRoutes, 'renderBackplateSelector'>
  navigation: NavigationProp<OrderRoutes>
}

/** Asks for the surroundings of the home in the ordered picture. */
export function RenderBackplateSelector({ route, navigation }: RenderBackplateSelectorProps) {
  const colors = useThemedColors()
  const { left, right } = useSafeAreaInsets()
  const { backToPlanner } = usePlannerServices()
  const { renderMode } = useOrder()
  // Until there is a list, this is falsy and a spinner stands in its place.
  const backplates = useBackplates(renderMode)
  // The id of the chosen card. Nothing is chosen at first, so the order button starts disabled.
  // The setter goes straight to the cards, and pressing the chosen card again keeps it chosen.
  const [selected, select] = useState<string>()

  const order = () => {
    // The button is disabled in this case, too; the check also narrows the type to a string for
    // the lines below.
    if (!selected) return
    // Spreading the parameters keeps what earlier steps have chosen; without it the sending screen
    // would get the background alone.
    navigation.navigate('sendingMediaGenerationRequest', { ...route.params, backplateId: selected })
    trackChoice(renderMode, `select_backplate_${selected}`)
  }
  // Each card brings its margin on the left, so the list pads that side by the safe area alone and
  // the right side by the safe area plus 16. It snaps every 166 points, a card and its margin.
  // Plain backgrounds are named by a translation of their id, others by the name they come with.
  // Cancelling calls backToPlanner instead of going one step back.
  return (
    <OrderStep
      buttons={
        <>
          <NimoButton
            {...testProp('cancelBT')}
            title={translate('common.cancel')}
            variant="text"
            colors={colors}
            onPress={backToPlanner}
          />
          <NimoButton
            {...testProp('orderBT')}
            title={translate(
              renderMode === 'aerian'
                ? 'studio.choices.buttonCutView'
                : renderMode === 'video'
                  ? 'studio.choices.buttonVideo'
                  : 'studio.choices.button',
            )}
            disabled={!selected}
            colors={colors}
            onPress={order}
          />
        </>
      }
    >
      <View style={styles.texts}>
        <TText accessibilityRole="header" color={colors.text} style={styles.title}>
          {translate('studio.backplate.title')}
        </TText>
        <TText color={colors.description} textAlign="center" style={styles.description}>
          {translate('studio.backplate.desc')}
        </TText>
      </View>
      <View style={styles.list}>
        {backplates ? (
          <ProgressiveStaticFlatList
            horizontal
            data={backplates}
            keyExtractor={({ id }) => id}
            showsHorizontalScrollIndicator={false}
            snapToInterval={PHOTO_CARD_WIDTH + PHOTO_CARD_MARGIN}
            contentContainerStyle={[styles.cards, { paddingLeft: left, paddingRight: right + PHOTO_CARD_MARGIN }]}
            renderItem={({ item: { id, name, previewURL } }) => (
              <PhotoCard
                id={id}
                name={isPlain(id) ? translate(`studio.backplate.${id}`) : name}
                hasTitle={renderMode === 'aerian'}
                url={previewURL}
                isSelected={id === selected}
                onPressItem={select}
              />
            )}
          />
        ) : (
          <Spinner size="large" />
        )}
      </View>
    </OrderStep>
  )
}

/**
 * The list is as high as a card, 120, so the texts and buttons don't jump when the cards replace
 * the spinner.
 */
const styles = StyleSheet.create({
  texts: { gap: 6, paddingHorizontal: 16 },
  title: { fontFamily: 'Inter', fontSize: 14, fontWeight: '700', textAlign: 'center' },
  description: { fontFamily: 'Inter', fontSize: 14 },
  list: { width: '100%', height: 120, justifyContent: 'center' },
  // If all cards fit, they stand in the middle.
  cards: { flexGrow: 1, justifyContent: 'center' },
})
