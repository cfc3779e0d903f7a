/*
 * Draws the bar at the bottom of a project's page, with a button that opens the plan and, if
 * openOptions is given, one for the settings. On a tablet the settings are a text button, on a
 * phone an icon. The bar holds no rule about roles itself: whoever renders it decides by passing
 * openOptions or not.
 */
import { StyleSheet, View } from 'react-native'

import { AssetImage, NimoButton, PPressable, TabBar, testProp } from '@/components'
import { translate } from '@/i18n/translate'
import { isTablet } from '@/navigation/orientation'
import { useBusy } from '@/services/useBusy'
import { Style, TABLET_MAX_WIDTH, useThemedColors } from '@/theme'

interface Props {
  /** Only for the owner. */
  openOptions?: () => void
  /**
   * Returns a promise, so that the end of the opening can be awaited.
   */
  openPlan: () => Promise<void>
}

export function PageBottomBar({ openOptions, openPlan }: Props) {
  const colors = useThemedColors()
  // The visible title on a tablet; on a phone, where only the icon shows, it goes to testProp
  // instead.
  const settings = translate('project.parametersDrawer.settings')
  // The button calls the wrapped function, not openPlan itself, so that isOpening can drive its
  // loading state.
  const [isOpening, open] = useBusy(openPlan)
  return (
    <TabBar backgroundColor={colors.backgroundSelector}>
      <View style={styles.buttons}>
        {openOptions &&
          (isTablet ? (
            <NimoButton
              {...testProp('projectSettingsBT')}
              title={settings}
              variant="text"
              colors={colors}
              onPress={openOptions}
            />
          ) : (
            <PPressable {...testProp('projectSettingsBT', settings)} onPress={openOptions} style={styles.settings}>
              <AssetImage asset="Settings" size={20} tintColor={colors.text} />
            </PPressable>
          ))}
        <NimoButton
          {...testProp('projectOpenBT')}
          title={translate('project.openProject')}
          flex
          isLoading={isOpening}
          colors={colors}
          onPress={open}
        />
      </View>
    </TabBar>
  )
}

/**
 * The phone's icon of 20 sits in a square of 44, which leaves 12 on each side to press.
 */
const styles = StyleSheet.create({
  buttons: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'center',
    width: '100%',
    maxWidth: TABLET_MAX_WIDTH,
    gap: Style.spacing.medium.x8,
    paddingHorizontal: 20,
    paddingVertical: 12,
  },
  settings: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
})
