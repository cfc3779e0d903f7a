/*
 * Shows a still with a play button, and mounts the player only after a press, so the film costs
 * nothing before that. The state goes from 'still' to 'loading' on the press and to 'ready' with
 * the first frame; an error of the player leads back to 'still', where the user can press again.
 * `VideoFrame` supplies the black surroundings and the room for the bars.
 */
import { type ReactNode, type Ref, useState } from 'react'
import { type StyleProp, StyleSheet, useWindowDimensions, View, type ViewStyle } from 'react-native'

import { AssetImage, ListError, PPressable, SafeContainer, Spinner, testProp, VideoPreview } from '@/components'
import { translate } from '@/i18n/translate'
import { isPhoneOnItsSide } from '@/navigation/orientation'
import { useAwaited } from '@/services/useAwaited'
import { BlackColor } from '@/theme'

import { type VideoHandle, VideoPlayer } from './VideoPlayer'

interface Props {
  /**
   * Filled only while the player is mounted, so callers must expect it to be empty before the
   * first press and after an error.
   */
  ref?: Ref<VideoHandle>
  uri: string
  /** The id under which its still is kept. */
  videoID: string | number
  style?: StyleProp<ViewStyle>
}

/** A film that is loaded when the user starts it. */
export function VideoViewer({ ref, uri, videoID, style }: Props) {
  // While 'loading', player and still are both mounted. The still comes later in the tree and has
  // a black ground, so it hides the player until a frame can be seen.
  const [state, setState] = useState<'still' | 'loading' | 'ready'>('still')
  // `attempt` is the key of the player, so a new value replaces the player with a fresh one.
  const { isOverdue, attempt, retry } = useAwaited(state === 'loading')
  return (
    <VideoFrame style={style}>
      {state !== 'still' && (
        <VideoPlayer
          key={attempt}
          ref={ref}
          uri={uri}
          playsAtOnce
          onReady={() => setState('ready')}
          onError={() => setState('still')}
        />
      )}
      {state !== 'ready' && (
        <View style={styles.still}>
          <VideoPreview uri={uri} videoID={videoID} resizeMode="contain" backgroundColor="black" style={styles.fill} />
          <PPressable
            {...testProp('playVideoBT', translate('spoken.playVideo'))}
            hitSlop={20}
            disabled={state === 'loading'}
            disabledOpacity={1}
            onPress={() => setState('loading')}
            style={playBadge}
          >
            {state === 'loading' ? (
              <Spinner size="large" color={BlackColor} />
            ) : (
              <AssetImage asset="Play" size={38} tintColor={BlackColor} style={styles.sign} />
            )}
          </PPressable>
        </View>
      )}
      {isOverdue && <ListError retry={retry} style={StyleSheet.absoluteFill} />}
    </VideoFrame>
  )
}

/**
 * The black frame around a film. It keeps clear of the bars, which would cover the browser's own controls, unless a phone
 * lies on its side.
 */
export function VideoFrame({ style, children }: { style?: StyleProp<ViewStyle>; children: ReactNode }) {
  const window = useWindowDimensions()
  // A window of 400 by 800 gets a strip of 60 above and below the film. One of 1200 by 800 gets it
  // only above, and so does a square one; for a phone on its side this is false, which adds no
  // padding.
  const clear = window.height > window.width ? styles.upright : !isPhoneOnItsSide(window) && styles.wide
  return (
    <SafeContainer style={[styles.frame, style]}>
      <View style={[styles.fill, clear]}>{children}</View>
    </SafeContainer>
  )
}

const BADGE = 60
const STRIP = 60
const styles = StyleSheet.create({
  frame: { flex: 1, overflow: 'hidden', backgroundColor: 'black' },
  upright: { paddingVertical: STRIP },
  wide: { paddingTop: STRIP },
  fill: { flex: 1, width: '100%' },
  still: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center', backgroundColor: 'black' },
  sign: { marginLeft: 3 },
  badge: {
    position: 'absolute',
    width: BADGE,
    height: BADGE,
    borderRadius: BADGE / 2,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(170, 170, 170, 0.7)',
  },
})
const playBadge = styles.badge
