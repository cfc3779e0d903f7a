/*
 * Explains a failed scan or a refused camera permission, depending on the type in the route's
 * parameters. On arrival it cuts the navigator's history down to itself. The user then leaves
 * through the planner's exit or, if the permission is lacking, can open the settings.
 */
import type { NavigationProp, RouteProp } from '@react-navigation/core'
import { useEffect } from 'react'
import { StyleSheet, View } from 'react-native'

import { ContentBottomBar, NimoButton, testProp, TText } from '@/components'
import { translate } from '@/i18n/translate'
import { usePlannerServices } from '@/plannerHost/plannerContext'
import { links } from '@/platform/links'
import { GreyColor, navigationTheme, WhiteColor } from '@/theme'

import type { ScanRoutes } from './scanRoutes'
import { scanStyles } from './scanStyles'

interface RoomScanErrorProps {
  route: RouteProp<ScanRoutes, 'scanError'>
  navigation: NavigationProp<ScanRoutes>
}

/** The flow is dark in both appearances. */
const { colors } = navigationTheme(true)

/** Says why the scan failed. Its screens are closed already, so there is no way back to them. */
export function RoomScanError({ route, navigation }: RoomScanErrorProps) {
  const { exit } = usePlannerServices()
  // The permission route is opened without localizedDescription. If it is missing or empty, a
  // translated text for the type is shown instead.
  const { type, localizedDescription } = route.params
  const isScan = type === 'scan'
  useEffect(() => {
    // With captureAuth beneath it, the state has two routes and index 1, and the reset leaves
    // scanError alone with index 0. The index has to change as well, or it would point past the
    // end of the shortened list. A screen that is already alone needs no reset.
    const { routes, ...state } = navigation.getState()
    if (routes.length > 1) navigation.reset({ ...state, index: 0, routes: routes.slice(-1) })
  }, [navigation])

  // Only the permission variant shows this button, because the settings can allow the camera but
  // can't mend a failed scan.
  const settings = translate('scanRoom.permission.button')
  return (
    <View style={scanStyles.screen}>
      <View accessibilityRole="alert" style={scanStyles.middle}>
        <TText category="h2" numberOfLines={1} color={WhiteColor}>
          {translate(isScan ? 'fallbackErrorJS.title' : 'scanRoom.permission.title')}
        </TText>
        <TText category="normal" textAlign="center" color={GreyColor} style={styles.text}>
          {localizedDescription || translate(isScan ? 'fallbackErrorJS.subtitle' : 'scanRoom.permission.msg')}
        </TText>
      </View>
      <ContentBottomBar
        absolute={false}
        leftComponent={
          <NimoButton
            {...testProp('closeBT', translate('common.close'))}
            title={translate('common.close')}
            variant="outlined"
            colors={colors}
            onPress={() => exit()}
          />
        }
        rightComponent={
          !isScan && (
            <NimoButton
              {...testProp('openSettingsBT', settings)}
              title={settings}
              colors={colors}
              onPress={() => void links.openSettings()}
              style={styles.settings}
            />
          )
        }
        style={scanStyles.bar}
      />
    </View>
  )
}

const styles = StyleSheet.create({ text: { margin: 10 }, settings: { marginLeft: 16 } })
