/*
 * Starts and stops the recording of the camera's path and shows its running time. The parent moves
 * videoMode from 'ready' to 'recording', and an effect answers with the start command. The
 * planner's time messages go into a shared value that PlayerTime receives, so they cause no render
 * here. Pressing stop ends the recording and asks the parent for 'replay'.
 */
import { memo, useEffect } from 'react'
import { StyleSheet, View } from 'react-native'
import { useSharedValue } from 'react-native-reanimated'

import { NimoButton, testProp, TText } from '@/components'
import { translate } from '@/i18n/translate'
import { usePlannerServices } from '@/plannerHost/plannerContext'
import { trackAction } from '@/services/analytics/Analytics'
import { useThemedColors, WhiteColor } from '@/theme'

import { PlayerTime } from './PlayerTime'
import type { VideoMode } from '../session/videoMode'

interface StudioRecordToolbarProps {
  videoMode: 'ready' | 'recording'
  setVideoMode: (mode: VideoMode) => void
}

const track = (label: string) => trackAction('application_studio_video', label)

/** The controls while the camera's path is recorded. */
export const StudioRecordToolbar = memo(function StudioRecordToolbar({
  videoMode,
  setVideoMode,
}: StudioRecordToolbarProps) {
  const colors = useThemedColors()
  const { run, addMessageListener } = usePlannerServices()
  const recordTime = useSharedValue<number | undefined>(undefined)
  const isRecording = useSharedValue(false)
  // What addMessageListener returns serves as the effect's cleanup, so the listener ends with the
  // toolbar.
  useEffect(() => addMessageListener('OnNewTime', time => recordTime.set(time)), [addMessageListener, recordTime])
  useEffect(() => {
    // The effect also runs again when run changes during a recording. The flag then keeps a second
    // startRecord from being sent.
    if (videoMode !== 'recording' || isRecording.get()) return
    run('startRecord')
    track('start_recording')
    isRecording.set(true)
  }, [videoMode, isRecording, run])

  // Clearing the flag lets a later change to 'recording' start anew. The mode changes last, after
  // the planner has been told to stop.
  const stop = () => {
    run('stopRecord')
    track('end_recording')
    isRecording.set(false)
    setVideoMode('replay')
  }
  return (
    <View style={styles.layer}>
      {videoMode === 'ready' && (
        <View style={styles.middle}>
          <View style={styles.hint}>
            <TText category="h1" color={WhiteColor} textAlign="center" style={styles.text}>
              {translate('studio.record.helper')}
            </TText>
          </View>
        </View>
      )}
      <PlayerTime recordTime={recordTime} isRecording={isRecording} />
      <View style={styles.bottom}>
        <NimoButton
          {...testProp('stopRecordBt')}
          title={translate('studio.record.stop')}
          colors={colors}
          onPress={stop}
        />
      </View>
    </View>
  )
})

const styles = StyleSheet.create({
  layer: { ...StyleSheet.absoluteFill, pointerEvents: 'box-none' },
  middle: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center', pointerEvents: 'none' },
  hint: { padding: 10, borderRadius: 10, backgroundColor: 'rgba(0, 0, 0, 0.5)' },
  text: { fontSize: 16, fontWeight: '600', lineHeight: 20 },
  bottom: { position: 'absolute', right: 0, bottom: 0, left: 0, alignItems: 'center', pointerEvents: 'box-none' },
})
