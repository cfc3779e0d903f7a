/*
 * Covers the planner with its loader and a close button while proposals for a room are sought, and
 * adds a second line of text when the search takes long.
 */
import { StyleSheet } from 'react-native'

import { TText, VStack } from '@/components'
import { translate } from '@/i18n/translate'
import { usePlannerServices } from '@/plannerHost/plannerContext'
import { useHasPassed } from '@/services/useHasPassed'
import { Style, useThemedColors } from '@/theme'

import { PlannerCloseBT } from './PlannerCloseBT'
import { PlannerLoader } from './PlannerLoader'
import { furnishingOf } from '../autofurnish/FurnishingRun'

const LONG_LOADING_MS = 3000

/** Shown while a room's proposals are looked for. */
export function AutofurnishLoader() {
  const planner = usePlannerServices()
  const close = () => {
    // Before the planner is ready there is no plan to go back to, so closing leaves altogether.
    // Later it only gives up the furnishing run and returns to the plan.
    if (!planner.plannerState.isReady) return planner.exit()
    furnishingOf(planner).giveUp()
    planner.backToPlanner()
  }
  // With savePending fixed at false the close button stays enabled, however long the search takes.
  return (
    <>
      <PlannerLoader otherOverlay={<AutofunishOverlay />} />
      <PlannerCloseBT savePending={false} onExit={close} />
    </>
  )
}

/**
 * The second line appears once 3000 ms have passed.
 */
export function AutofunishOverlay() {
  const colors = useThemedColors()
  const isLong = useHasPassed(LONG_LOADING_MS)
  return (
    <VStack gap={Style.spacing.small.x4} padding={[Style.spacing.medium.x12, 0]}>
      <TText category="h2" color={colors.text} style={styles.text}>
        {translate('autoFurnish.chooseLayout.loading')}...
      </TText>
      {isLong && (
        <TText category="normal" color={colors.text} style={styles.text}>
          {translate('autoFurnish.chooseLayout.longLoading')}
        </TText>
      )}
    </VStack>
  )
}

const styles = StyleSheet.create({ text: { textAlign: 'center' } })
