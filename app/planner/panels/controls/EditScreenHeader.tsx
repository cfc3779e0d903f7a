/*
 * Draws a back button beside a title and keeps no state: what going back means is up to the
 * caller's onBack, and the colours come in as a prop too.
 */
import { StyleSheet } from 'react-native'

import { NimoIconButton, Row, testProp, TText } from '@/components'
import { translate } from '@/i18n/translate'
import { Style, type ThemeColors } from '@/theme'

/** Leads back from a screen inside a sheet. */
export const EditScreenHeader = ({
  title,
  onBack,
  colors,
}: {
  title: string
  onBack: () => void
  colors: ThemeColors
}) => (
  <Row gap={Style.spacing.small.x2} style={styles.header}>
    <NimoIconButton
      {...testProp('backBT', translate('common.back'))}
      icon="chevronLeft"
      variant="text"
      color="standard"
      colors={colors}
      onPress={onBack}
    />
    <TText category="desc" color={colors.text} accessibilityRole="header" style={styles.title}>
      {title}
    </TText>
  </Row>
)

/**
 * The title may shrink, so a long one stays inside the row beside the button.
 */
const styles = StyleSheet.create({
  header: { marginBottom: Style.spacing.small.x4 },
  title: { flexShrink: 1, fontWeight: '400' },
})
