/*
 * Draws the upper bar and decides from the session which buttons fit the moment. The buttons at
 * the right fall into two sets, one for pictures and one for walks, and both appear when a picture
 * is framed in `ViewFP`. The components here keep no state: a press calls a function of the
 * session, opens a panel through `StudioCommand` or navigates to the preferences.
 */
import { type NavigationProp, useNavigation } from '@react-navigation/core'
import { StyleSheet, useWindowDimensions, View } from 'react-native'

import { KeptClear } from '@/components/banners/KeptClear'
import { translate } from '@/i18n/translate'
import type { PlannerRoutes } from '@/plannerHost/plannerRoutes'
import { ViewingModes } from '@/services/planner/vocabulary'
import { Style } from '@/theme'

import { StudioCommand } from './StudioCommand'
import { StudioRenderModeSelector } from './StudioRenderModeSelector'
import { AspectRatiosTrads, lookOf } from './renderModes'
import type { StudioSession } from './useStudioSession'
import { PlannerButton } from '../../workspace/buttons'

interface StudioTopBarProps {
  studio: StudioSession
  quit: () => void
}

/** The studio's upper bar: at the left what is made of the view, at the right how it looks. */
export function StudioTopBar({ studio, quit }: StudioTopBarProps) {
  const { isPhoto, canTogglePhoto, renderMode, viewMode } = studio
  // Must agree with the test in `StudioLayer`'s `quit`, which returns to the walk under this same
  // condition and otherwise asks the frame to close. If the two differed, the button would
  // announce one thing and do the other. With `photoMode` set at entry `canTogglePhoto` is false,
  // so the button closes the studio.
  const isBackToWalk = isPhoto && canTogglePhoto
  // A window wider than high puts the columns at the right side by side; otherwise, also when it
  // is square, they are stacked.
  const { width, height } = useWindowDimensions()
  return (
    <View style={styles.bar}>
      <View style={[styles.row, styles.shrink]}>
        <KeptClear />
        <PlannerButton
          testID="quitBt"
          icon={isBackToWalk ? 'chevronLeft' : 'close'}
          title={translate(isBackToWalk ? 'common.back' : 'common.close')}
          onPress={quit}
        />
        {isPhoto && <StudioRenderModeSelector renderMode={renderMode} setRenderMode={studio.setRenderMode} />}
      </View>
      <View style={width > height ? styles.row : styles.column}>
        <KeptClear />
        {isPhoto && renderMode === 'video' && (
          <View style={styles.column}>
            <StudioCommand panel="records" />
            <PlannerButton
              testID="toggleYLockBt"
              icon={studio.fpvLockHeadYAxis ? 'lock' : 'unlock'}
              title={translate('spoken.turnLevel')}
              isPressed={studio.fpvLockHeadYAxis}
              onPress={studio.toggleHeadLock}
            />
          </View>
        )}
        <View style={styles.column}>
          {isPhoto && <PictureButtons studio={studio} />}
          {viewMode === ViewingModes.ViewFP && <WalkButtons studio={studio} />}
        </View>
      </View>
    </View>
  )
}

/**
 * The format button names the current format and moves on to the next: 16:9, 1:1, 9:16, then 16:9
 * again. The modes 360 and plan2D have no formats and do without it.
 */
function PictureButtons({ studio }: { studio: StudioSession }) {
  const { renderMode, viewMode, aspectRatioIndex } = studio
  // A press only sends a command to the page. Icon and title turn when the session gets another
  // `viewMode`, and they name the present view, not the one a press would bring.
  const isFromAbove = viewMode === ViewingModes.View2D
  // The four modes other than plan2D share the moods panel. Switching among them keeps the key, so
  // their button stays mounted; going to or from plan2D replaces it.
  const panel = renderMode === 'plan2D' ? 'plan2d-settings' : 'moods'
  return (
    <>
      {/* The key makes a new button for each panel: the panel of the former one closes with it. */}
      <StudioCommand key={panel} panel={panel} />
      {renderMode === 'aerian' && (
        <PlannerButton
          testID="toggleAerianViewBt"
          icon={isFromAbove ? 'twoD' : 'threeD'}
          title={translate(isFromAbove ? 'spoken.fromAbove' : 'spoken.inSpace')}
          onPress={studio.toggleAerialView}
        />
      )}
      {lookOf[renderMode].hasFormats && (
        <PlannerButton
          testID="toggleAspectRatioBt"
          icon="arrowSensOrizontal"
          title={`${translate('studio.choices.format')} ${AspectRatiosTrads[aspectRatioIndex]}`}
          pastilleCount={AspectRatiosTrads[aspectRatioIndex]}
          onPress={studio.changeFormat}
        />
      )}
    </>
  )
}

/** Buttons for a walk through the home. */
function WalkButtons({ studio: { isPhoto, canTogglePhoto, setPhoto } }: { studio: StudioSession }) {
  // Typed with the planner's routes, so that the compiler checks the route name used below.
  const navigation = useNavigation<NavigationProp<PlannerRoutes>>()
  return (
    <>
      {canTogglePhoto && !isPhoto && (
        <PlannerButton
          testID="showStudioBt"
          icon="photo"
          title={translate('studio.photo')}
          onPress={() => setPhoto(true)}
        />
      )}
      <StudioCommand panel="viewpoints" />
      <PlannerButton
        testID="showSettingsBt"
        icon="option"
        title={translate('common.preferences')}
        onPress={() => navigation.navigate('joysticksSettings')}
      />
    </>
  )
}

const { small } = Style.spacing
/**
 * Rows and columns are `box-none` as well as the bar: a single one without it would take the
 * touches in the gaps between its buttons.
 */
const styles = StyleSheet.create({
  bar: { flexDirection: 'row', justifyContent: 'space-between', gap: small.x4, pointerEvents: 'box-none' },
  row: { flexDirection: 'row', alignItems: 'flex-start', gap: small.x4, pointerEvents: 'box-none' },
  shrink: { flexShrink: 1 },
  column: { gap: small.x4, pointerEvents: 'box-none' },
})
