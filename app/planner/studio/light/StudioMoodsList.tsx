/*
 * Lists the ready-made moods, marks the current one and sends a tapped one through the shared
 * lighting. The accessory button leads on to the screen with the sun and the lamps, and closing
 * ends the whole panel.
 */
import type { NavigationProp } from '@react-navigation/core'
import { ScrollView } from 'react-native'

import { moodPictures } from '@/assets/images'
import { translate } from '@/i18n/translate'
import type { Mood } from '@/services/planner/records'

import type { MoodRoutes } from './StudioMoodsPanel'
import { usePanelLighting } from './useLighting'
import { PanelItem } from '../sheet/PanelItem'
import { PanelScreen } from '../sheet/PanelScreen'
import { useListPadding } from '../sheet/StudioPanel'

/**
 * Rows appear in this order. Each id also picks the picture, the text key and the test ID, as in
 * "nightMoodBT", so a new mood needs a picture and a translation.
 */
const MOODS: readonly Mood[] = ['default', 'golden_hour', 'night', 'nordic']

export function StudioMoodsList({ navigation }: { navigation: NavigationProp<MoodRoutes> }) {
  // The mood is undefined once the user sets the sun's height, and then no row is selected.
  const { mood, changeMood, close } = usePanelLighting()
  return (
    <PanelScreen
      title={translate('studio.moods.title')}
      close={close}
      accessoryIcon="settings"
      accessoryFunc={() => navigation.navigate('settings')}
    >
      <ScrollView showsVerticalScrollIndicator={false} contentContainerStyle={useListPadding()}>
        {MOODS.map(id => (
          <PanelItem
            key={id}
            testID={`${id}MoodBT`}
            title={translate(`studio.moods.${id}`)}
            src={moodPictures[id]}
            isSelected={id === mood}
            onPress={() => void changeMood(id)}
          />
        ))}
      </ScrollView>
    </PanelScreen>
  )
}
