import { useFocusEffect } from '@react-navigation/core'
import { useCallback } from 'react'

import { isAppActive, onAttention } from '@/platform/attention'
import { push } from '@/platform/push'

import { isComing } from './ProjectMedia'
import type { ProjectV2 } from './ProjectModelV2'

const LOOK_AGAIN_MS = 5000

/**
 * Loads the pictures and films of a project again when an ordered one is ready, for the screen in front that shows them.
 * Only who has ordered it gets a message, so the screen also asks as long as one is being made.
 */
export function useComingMedias(project: ProjectV2 | null) {
  useFocusEffect(
    useCallback(() => {
      if (!project) return
      const fetch = () => void project.fetchMedias().catch(() => {})
      const look = () => {
        if (project.medias.some(isComing)) fetch()
      }
      const timer = setInterval(() => isAppActive() && look(), LOOK_AGAIN_MS)
      const ends = [
        push.onMessage(({ data }) => {
          if (data?.type === 'renderReadyNotification' && data.projectId === String(project.projectID)) fetch()
        }),
        // While another app is in front, push messages only go to the system, so the project is checked on return.
        onAttention(attention => attention === 'active' && look()),
      ]
      return () => {
        clearInterval(timer)
        ends.forEach(end => end())
      }
    }, [project]),
  )
}
