import { useState } from 'react'

import { useKeyfoldLogin } from '@/account/useKeyfoldLogin'
import type { ProjectV2 } from '@/models/projects/ProjectModelV2'
import { Analytics } from '@/services/analytics/Analytics'

/** Opens the conversation of those who work on a project. If that fails, the button can be pressed again. */
export function useConversationCreation(project: ProjectV2, screen_name: string) {
  const { isConnectingToKeyfold, doKeyfoldConnexionIfNeeded } = useKeyfoldLogin()
  const [isCreating, setCreating] = useState(false)

  const start = () => project.startCollaboration(true)
  async function connectFirst(error: unknown) {
    // Conversations are part of the community, so the user needs its session first.
    if (!(error instanceof Error) || error.message !== 'MISSING_KEYFOLD_LOGIN') throw error
    await doKeyfoldConnexionIfNeeded()
    await start()
  }
  return {
    isCreating: isCreating || isConnectingToKeyfold,
    async create() {
      Analytics()?.track('create_conversation', { screen_name })
      setCreating(true)
      await start()
        .catch(connectFirst)
        .catch(() => {})
      setCreating(false)
    },
  }
}
