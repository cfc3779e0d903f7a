import { useEffect, useRef, useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { PortalPlace } from '@/components/frames/Portal'
import { translate } from '@/i18n/translate'
import { useIsConnected } from '@/services/reachability'

import { PANEL_PLACE } from './StudioCommand'
import { StudioControls } from './StudioControls'
import { frameRatio } from './renderModes'
import { type StudioEntry, useStudioSession } from './useStudioSession'
import { useBack } from '../../useBack'
import { type StudioFrameHandle, StudioPhotoAnimatedFrame } from '../frame/StudioPhotoAnimatedFrame'

interface StudioLayerProps extends StudioEntry {
  presenter: 'embedded' | 'standalone'
  onClose: () => void
}

/** The studio: frames a picture, a film or a plan of the home. Without pictures, it is a walk through the home. */
export function StudioLayer({ presenter, onClose, ...entry }: StudioLayerProps) {
  const studio = useStudioSession(entry)
  const { isPhoto, setPhoto, canTogglePhoto, renderMode, aspectRatioIndex, videoMode } = studio
  const frame = useRef<StudioFrameHandle>(null)
  const [displayCmd, setDisplayCmd] = useState(false)

  const isConnected = useIsConnected()
  useEffect(() => {
    // The path of a film would be lost: it is kept first.
    const hasPath = videoMode && videoMode !== 'ready'
    if (isConnected === false && !hasPath) frame.current?.requestClose()
  }, [isConnected, videoMode])

  const quit = () => {
    if (isPhoto && canTogglePhoto) setPhoto(false)
    else frame.current?.requestClose()
  }
  useBack(() => {
    // While the planner loads, Back may leave it.
    if (entry.lockTransition) return false
    // A film is ended by buttons of its own, so Back does nothing.
    if (displayCmd && !videoMode) quit()
    return true
  })

  return (
    <View style={styles.layer}>
      <StudioPhotoAnimatedFrame
        ref={frame}
        presenter={presenter}
        lockTransition={entry.lockTransition}
        hidePhotoFrame={!isPhoto || renderMode === '360'}
        aspectRatio={frameRatio(renderMode, aspectRatioIndex)}
        curtainsDownIcon={isPhoto ? 'photo' : 'visit'}
        curtainsDownTextOpen={translate(isPhoto ? 'studio.photoDesc' : 'studio.desc')}
        curtainsDownTextClose={translate(isPhoto ? 'studio.photoEnd' : 'studio.end')}
        runTransition={studio.runTransition}
        setDisplayCmd={setDisplayCmd}
        onClose={onClose}
      />
      {displayCmd && <StudioControls studio={studio} quit={quit} />}
      <PortalPlace name={PANEL_PLACE} />
    </View>
  )
}

const styles = StyleSheet.create({ layer: { ...StyleSheet.absoluteFill, pointerEvents: 'box-none' } })
