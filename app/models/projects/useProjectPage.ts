import { useIsFocused } from '@react-navigation/core'
import { useEffect, useRef } from 'react'

import { useObserved } from '../useObserved'
import type { ProjectV2 } from './ProjectModelV2'
import { useProjectsStoreV2 } from './ProjectsStoreV2'

/** The project that a page shows, fetched if it isn't loaded, and whether the user owns it or works on it. */
export function useProjectPage(
  key: string | number | undefined,
  ownerSlug: string | undefined,
  nameSlug: string | undefined,
  onError: (error: unknown) => void,
): [ProjectV2 | null, boolean, boolean] {
  const store = useProjectsStoreV2()
  // Two pages of other people's projects would push each other out: only the one in front asks.
  const isFocused = useIsFocused()
  const project = useObserved(() => store.projectPage(key, ownerSlug, nameSlug), key, ownerSlug, nameSlug)
  const userId = useObserved(() => store.user.id)
  const isOwner = useObserved(
    () => Boolean(userId && store.projectPage(key, ownerSlug, nameSlug)?.isOwner(userId)),
    userId,
    key,
    ownerSlug,
    nameSlug,
  )
  const isCollaborator = useObserved(
    () => Boolean(userId && store.projectPage(key, ownerSlug, nameSlug)?.isCollaborator(userId)),
    userId,
    key,
    ownerSlug,
    nameSlug,
  )
  // After a sign-in or sign-out, an answer for the former user is dropped and the project is asked for anew.
  const session = useObserved(() => store.session)
  const hasFetched = useRef(false)

  useEffect(() => {
    if (project || !isFocused) return
    hasFetched.current = true
    store.fetchProjectPage(key, ownerSlug, nameSlug).catch(onError)
    // eslint-disable-next-line react-hooks/exhaustive-deps -- a new handler is no reason to ask again
  }, [project, isFocused, session, store, key, ownerSlug, nameSlug])
  useEffect(
    () => () => {
      if (hasFetched.current) store.resetProjectPage(key, ownerSlug, nameSlug)
      hasFetched.current = false
    },
    [store, key, ownerSlug, nameSlug],
  )
  return [project, isOwner, isCollaborator]
}
