/*
 * Wraps the card for places where no room is chosen yet, and decides where a press leads. With a
 * planner open, it only switches that planner's mode; otherwise it navigates to a new planner
 * context that starts at the room selector. Either way the press is tracked afterwards.
 */
import { useNavigation } from '@react-navigation/core'
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'

import { usePlannerIfOpen } from '@/plannerHost/plannerContext'
import { trackAction } from '@/services/analytics/Analytics'
import { ViewingModes } from '@/services/planner/vocabulary'
import { TABLET_MAX_WIDTH } from '@/theme'

import { AutoProposalCard } from './AutoProposalCard'

/**
 * Offers to furnish a room automatically. The user then chooses it from the open plan, or from all of their projects.
 */
export function AutoProposalCardForUnknownRoom({ style }: { style?: StyleProp<ViewStyle> }) {
  const navigation = useNavigation()
  // Undefined or null is expected here, as the card also stands outside the planner.
  const planner = usePlannerIfOpen()

  const furnish = () => {
    if (planner) planner.setMode('prepareAutofurnish')
    else
      navigation.navigate('plannerContext', {
        initialRouteName: 'projectRoomSelector',
        mode: 'autofurnish',
        isMine: true,
        viewMode: ViewingModes.View3D,
      })
    const event = 'application_catalog'
    trackAction(event, 'button_auto_furnish')
  }
  return (
    <View style={[styles.centred, style]}>
      <AutoProposalCard onPress={furnish} style={styles.card} />
    </View>
  )
}

const styles = StyleSheet.create({ centred: { alignItems: 'center' }, card: { maxWidth: TABLET_MAX_WIDTH } })
