import { observer } from 'mobx-react-lite'
import { StyleSheet, View } from 'react-native'

import { ChipGroup } from '@/components'
import { translate } from '@/i18n/translate'
import type { ProjectV2 } from '@/models/projects/ProjectModelV2'
import { isTablet } from '@/navigation/orientation'
import { useThemedColors } from '@/theme'

import type { ProjectRole } from './planEntry'
import type { useProjectContents } from './useProjectContents'

interface Props {
  project: ProjectV2
  levelIndex: number
  role: ProjectRole
  contents: ReturnType<typeof useProjectContents>
}

/** Everything that is on one level of a project. */
export const ProjectLevel = observer(function ProjectLevel({ project, levelIndex }: Props) {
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
    </View>
  )
})

const styles = StyleSheet.create({
  level: { paddingTop: 20, paddingBottom: 40, gap: 20 },
  facts: { marginHorizontal: isTablet ? 80 : 20 },
})
