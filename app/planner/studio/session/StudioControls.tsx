/*
 * Lays the studio's controls over the planner and picks which of them appear. `videoMode` decides
 * first: without one there is the top bar and, for pictures, the button that generates; "ready"
 * and "recording" bring the record toolbar, "replay" and "edit" the replay toolbar. The
 * controllers of the walk join them in `ViewFP`, except during a replay. The state belongs to the
 * session, whose setters are handed on to the toolbars.
 */
import { StyleSheet, useWindowDimensions, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import { NimoButton } from '@/components'
import { translate } from '@/i18n/translate'
import { ViewingModes } from '@/services/planner/vocabulary'
import { Style, useThemedColors } from '@/theme'

import { StudioTopBar } from './StudioTopBar'
import { lookOf } from './renderModes'
import type { StudioSession } from './useStudioSession'
import { StudioRecordToolbar } from '../film/StudioRecordToolbar'
import { StudioReplayToolbar } from '../film/StudioReplayToolbar'
import { StudioFPVControllers } from '../walk/StudioFPVControllers'
import { StudioFocalSelector } from '../walk/StudioFocalSelector'

const { small } = Style.spacing
const SIDE = 36
/** Width of the narrowest phones, on which the bar needs every point. */
const NARROW = 360

/** All controls of the studio. Touches beside them reach the planner. */
export function StudioControls({ studio, quit }: { studio: StudioSession; quit: () => void }) {
  const { isPhoto, renderMode, viewMode, aspectRatioIndex } = studio
  const { videoMode, setVideoMode, videoTotalTime, setVideoTotalTime } = studio
  const insets = useSafeAreaInsets()
  // The test is strict: a window 359 points wide gets `small.x6` at each side, one of 360 gets the
  // full 36.
  const side = useWindowDimensions().width < NARROW ? small.x6 : SIDE
  // At the top and bottom the larger of inset and margin counts, so a margin that the inset
  // already covers isn't added to it. At the sides both are added: with a left inset of 44 and a
  // side of 36, the controls start 80 points in.
  const inside = {
    top: Math.max(insets.top, small.x6),
    right: insets.right + side,
    bottom: Math.max(insets.bottom, small.x6),
    left: insets.left + side,
  }
  const colors = useThemedColors()
  return (
    <>
      {/* While a film plays, this layer keeps touches from moving the camera. */}
      {videoMode === 'replay' && <View style={StyleSheet.absoluteFill} />}
      <View style={[styles.controls, inside]}>
        {viewMode === ViewingModes.ViewFP && videoMode !== 'replay' && (
          <StudioFPVControllers
            renderMode={renderMode}
            videoMode={videoMode}
            fpvLockHeadYAxis={studio.fpvLockHeadYAxis}
            setVideoMode={setVideoMode}
          />
        )}
        {(videoMode === 'ready' || videoMode === 'recording') && (
          <StudioRecordToolbar videoMode={videoMode} setVideoMode={setVideoMode} />
        )}
        {(videoMode === 'replay' || videoMode === 'edit') && (
          <StudioReplayToolbar
            videoMode={videoMode}
            videoTotalTime={videoTotalTime}
            aspectRatioIndex={aspectRatioIndex}
            setVideoMode={setVideoMode}
            setVideoTotalTime={setVideoTotalTime}
          />
        )}
        {!videoMode && <StudioTopBar studio={studio} quit={quit} />}
        {!videoMode && isPhoto && (
          <View style={styles.bottom}>
            {lookOf[renderMode].hasFocalLength && <StudioFocalSelector />}
            <NimoButton title={translate(lookOf[renderMode].generate)} colors={colors} onPress={studio.generate} />
          </View>
        )}
      </View>
    </>
  )
}

/**
 * The layer has no size of its own: the four distances in `inside` stretch it. Because it spans
 * nearly the whole screen, it needs `box-none`, or it would take the touches between its buttons.
 */
const styles = StyleSheet.create({
  controls: { position: 'absolute', pointerEvents: 'box-none' },
  bottom: {
    position: 'absolute',
    right: 0,
    bottom: 0,
    left: 0,
    alignItems: 'center',
    gap: small.x4,
    pointerEvents: 'box-none',
  },
})
