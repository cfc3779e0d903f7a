/*
 * Shows the collaboration of the project whose id came with the route. Until useOpenedProject has
 * that project a placeholder stands in, the role 'other' gets a notice, and any other role gets
 * the scrolling page. That page reloads the project whenever it gains focus and when the user
 * pulls it down, and the counts of collaborators and proposals decide which blocks appear. Other
 * pages are opened with ids alone, not with the project itself.
 */
import { type NavigationProp, type RouteProp, useFocusEffect } from '@react-navigation/core'
import { observer } from 'mobx-react-lite'
import { useCallback } from 'react'
import { ScrollView, StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import { NavigationBar, NimoButton, ScreenContainer, testProp, TText, useRefresher } from '@/components'
import { translate } from '@/i18n/translate'
import type { ProjectV2 } from '@/models/projects/ProjectModelV2'
import type { ProjectPageRoutes } from '@/navigation/projectRoutes'
import { useOpenedProject } from '@/screens/project/useOpenedProject'
import { Shimmer } from '@/screens/projects/Shimmer'
import { Analytics } from '@/services/analytics/Analytics'
import { GlobalStyles, Style, TABLET_MAX_WIDTH, useThemedColors } from '@/theme'

import { CollaborationPeople } from './CollaborationPeople'
import { CollaborationSteps } from './CollaborationSteps'
import { ProposalTabs } from './ProposalTabs'

type Navigation = NavigationProp<ProjectPageRoutes>

/** The collaboration on a project: its people and their proposals. */
export const ProjectParametersCollabScreen = observer(function ProjectParametersCollabScreen({
  route: { params },
  navigation,
}: {
  route: RouteProp<ProjectPageRoutes, 'projectParametersCollab'>
  navigation: Navigation
}) {
  const { backgroundPaperPanel } = useThemedColors()
  // The role counts only once there is a project, as the missing project is tested first below. Of
  // the roles, 'other' ends at the notice and 'owner' becomes isMine.
  const { project, role } = useOpenedProject(params.projectID)
  return (
    <ScreenContainer
      name="projectCollabScreen"
      navBar={<NavigationBar title={translate('project.collaboration.title')} goBack={navigation.goBack} transparent />}
      hasBottomNavBar={false}
      edges={['left', 'right']}
      style={{ backgroundColor: backgroundPaperPanel }}
    >
      {!project ? (
        <Shimmer />
      ) : role === 'other' ? (
        <TText category="normal" textAlign="center" style={styles.content}>
          {translate('project.collaboration.removed')}
        </TText>
      ) : (
        <Hub project={project} isMine={role === 'owner'} navigation={navigation} />
      )}
    </ScreenContainer>
  )
})

interface HubProps {
  project: ProjectV2
  /**
   * Decides whether somebody without active collaborators is offered the invitation button.
   */
  isMine: boolean
  navigation: Navigation
}

const Hub = observer(function Hub({ project, isMine, navigation }: HubProps) {
  // The container's edges leave out the bottom, so the inset is added to the content by hand: an
  // inset of 34 gives a padding of 58 there, in place of the 20 from the style.
  const { bottom } = useSafeAreaInsets()
  // refresh is called apart from the project, so it must not need to be called as its method. The
  // focus effect depends on its identity, too: a new function on every render would load the
  // project again on every render.
  const { id: projectID, collaborators, activeCollaborators, refresh } = project
  const { refreshControl } = useRefresher(refresh)
  // Loaded again when the user returns, as proposals may have been decided meanwhile.
  useFocusEffect(useCallback(() => void refresh().catch(() => {}), [refresh]))

  function invite() {
    Analytics()?.track('share_and_collab', { screen_name: 'collaborate_project_page' })
    navigation.navigate('projectCollabInvitation', { projectID })
  }
  // Looks at the active collaborators alone, while the steps below look at the whole list. With
  // one collaborator who isn't active the steps are gone, yet the owner still sees the invitation.
  // Existing proposals keep their tabs even then.
  const isAlone = activeCollaborators.length === 0
  return (
    <ScrollView
      refreshControl={refreshControl}
      showsVerticalScrollIndicator={false}
      style={GlobalStyles.flex}
      contentContainerStyle={[styles.content, { paddingBottom: bottom + 24 }]}
    >
      {collaborators.length === 0 && <CollaborationSteps />}
      {isAlone ? (
        isMine && <Invitation invite={invite} />
      ) : (
        <CollaborationPeople
          project={project}
          isMine={isMine}
          openUsers={() => navigation.navigate('projectParametersCollabUsers', { projectID })}
        />
      )}
      {(!isAlone || project.proposals().length > 0) && (
        <ProposalTabs
          project={project}
          open={intentUUID => navigation.navigate('projectCollabDetails', { projectID, intentUUID })}
        />
      )}
    </ScrollView>
  )
})

function Invitation({ invite }: { invite: () => void }) {
  const colors = useThemedColors()
  return (
    <View style={styles.invitation}>
      <NimoButton
        {...testProp('inviteCollabBT', translate('project.collaboration.invite'))}
        title={translate('project.collaboration.invite')}
        colors={colors}
        onPress={invite}
      />
      <TText category="detail" textAlign="center" color={colors.grey700} style={styles.validity}>
        {translate('project.collaboration.linksValidity')}
      </TText>
    </View>
  )
}

const styles = StyleSheet.create({
  content: { width: '100%', maxWidth: TABLET_MAX_WIDTH, alignSelf: 'center', gap: 32, padding: 20 },
  invitation: { gap: Style.spacing.small.x4, paddingTop: Style.spacing.small.x6 },
  validity: { marginHorizontal: 40 },
})
