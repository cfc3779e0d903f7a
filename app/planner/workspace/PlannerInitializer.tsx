/*
 * Covers the planner while it starts, with a title for the current phase and a progress bar, both
 * driven from outside through the ref's handle.
 */
import { type Ref, useImperativeHandle, useRef, useState } from 'react'
import { StyleSheet } from 'react-native'

import { ProgressBar, type ProgressBarHandle, testProp, VStack } from '@/components'
import { Text } from '@/components/legacy/Text'
import { translate } from '@/i18n/translate'
import { type LoaderHandle, type LoadingPhase, progressOf } from '@/plannerHost/page/loading'
import { Style, useThemedColors } from '@/theme'

/** The progress of the planner's start. */
export function PlannerInitializer({ ref }: { ref: Ref<LoaderHandle> }) {
  const colors = useThemedColors()
  const [phase, setPhase] = useState<LoadingPhase>('prepare')
  const bar = useRef<ProgressBarHandle>(null)
  // The phase goes through state because the title has to change, while the fraction goes straight
  // to the bar. The empty dependencies are fine, as the handle uses only a state setter and a ref,
  // which stay the same.
  useImperativeHandle(
    ref,
    () => ({
      setLoadingState(next, fraction) {
        setPhase(next)
        bar.current?.setProgression(progressOf(next, fraction))
      },
    }),
    [],
  )
  return (
    <VStack
      {...testProp('plannerLoader')}
      gap={Style.spacing.medium.x12}
      padding={[Style.spacing.medium.x16, 0]}
      style={[styles.cover, { backgroundColor: colors.backgroundPaperPanel }]}
    >
      <Text category="h4" style={styles.title}>
        {translate(`planner.progress.${phase}`)}
      </Text>
      <ProgressBar ref={bar} />
    </VStack>
  )
}

/**
 * The cover takes all touches, so the unfinished planner beneath can't be used.
 */
const styles = StyleSheet.create({
  cover: { ...StyleSheet.absoluteFill, pointerEvents: 'auto' },
  title: { textAlign: 'center' },
})
