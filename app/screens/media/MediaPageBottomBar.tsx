import { StyleSheet } from 'react-native'
import { type SharedValue, useAnimatedStyle } from 'react-native-reanimated'

import { ContentBottomBar, NimoButton, testProp } from '@/components'
import { translate } from '@/i18n/translate'
import { useThemedColors } from '@/theme'

const BOTTOM_BAR_MAX_HEIGHT = 115

interface Props {
  fullScreenProgressiveValue: SharedValue<number>
  /** Absent over the planner, which shows the room in 3D already. */
  onView3D?: () => void
  isOpening: boolean
  /** Absent if the picture doesn't show enough of its room. */
  onStartFromThisRoom?: () => void
}

/** Actions for the room in a picture. The bar hides while the picture fills the page. */
export function MediaPageBottomBar({ fullScreenProgressiveValue, onView3D, isOpening, onStartFromThisRoom }: Props) {
  const colors = useThemedColors()
  const lowered = useAnimatedStyle(() => ({
    transform: [{ translateY: fullScreenProgressiveValue.get() * BOTTOM_BAR_MAX_HEIGHT }],
  }))
  const start = (
    <NimoButton
      {...testProp('startFromBT', translate('userRoom.startWith'))}
      title={translate('userRoom.startWith')}
      variant={onView3D ? 'contained' : 'outlined'}
      disabled={!onStartFromThisRoom}
      isLoading={!onView3D && isOpening}
      colors={colors}
      onPress={onStartFromThisRoom}
      style={onView3D && styles.second}
    />
  )
  const view = onView3D && (
    <NimoButton
      {...testProp('show3DBT', translate('userRoom.viewRoom'))}
      title={translate('userRoom.viewRoom')}
      variant="outlined"
      isLoading={isOpening}
      colors={colors}
      onPress={onView3D}
    />
  )
  return (
    <ContentBottomBar
      leftComponent={view ?? start}
      rightComponent={view && start}
      wrap={view && 'Left'}
      style={[styles.bar, { backgroundColor: colors.backgroundPaperPanel, borderTopColor: colors.border }]}
      animatedStyle={lowered}
    />
  )
}

const styles = StyleSheet.create({
  bar: { paddingTop: 10, borderTopWidth: 1 },
  second: { marginLeft: 8 },
})
