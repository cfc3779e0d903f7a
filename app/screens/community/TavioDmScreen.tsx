import { type RouteProp, useNavigation } from '@react-navigation/core'
import { useState } from 'react'

import { useKeyfoldService } from '@/account/useKeyfoldService'
import { useUserStore } from '@/models/stores'
import type { Conversation } from '@/navigation/routes'
import { laterCalls } from '@/services/api/laterCalls'

import { TavioScreen } from './TavioScreen'

/** A conversation, such as that of those who work on a project. */
export function TavioDmScreen({ route: { params } }: { route: RouteProp<{ tavioDMInner: Conversation }> }) {
  const { dm_uri, sharedProjectId } = params
  const navigation = useNavigation()
  const keyfold = useKeyfoldService()
  const { api } = useUserStore().environment
  const [isIn, setIn] = useState(!sharedProjectId)

  /** A new collaborator has to be added to the conversation first. */
  async function join() {
    if (!sharedProjectId) return
    // If that fails, the community's page says why the conversation is closed to the user.
    await laterCalls(api)
      .addMeToProjectConversationV2(sharedProjectId)
      .catch(() => {})
    setIn(true)
  }
  if (!dm_uri) return null
  return (
    <TavioScreen
      uri={keyfold.getDMTavioUri(String(dm_uri))}
      canLoad={isIn}
      goBack={navigation.goBack}
      onKeyfoldLogin={() => void join()}
    />
  )
}
