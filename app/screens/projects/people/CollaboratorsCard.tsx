/*
 * Draws the way into a project's people, in one of two forms. Without collaborators it is an
 * invitation for the owner and nothing for anyone else. With at least one it is a card with their
 * circles and their number. Both forms call the same `onCollabParams`.
 */
import { observer } from 'mobx-react-lite'
import { StyleSheet } from 'react-native'

import { Icon, NimoForwardButton, PPressable, type PPressableProps, testProp, TText, VStack } from '@/components'
import { translate } from '@/i18n/translate'
import type { ProjectCollaborator, ProjectOwner } from '@/models/projects/people'
import { Style, type ThemeColors } from '@/theme'

import { CollaboratorsChip } from './CollaboratorsChip'

/**
 * Leaves out the props that the card decides itself. The rest are spread first in both forms, so
 * the card's own test id and press handler win over them.
 */
interface CollaboratorsCardProps extends Omit<PPressableProps, 'children' | 'onPress' | 'disabled'> {
  isMine: boolean
  projectOwner: ProjectOwner
  collaborators: readonly ProjectCollaborator[]
  /**
   * Without it the card still shows the people, but has no press handler and no arrow.
   */
  onCollabParams?: () => void
  colors: ThemeColors
}

/** Opens the people of a project. If there are none, the owner is offered to invite some. */
export const CollaboratorsCard = observer(function CollaboratorsCard({
  isMine,
  projectOwner,
  collaborators,
  onCollabParams,
  colors,
  style,
  ...row
}: CollaboratorsCardProps) {
  // `collaborators` doesn't include the owner, so an empty list means that the owner is alone.
  if (!collaborators.length) {
    const invite = translate('project.collaboration.invite')
    return isMine ? (
      <NimoForwardButton
        {...row}
        {...testProp('collaborateBT', invite)}
        icon="collaborate"
        title={invite}
        onPress={onCollabParams}
        colors={colors}
        style={style}
      />
    ) : null
  }
  // The number on the card adds the owner: 3 collaborators are shown as 4.
  return (
    <PPressable
      {...row}
      {...testProp('collaborateBT')}
      onPress={onCollabParams}
      style={[styles.card, { borderColor: colors.border, backgroundColor: colors.backgroundSelector }, style]}
    >
      <CollaboratorsChip projectOwner={projectOwner} collaborators={collaborators} />
      <VStack flex hAlignment="left" gap={Style.spacing.small.x2}>
        <TText category="h3" color={colors.text} numberOfLines={1} style={styles.title}>
          {translate('project.collaboration.title')}
        </TText>
        <TText
          category="desc"
          color={colors.text}
        >{`${collaborators.length + 1} ${translate('project.collaboration.users')}`}</TText>
      </VStack>
      {onCollabParams && <Icon name="chevronRight" size={16} color={colors.text} />}
    </PPressable>
  )
})

const styles = StyleSheet.create({
  card: {
    height: 76,
    flexDirection: 'row',
    alignItems: 'center',
    gap: Style.spacing.small.x6,
    paddingHorizontal: Style.spacing.medium.x8,
    borderWidth: Style.border.standard,
    borderRadius: Style.borderRadius.x3,
  },
  title: { fontWeight: '700' },
})
