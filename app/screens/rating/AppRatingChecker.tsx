import { useEffect } from 'react'
import { AppState } from 'react-native'

import { container } from '@/navigation/routes'
import { Logger } from '@/services/Logger'

import { heldRatingState, loadRatingState, saveRatingState, shouldStartUsageTimer } from './ratingState'

/** Screens on which the question for a rating may appear, as users aren't working on anything there. */
const CALM_ROUTES = [
  'Inspiration',
  'userProjectsList',
  'catalogContainer',
  'projectDetails',
  'myCollections',
  'myAccount',
]

/** Counts how long the app is used, over all runs, and asks for a rating when it is time. */
export function AppRatingChecker() {
  useEffect(() => {
    const timer = usageTimer()
    timer.start()
    const appState = AppState.addEventListener('change', state => {
      if (state === 'active') timer.start()
      else timer.pause()
    })
    const unsubscribe = container.addListener('state', askIfDue)
    return () => {
      timer.stop()
      appState.remove()
      unsubscribe()
    }
  }, [])
  return null
}

function askIfDue(): void {
  if (heldRatingState()?.timeRemainingInMS !== 0) return
  const name = container.getCurrentRoute()?.name
  if (name === undefined || CALM_ROUTES.includes(name)) container.navigate('appRating')
}

function usageTimer() {
  let timeout: ReturnType<typeof setTimeout> | undefined
  let startedAt: number | undefined
  let isWanted = false
  const stop = () => {
    isWanted = false
    clearTimeout(timeout)
    timeout = startedAt = undefined
  }
  return {
    stop,
    async start() {
      if (isWanted) return
      isWanted = true
      try {
        const { timeRemainingInMS } = await loadRatingState()
        if (!isWanted || timeout !== undefined || !shouldStartUsageTimer()) return
        startedAt = Date.now()
        timeout = setTimeout(() => {
          stop()
          // The app is still in front. After an answer, the next count begins when the user returns to it.
          void spend(Infinity).then(askIfDue)
        }, timeRemainingInMS)
      } catch (error) {
        isWanted = false
        Logger.captureException('Failure during app rating intialization', error)
      }
    },
    pause() {
      const since = startedAt
      stop()
      if (since !== undefined) void spend(Date.now() - since)
    },
  }
}

async function spend(ms: number): Promise<void> {
  const state = await loadRatingState()
  await saveRatingState({ ...state, timeRemainingInMS: Math.max(state.timeRemainingInMS - ms, 0) })
}
