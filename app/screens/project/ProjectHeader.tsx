/*
 * Draws the top block of a project page: name, dates, size, kinds, description and the people who
 * work on it. Everything is read from the project during rendering, and the components are
 * observers, so changes to its observable fields redraw them. The role decides whether the people
 * are shown and whether their card can open the collaboration settings.
 */
import { observer } from 'mobx-react-lite'
import { StyleSheet, View, type ViewProps } from 'react-native'

import { AppInfo, Chip, ChipGroup, HStack, Icon, testProp, TText, VStack } from '@/components'
import { getNbLevelTranslation, getNbRoomTranslation } from '@/i18n/levels'
import { translate } from '@/i18n/translate'
import type { ProjectV2 } from '@/models/projects/ProjectModelV2'
import { CollaboratorsCard } from '@/screens/projects/people/CollaboratorsCard'
import { GreyColors, Style, useThemedColors } from '@/theme'

import type { ProjectRole } from './planEntry'

/**
 * Border colours that tell the two chips in Kinds apart: this one marks the building type, KIND
 * the project type.
 */
const BUILDING = '#F9D48D'
const KIND = '#BAD0F6'

interface Props extends Pick<ViewProps, 'style'> {
  project: ProjectV2
  role: ProjectRole
  /**
   * May be passed for any role, since the header itself withholds it from 'other'. A caller
   * needn't check the role first.
   */
  openCollaboration?: () => void
}

/** The name, the kind and the people of a project. */
export const ProjectHeader = observer(function ProjectHeader({ project, role, openCollaboration, style }: Props) {
  const colors = useThemedColors()
  // An owner sees the collaborators card even while the list is empty. For 'collaborator' and
  // 'other' it takes at least one active collaborator, so a project with none shows them no card.
  const { description, activeCollaborators } = project
  return (
    <View style={[styles.block, style]}>
      <AppInfo>
        <VStack hAlignment="left" gap={Style.spacing.small.x2}>
          <TText category="h1" accessibilityRole="header" color={colors.text}>
            {project.name || translate('projectScreen.placeholderName')}
          </TText>
          <TText category="detail" color={colors.grey700}>
            {project.displayDateCreation}
          </TText>
          <TText
            category="detail"
            color={colors.grey700}
          >{`${translate('date.updated')} ${project.displayLastUpdate}`}</TText>
        </VStack>
        <ChipGroup
          chips={[
            { icon: 'floor', text: getNbLevelTranslation(project.nbLevels) },
            { icon: 'floorPlan', text: getNbRoomTranslation(project.totalNbRooms) },
            { icon: 'squareMeter', text: `${project.totalAreaFloor}m2` },
          ]}
          color={colors.text}
          backgroundColor={colors.backgroundSelector}
          borderColor={colors.border}
          style={styles.facts}
        />
        <Kinds project={project} />
        {description ? (
          <TText category="normal" color={colors.text} numberOfLines={2}>
            {description}
          </TText>
        ) : null}
      </AppInfo>
      {(role === 'owner' || activeCollaborators.length > 0) && (
        <CollaboratorsCard
          isMine={role === 'owner'}
          projectOwner={project.owner}
          collaborators={activeCollaborators}
          onCollabParams={role === 'other' ? undefined : openCollaboration}
          colors={colors}
        />
      )}
    </View>
  )
})

/** The kinds of the project, with a lock if it is private. Without any kind there is no place for the lock. */
const Kinds = observer(function Kinds({ project }: { project: ProjectV2 }) {
  const colors = useThemedColors()
  // Shared by both chips, which then differ in their text and border colour alone.
  const look = { color: colors.text, backgroundColor: colors.backgroundSelector }
  // Either id is enough to draw the row. With a building type but no project type, the row holds
  // one chip, followed by the lock if the project is private. The ids are tested with a ternary
  // further down, because a falsy id such as 0 would otherwise become a child of the row, and
  // React Native accepts bare text or numbers only inside a Text.
  if (!project.projectBuildingTypeID && !project.projectTypeID) return null
  return (
    <HStack hAlignment="left" gap={Style.spacing.small.x4} style={styles.kinds}>
      {project.projectBuildingTypeID ? <Chip {...look} text={project.buildingType} borderColor={BUILDING} /> : null}
      {project.projectTypeID ? <Chip {...look} text={project.type} borderColor={KIND} /> : null}
      {project.private && (
        <View
          {...testProp('projectPrivate', translate('projectScreen.private.title'))}
          accessibilityRole="image"
          style={styles.lock}
        >
          <Icon name="lock" size={14} color={colors.text} />
        </View>
      )}
    </HStack>
  )
})

/**
 * Side of the lock's frame. The radius is derived from it, 32 / 2 = 16, which makes the square a
 * circle; change the size here and it stays one.
 */
const LOCK = 32
const styles = StyleSheet.create({
  block: { width: '100%', paddingTop: 16, paddingHorizontal: 20, gap: 16 },
  facts: { width: '100%' },
  kinds: { flexWrap: 'wrap' },
  lock: {
    width: LOCK,
    height: LOCK,
    borderRadius: LOCK / 2,
    borderWidth: Style.border.standard,
    borderColor: GreyColors._200,
    alignItems: 'center',
    justifyContent: 'center',
  },
})
