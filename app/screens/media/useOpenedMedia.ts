/*
 * Turns the params of a route into a `MediaModel`, starts to fill it and watches it for errors. If
 * `knownOf` gives no project id, the aliases of the user and the project are looked up first;
 * until an id is there, the hook returns null. Unusable params, a failed lookup and an error of
 * the model all end in `refuse`, whose alert leads back to the previous page.
 */
import { useNavigation } from '@react-navigation/core'
import { reaction } from 'mobx'
import { useCallback, useEffect, useMemo, useState } from 'react'

import { translate } from '@/i18n/translate'
import { useFeedStore } from '@/models/feed/FeedStore'
import { MediaModel } from '@/models/feed/MediaModel'
import type { MediaPage } from '@/navigation/mediaRoutes'
import { alert } from '@/platform/alert'
import { laterCalls } from '@/services/api/laterCalls'

import { knownOf, type MediaRoute } from './mediaEntry'

/** The picture of the page; undefined until its project is known. If it can't be found, the page closes. */
export function useOpenedMedia({ name, params = {} }: { name: MediaRoute; params?: MediaPage }): MediaModel | null {
  const { api } = useFeedStore()
  const navigation = useNavigation()
  const known = useMemo(() => knownOf(name, params), [name, params])
  const [projectOfAlias, setProjectOfAlias] = useState('')
  const media = useMemo(() => {
    const projectID = known?.projectID || projectOfAlias
    return known && projectID ? new MediaModel(api, { ...known, projectID }) : null
  }, [api, known, projectOfAlias])

  const refuse = useCallback(
    (reason?: MediaModel['error']) => {
      // A refusal without a reason, as for a failed alias lookup, gets the general texts, not the
      // offline ones.
      const isOffline = reason === 'cannot-connect' || reason === 'timeout'
      alert(
        translate(isOffline ? 'errors.offline.title' : 'mediaDetail.fillMediaError.title'),
        translate(isOffline ? 'errors.offline.desc' : 'mediaDetail.fillMediaError.message'),
        [{ text: translate('common.ok'), onPress: () => navigation.canGoBack() && navigation.goBack() }],
        { cancelable: false },
      )
    },
    [navigation],
  )

  const { userAlias = '', projectAlias = '' } = params
  useEffect(() => {
    if (!known) return refuse()
    // The model can already be made from the params, so no lookup is needed.
    if (known.projectID) return
    laterCalls(api)
      .getRvlProjectFromSlug(userAlias, projectAlias)
      .then(
        ({ projectID }) => setProjectOfAlias(String(projectID)),
        () => refuse(),
      )
  }, [api, known, userAlias, projectAlias, refuse])

  useEffect(() => {
    if (!media) return
    void media.fillMedia()
    // Returning the disposer ends the watch when the model changes or the page goes, so an old
    // model can't raise an alert.
    return reaction(
      () => media.error,
      error => error && refuse(error),
    )
  }, [media, refuse])
  return media
}
