/*
 * Runs the planner page at the size of the wanted picture and hides it under an opaque-laid panel
 * with a progress bar and a cancel button. The hook supplies the page's props, its size and the
 * cancel action. Progress flows back from the hook to the bar through a ref.
 */
import { useRef } from 'react'
import { StyleSheet, View } from 'react-native'

import { NimoButton, ProgressBar, type ProgressBarHandle, SafeContainer, testProp, TText } from '@/components'
import { translate } from '@/i18n/translate'
import type { Thumbnail } from '@/navigation/projectRoutes'
import { PlannerPage } from '@/plannerHost/page/PlannerPage'
import { GlobalStyles, Style, TABLET_MAX_WIDTH, useThemedColors } from '@/theme'

import { useCoverGeneration } from './useCoverGeneration'

/** Shows the progress of a project's new cover. The page that draws it lies behind. */
export function GenerateThumbnailScreen({ route: { params } }: { route: { params: Thumbnail } }) {
  const colors = useThemedColors()
  const bar = useRef<ProgressBarHandle>(null)
  // Setting the progress on the bar's handle spares the screen, and with it the planner page, a
  // render for each step. A fraction that arrives while the bar isn't mounted is dropped.
  const { plannerProps, size, cancel } = useCoverGeneration(params, fraction => bar.current?.setProgression(fraction))
  return (
    <View style={GlobalStyles.full}>
      {plannerProps && (
        <View aria-hidden style={[styles.page, size]}>
          <PlannerPage {...plannerProps} />
        </View>
      )}
      <SafeContainer style={[styles.cover, { backgroundColor: colors.backgroundPaperPanel }]}>
        <View style={styles.content}>
          <TText category="h3" textAlign="center" color={colors.text}>
            {translate('projectScreen.cover.process')}
          </TText>
          <ProgressBar ref={bar} />
          <NimoButton
            {...testProp('cancelBT', translate('common.cancel'))}
            title={translate('common.cancel')}
            variant="text"
            colors={colors}
            onPress={cancel}
          />
        </View>
      </SafeContainer>
    </View>
  )
}

/**
 * The page is taken out of the layout so that its size can exceed the screen's, and it takes no
 * touches. The panel follows it in the tree and therefore covers it.
 */
const styles = StyleSheet.create({
  page: { position: 'absolute', top: 0, left: 0, pointerEvents: 'none' },
  cover: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
  content: {
    width: '100%',
    maxWidth: TABLET_MAX_WIDTH,
    padding: Style.spacing.medium.x8,
    gap: Style.spacing.medium.x8,
  },
})
