/*
 * Puts a banner with a row of scan cards above the projects, or nothing at all. `ProjectScans`
 * decides whether it shows and connects it to the pending scans and to the way of continuing one;
 * `PendingScansBanner` only lays out what it is given. A card's `onContinue` thus leads through
 * the banner to `continueScan`.
 */
import { observer } from 'mobx-react-lite'
import { ScrollView, StyleSheet, View } from 'react-native'

import { testProp, TText } from '@/components'
import { translate } from '@/i18n/translate'
import type { PendingScan } from '@/models/projects/PendingScans'
import { usePendingScans } from '@/models/projects/usePendingScans'
import { useUserStore } from '@/models/stores'
import { useContinueScan } from '@/navigation/useContinueScan'
import { RoomPlanConfigurationService } from '@/services/RoomPlanConfigurationService'
import { Style, useThemedColors } from '@/theme'

import { PendingScanCard } from './PendingScanCard'

/**
 * Asked once, when the module is loaded, and kept for the whole run.
 */
const canScan = RoomPlanConfigurationService.isRoomPlanAvailable()

/** Scanned rooms that aren't in a plan yet, above the user's projects. Only on devices that can scan. */
export const ProjectScans = observer(function ProjectScans() {
  const pendingScans = usePendingScans()
  const { isAuthenticated } = useUserStore()
  const continueScan = useContinueScan({
    analyticsCategory: 'header_banner',
    errorContext: 'ProjectsListScreen.handleContinueScan',
  })
  // All hooks are called before this return, so their order stays the same when the user signs in
  // or the last scan goes.
  if (!canScan || !isAuthenticated || !pendingScans.hasPendingProjectScans) return null
  return (
    <PendingScansBanner
      scans={pendingScans.projectScans}
      scansCount={pendingScans.projectScansCount}
      onContinueScan={scan => void continueScan(scan)}
    />
  )
})

interface PendingScansBannerProps {
  scans: readonly PendingScan[]
  /**
   * Shown in the title as it is, not derived from `scans`, so the caller must keep the two in
   * step.
   */
  scansCount: number
  onContinueScan: (scan: PendingScan) => void
}

export function PendingScansBanner({ scans, scansCount, onContinueScan }: PendingScansBannerProps) {
  const colors = useThemedColors()
  return (
    <View
      {...testProp('pendingScansBanner', translate('pendingScans.title'))}
      style={[styles.banner, { backgroundColor: colors.backgroundPaperPanel, borderBottomColor: colors.border }]}
    >
      <TText
        category="h3"
        color={colors.text}
        style={styles.title}
      >{`${translate('pendingScans.title')} (${scansCount})`}</TText>
      <ScrollView horizontal showsHorizontalScrollIndicator={false} contentContainerStyle={styles.row}>
        {scans.map((scan, index) => (
          <PendingScanCard
            key={scan.id}
            {...testProp(`pendingScan${index}BT`)}
            scan={scan}
            onContinue={onContinueScan}
          />
        ))}
      </ScrollView>
    </View>
  )
}

/**
 * The margin of 20 is set on the title and inside the scrolled content, not on the banner, so that
 * cards can scroll up to the screen's edges.
 */
const styles = StyleSheet.create({
  banner: { paddingVertical: Style.spacing.medium.x8, borderBottomWidth: Style.border.standard },
  title: { marginHorizontal: 20, marginBottom: Style.spacing.medium.x8 },
  row: { paddingHorizontal: 20, gap: 12 },
})
