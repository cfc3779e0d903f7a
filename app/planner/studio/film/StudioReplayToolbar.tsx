/*
 * Lets the user replay a recorded path, correct the view at one moment, save the path or go on to
 * produce a video. One player from usePlayer holds the current time, which the timeline, the play
 * button and the time display share. In 'edit' mode two buttons that end the correction replace
 * the replay controls, and both lead back to 'replay'. Finishing stores the path on the device
 * first and then clears the parent's length and mode.
 */
import { type NavigationProp, useNavigation } from '@react-navigation/core'
import { memo, useState } from 'react'
import { StyleSheet, View, type ViewProps } from 'react-native'

import { NimoButton, testProp } from '@/components'
import { translate } from '@/i18n/translate'
import { usePlannerServices } from '@/plannerHost/plannerContext'
import type { PlannerRoutes } from '@/plannerHost/plannerRoutes'
import { alert } from '@/platform/alert'
import { Logger } from '@/services/Logger'
import { ViewingModes } from '@/services/planner/vocabulary'
import { Sizes, Style, useThemedColors } from '@/theme'

import { ChangeVideoPlanButton } from './ChangeVideoPlanButton'
import { PlayerTime } from './PlayerTime'
import { ReplayButton } from './ReplayButton'
import { Timeline } from './Timeline'
import { addRecord } from './cameraRecords'
import { usePlayer } from './usePlayer'
import type { AspectRatioIndex } from '../session/renderModes'
import type { VideoMode } from '../session/videoMode'
import { useIsUprightPhone } from '../useIsUprightPhone'

interface StudioReplayToolbarProps extends ViewProps {
  videoMode: 'replay' | 'edit'
  /** Milliseconds. Absent until the planner has told it. */
  videoTotalTime: number | undefined
  aspectRatioIndex: AspectRatioIndex
  setVideoMode: (mode: VideoMode) => void
  /**
   * Undefined takes the length away again, which disables the finish and export buttons.
   */
  setVideoTotalTime: (ms: number | undefined) => void
}

/** The controls for a recorded path: to play it, correct it at any moment, keep it, and order a film of it. */
export const StudioReplayToolbar = memo(function StudioReplayToolbar({
  videoMode,
  videoTotalTime,
  aspectRatioIndex,
  setVideoMode,
  setVideoTotalTime,
  style,
  ...view
}: StudioReplayToolbarProps) {
  const colors = useThemedColors()
  const { run } = usePlannerServices()
  const navigation = useNavigation<NavigationProp<PlannerRoutes>>()
  // The player lives here and not in the timeline, which disappears in 'edit' mode. The chosen
  // moment therefore outlasts a correction, and endCorrection can still read it.
  const player = usePlayer(videoTotalTime)
  const { replayTime, isReplaying, isPlaying, toggleReplaying } = player
  // This callback runs after a successful save, or when the user closes the error alert and so
  // gives the path up.
  const { finish, isSaving } = useFinish(() => {
    setVideoTotalTime(undefined)
    setVideoMode(undefined)
  })

  // Both commands carry the moment being corrected: 'registerFrame' confirms the new view, while
  // 'updatePlayer' is the command with which the player shows a moment of the path. Frame times
  // add up to fractions, so 1234.6 is sent as 1235.
  const endCorrection = (command: 'registerFrame' | 'updatePlayer') => {
    setVideoMode('replay')
    run(command, Math.round(replayTime.get()))
  }
  // The duration is the path's length in milliseconds, passed on unchanged.
  const produce = (videoDuration: number) =>
    navigation.navigate('produceMedia', {
      viewMode: ViewingModes.ViewFP,
      renderMode: 'video',
      aspectRatioIndex,
      videoDuration,
    })
  // The test is against undefined, not for truthiness, so a length of 0 counts as known.
  const hasPath = videoTotalTime !== undefined
  const isNarrow = useIsUprightPhone()
  return (
    <View style={styles.layer}>
      {videoMode === 'edit' ? (
        <View style={styles.correction}>
          <NimoButton
            {...testProp('validateViewpointBt')}
            title={translate('studio.record.adjustValid')}
            colors={colors}
            onPress={() => endCorrection('registerFrame')}
          />
          <NimoButton
            {...testProp('cancelViewpointBt')}
            title={translate('common.cancel')}
            color="standard"
            colors={colors}
            onPress={() => endCorrection('updatePlayer')}
          />
        </View>
      ) : (
        <>
          <View style={styles.top}>
            <NimoButton
              {...testProp('finishRecordBt')}
              title={translate('studio.record.finish')}
              color="standard"
              disabled={!hasPath}
              isLoading={isSaving}
              colors={colors}
              onPress={() => void finish()}
            />
            <NimoButton
              {...testProp('produceVideoBt')}
              title={translate('studio.record.export')}
              disabled={!hasPath}
              colors={colors}
              onPress={() => hasPath && produce(videoTotalTime)}
            />
          </View>
          <View {...view} style={[styles.bottom, style]}>
            <ChangeVideoPlanButton
              {...testProp('adjustViewpointBt')}
              isReplaying={isPlaying || !hasPath}
              toggleEditVideoPlanMode={() => setVideoMode('edit')}
            />
            <View style={styles.player}>
              <ReplayButton
                {...testProp('replayBt', translate('spoken.playVideo'))}
                aria-pressed={isPlaying}
                isReplaying={isReplaying}
                toggleReplaying={toggleReplaying}
              />
              <Timeline player={player} totalTime={videoTotalTime} />
            </View>
          </View>
        </>
      )}
      <PlayerTime replayTime={hasPath ? replayTime : undefined} style={isNarrow && styles.belowButtons} />
    </View>
  )
})

/** Keeps the path on the device. One that can't be kept is only given up when the user says so. */
function useFinish(leave: () => void) {
  const { runAndWait } = usePlannerServices()
  const [isSaving, setSaving] = useState(false)
  // The planner hands over the record together with its level, and leave waits until the record is
  // stored. A retry repeats both steps. addRecord replaces an entry with the same uuid, so saving
  // the same record again makes no duplicate.
  async function finish() {
    setSaving(true)
    try {
      const { record, levelUUID } = await runAndWait('saveRecord')
      await addRecord(record, levelUUID)
      leave()
    } catch (error) {
      Logger.captureException('StudioReplayToolbar.finish', error)
      // The button must stop loading before the alert offers a retry or a way out. After a success
      // isSaving stays true, as leave ends the mode.
      setSaving(false)
      alert(translate('fallbackErrorJS.title'), translate('fallbackErrorJS.subtitle'), [
        { text: translate('planner.processDidTerminate.retry'), onPress: () => void finish() },
        { text: translate('common.close'), onPress: leave },
      ])
    }
  }
  return { finish, isSaving }
}

const { small } = Style.spacing
const styles = StyleSheet.create({
  layer: { ...StyleSheet.absoluteFill, justifyContent: 'space-between', pointerEvents: 'box-none' },
  top: { flexDirection: 'row', justifyContent: 'space-between', pointerEvents: 'box-none' },
  // On an upright phone the timeline doesn't fit between the buttons.
  belowButtons: { top: Sizes.minTouch + small.x4 },
  bottom: { alignItems: 'center', gap: small.x4, pointerEvents: 'box-none' },
  player: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: small.x4,
    padding: small.x4,
    borderRadius: 8,
    backgroundColor: 'rgba(0, 0, 0, 0.5)',
  },
  correction: {
    position: 'absolute',
    right: 0,
    bottom: small.x6,
    left: 0,
    flexDirection: 'row',
    justifyContent: 'center',
    gap: small.x4,
    pointerEvents: 'box-none',
  },
})
