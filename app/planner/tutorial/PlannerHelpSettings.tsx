/*
 * Lists three ways to get help: the FAQ, the tutorial and support. The FAQ and support rows call
 * their helpers directly and leave this screen open, while the tutorial row closes it first, since
 * the steps are drawn on the planner beneath.
 */
import type { NavigationProp } from '@react-navigation/core'
import { StyleSheet, View } from 'react-native'

import { NavigationBar, ScrollableScreenContainer, testProp } from '@/components'
import { translate } from '@/i18n/translate'
import type { PlannerRoutes } from '@/plannerHost/plannerRoutes'
import { openRvlFAQ, openRvlSupport } from '@/services/helpCentre'
import { useThemedColors } from '@/theme'

import { SettingItem } from './SettingItem'
import { useOnboarding } from './useOnboarding'

/** Where a user of the planner finds help. */
export function PlannerHelpSettings({ navigation }: { navigation: NavigationProp<PlannerRoutes> }) {
  const { backgroundPaperPanel } = useThemedColors()
  const { launchFrom2D } = useOnboarding()
  const close = () => navigation.goBack()
  // Each text is used twice, as the row's visible label and as the label given to testProp, so
  // both stay the same.
  const texts = {
    faq: translate('myAccount.help.faq'),
    tutorial: translate('planner.onboarding.launchOnboardingFromHelp'),
    support: translate('myAccount.help.contact'),
  }
  return (
    <ScrollableScreenContainer
      name="plannerHelpScreen"
      navBar={<NavigationBar title={translate('myAccount.help.category')} close={close} />}
      hasBottomNavBar={false}
      centerContent={false}
      style={{ backgroundColor: backgroundPaperPanel }}
    >
      <View>
        <SettingItem {...testProp('faqItem', texts.faq)} icon="help" text={texts.faq} onPress={openRvlFAQ} />
        <SettingItem
          {...testProp('launchTutorialItem', texts.tutorial)}
          icon="tutorial"
          text={texts.tutorial}
          onPress={() => {
            // launchFrom2D begins again at step 0, even if a tutorial is already running, because
            // launchOnboarding replaces the steps and the index.
            close()
            launchFrom2D()
          }}
          style={styles.next}
        />
        <SettingItem
          {...testProp('supportItem', texts.support)}
          icon="email"
          text={texts.support}
          onPress={openRvlSupport}
          style={[styles.next, styles.last]}
        />
      </View>
    </ScrollableScreenContainer>
  )
}

/**
 * SettingItem sets only the border's colour, so these widths make the lines show: one above the
 * second and third rows and one below the third. The first row has none above it.
 */
const styles = StyleSheet.create({ next: { borderTopWidth: 1 }, last: { borderBottomWidth: 1 } })
