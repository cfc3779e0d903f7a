/*
 * Draws a one-line heading that takes the free width and, when there is a close handler, a close
 * button to its right. Props that it doesn't name go on to the safe-area container, whose ground
 * is transparent unless the caller gives a colour.
 */
import { memo, type ComponentProps } from 'react'
import { StyleSheet } from 'react-native'

import { KeptClear } from '@/components/banners/KeptClear'
import { NimoAppIconButton } from '@/components/buttons/NimoAppIconButton'
import { SafeContainer } from '@/components/frames/SafeContainer'
import { TText } from '@/components/texts/TText'
import { Row } from '@/components/texts/stacks'
import { translate } from '@/i18n/translate'
import { GlobalStyles, TransparentColor, type ThemeColors } from '@/theme'

export interface HeaderProps extends Omit<ComponentProps<typeof SafeContainer>, 'children'> {
  title: string
  onClose?: () => void
  colors: ThemeColors
}

/** Title bar of a modal screen. */
export const Header = memo(function Header({
  title,
  onClose,
  colors,
  backgroundColor = TransparentColor,
  ...container
}: HeaderProps) {
  return (
    <SafeContainer edges={EDGES} backgroundColor={backgroundColor} {...container}>
      <KeptClear />
      <Row style={styles.row}>
        <TText category="h2" color={colors.text} numberOfLines={1} style={GlobalStyles.flex}>
          {title}
        </TText>
        {onClose && (
          <NimoAppIconButton
            icon="close"
            colors={colors}
            onPress={onClose}
            testID="closeBT"
            accessibilityLabel={translate('common.close')}
          />
        )}
      </Row>
    </SafeContainer>
  )
})

const EDGES = ['top', 'left', 'right'] as const
/**
 * The right padding is the smaller one because the close button brings its own: its box of 36 sits
 * in a touch area of 44, which adds 4 and makes 12 in sight.
 */
const styles = StyleSheet.create({ row: { paddingLeft: 16, paddingTop: 8, paddingRight: 8 } })
