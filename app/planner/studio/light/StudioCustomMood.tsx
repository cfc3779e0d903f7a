/*
 * Stacks the day and night switch, the lamp switch and two sun dials in one scrolling screen. It
 * keeps no state of its own: what it shows and the functions it calls come from the lighting that
 * the panel shares through its context. The lamp switch is there only if the plan has lights, and
 * at night both dials are disabled.
 */
import type { NavigationProp } from '@react-navigation/core'
import { ScrollView, StyleSheet } from 'react-native'

import { SettingToggleItem } from '@/components/fields/SettingToggleItem'
import { translate } from '@/i18n/translate'
import { DarkTheme } from '@/theme'

import { DayAndNightToggle } from './DayAndNightToggle'
import type { MoodRoutes } from './StudioMoodsPanel'
import { SunSelector } from './SunSelector'
import { usePanelLighting } from './useLighting'
import { PanelScreen } from '../sheet/PanelScreen'
import { useListPadding } from '../sheet/StudioPanel'

/** Settings for the sun and the lamps. */
export function StudioCustomMood({ navigation }: { navigation: NavigationProp<MoodRoutes> }) {
  // Throws outside the panel's context. The two angles are shared values, not numbers, so a dial
  // can move its sun without rendering this screen again.
  const lighting = usePanelLighting()
  return (
    <PanelScreen title={translate('studio.moods.custom')} goBack={() => navigation.goBack()}>
      <ScrollView showsVerticalScrollIndicator={false} contentContainerStyle={[styles.content, useListPadding()]}>
        <DayAndNightToggle />
        {lighting.hasLights && (
          <SettingToggleItem
            testTextProp="levelLightsSwitch"
            text={translate('studio.moods.lights')}
            value={lighting.lightsOn}
            toggle={() => void lighting.toggleLights()}
            offColor={DarkTheme.colors.card}
            style={styles.lights}
          />
        )}
        <SunSelector
          mode="azimuth"
          value={lighting.azimuth}
          disabled={lighting.isNight}
          onChange={lighting.changeAzimuth}
        />
        <SunSelector
          mode="sunInclinaison"
          value={lighting.polarAngle}
          disabled={lighting.isNight}
          onChange={lighting.changeSunInclinaison}
        />
      </ScrollView>
    </PanelScreen>
  )
}

/**
 * The gap of 5 separates the settings, so the lamp switch drops its own borders.
 */
const styles = StyleSheet.create({
  content: { gap: 5 },
  lights: { borderTopWidth: 0, borderBottomWidth: 0, paddingVertical: 5 },
})
