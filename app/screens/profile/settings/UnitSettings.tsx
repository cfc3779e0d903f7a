/*
 * Lets the user switch between metric and imperial units. The choice lives in the user store,
 * which the rows read and a press changes.
 */
import { observer } from 'mobx-react-lite'

import { SettingCheckItem, testProp } from '@/components'
import { translate } from '@/i18n/translate'
import { useUserStore } from '@/models/stores'

import { SettingsScreen } from './SettingsScreen'

/**
 * The observer redraws the screen when the store's unit changes. It has to wrap this component, as
 * the rows themselves only receive plain booleans.
 */
export const UnitSettings = observer(function UnitSettings() {
  const userStore = useUserStore()
  return (
    <SettingsScreen name="settingsUnitSettingsScreen" title="myAccount.appSettings.unit">
      <SettingCheckItem
        text={translate('myAccount.appSettings.metric')}
        selected={userStore.isMetric}
        onPress={() => void userStore.setUnitSystem('m')}
        {...testProp('metricBT', translate('myAccount.appSettings.metric'))}
      />
      <SettingCheckItem
        text={translate('myAccount.appSettings.imperial')}
        selected={userStore.isImperial}
        onPress={() => void userStore.setUnitSystem('ft')}
        {...testProp('imperialBT', translate('myAccount.appSettings.imperial'))}
      />
    </SettingsScreen>
  )
})
