/*
 * Shows the owner an invitation to the project in a popin. The project is looked up first, the
 * link is then made and registered for it, and a spinner stands in for the QR code until the link
 * is there. A press on the code switches between its two sizes, and the large one hides the
 * options for sharing. Starting a conversation needs only the project, not the link.
 */
import { type NavigationProp, type RouteProp, useNavigation } from '@react-navigation/core'
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { NimoButton, PopinContainer, PPressable, testProp, TText } from '@/components'
import { QRCode } from '@/components/pictures/QRCode'
import { Spinner } from '@/components/pictures/Spinner'
import { translate } from '@/i18n/translate'
import type { ProjectV2 } from '@/models/projects/ProjectModelV2'
import type { ProjectPageRoutes } from '@/navigation/projectRoutes'
import { Analytics } from '@/services/analytics/Analytics'
import { useIsConnected } from '@/services/reachability'
import { shareProject } from '@/services/share'
import { Style, useThemedColors } from '@/theme'

import { useConversationCreation } from '../proposals/useConversationCreation'
import { useOwnedProject } from '../useOwnedProject'
import { useInvitationLink } from './useInvitationLink'

const screen_name = 'invited_user_qr_code'

/** Invites others to work on a project, by a QR code for people nearby, or by a link. */
export const ProjectCollabInvitationScreen = observer(function ProjectCollabInvitationScreen({
  route: { params },
}: {
  route: RouteProp<ProjectPageRoutes, 'projectCollabInvitation'>
}) {
  const { goBack, navigate } = useNavigation<NavigationProp<ProjectPageRoutes>>()
  const colors = useThemedColors()
  // Null while it loads or if the user isn't the owner. No link is made as long as it is null.
  const project = useOwnedProject(params.projectID)
  // `goBack` is what a press on the error message does if the invitation couldn't be registered.
  const link = useInvitationLink(project, goBack)
  const [isEnlarged, setEnlarged] = useState(false)
  const manage = translate('projectScreen.shareAndCollab.shareProjectModal.collabSettings')

  // Only the code gets `?fromQRCode`; sharing uses the plain link, so the two can be told apart.
  // The suffix is simply appended, so the link must not have a query already.
  return (
    <PopinContainer onClose={goBack} style={styles.card}>
      <View style={styles.content}>
        <TText category="h2" textAlign="center" color={colors.primaryMain} style={styles.title}>
          {translate('tavio.inviteToCollab')}
        </TText>
        <TText category="desc" textAlign="center" color={colors.text}>
          {translate('projectScreen.shareAndCollab.shareProjectModal.description')}
        </TText>
        {project && <ConversationButton project={project} />}
        {link ? (
          <PPressable
            {...testProp('toggleQRCodeBT', translate('projectScreen.shareAndCollab.shareProjectModal.shareByQRCode'))}
            aria-expanded={isEnlarged}
            onPress={() => setEnlarged(!isEnlarged)}
          >
            <QRCode text={`${link}?fromQRCode`} {...(isEnlarged ? large : small)} />
          </PPressable>
        ) : (
          <Spinner color={colors.text} style={styles.waiting} />
        )}
        {!isEnlarged && project && link && <ShareOptions project={project} link={link} />}
        {params.showManageCollabBT && (
          <NimoButton
            {...testProp('openCollabSettingsBT', manage)}
            title={manage}
            variant="text"
            colors={colors}
            onPress={() => {
              // The popin is closed before the settings open, so going back from them doesn't lead
              // to the invitation again.
              goBack()
              navigate('projectParametersCollab', { projectID: params.projectID })
            }}
            style={styles.wide}
          />
        )}
      </View>
    </PopinContainer>
  )
})

/**
 * An observer of its own, so the button changes its title and is disabled as soon as the project
 * has a conversation.
 */
const ConversationButton = observer(function ConversationButton({ project }: { project: ProjectV2 }) {
  const colors = useThemedColors()
  const isConnected = useIsConnected()
  const { isCreating, create } = useConversationCreation(project, screen_name)
  // Only null means that there is none.
  const hasConversation = project.conversationID !== null
  const title = translate(hasConversation ? 'tavio.availableConversation' : 'tavio.createConversation')
  // `isConnected` must be exactly true: as long as the connection is unknown, the button stays
  // disabled as it does offline.
  return (
    <NimoButton
      {...testProp('createConversationBT', title)}
      title={title}
      variant="text"
      disabled={hasConversation || isConnected !== true}
      isLoading={isCreating}
      colors={colors}
      onPress={() => void create()}
    />
  )
})

/**
 * Rendered only once there are both a project and a link, so neither needs a check here. Its first
 * text belongs to the QR code above it, the button to the link.
 */
function ShareOptions({ project, link }: { project: ProjectV2; link: string }) {
  const colors = useThemedColors()
  const share = translate('projectScreen.shareAndCollab.shareProjectModal.shareByLink')
  return (
    <View style={styles.options}>
      <TText category="h3" textAlign="center" color={colors.text}>
        {translate('projectScreen.shareAndCollab.shareProjectModal.shareByQRCode')}
      </TText>
      <TText category="normal" textAlign="center" color={colors.text}>
        {translate('welcomeScreen.or')}
      </TText>
      <TText category="desc" textAlign="center" fontStyle="italic" color={colors.text} style={styles.warning}>
        {translate('projectScreen.shareAndCollab.shareProjectModal.shareProjectWarning')}
      </TText>
      <NimoButton
        {...testProp('shareBT', share)}
        title={share}
        headIcon="share"
        colors={colors}
        onPress={() => {
          // Sharing isn't awaited: the event counts the press, whether or not anything is shared
          // in the end.
          void shareProject(project, link, true)
          Analytics()?.track('share_and_collab', { screen_name })
        }}
      />
    </View>
  )
}

/**
 * `waiting` takes its height from here, so the spinner fills the same 100 as the small code and
 * the content below doesn't move when the code appears. It must therefore be defined before the
 * styles.
 */
const small = { size: 100, logoSize: 30 }
const large = { size: 250, logoSize: 60 }
const styles = StyleSheet.create({
  // The card keeps its width when the code grows.
  card: { width: '100%' },
  content: { alignItems: 'center', paddingVertical: 16, gap: Style.spacing.small.x4 },
  // Keeps clear of the close button.
  title: { paddingHorizontal: 40 },
  waiting: { height: small.size },
  options: { alignItems: 'center', gap: 10 },
  warning: { marginTop: 2, fontSize: 10, lineHeight: 12 },
  wide: { alignSelf: 'stretch' },
})
