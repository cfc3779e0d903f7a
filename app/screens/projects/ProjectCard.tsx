/*
 * Draws one project as a card of fixed height, with its cover behind a row of people and states at
 * the top and a panel with name and date at the bottom. The card has two modes: normally a press
 * opens the project, but while the list is edited or the project is being deleted, the press is
 * off and buttons lie on top. The actions come from the list, and which of them are given decides
 * which buttons exist and whether a long press does anything. A placeholder of the same size
 * stands in for projects that haven't arrived.
 */
import { observer } from 'mobx-react-lite'
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native'

import { HStack, Icon, NimoIconButton, PressableCard, testProp, TText } from '@/components'
import { translate } from '@/i18n/translate'
import type { ProjectV2 } from '@/models/projects/ProjectModelV2'
import { useUserStore } from '@/models/stores'
import { Analytics } from '@/services/analytics/Analytics'
import { BlackColor, GreyColors, Style, useThemedColors } from '@/theme'

import { CollabStatus } from './CollabStatus'
import { ProjectImage } from './ProjectImage'
import { Shimmer } from './Shimmer'
import { CollaboratorsChip } from './people/CollaboratorsChip'

/**
 * The project list computes the position of its rows from this height, so a card must not grow
 * with its content.
 */
export const CARD_HEIGHT = 189
const PENDING_EDITS = '#8EB2F0'
const AVATAR = 25

type ProjectAction = (project: ProjectV2) => void
export interface ProjectActions {
  onItemPress: ProjectAction
  /** Shown while the list is being edited. */
  onItemDuplicatePress?: ProjectAction
  /**
   * Optional like duplicating: without either action, a long press on the card does nothing.
   */
  onItemRemovePress?: ProjectAction
}
interface ProjectCardProps extends ProjectActions {
  index: number
  project: ProjectV2
  isEditing: boolean
  /**
   * Called on a long press, and only if the card can be duplicated or removed.
   */
  toggleEditing?: () => void
  style?: StyleProp<ViewStyle>
}

