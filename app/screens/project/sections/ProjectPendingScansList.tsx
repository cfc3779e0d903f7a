/*
 * Offers to continue a scan waiting for this level. The pending scans are asked for one that fits
 * the project and level, and a card is drawn if there is one; continuing from the card resumes the
 * scan.
 */
import { observer } from 'mobx-react-lite'

import { RVLHorizontalList, testProp } from '@/components'
import { translate } from '@/i18n/translate'
import { usePendingScans } from '@/models/projects/usePendingScans'
import { useContinueScan } from '@/navigation/useContinueScan'
import { PendingScanCard } from '@/screens/projects/scans/PendingScanCard'

import { type LevelProps, SECTION_INSET } from './section'

/** The room that was scanned for this level and isn't in its plan yet. */
export const ProjectPendingScansList = observer(function ProjectPendingScansList({ project, levelIndex }: LevelProps) {
  const scan = usePendingScans().getScansForProjectId(project.id, levelIndex, project)
  // When the scan is continued, the level shown here is written last into its projectContext, so
  // it overrides whatever level the scan carried.
  const continueScan = useContinueScan({
    analyticsCategory: 'project_page',
    errorContext: 'ProjectDetailsAccessories.handleContinueScan',
  })
  // There is at most one scan, wrapped below in a one-item array, so the card's test ID is
  // pendingScan0BT.
  if (!scan) return null
  return (
    <RVLHorizontalList
      testID="projectPendingScansCaroussel"
      title={translate('pendingScans.title')}
      paddingHorizontal={SECTION_INSET}
      data={[scan]}
      renderItem={({ item, index }) => (
        <PendingScanCard
          {...testProp(`pendingScan${index}BT`)}
          scan={item}
          onContinue={chosen =>
            void continueScan({ ...chosen, projectContext: { ...chosen.projectContext, levelIndex } })
          }
        />
      )}
    />
  )
})
