/*
 * Draws the preferences sheet from the state and actions that usePlannerSettings returns; the
 * sheet holds no state of its own. Height, quality, lamps and floor plan opacity are edited as
 * drafts in that hook, and the button at the foot sends those that changed to the plan and goes
 * back. The unit is the exception and takes effect on press. The route's params decide how the
 * height is named and whether height and lamps can be edited.
 */
import type { NavigationProp, RouteProp } from '@react-navigation/core'
import { StyleSheet } from 'react-native'

import { MeasureInput, NimoBottomSheet, NimoForwardButton, SegmentedButtons, testProp, TText } from '@/components'
import { SettingToggleItem } from '@/components/fields/SettingToggleItem'
import { translate, translateWithVars } from '@/i18n/translate'
import type { PlannerRoutes } from '@/plannerHost/plannerRoutes'
import { AssetQuality, ViewingModes } from '@/services/planner/vocabulary'
import { useThemedColors } from '@/theme'

import { usePlannerSettings } from './usePlannerSettings'
import { EditPanel } from '../panels/EditPanel'
import { EditSection } from '../panels/EditSection'

/** Heights of a level, in centimetres. */
const HEIGHT_RANGE = [100, 1000] as const

/** The planner's own settings, and those of the open level. */
export function PlannerEditSettings({
  route: { params },
  navigation,
}: {
  route: RouteProp<PlannerRoutes, 'editSettings'>
  navigation: NavigationProp<PlannerRoutes>
}) {
  const colors = useThemedColors()
  const settings = usePlannerSettings()
  // Lights and opacity are undefined until the page answers. Lights stay undefined for a level
  // without lamps, since 0 on and 0 off is not stored, and so their section is left out.
  const { isMetric, lights, opacity } = settings
  // Goes back without calling apply, so the drafts are dropped, while a unit already chosen stays.
  const close = () => navigation.goBack()
  // In metric the title names centimetres, the unit of HEIGHT_RANGE; in imperial it has no suffix.
  const heightTitle = `${translate(params.isLevelMode ? 'planner.levelHeight' : 'planner.roomHeight')}${isMetric ? ' (cm)' : ''}`
  // Picks both the translation keys and the selected segment. The hook reduces the stored quality
  // to Low or MediumEco, so any stored level other than Low is shown as high, and pressing the
  // high segment drafts MediumEco.
  const quality = settings.quality === AssetQuality.Low ? 'low' : 'high'
  // The lamp switch goes by majority: with 3 on and 2 off it reads 3/5 and is on; a press drafts
  // 0/5, the next one 5/5. A tie, such as 2 on and 2 off, counts as off, so the first press turns
  // all on. The floor plan section is drawn but disabled until the opacity is known, and is left
  // out if that is -1. At opacity 0 the switch works while the opacity button is disabled;
  // switching on drafts 0.5, which enables the button.
  return (
    <NimoBottomSheet
      {...testProp('editSettingsScreen')}
      colors={colors}
      close={close}
      headerProps={{
        variant: 'full',
        title: translate('common.preferences'),
        rightBTs: [{ key: 'close', title: translate('common.close'), icon: 'close', onPress: close }],
      }}
      footerProps={{
        buttons: [{ testID: 'applySettingsBT', title: translate('button.apply'), flex: true, onPress: settings.apply }],
      }}
    >
      <EditPanel>
        <EditSection title={translate('myAccount.appSettings.unit')}>
          <SegmentedButtons
            flex
            colors={colors}
            items={[
              { key: 'm', title: translate('myAccount.appSettings.metric'), testID: 'metricTab' },
              { key: 'ft', title: translate('myAccount.appSettings.imperial'), testID: 'imperialTab' },
            ]}
            selectedIndex={isMetric ? 0 : 1}
            onPress={index => settings.changeUnit(index === 0 ? 'm' : 'ft')}
          />
        </EditSection>
        <EditSection title={heightTitle}>
          <MeasureInput
            {...testProp('levelHeightInput', heightTitle)}
            value={settings.height}
            onChangeValue={settings.setHeight}
            isMetric={isMetric}
            range={HEIGHT_RANGE}
            disabled={params.readonly || params.viewMode === ViewingModes.ViewFP}
            colors={colors}
          />
        </EditSection>
        <EditSection title={translate('assetQuality.title')}>
          <TText category="desc" color={colors.text}>
            {translate(`assetQuality.${quality}.desc`)}
          </TText>
          <SegmentedButtons
            flex
            colors={colors}
            items={[
              { key: 'low', title: translate('assetQuality.low.title'), testID: 'lowTab' },
              { key: 'high', title: translate('assetQuality.high.title'), testID: 'highTab' },
            ]}
            selectedIndex={quality === 'low' ? 0 : 1}
            onPress={index => settings.setQuality(index === 0 ? AssetQuality.Low : AssetQuality.MediumEco)}
          />
          <TText category="detail" color={colors.grey500}>
            {translate(`assetQuality.${quality}.desc2`)}
          </TText>
        </EditSection>
        {lights && !params.readonly && (
          <EditSection title={translate('planner.lights')}>
            <SettingToggleItem
              testTextProp="lightsToggle"
              text={translate('levelLights.title')}
              secondaryText={translateWithVars('levelLights.desc', {
                lights: `${lights.on}/${lights.on + lights.off}`,
              })}
              value={lights.on > lights.off}
              toggle={settings.switchLights}
              style={styles.toggle}
            />
          </EditSection>
        )}
        {settings.hasFloorPlan && (
          <EditSection title={translate('floorPlan.displayBackground')}>
            <SettingToggleItem
              testTextProp="protectedToggleBT"
              text={translate('floorPlan.displayBackgroundDesc')}
              value={Boolean(opacity)}
              toggle={settings.showFloorPlan}
              disabled={opacity === undefined}
              style={styles.toggle}
            />
            <NimoForwardButton
              {...testProp('opacityBT', translate('floorPlan.opacity'))}
              icon="opacity"
              title={translate('floorPlan.opacity')}
              disabled={!opacity}
              colors={colors}
              onPress={settings.adjustOpacity}
            />
          </EditSection>
        )}
      </EditPanel>
    </NimoBottomSheet>
  )
}

const styles = StyleSheet.create({
  // The card has borders of its own, so the switch needs none.
  toggle: { width: '100%', paddingVertical: 0, borderTopWidth: 0, borderBottomWidth: 0 },
})
