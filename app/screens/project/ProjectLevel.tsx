/*
 * Stacks the sections for one level of a project: its room count and area, then scans, floor
 * plans, pictures, drafts, rooms and products. The sections share the same level props and add
 * what is particular to them, such as a flag that their content is still coming. Pending scans and
 * room drafts are for the owner, and the scans also need a device that can scan.
 */
import { observer } from 'mobx-react-lite'
import { StyleSheet, View } from 'react-native'

import { ChipGroup } from '@/components'
import { translate } from '@/i18n/translate'
import { isTablet } from '@/navigation/orientation'
import { RoomPlanConfigurationService } from '@/services/RoomPlanConfigurationService'
import { useThemedColors } from '@/theme'

import type { ProjectRole } from './planEntry'
import { ProjectLevelFloorplansList } from './sections/ProjectLevelFloorplansList'
import { ProjectLevelMediasList } from './sections/ProjectLevelMediasList'
import { ProjectLevelProductList } from './sections/ProjectLevelProductList'
import { ProjectPendingScansList } from './sections/ProjectPendingScansList'
import { ProjectRoomIntentsList } from './sections/ProjectRoomIntentsList'
import { ProjectRoomsList } from './sections/ProjectRoomsList'
import type { LevelProps } from './sections/section'
import type { useProjectContents } from './useProjectContents'

/**
 * Asked once when the module loads, so the answer holds for as long as the app runs. It hides the
 * list of pending scans and affects no other section.
 */
const canScan = RoomPlanConfigurationService.isRoomPlanAvailable()

interface Props extends LevelProps {
  role: ProjectRole
  contents: ReturnType<typeof useProjectContents>
}

/** Everything on one level of a project. */
export const ProjectLevel = observer(function ProjectLevel({
  role,
  contents: { areMediasComing, areProductsComing },
  ...level
}: Props) {
  // What is left in `level` after role and contents are taken out is spread into the sections. A
  // prop added to LevelProps therefore reaches them without a change here, while one added to
  // Props directly must be taken out above or it is passed on too.
  const { project, levelIndex } = level
  const colors = useThemedColors()
  return (
    <View style={[styles.level, { backgroundColor: colors.paper }]}>
      <ChipGroup
        chips={[
          { icon: 'floorPlan', text: `${project.getNbRoomsFromIndex(levelIndex)} ${translate('project.rooms')}` },
          { icon: 'squareMeter', text: `${project.getTotalAreaFloorFromIndex(levelIndex)} m2` },
        ]}
        color={colors.text}
        backgroundColor={colors.backgroundSelector}
        borderColor={colors.border}
        style={styles.facts}
      />
      {role === 'owner' && canScan && <ProjectPendingScansList {...level} />}
      <ProjectLevelFloorplansList {...level} isComing={areMediasComing} />
      <ProjectLevelMediasList {...level} isComing={areMediasComing} />
      {role === 'owner' && <ProjectRoomIntentsList {...level} />}
      <ProjectRoomsList {...level} amICollaborator={role === 'collaborator'} />
      <ProjectLevelProductList {...level} type="furnitures" isComing={areProductsComing} />
      <ProjectLevelProductList {...level} type="materials" isComing={areProductsComing} />
    </View>
  )
})

const styles = StyleSheet.create({
  level: { paddingTop: 20, paddingBottom: 40, gap: 20 },
  facts: { marginHorizontal: isTablet ? 80 : 20 },
})
