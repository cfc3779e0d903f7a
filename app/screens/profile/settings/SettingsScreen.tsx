/*
 * Gives the settings screens a common title bar, background and scrolling body. Going back is
 * taken from the navigation context, so the screens need not pass it in.
 */
import { useNavigation } from '@react-navigation/native'
import type { ReactNode } from 'react'

import { ScrollableScreenContainer } from '@/components'
import { type TextKey, translate } from '@/i18n/translate'
import { useThemedColors } from '@/theme'

import { TitleBar } from './TitleBar'

/** The frame of the screens behind the profile's first page. */
export function SettingsScreen({
  name,
  title,
  rightComponent,
  children,
}: {
  name: string
  /**
   * A text key, which is translated here, so callers must not translate it first.
   */
  title: TextKey
  /**
   * Sits at the right of the title bar, as the spinner of the notification settings does.
   */
  rightComponent?: ReactNode
  children: ReactNode
}) {
  const colors = useThemedColors()
  const { goBack } = useNavigation()
  return (
    <ScrollableScreenContainer
      name={name}
      navBar={<TitleBar title={translate(title)} goBack={goBack} rightComponent={rightComponent} />}
      centerContent={false}
      style={{ backgroundColor: colors.backgroundPaperPanel }}
    >
      {children}
    </ScrollableScreenContainer>
  )
}
