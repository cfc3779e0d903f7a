/*
 * Shows a sheet with up to two ways to share a project, below a note if the project is private.
 * The post comes from usePublishing, which returns nothing to press until there is a project; the
 * link is sent by shareProject. The user's role changes the wording of the note and of the link
 * button, and usePublishing takes it into account, too.
 */
import { type RouteProp, useNavigation } from '@react-navigation/core'
import { observer } from 'mobx-react-lite'
import { StyleSheet, View } from 'react-native'

import { Icon, NimoBottomSheet, NimoButton, Row, testProp, TText } from '@/components'
import { translate } from '@/i18n/translate'
import type { ProjectPageRoutes } from '@/navigation/projectRoutes'
import { useOnReturn } from '@/navigation/useOnReturn'
import { shareProject } from '@/services/share'
import { GlobalStyles, Style, useThemedColors } from '@/theme'

import { useOpenedProject } from '../useOpenedProject'
import { usePublishing } from './usePublishing'

/** Shares a project: in the community, or by a link. */
export const ShareProjectBottomSheet = observer(function ShareProjectBottomSheet({
  route: { params },
}: {
  route: RouteProp<ProjectPageRoutes, 'projectShareOptions'>
}) {
  const { goBack } = useNavigation()
  const colors = useThemedColors()
  const { project, role } = useOpenedProject(params.projectID)
  // Undefined without a project, in which case the button for the post is left out. The level is
  // passed on so that the post leads to it.
  const publish = usePublishing(project, role, params.levelIndex)
  // Back from a screen that the menu has opened, it closes, too.
  useOnReturn(goBack)

  // The sheet closes first, and does so even if there is no project to share. Sharing then goes on
  // without being awaited.
  const sendLink = () => {
    goBack()
    if (project) void shareProject(project)
  }
  // Names the link button; whoever isn't the owner gets the title for a project of someone else.
  const share = translate(
    role === 'owner'
      ? 'projectScreen.shareAndCollab.shareProjectModal.title'
      : 'projectScreen.shareAndCollab.shareProjectModal.titleNotMyProject',
  )
  const button = (id: string, title: string) => ({ ...testProp(id, title), title, variant: 'text' as const, colors })
  // The note on privacy appears only once the project is there and is private. It tells the owner
  // about sharing a protected project, and others that it is closed.
  return (
    <NimoBottomSheet variant="sheet" colors={colors} close={goBack}>
      <View style={styles.options}>
        {project?.private && (
          <Row gap={Style.spacing.small.x4} style={styles.protection}>
            <Icon name="lock" size={20} color={colors.text} />
            <TText category="desc" color={colors.text} style={GlobalStyles.flex}>
              {translate(
                role === 'owner' ? 'project.parameters.privateDetails.protect.sharing' : 'projectScreen.private.closed',
              )}
            </TText>
          </Row>
        )}
        {publish && (
          <NimoButton {...button('tavioShareBT', translate('tavio.share'))} headIcon="tavio" onPress={publish} />
        )}
        <NimoButton {...button('inviteCollabBT', share)} headIcon="share" onPress={sendLink} />
      </View>
    </NimoBottomSheet>
  )
})

/**
 * The note has its own horizontal padding, as the row spans the sheet while the buttons are sized
 * by their contents.
 */
const styles = StyleSheet.create({
  options: { alignItems: 'flex-start', gap: Style.spacing.small.x4 },
  protection: { alignItems: 'center', paddingTop: Style.spacing.small.x4, paddingHorizontal: Style.spacing.medium.x8 },
})