/** A project in a list: its cover, its people, and whether something waits for the user. */
export const ProjectCard = observer(function ProjectCard({
  index,
  project,
  isEditing,
  toggleEditing,
  onItemPress,
  onItemDuplicatePress,
  onItemRemovePress,
  style,
}: ProjectCardProps) {
  const colors = useThemedColors()
  const { id: userId } = useUserStore()
  const { isDeleting } = project
  // A project that is being deleted keeps its controls even if editing ends meanwhile, so its
  // spinner stays in sight and the card can't be opened.
  const hasControls = isEditing || isDeleting
  const isEditable = Boolean(onItemDuplicatePress ?? onItemRemovePress)
  // Looks for the user among all collaborators, not among the active ones that the people chip
  // shows, and matches only an invitation that is still pending.
  const isInvited = project.collaborators.some(person => person.userId === userId && person.status === 'Pending')
  // An empty name gets the placeholder too, which ?? would let through.
  const name = project.name || translate('projectScreen.placeholderName')

  // Opens the project first and records it afterwards. The event tells own projects from shared
  // ones by the project's owner, not by the list in which the card stands.
  const open = () => {
    onItemPress(project)
    Analytics()?.track(
      'project_details',
      project.isOwner(userId)
        ? { screen_name: 'my_project_list', origin: 'owner' }
        : { screen_name: 'project_list_shared_with_me' },
    )
  }
  return (
    <PressableCard
      {...testProp(`project${index}BT`, name)}
      onPress={hasControls ? undefined : open}
      onLongPress={isEditable ? toggleEditing : undefined}
      {...(hasControls && { activeOpacity: 1, scaleTo: 1 })}
      controls={
        hasControls && (
          <HStack gap={Style.spacing.small.x2} style={styles.actions}>
            {onItemDuplicatePress && (
              <NimoIconButton
                {...testProp(`projectDuplicate${index}BT`, translate('button.duplicate'))}
                icon="duplicate"
                size="small"
                colors={colors}
                disabled={isDeleting}
                onPress={() => onItemDuplicatePress(project)}
              />
            )}
            {onItemRemovePress && (
              <NimoIconButton
                {...testProp(`projectDelete${index}BT`, translate('button.delete'))}
                icon="delete"
                size="small"
                color="danger"
                colors={colors}
                isLoading={isDeleting}
                onPress={() => onItemRemovePress(project)}
              />
            )}
          </HStack>
        )
      }
      style={[styles.card, { borderColor: colors.border }, style]}
    >
      <ProjectImage uri={project.thumbnailURL} colors={colors} covered={COVERED} style={StyleSheet.absoluteFill} />
      <HStack hAlignment="left" gap={Style.spacing.small.x4} style={styles.people}>
        {project.private && (
          <View
            {...testProp(`projectPrivate${index}`, translate('projectScreen.private.title'))}
            accessibilityRole="image"
            style={[styles.lock, { backgroundColor: colors.paper }]}
          >
            <Icon name="lock" size={18} color={colors.text} />
          </View>
        )}
        {project.activeCollaborators.length > 0 && (
          <CollaboratorsChip projectOwner={project.owner} collaborators={project.activeCollaborators} size={AVATAR} />
        )}
        {isInvited && (
          <CollabStatus
            text={translate('project.collaboration.pendingProposals.pending')}
            colors={colors}
            chipColor={PENDING_EDITS}
          />
        )}
        {project.editPending && (
          <CollabStatus
            text={translate('project.collaboration.pendingProposals.pendingEdits')}
            colors={colors}
            chipColor={PENDING_EDITS}
          />
        )}
      </HStack>
      <View style={styles.info}>
        <TText category="h2" color={BlackColor} numberOfLines={1} ellipsizeMode="tail" style={styles.name}>
          {name}
        </TText>
        <TText
          category="detail"
          color={GreyColors._900}
          numberOfLines={1}
          style={styles.updated}
        >{`${translate('date.updated')} ${project.displayLastUpdate}`}</TText>
      </View>
    </PressableCard>
  )
})

/** The card of a project that is still loading. */
export function LoadingProjectCard({ style }: { style?: StyleProp<ViewStyle> }) {
  // Uses the same card style as a real project, so that swapping one for the other moves nothing
  // in the grid.
  const { border } = useThemedColors()
  return <Shimmer style={[styles.card, { borderColor: border }, style]} />
}

const INSET = 12
/**
 * Least height of the top row, equal to the lock's side of AVATAR + 1 = 26. The row may wrap and
 * become taller when there are several chips.
 */
const PEOPLE = 26
const INFO = 61
/**
 * The parts of the cover that lie under the top row and the bottom panel: 12 + 26 = 38 above and
 * 61 + 12 = 73 below. Of a height of 189 that leaves 78, less the border, for the drawing that
 * replaces a missing cover. These constants must stand before the styles, which read them as the
 * module loads.
 */
const COVERED = { top: INSET + PEOPLE, bottom: INFO + INSET }
const styles = StyleSheet.create({
  card: {
    height: CARD_HEIGHT,
    borderRadius: Style.borderRadius.x4,
    borderWidth: Style.border.standard,
    overflow: 'hidden',
  },
  people: { position: 'absolute', top: INSET, left: INSET, right: INSET, minHeight: PEOPLE, flexWrap: 'wrap' },
  lock: { width: AVATAR + 1, height: AVATAR + 1, borderRadius: AVATAR, alignItems: 'center', justifyContent: 'center' },
  info: {
    position: 'absolute',
    left: INSET,
    right: INSET,
    bottom: INSET,
    height: INFO,
    gap: 4,
    padding: 8,
    borderRadius: Style.borderRadius.x3,
    backgroundColor: 'rgba(250, 250, 250, 0.70)',
  },
  name: { fontFamily: 'Roboto Serif' },
  updated: { fontWeight: '400' },
  actions: { position: 'absolute', top: INSET / 2, right: INSET / 2 },
})
