/*
 * Joins a web page that draws the sphere with native gestures and the device's rotation. The view
 * travels one way, from useLookAround through look into the page as a script call; the page
 * answers with messages about its loading. Those messages decide whether the placeholder, the
 * error with its retry or the picture is seen.
 */
import { useCallback, useMemo, useRef, useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { GestureDetector } from 'react-native-gesture-handler'

import { ListError, NimoButton, PagePlaceholder, SafeContainer, testProp } from '@/components'
import { translate } from '@/i18n/translate'
import { WebPage, type WebPageHandle } from '@/platform/WebPage'
import { handleError } from '@/services/api/handleError'
import { useAwaited } from '@/services/useAwaited'
import { GlobalStyles, useThemedColors } from '@/theme'

import { photoSpherePage } from './photoSpherePage'
import { useLookAround } from './useLookAround'

/** A 360° picture in which the user can look around. */
export function PhotoSphereWebView({ mediaURL, goBack }: { mediaURL: string; goBack: () => void }) {
  const colors = useThemedColors()
  const page = useRef<WebPageHandle>(null)
  const [isGyroscopeEnabled, setGyroscopeEnabled] = useState(true)
  const [isLoaded, setLoaded] = useState(false)
  // Waits only while the picture isn't loaded. attempt is the key of the web page, so a new value
  // discards the page and mounts another.
  const { isOverdue, attempt, heard, retry } = useAwaited(!isLoaded)
  // Built once for each address, so that a render, such as the one after a press on the button,
  // doesn't hand the page a new text and load it again.
  const content = useMemo(() => photoSpherePage(mediaURL), [mediaURL])
  // The three numbers become arguments, for example "180,0,75" for the first view. The optional
  // calls drop a view that comes before the page exists or has defined its function.
  const look = useCallback(
    (...camera: number[]) => page.current?.run(`window.updateCameraFromNative?.(${camera.join()})`),
    [],
  )
  const { gesture, tellAgain } = useLookAround(isGyroscopeEnabled, look)

  function hear(message: string) {
    // Any message shows that the page is alive, including the "textureComing" ones sent while a
    // large picture is loading.
    heard()
    if (message === 'textureLoaded') {
      setLoaded(true)
      // Views reported during loading may have been dropped, and an unchanged view isn't reported
      // by itself, so the present one is sent once more.
      tellAgain()
    }
    if (message === 'textureError') handleError({ message: translate('project.gyroscopeFailure'), onPress: goBack })
  }
  /** Makes a new page when the system has ended the former one's process. */
  const startAgain = () => {
    // Without this, waiting wouldn't begin again and the placeholder wouldn't cover the new page
    // while it loads.
    setLoaded(false)
    retry()
  }
  // The bar comes last so that its button stays above the placeholder and the error.
  return (
    <View style={GlobalStyles.flex}>
      <GestureDetector gesture={gesture}>
        <View {...testProp('photoSphere')} style={GlobalStyles.flex}>
          <View style={styles.page}>
            <WebPage
              key={attempt}
              ref={page}
              address={mediaURL}
              content={content}
              onMessage={hear}
              mayOpen={nothingElse(mediaURL)}
              onContentProcessDidTerminate={startAgain}
              onRenderProcessGone={startAgain}
              scrollEnabled={false}
            />
          </View>
        </View>
      </GestureDetector>
      {!isLoaded && <PagePlaceholder style={StyleSheet.absoluteFill} />}
      {isOverdue && <ListError retry={retry} style={StyleSheet.absoluteFill} />}
      <SafeContainer edges={EDGES} style={styles.bar}>
        <NimoButton
          {...testProp('gyroscopeBT')}
          title={translate('project.gyroscope')}
          colors={colors}
          aria-pressed={isGyroscopeEnabled}
          onPress={() => setGyroscopeEnabled(!isGyroscopeEnabled)}
        />
      </SafeContainer>
    </View>
  )
}

/** The page itself counts as lying at the picture's address; it may open nothing else. */
const nothingElse = (own: string) => (url: string) => url === own || url === 'about:blank'

const EDGES = ['left', 'bottom', 'right'] as const
const styles = StyleSheet.create({
  // Touches are handled by the view around the page.
  page: { flex: 1, pointerEvents: 'none' },
  bar: { position: 'absolute', left: 0, right: 0, bottom: 0, alignItems: 'center', paddingBottom: 16 },
})
