import { useIsFocused } from '@react-navigation/core'
import { useVideoPlayer, VideoView } from 'expo-video'
import { type Ref, useEffect, useImperativeHandle, useRef } from 'react'
import { AppState, StyleSheet } from 'react-native'

import { Logger } from '@/services/Logger'
import { useLiveRef } from '@/services/useLiveRef'

export interface VideoHandle {
  /** Plays the film, from its beginning if it has ended. */
  play: () => void
  pause: () => void
}
interface Props {
  ref?: Ref<VideoHandle>
  uri: string
  playsAtOnce?: boolean
  onReady?: () => void
  onError?: () => void
}

/** A film with the device's own controls. It stops while another screen or app is in front. */
export function VideoPlayer({ ref, uri, playsAtOnce = false, onReady, onError }: Props) {
  const isFocused = useIsFocused()
  const playsWhenSeen = useRef(playsAtOnce)
  const handlers = useLiveRef({ onError })
  const player = useVideoPlayer(uri)

  useImperativeHandle(ref, () => ({
    play() {
      if (player.duration && player.currentTime >= player.duration) player.replay()
      player.play()
    },
    pause: () => player.pause(),
  }))

  useEffect(() => {
    const status = player.addListener('statusChange', ({ status, error }) => {
      if (status !== 'error') return
      Logger.captureException('VideoViewer::OnError', error)
      handlers.current.onError?.()
    })
    const state = AppState.addEventListener('change', next => {
      if (next !== 'active') player.pause()
    })
    return () => {
      status.remove()
      state.remove()
    }
  }, [player, handlers])

  // In an effect, as a browser only starts a film that is on the page.
  useEffect(() => {
    if (isFocused) {
      if (playsWhenSeen.current) player.play()
      return
    }
    playsWhenSeen.current = player.playing
    player.pause()
  }, [player, isFocused])

  return (
    <VideoView
      player={player}
      contentFit="contain"
      nativeControls
      fullscreenOptions={FULL_SCREEN}
      onFirstFrameRender={onReady}
      style={styles.film}
    />
  )
}

// Without this, the button for full screen does nothing in a browser.
const FULL_SCREEN = { enable: true }
// A browser gives a film the height of its picture, if need be below the lower edge of a low window.
const styles = StyleSheet.create({ film: { flex: 1, minHeight: 0, width: '100%' } })
