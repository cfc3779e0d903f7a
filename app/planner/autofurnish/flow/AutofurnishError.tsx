/*
 * Lays out a full-screen message: a top bar with optional back and close buttons, a picture with
 * title and description, and one action at the bottom. It holds no state and doesn't navigate;
 * what each button does comes from the screen that renders it.
 */
import { StyleSheet, View, type ViewProps } from 'react-native'

import { ContentBottomBar, ContentTopBar, NimoAppIconButton, NimoButton, testProp } from '@/components'
import { Text } from '@/components/legacy'
import { AutofurnishErrorIcon } from '@/components/pictures/pictureIcons'
import { translate } from '@/i18n/translate'
import { Style, TABLET_MAX_WIDTH, useThemedColors } from '@/theme'

/**
 * Other view props, such as a test id, pass through to the outer View.
 */
interface AutofurnishErrorProps extends ViewProps {
  title: string
  /**
   * Left out, no text is rendered; the check is against undefined, so an empty string would still
   * take up its line.
   */
  description?: string
  /**
   * Serves both as the button's title and as its label for tests.
   */
  actionText: string
  onAction: () => void
  /**
   * The back button exists only when this is given, and the same holds for close and its button.
   * Without both the top bar stays, but empty, and onAction is the only way out that the screen
   * itself offers.
   */
  goBack?: () => void
  close?: () => void
}

/** Explains a failure and offers a way out of it. */
export function AutofurnishError({
  title,
  description,
  actionText,
  onAction,
  goBack,
  close,
  style,
  ...frame
}: AutofurnishErrorProps) {
  const colors = useThemedColors()
  // The caller's style comes last in the list, so it overrides the background and layout set here.
  return (
    <View {...frame} style={[styles.screen, { backgroundColor: colors.backgroundPaperPanel }, style]}>
      <ContentTopBar
        stickyDesign
        leftComponent={
          goBack && (
            <NimoAppIconButton
              {...testProp('backBT', translate('common.back'))}
              icon="chevronLeft"
              colors={colors}
              onPress={goBack}
            />
          )
        }
        rightComponent={
          close && (
            <NimoAppIconButton
              {...testProp('closeBT', translate('common.close'))}
              icon="close"
              colors={colors}
              onPress={close}
            />
          )
        }
      />
      <View style={styles.message}>
        {AutofurnishErrorIcon([styles.picture, { tintColor: colors.text }])}
        <Text category="h2" accessibilityRole="header" style={styles.title}>
          {title}
        </Text>
        {description !== undefined && (
          <Text category="label" style={styles.description}>
            {description}
          </Text>
        )}
      </View>
      <ContentBottomBar
        absolute={false}
        leftComponent={
          <NimoButton {...testProp('actionBT', actionText)} title={actionText} colors={colors} onPress={onAction} />
        }
        style={styles.action}
      />
    </View>
  )
}

const { medium } = Style.spacing
/**
 * The message takes all the height between the bars and centres its content, which keeps the
 * action at the bottom; on wide screens its width stops at TABLET_MAX_WIDTH.
 */
const styles = StyleSheet.create({
  screen: { flex: 1, alignItems: 'center' },
  message: {
    flex: 1,
    width: '100%',
    maxWidth: TABLET_MAX_WIDTH,
    alignItems: 'center',
    justifyContent: 'center',
    padding: medium.x8,
  },
  picture: { height: 200, aspectRatio: 1, maxWidth: '50%' },
  title: { fontSize: 22, lineHeight: 28, marginTop: 30, marginBottom: 10, textAlign: 'center' },
  description: { fontSize: 14, textAlign: 'center' },
  action: { paddingBottom: medium.x8 },
})
