/*
 * Two full-screen waiting views with the same layout and colours: one has a spinner, the other a
 * progress bar. Both are memoized and pass the remaining view properties on to their outer view.
 */
import { memo, type Ref } from 'react'
import { StyleSheet, View, type ViewProps } from 'react-native'

import { ProgressBar, type ProgressBarHandle } from '@/components/pictures/ProgressBar'
import { Spinner } from '@/components/pictures/Spinner'
import { LongWait } from '@/components/texts/LongWait'
import { TText } from '@/components/texts/TText'
import { Style, useThemedColors } from '@/theme'

interface LoaderProps extends ViewProps {
  /**
   * Null, undefined and an empty string all count as no text. The spinner then shows `LongWait` in
   * its place, while the progress bar stands alone.
   */
  text?: string | null
}

/** What a screen shows until it has something to show. */
export const FullScreenLoaderActivity = memo(function FullScreenLoaderActivity({
  text,
  style,
  ...container
}: LoaderProps) {
  const colors = useThemedColors()
  return (
    <View {...container} style={[styles.screen, { backgroundColor: colors.backgroundPaperPanel }, style]}>
      <Spinner size="large" color={colors.text} />
      {text ? (
        <TText color={colors.text} style={styles.text}>
          {text}
        </TText>
      ) : (
        <LongWait />
      )}
    </View>
  )
})

/** The same with a bar whose progress the caller sets through `progressBarRef`. */
export const FullScreenProgressBar = memo(function FullScreenProgressBar({
  progressBarRef,
  text,
  style,
  ...container
}: LoaderProps & { progressBarRef?: Ref<ProgressBarHandle> }) {
  // Progress doesn't pass through the properties here: the caller holds the handle of the bar, so
  // moving it needs no new render of this view.
  const colors = useThemedColors()
  return (
    <View {...container} style={[styles.screen, { backgroundColor: colors.backgroundPaperPanel }, style]}>
      {text && (
        <TText color={colors.text} style={styles.text}>
          {text}
        </TText>
      )}
      <ProgressBar ref={progressBarRef} style={styles.bar} />
    </View>
  )
})

/**
 * Shared by both views, so a change to `screen` or `text` moves the two together. The caller's
 * `style` comes after `screen` and the background and can override them.
 */
const styles = StyleSheet.create({
  screen: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  text: {
    marginTop: Style.spacing.small.x6,
    fontSize: 16,
    fontFamily: 'Inter',
    fontWeight: '600',
    textAlign: 'center',
  },
  bar: { marginTop: Style.spacing.small.x4, width: '90%' },
})
