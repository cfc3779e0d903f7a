/*
 * Draws the cards for the people of a project. The owner's card and a collaborator's card both
 * leave the layout to `PersonRow`, which shows the avatar or the initials, the name, any children
 * below it and an action at the end. The owner's card fills the children with a chip, the
 * collaborator's card fills the action with a remove button. The remaining view props are passed
 * through to the row.
 */
import { observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'
import { StyleSheet, View, type ViewProps } from 'react-native'

import { AssetImage, Chip, HStack, NetworkImage, PPressable, testProp, TText, VStack } from '@/components'
import { translate } from '@/i18n/translate'
import type { ProjectCollaborator, ProjectOwner } from '@/models/projects/people'
import { useUserStore } from '@/models/stores'
import { BlackColor, GlobalStyles, GreyColors, MainColor, Style, useThemedColors } from '@/theme'

/** The card of the owner, in the list of people who work on a project. */
export const ProjectOwnerCard = observer(function ProjectOwnerCard({
  owner,
  ...row
}: ViewProps & { owner: ProjectOwner }) {
  return (
    <PersonRow {...row} person={owner} name={owner.name}>
      <Chip
        text={translate('project.collaboration.invited.owner')}
        color={BlackColor}
        backgroundColor={GreyColors._100}
        style={styles.chip}
        textStyle={styles.chipText}
      />
    </PersonRow>
  )
})

/**
 * The card only reports the press: the removal itself is up to whoever passes the handler.
 */
interface CollaboratorCardProps extends ViewProps {
  collaborator: ProjectCollaborator
  /** Only given to the owner. */
  onRemoveCollaboratorPress?: (collaborator: ProjectCollaborator) => void
}

export const CollaboratorCard = observer(function CollaboratorCard({
  collaborator,
  onRemoveCollaboratorPress,
  style,
  ...row
}: CollaboratorCardProps) {
  // The id of the user of this app, compared below to mark their own card.
  const { id } = useUserStore()
  const { text } = useThemedColors()
  const { name, userId, status } = collaborator
  // No button without a handler, nor for someone who has been removed or has refused, as there is
  // nothing left to remove. With any other status the button stays.
  const canRemove = onRemoveCollaboratorPress && status !== 'Removed' && status !== 'Refused'
  // The user's own card gets a translated word in brackets after the name, and a null name counts
  // as empty there. The caller's style comes last, so it wins over the fading of a removed person.
  return (
    <PersonRow
      {...row}
      person={collaborator}
      name={userId === id ? `${name ?? ''} (${translate('project.collaboration.invited.myself')})` : name}
      style={[status === 'Removed' && styles.removed, style]}
      action={
        canRemove && (
          <PPressable
            {...testProp('removeCollaboratorBT', translate('button.remove'))}
            hitSlop={15}
            onPress={() => onRemoveCollaboratorPress(collaborator)}
            style={styles.remove}
          >
            <AssetImage asset="Close" size={20} tintColor={text} />
          </PPressable>
        )
      }
    />
  )
})

interface PersonRowProps extends ViewProps {
  person: ProjectOwner | ProjectCollaborator
  /**
   * Passed apart from `person`, because a card may add to it. Null leaves the line empty.
   */
  name: string | null
  action?: ReactNode
}

/**
 * `style` and `children` are taken out of the rest: the style has to be merged after the row's
 * own, and the children belong below the name, not in the row itself.
 */
function PersonRow({ person: { avatarFullURL, initials }, name, action, style, children, ...row }: PersonRowProps) {
  const colors = useThemedColors()
  // Initials are put in capitals by the style, so the data may hold them in either case.
  return (
    <HStack
      {...row}
      hAlignment="left"
      gap={Style.spacing.small.x6}
      style={[styles.row, GlobalStyles.shadow, { backgroundColor: colors.backgroundSelector }, style]}
    >
      {avatarFullURL ? (
        <NetworkImage uri={avatarFullURL} style={styles.avatar} />
      ) : (
        <View style={[styles.avatar, styles.plate]}>
          <TText color={MainColor} textTransform="uppercase" style={styles.initials}>
            {initials}
          </TText>
        </View>
      )}
      <VStack flex hAlignment="left" gap={Style.spacing.small.x2}>
        <TText category="h3" color={colors.text} numberOfLines={1} ellipsizeMode="tail">
          {name}
        </TText>
        {children}
      </VStack>
      {action}
    </HStack>
  )
}

/**
 * Also the side of the remove button. With a `hitSlop` of 15 on each side its 40 grow to as much
 * as 70 for a finger, while the icon stays at 20.
 */
const AVATAR = 40
const styles = StyleSheet.create({
  row: { padding: Style.spacing.small.x6, borderRadius: Style.borderRadius.x3 },
  removed: { opacity: 0.7 },
  avatar: { width: AVATAR, height: AVATAR, borderRadius: AVATAR / 2, overflow: 'hidden' },
  plate: { alignItems: 'center', justifyContent: 'center', backgroundColor: 'rgba(21, 145, 221, 0.2)' },
  initials: { fontFamily: 'Roboto Serif', fontWeight: '700' },
  chip: { height: 20 },
  chipText: { fontSize: 11 },
  remove: { width: AVATAR, height: AVATAR, alignItems: 'center', justifyContent: 'center' },
})
