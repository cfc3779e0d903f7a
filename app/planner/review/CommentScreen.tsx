/*
 * Lays out the frame that both comment screens share: a top bar with a back button, the caller's
 * fields, and a send button below them. It keeps no state; the caller passes in the progress and
 * the handlers. While isSending is true, the back button is disabled, so it can't be used to leave
 * a running call.
 */
import type { ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'

import { ContentTopBar, NimoAppIconButton, NimoButton, ScrollableScreenContainer, testProp } from '@/components'
import { translate } from '@/i18n/translate'
import { Style, TABLET_MAX_WIDTH, useThemedColors } from '@/theme'

interface Props {
  name: string
  title: string
  /** The button that sends the comment. */
  send: { title: string; isSending: boolean; disabled: boolean; onPress: () => void }
  goBack: () => void
  children: ReactNode
}

/** A screen for a comment on a proposal, from either side. */
export function CommentScreen({ name, title, send: { isSending, ...send }, goBack, children }: Props) {
  const colors = useThemedColors()
  return (
    <ScrollableScreenContainer
      name={name}
      navBar={
        <ContentTopBar
          title={title}
          titleNbOfLines={2}
          leftComponent={
            <NimoAppIconButton
              {...testProp('backBT', translate('common.back'))}
              icon="chevronLeft"
              disabled={isSending}
              colors={colors}
              onPress={goBack}
            />
          }
        />
      }
      hasBottomNavBar={false}
      maxWidth={TABLET_MAX_WIDTH}
      centerContent={false}
      style={{ backgroundColor: colors.backgroundPaperPanel }}
    >
      <View style={styles.content}>
        {children}
        <NimoButton {...send} {...testProp('sendBT', send.title)} isLoading={isSending} colors={colors} />
      </View>
    </ScrollableScreenContainer>
  )
}

const styles = StyleSheet.create({ content: { gap: Style.spacing.medium.x8, paddingTop: Style.spacing.medium.x8 } })
