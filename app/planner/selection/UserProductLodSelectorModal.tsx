/*
 * Lets the user choose between a grey box and the full model for one product, with pictures of
 * both to compare. The choice and the tick for not asking again are kept in local state and take
 * effect only in `validate`, so closing the popin in another way changes nothing.
 */
import { type NavigationProp, type RouteProp, useNavigation, useRoute } from '@react-navigation/core'
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { images } from '@/assets/images'
import { BeforeAfterComparator, Check, NimoButton, PopinContainer, SettingCheckItem, testProp } from '@/components'
import { Text } from '@/components/legacy'
import { translate } from '@/i18n/translate'
import { usePlannerServices } from '@/plannerHost/plannerContext'
import type { PlannerRoutes } from '@/plannerHost/plannerRoutes'
import { Style, useThemedColors } from '@/theme'

import { turnOffUserProductWarning } from './userProductWarning'

/** Asks in how much detail to show a heavy product that another user has made. */
export function UserProductLodSelectorModal() {
  const colors = useThemedColors()
  const { run } = usePlannerServices()
  const navigation = useNavigation<NavigationProp<PlannerRoutes>>()
  // The product in question, passed by whoever opened this route.
  const { uuid } = useRoute<RouteProp<PlannerRoutes, 'userProductLodSelector'>>().params
  // The grey box is chosen at first, so confirming without a change runs no command in the
  // planner.
  const [isGrayBox, setGrayBox] = useState(true)
  const [isLastTime, setLastTime] = useState(false)
  // One flag serves both rows, as exactly one of them is selected at a time; a press on either row
  // flips it.
  const change = () => setGrayBox(!isGrayBox)

  // Closes the popin first, then applies the two answers, which do not depend on each other: the
  // warning can be turned off with either level of detail.
  function validate() {
    navigation.goBack()
    if (isLastTime) turnOffUserProductWarning()
    // The command is a toggle and not a setter, so it is sent only for the full model. Sending it
    // for the grey box as well would make both choices do the same.
    if (!isGrayBox) run('toggleLodSelector', uuid)
  }
  return (
    <PopinContainer {...testProp('userProductLodSelector')} style={styles.card}>
      <View style={styles.content}>
        <Text category="h3" accessibilityRole="header" style={styles.centred}>
          {translate('planner.userProduct.lodSelectorPopin.title')}
        </Text>
        <Text category="p2" style={styles.centred}>
          {translate('planner.userProduct.lodSelectorPopin.description')}
        </Text>
        <BeforeAfterComparator
          leftImage={images.userProductInFull.src}
          rightImage={images.userProductAsBox.src}
          maxWidth={700}
        />
        <View accessibilityRole="radiogroup" style={styles.choices}>
          <SettingCheckItem
            {...testProp('hightQualityBT')}
            text={translate('planner.userProduct.lodSelectorPopin.grayBox.title')}
            secondaryText={translate('planner.userProduct.lodSelectorPopin.grayBox.description')}
            selected={isGrayBox}
            onPress={change}
          />
          <SettingCheckItem
            {...testProp('lowQualityBT')}
            text={translate('planner.userProduct.lodSelectorPopin.lod0.title')}
            secondaryText={translate('planner.userProduct.lodSelectorPopin.lod0.description')}
            selected={!isGrayBox}
            borderBottom={false}
            onPress={change}
          />
        </View>
        <NimoButton
          {...testProp('validateBT', translate('button.validate'))}
          title={translate('button.validate')}
          colors={colors}
          onPress={validate}
        />
        <Check
          testID="toggleCommunityProductPopinBT"
          text={translate('planner.userProduct.lodSelectorPopin.dontShowAgain')}
          state={isLastTime}
          toggle={() => setLastTime(!isLastTime)}
          checkContainerStyle={styles.tick}
        />
      </View>
    </PopinContainer>
  )
}

/**
 * `content` centres its children, which shrinks them to their own width; `choices` therefore asks
 * for the full width, so that the rows span the card.
 */
const styles = StyleSheet.create({
  card: { paddingVertical: Style.spacing.medium.x8 },
  content: { alignItems: 'center', gap: 10, paddingTop: 20, paddingHorizontal: 10 },
  centred: { textAlign: 'center' },
  choices: { width: '100%' },
  tick: { width: 18, height: 18 },
})
