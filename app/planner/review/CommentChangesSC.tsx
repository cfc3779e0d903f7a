/*
 * Shows the picture passed in the route's params above a text field, and saves both as a proposal
 * when the user sends them. The text lives in useComment, and useSending wraps the save and
 * supplies isSending, which locks the field and the buttons meanwhile. The outcome of saveAs then
 * decides whether the screen stays, the planner returns or the planner closes.
 */
import type { NavigationProp } from '@react-navigation/core'
import { StyleSheet } from 'react-native'

import { IImage, testProp, TextInput } from '@/components'
import { translate } from '@/i18n/translate'
import { isTablet } from '@/navigation/orientation'
import { usePlannerServices } from '@/plannerHost/plannerContext'
import type { PlannerRoutes } from '@/plannerHost/plannerRoutes'
import { tell } from '@/services/notices'

import { CommentScreen } from './CommentScreen'
import { useComment } from './useComment'
import { useSending } from './useSending'

const PICTURE = isTablet ? 350 : 150

/** A collaborator's comment on the room that they propose. */
export function CommentChangesSC({
  route: { params },
  navigation,
}: {
  route: { params: PlannerRoutes['commentChangesSC'] }
  navigation: NavigationProp<PlannerRoutes>
}) {
  const { plannerInputs, saveAs, backToPlanner, exit } = usePlannerServices()
  const [description, setDescription] = useComment()
  const [isSending, send] = useSending(async () => {
    const { projectID, projectUUID, levelUUID, roomType } = plannerInputs
    // Without a project there is nothing to save the proposal to, so saveAs isn't called and the
    // screen stays as it is.
    if (projectID === undefined) return
    // The description comes after the spread, so the typed text wins over one in params. It is
    // sent as typed: trim only decides whether the button is enabled, so three spaces can't be
    // sent, while " ok " keeps its spaces.
    const details = { ...params, description }
    // After a failure the user is told, and can send text and picture again.
    const outcome = await saveAs(projectID, projectUUID, levelUUID, roomType, false, details)
    if (outcome === 'failed') return
    // This outcome goes back into the planner, so it must return before the exit below.
    if (outcome === 'replaced') return backToPlanner()
    exit()
    // Any outcome that gets this far closes the planner, but the notice that the comment was sent
    // appears for 'saved' alone.
    if (outcome === 'saved') tell(translate('planner.shareAndCollab.commentChanges.sent'))
  })
  return (
    <CommentScreen
      name="commentChangesScreen"
      title={translate('planner.shareAndCollab.commentChanges.title')}
      goBack={navigation.goBack}
      send={{
        title: translate('planner.shareAndCollab.commentChanges.validateBT'),
        isSending,
        disabled: !description.trim(),
        onPress: send,
      }}
    >
      <IImage source={{ uri: params.thumbnail }} size={PICTURE} resizeMode="contain" style={styles.picture} />
      <TextInput
        {...testProp('descriptionInput', translate('planner.shareAndCollab.commentChanges.descriptionInputLabel'))}
        title={translate('planner.shareAndCollab.commentChanges.descriptionInputLabel')}
        placeholder={translate('planner.shareAndCollab.commentChanges.descriptionInputPlaceholder')}
        value={description}
        onChangeText={setDescription}
        multiline
        numberOfLines={5}
        autoCapitalize="sentences"
        autoFocus
        editable={!isSending}
      />
    </CommentScreen>
  )
}

const styles = StyleSheet.create({ picture: { alignSelf: 'center' } })
