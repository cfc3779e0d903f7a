/*
 * Frames each step of the wizard with the same navigation bar and the same two buttons, around
 * content given as `children`. What the next button does is up to the step, while closing and
 * going back are handled here. The two differ in reach: closing acts on the navigator around the
 * wizard, going back on the wizard's own stack.
 */
import { type NavigationProp, useNavigation } from '@react-navigation/core'
import type { ReactNode } from 'react'
import { type LayoutChangeEvent, StyleSheet, View } from 'react-native'

import { NavigationBar, NimoButton, ScreenContainer, TabBar, testProp } from '@/components'
import { translate } from '@/i18n/translate'
import { Analytics } from '@/services/analytics/Analytics'
import { Style, TABLET_MAX_WIDTH, useThemedColors } from '@/theme'

import type { WizardRoutes } from './wizardRoutes'

interface WizardStepProps {
  name: string
  /** Name of the screen in the statistics. */
  screen_name: string
  /**
   * Spread onto the button as it is, so its fields must carry the names of the button's props.
   */
  next: { title: string; isLoading?: boolean; onPress: () => void }
  /**
   * Reports the bar's layout to steps that fit a drawing into the space left over.
   */
  onBarLayout?: (event: LayoutChangeEvent) => void
  children: ReactNode
}

/** One step of the wizard: a way out at the top, the ways back and on at the bottom. */
export function WizardStep({ name, screen_name, next, onBarLayout, children }: WizardStepProps) {
  const colors = useThemedColors()
  // Taken from the context, so a step needn't hand over its own `navigation`. It requires that
  // this component is rendered inside a screen of the wizard.
  const navigation = useNavigation<NavigationProp<WizardRoutes>>()
  const close = () => {
    Analytics()?.track('close_button', { screen_name })
    // The parent holds the whole wizard as one screen, so this leaves it from any step at once.
    // Without a parent nothing happens.
    navigation.getParent()?.goBack()
  }
  const goBack = () => {
    Analytics()?.track('back_button', { screen_name })
    // Returns to the step before. On the first step the wizard's stack has nothing to go back to,
    // and React Navigation passes the action up to the parent.
    navigation.goBack()
  }
  return (
    <ScreenContainer
      name={name}
      navBar={
        <NavigationBar title={null} close={close} transparent style={{ backgroundColor: colors.backgroundSelector }} />
      }
      bottomBar={
        <View onLayout={onBarLayout}>
          <TabBar backgroundColor={colors.backgroundSelector}>
            <View style={styles.bar}>
              <NimoButton
                {...testProp('backBT', translate('common.back'))}
                title={translate('common.back')}
                variant="text"
                color="standard"
                colors={colors}
                onPress={goBack}
              />
              <NimoButton {...testProp('nextBT', next.title)} {...next} flex colors={colors} />
            </View>
          </TabBar>
        </View>
      }
      style={{ backgroundColor: colors.backgroundPaperPanel }}
    >
      {children}
    </ScreenContainer>
  )
}

/**
 * On wide screens the bar stops growing at `TABLET_MAX_WIDTH` and stays centered.
 */
const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    gap: Style.spacing.small.x4,
    width: '100%',
    maxWidth: TABLET_MAX_WIDTH,
    alignSelf: 'center',
    padding: Style.spacing.medium.x8,
  },
})
