/*
 * Lies over the planner while the user chooses a view and takes the picture for a proposal. The
 * view buttons send 'switchView' to the planner's page, and the big button runs the function from
 * useProposalPicture through useSending. While that runs, isTaking blocks both ways back to
 * editing.
 */
import { StyleSheet, View } from 'react-native'

import { NimoButton, NimoToggleButtonGroup, SafeContainer, testProp } from '@/components'
import { KeptClear } from '@/components/banners/KeptClear'
import { Text } from '@/components/legacy'
import { translate } from '@/i18n/translate'
import { usePlannerServices } from '@/plannerHost/plannerContext'
import { type ViewMode, ViewingModes } from '@/services/planner/vocabulary'
import { Style, TABLET_MAX_WIDTH, useShadow, useThemedColors } from '@/theme'

import { useBack } from '../useBack'
import { useProposalPicture } from './useProposalPicture'
import { useSending } from './useSending'

/**
 * The mode and title are taken out when the buttons are built, while icon and testID pass through
 * to the item as they are. "as const" keeps the exact strings as types instead of widening them to
 * string.
 */
const views = [
  { mode: ViewingModes.View2D, icon: 'twoD', testID: 'switch2DBT', title: 'spoken.fromAbove' },
  { mode: ViewingModes.View3D, icon: 'threeD', testID: 'switch3DBT', title: 'spoken.inSpace' },
] as const

/** Lets a collaborator frame the picture of a changed room, which its owner sees first. */
export function SCsaveLayer({ viewMode }: { viewMode: ViewMode | undefined }) {
  const colors = useThemedColors()
  const shadow = useShadow('up')
  const { run, setMode, plannerTranslateY } = usePlannerServices()
  const [isTaking, takePicture] = useSending(useProposalPicture())
  const goBack = () => {
    // The offset belongs to the planner's services and not to this layer, so it would stay shifted
    // in edit mode if it weren't set back here.
    plannerTranslateY.set(0)
    setMode('edit')
  }
  // Gives the back action the same rule as the button on screen, which is disabled while isTaking.
  // The handler returns true in either case, so a press during the taking counts as dealt with and
  // does nothing.
  useBack(() => {
    if (!isTaking) goBack()
    return true
  })
  return (
    <View {...testProp('SCsaveLayer')} style={styles.layer}>
      <SafeContainer edges={['top', 'left']} style={styles.top}>
        <KeptClear />
        <NimoButton
          {...testProp('backBT', translate('common.back'))}
          title={translate('common.back')}
          headIcon="chevronLeft"
          color="standard"
          disabled={isTaking}
          colors={colors}
          onPress={goBack}
        />
      </SafeContainer>
      <View style={styles.bottom}>
        <NimoToggleButtonGroup
          size="small"
          colors={colors}
          items={views.map(({ mode, title, ...item }) => ({
            ...item,
            title: translate(title),
            selected: viewMode === mode,
            // Only asks for the view. The selected button follows the viewMode prop, so it changes
            // when the planner's state does; while viewMode is undefined, neither button is
            // selected.
            onPress: () => run('switchView', mode),
          }))}
        />
        <SafeContainer
          edges={['bottom', 'left', 'right']}
          backgroundColor={colors.backgroundPaperPanel}
          style={[shadow, styles.panel]}
        >
          <View style={styles.content}>
            <Text category="h4" accessibilityRole="header">
              {translate('planner.shareAndCollab.chooseThumbnail.title')}
            </Text>
            <Text category="value">{translate('planner.shareAndCollab.chooseThumbnail.description')}</Text>
            <NimoButton
              {...testProp('takePictureBT', translate('planner.shareAndCollab.chooseThumbnail.buttonText'))}
              title={translate('planner.shareAndCollab.chooseThumbnail.buttonText')}
              colors={colors}
              isLoading={isTaking}
              onPress={takePicture}
            />
          </View>
        </SafeContainer>
      </View>
    </View>
  )
}

/**
 * The layer covers the whole planner, so it and its top and bottom areas use 'box-none': they take
 * no touches themselves, but their children do. Without it, the user couldn't reach the plan
 * beneath to frame the picture. The panel lacks it and keeps its touches.
 */
const styles = StyleSheet.create({
  layer: { ...StyleSheet.absoluteFill, justifyContent: 'space-between', pointerEvents: 'box-none' },
  top: { alignItems: 'flex-start', marginTop: 10, marginLeft: 16, pointerEvents: 'box-none' },
  bottom: { alignItems: 'center', gap: 8, pointerEvents: 'box-none' },
  panel: { width: '100%', alignItems: 'center' },
  content: {
    width: '100%',
    maxWidth: TABLET_MAX_WIDTH,
    gap: 10,
    paddingTop: 10,
    paddingHorizontal: 16,
    paddingBottom: Style.spacing.small.x4,
  },
})
