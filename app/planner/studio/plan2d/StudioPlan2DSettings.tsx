/*
 * Draws the panel in which the user decides what the printed plan shows. The settings come from
 * `usePlan2dSettings`, and no copy is held here: a switch or a radio choice goes out through
 * `change` or `showMeasuresOf`, and the values given to the controls change only when the hook
 * stores an answer of the page. Before the first answer, and after a failed change until the
 * settings are loaded again, `settings` is undefined and the panel shows its title alone.
 */
import { ScrollView, StyleSheet, View } from 'react-native'

import { TText } from '@/components'
import { SettingToggleItem } from '@/components/fields/SettingToggleItem'
import { translate } from '@/i18n/translate'
import { Style, useThemedColors } from '@/theme'

import { Plan2DRadioButton } from './Plan2DRadioButton'
import { usePlan2dSettings } from './usePlan2dSettings'
import { PanelScreen } from '../sheet/PanelScreen'
import { StudioPanel, useListPadding } from '../sheet/StudioPanel'

/**
 * Each name is used three times: as a key of the settings, as the feature passed to `change`, and
 * as the end of a text key such as `studio.settings2DPlan.showRoomName`. A new entry needs all
 * three. The order here is the order on screen.
 */
const switches = [
  'showFurnitures',
  'showMaterials',
  'showRoomName',
  'showRoomSurface',
  'showAnnotations',
  'showBayMeasures',
] as const
/**
 * A size is both the value sent as `measureSize` and the end of its text key: size 3 is labelled
 * by `studio.settings2DPlan.police.3`.
 */
const sizes = [0, 1, 2, 3, 4] as const
/**
 * Shared by the panel's content and its cards, so that the cards fill the column. The padding of a
 * card lies within this width.
 */
const WIDTH = 200

/** Settings for what the printed plan shows. */
export function StudioPlan2DSettings({ close }: { close: () => void }) {
  const colors = useThemedColors()
  const { settings, change, showMeasuresOf } = usePlan2dSettings()
  const padding = useListPadding()
  // Put together while rendering because the background follows the theme; the style sheet below
  // holds just the fixed part.
  const card = [styles.card, { backgroundColor: colors.backgroundSelector }]
  return (
    <StudioPanel contentWidth={WIDTH}>
      <PanelScreen title={translate('planner.options')} close={close}>
        {settings && (
          <ScrollView showsVerticalScrollIndicator={false} contentContainerStyle={[styles.cards, padding]}>
            {switches.map(name => (
              <SettingToggleItem
                key={name}
                testTextProp={`${name}Switch`}
                text={translate(`studio.settings2DPlan.${name}`)}
                value={settings[name]}
                toggle={value => change(name, value)}
                style={[card, styles.toggle]}
              />
            ))}
            <View style={card}>
              <TText category="h3" color={colors.text} style={styles.title}>
                {translate('studio.settings2DPlan.showMeasures')}
              </TText>
              {settings.showMeasures.map(({ uuid, name, value }) => (
                <SettingToggleItem
                  key={uuid}
                  testTextProp={`measures${uuid}Switch`}
                  text={name}
                  isName
                  value={value}
                  toggle={isShown => showMeasuresOf(uuid, isShown)}
                  style={styles.toggle}
                />
              ))}
            </View>
            <Plan2DRadioButton
              title={translate('studio.settings2DPlan.measureSize')}
              choices={sizes.map(size => [size, translate(`studio.settings2DPlan.police.${size}`)])}
              value={settings.measureSize}
              onChange={size => change('measureSize', size)}
              style={card}
            />
            <Plan2DRadioButton
              title={translate('studio.settings2DPlan.wallColor')}
              choices={[
                ['black', translate('taxonomy.tag.color.10')],
                ['grey', translate('taxonomy.tag.color.30')],
              ]}
              value={settings.wallColor}
              onChange={color => change('wallColor', color)}
              style={card}
            />
          </ScrollView>
        )}
      </PanelScreen>
    </StudioPanel>
  )
}

const { small } = Style.spacing
const styles = StyleSheet.create({
  cards: { gap: small.x4 },
  card: { width: WIDTH, padding: small.x4, borderRadius: Style.borderRadius.x3 },
  // Aligned with the texts of the switches.
  title: { marginHorizontal: 10 },
  toggle: { borderTopWidth: 0, borderBottomWidth: 0, paddingVertical: small.x4 },
})
