/*
 * Turns the planner entries a user is allowed into handlers for buttons, and adds reloading and
 * deleting. Opening the planner leaves a mark, and the next time the page gains focus that mark
 * causes one reload, since the proposal may have changed there. Reloading and deleting each have a
 * flag, and either one makes the page busy.
 */
import { type NavigationProp, useFocusEffect, useNavigation } from '@react-navigation/core'
import { useCallback, useRef, useState } from 'react'

import { translate } from '@/i18n/translate'
import type { ProjectV2 } from '@/models/projects/ProjectModelV2'
import type { RoomIntent } from '@/models/projects/intents'
import { useUserStore } from '@/models/stores'
import type { ProjectPageRoutes } from '@/navigation/projectRoutes'
import { container } from '@/navigation/routes'
import { alert } from '@/platform/alert'
import { trackAction } from '@/services/analytics/Analytics'
import { handleError } from '@/services/api/handleError'
import { DeletedIntentError } from '@/services/api/problem'
import type { PlannerEntry } from '@/services/planner/plannerEntry'
import { useIsConnected } from '@/services/reachability'
import { useLiveRef } from '@/services/useLiveRef'

import { proposalEntries } from './proposalEntries'

/** The user's actions for a proposal: its author can go on with it, the project's owner reviews it. */
export function useProposalActions(project: ProjectV2, proposal: RoomIntent, isOwner: boolean) {
  const navigation = useNavigation<NavigationProp<ProjectPageRoutes>>()
  const isConnected = useIsConnected()
  const user = useUserStore()
  const [isRefreshing, setRefreshing] = useState(false)
  const [isDeleting, setDeleting] = useState(false)
  // A ref, as setting it need not draw anything again.
  const hasOpenedPlanner = useRef(false)

  const { id } = proposal
  // The proposal's id may be a number, hence the conversion. The user's id is compared as it is,
  // so a missing one matches nobody.
  const isAuthor = String(proposal.userID) === user.id
  const { modify, review, view } = proposalEntries(project, proposal, isOwner, isAuthor)

  async function refresh() {
    setRefreshing(true)
    try {
      await project.refreshProposal(id)
    } catch (error) {
      // A proposal deleted meanwhile closes the page once the user confirms the message; other
      // errors leave it open. Both are caught, so the flag below is reset in either case.
      if (error instanceof DeletedIntentError) tellDeleted(navigation.goBack)
      else handleError({ message: error })
    }
    setRefreshing(false)
  }
  // refresh is a new function on each render. The ref keeps the focus callback stable and still
  // reaches the latest one.
  const newestRefresh = useLiveRef(refresh)
  useFocusEffect(
    useCallback(() => {
      // The first focus passes here without loading. The mark is cleared before the reload, so one
      // visit to the planner causes one reload.
      if (!hasOpenedPlanner.current) return
      hasOpenedPlanner.current = false
      void newestRefresh.current()
    }, [newestRefresh]),
  )

  const opening = (label: string, entry: PlannerEntry) => () => {
    // Anything but true counts as offline, even a state not known yet. No mark is left then, as
    // the planner wasn't opened.
    if (isConnected !== true)
      return alert(translate('errors.offline.title'), translate('errors.offline.desc'), [
        { text: translate('common.close') },
      ])
    track(label)
    container.navigate('plannerContext', entry)
    hasOpenedPlanner.current = true
  }

  async function remove() {
    track('delete_suggestion')
    setDeleting(true)
    try {
      await project.removeProposal(id)
      // Reached only after a successful deletion; a failure keeps the page open and enables its
      // buttons again.
      navigation.goBack()
    } catch (error) {
      handleError({ message: error })
    }
    setDeleting(false)
  }

  return {
    isBusy: isRefreshing || isDeleting,
    isDeleting,
    refresh,
    modify: modify && opening('edit_room_modification', modify),
    review: review && opening('review_room_modification', review),
    view: opening('view_room_modification', view),
    remove: isAuthor
      ? () =>
          alert(
            translate('projectScreen.shareAndCollab.collabUpdateDetails.deleteWarningTitle'),
            translate('projectScreen.shareAndCollab.collabUpdateDetails.deleteWarningMsg'),
            [
              { text: translate('common.ok'), onPress: () => void remove() },
              { text: translate('common.cancel'), style: 'cancel' },
            ],
          )
      : undefined,
  }
}

/** Tells the user that the proposal no longer exists, and closes its screen. */
export const tellDeleted = (goBack: () => void): void =>
  alert(
    translate('projectScreen.shareAndCollab.collabUpdateDetails.error.notFoundTitle'),
    translate('projectScreen.shareAndCollab.collabUpdateDetails.error.notFoundMessage'),
    [{ text: translate('common.ok'), onPress: goBack }],
  )

const event = 'application_share_and_collab'
const track = (label: string) => trackAction(event, label)
