/*
 * Shows a lock, a title and a switch in a box, with an explanation below. It keeps no state: the
 * switch shows `isOn` and hands a flip to `toggle`, so the caller must pass the new value back for
 * it to last.
 */
import { StyleSheet, Switch } from 'react-native'

import { AppInfo, Icon, Row, testProp, TText } from '@/components'
import { translate } from '@/i18n/translate'
import { MainColor, Style, useIsDark, useThemedColors, WhiteColor } from '@/theme'

/** The setting whether others may copy the project. */
export function CopyProtection({ isOn, toggle }: { isOn: boolean; toggle: (isOn: boolean) => void }) {
  const colors = useThemedColors()
  // On dark ground the box itself has the colour for "on".
  const on = useIsDark() ? colors.primaryDark : MainColor
  const title = translate('project.parameters.privateDetails.protect.title')
  // `activeThumbColor` comes in by a spread because TypeScript refuses an unknown attribute that
  // is written out, but not one that is spread.
  return (
    <AppInfo backgroundColor={colors.primaryLight}>
      <Row gap={Style.spacing.small.x6}>
        <Icon name="lock" size={24} color={colors.text} />
        <TText category="h3" color={colors.text} style={styles.title}>
          {title}
        </TText>
        <Switch
          {...testProp('protectedToggleBT', title)}
          value={isOn}
          onValueChange={toggle}
          trackColor={{ false: colors.grey200, true: on }}
          thumbColor={WhiteColor}
          {...{ activeThumbColor: WhiteColor }}
        />
      </Row>
      <TText category="desc" color={colors.text} style={styles.reason}>
        {translate('project.parameters.privateDetails.protect.desc')}
      </TText>
    </AppInfo>
  )
}

/**
 * The title takes the space left in the row, which pushes the switch to its end.
 */
const styles = StyleSheet.create({ title: { flex: 1 }, reason: { fontWeight: '400' } })
