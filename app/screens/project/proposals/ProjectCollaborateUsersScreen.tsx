/*
 * Lists the owner and the active collaborators of a project, with a panel below that depends on
 * the user's role. The role and the project both come from `useOpenedProject`, and the actions for
 * inviting, removing and leaving come from `useUsersActions`. The owner gets the invitation panel,
 * a collaborator gets the button to leave, and the role `other` gets neither.
 */
import type { NavigationProp, RouteProp } from '@react-navigation/core'
import { observer } from 'mobx-react-lite'
import { ScrollView, StyleSheet, View } from 'react-native'

import { NavigationBar, NimoButton, ScreenContainer, testProp, TText } from '@/components'
import { translate } from '@/i18n/translate'
import { isTablet } from '@/navigation/orientation'
import type { ProjectPageRoutes } from '@/navigation/projectRoutes'
import { useOpenedProject } from '@/screens/project/useOpenedProject'
import { Shimmer } from '@/screens/projects/Shimmer'
import { CollaboratorCard, ProjectOwnerCard } from '@/screens/projects/people/PersonCards'
import { GlobalStyles, Style, TABLET_MAX_WIDTH, useThemedColors } from '@/theme'

import { useUsersActions } from './useUsersActions'

/** The people who work on a project. Its owner can invite and remove them; all others can leave. */
export const ProjectCollaborateUsersScreen = observer(function ProjectCollaborateUsersScreen({
  route: { params },
  navigation,
}: {
  route: RouteProp<ProjectPageRoutes, 'projectParametersCollabUsers'>
  navigation: NavigationProp<ProjectPageRoutes>
}) {
  const colors = useThemedColors()
  const { project, role } = useOpenedProject(params.projectID)
  // Called before the check for a missing project, since hooks must run in the same order on each
  // render. The actions hook therefore has to accept an undefined project.
  const { invite, remove, leave } = useUsersActions(project)
  if (!project) return <Shimmer />
  // `activeCollaborators` doesn't hold the owner, who has a card of their own. This is why the
  // title adds one: 2 collaborators give "(3)".
  const { owner, activeCollaborators } = project
  // The collaborators are shown in reverse order. `toReversed` returns a new array, whereas
  // `reverse` would reorder the project's own list during rendering. Cards get the `remove` action
  // only if the user is the owner; for others it is undefined. Both lower panels sit outside the
  // scroll view and so stay in place while the list moves.
  return (
    <ScreenContainer
      name="projectCollabUsersScreen"
      navBar={
        <NavigationBar
          title={`${translate('project.collaboration.invitedUsers.title')} (${activeCollaborators.length + 1})`}
          goBack={navigation.goBack}
        />
      }
      edges={['left', 'right', 'bottom']}
      style={{ backgroundColor: colors.backgroundSelector }}
    >
      <ScrollView
        showsVerticalScrollIndicator={false}
        style={[GlobalStyles.flex, { backgroundColor: colors.backgroundPaperPanel }]}
        contentContainerStyle={[styles.people, !isTablet && styles.aside]}
      >
        <ProjectOwnerCard owner={owner} style={styles.owner} />
        {activeCollaborators.toReversed().map(collaborator => (
          <CollaboratorCard
            key={collaborator.userId}
            collaborator={collaborator}
            onRemoveCollaboratorPress={role === 'owner' ? remove : undefined}
          />
        ))}
      </ScrollView>
      {role === 'owner' && (
        <View style={[styles.bottom, styles.invitation]}>
          <TText category="desc" textAlign="center" color={colors.text}>
            {translate('project.collaboration.invited.shareMessage')}
          </TText>
          <NimoButton
            {...testProp('inviteToCollab', translate('project.collaboration.invite'))}
            title={translate('project.collaboration.invite')}
            colors={colors}
            onPress={invite}
            style={styles.button}
          />
          <TText category="detail" textAlign="center" color={colors.description}>
            {translate('project.collaboration.invited.invitationValidity')}
          </TText>
        </View>
      )}
      {role === 'collaborator' && (
        <View style={styles.bottom}>
          <NimoButton
            {...testProp('removeMeBT', translate('project.collaboration.invited.leave'))}
            title={translate('project.collaboration.invited.leave')}
            variant="outlined"
            color="danger"
            colors={colors}
            onPress={leave}
            style={styles.button}
          />
          <TText category="detail" textAlign="center" color={colors.description}>
            {translate('project.collaboration.invited.comeBack')}
          </TText>
        </View>
      )}
    </ScreenContainer>
  )
})

/**
 * The spacing steps used by the styles below.
 */
const { small, medium } = Style.spacing
/**
 * The list and the buttons fill the width up to `TABLET_MAX_WIDTH`, so they don't stretch across a
 * tablet. `aside` adds side padding to the list, except on tablets. `invitation` is applied after
 * `bottom` and replaces its vertical padding with 24; the order of the two in the style array
 * matters.
 */
const styles = StyleSheet.create({
  people: { width: '100%', maxWidth: TABLET_MAX_WIDTH, alignSelf: 'center', gap: small.x4, paddingBottom: 20 },
  aside: { paddingHorizontal: 20 },
  owner: { marginTop: 20 },
  bottom: { alignItems: 'center', gap: small.x4, paddingHorizontal: 20, paddingVertical: medium.x8 },
  invitation: { paddingVertical: 24 },
  button: { width: '100%', maxWidth: TABLET_MAX_WIDTH },
})
