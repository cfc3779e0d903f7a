import { useNavigation } from '@react-navigation/native'
import type { ReactNode } from 'react'
import { StyleSheet } from 'react-native'

import { ContentBottomBar, NavigationBar, NimoButton, ScrollableScreenContainer, testProp } from '@/components'
import { translate } from '@/i18n/translate'
import { useThemedColors } from '@/theme'

interface DeletionScreenProps {
  name: string
  goBack?: () => void
  action: { title: string; isReady: boolean; onPress: () => void }
  children: ReactNode
}

/** The frame of the last two steps. They cover the whole app, and each has one button. */
export function DeletionScreen({ name, goBack, action, children }: DeletionScreenProps) {
  const colors = useThemedColors()
  const navigation = useNavigation()
  return (
    <ScrollableScreenContainer
      name={name}
      centerContent={false}
      style={{ backgroundColor: colors.backgroundPaperPanel }}
      // Closes all steps at once, as together they are one screen of the app's stack.
      navBar={
        <NavigationBar
          title={translate('myAccount.delete.category')}
          goBack={goBack}
          rightClose={() => navigation.getParent()?.goBack()}
        />
      }
      bottomBar={
        <ContentBottomBar
          absolute={false}
          leftComponent={
            <NimoButton
              title={action.title}
              disabled={!action.isReady}
              onPress={action.onPress}
              colors={colors}
              style={styles.button}
              {...testProp('logoutBT', action.title)}
            />
          }
        />
      }
    >
      {children}
    </ScrollableScreenContainer>
  )
}

const styles = StyleSheet.create({ button: { width: '100%' } })
