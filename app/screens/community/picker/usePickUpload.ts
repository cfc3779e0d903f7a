/*
 * Uploads the picks one by one when the screen mounts, then gives the community page the whole
 * list in one message and closes the picker. The page hears nothing of single uploads: if one
 * fails or the screen is left, no list is sent. `shouldCancelPicker` is shared with
 * `TavioMediasPicker`, which sends the cancel message if it is still true at the end.
 */
import { useNavigation } from '@react-navigation/core'
import { useEffect, useState } from 'react'

import { useKeyfoldService } from '@/account/useKeyfoldService'
import { MediaType, type ProjectMedia } from '@/models/projects/ProjectMedia'
import type { ProjectV2 } from '@/models/projects/ProjectModelV2'
import { Logger } from '@/services/Logger'
import { handleError } from '@/services/api/handleError'
import { webPages } from '@/services/webPages'

import { useTavioServices } from '../TavioScreensWrapper'
import type { PickerRoutes } from './pickerRoutes'
import { postScript } from '../page/pageScripts'
import { type Shareable, type UploadedMedia, useMediaUpload } from '../useMediaUpload'

/** Uploads what was picked and hands the list to the page. */
export function usePickUpload(
  project: ProjectV2,
  { shareProject, mediasIDs = [], dm_uri }: PickerRoutes['mediasUpload'],
  setProgression: (share: number) => void,
) {
  const navigation = useNavigation()
  const keyfold = useKeyfoldService()
  const upload = useMediaUpload()
  const { tavioComponentRef, shouldCancelPicker } = useTavioServices()
  // Made once, so later changes to the project can't shift the list during the upload. The plan
  // comes first, then the medias in the order of `mediasIDs`; an id that the project no longer has
  // is dropped.
  const [items] = useState(() => [
    ...(shareProject ? [projectItem(project)] : []),
    ...mediasIDs.flatMap(id => project.medias.find(media => media.id === id) ?? []).map(mediaItem(project.id)),
  ])
  const [done, setDone] = useState(0)

  async function uploadAll() {
    const picked: UploadedMedia[] = []
    for (const [before, item] of items.entries()) {
      // Each item fills an equal part of the bar: with four items, the second one half done gives
      // (1 + 0.5) / 4 = 0.375.
      const media = await upload(item, share => setProgression((before + share) / items.length), dm_uri)
      // Undefined means that the screen was left. The flag stays true, so the picker reports a
      // cancel.
      if (!media) return
      picked.push(media)
      setDone(picked.length)
    }
    // Must be lowered before the picker closes, or its cleanup would send a cancel after the list.
    shouldCancelPicker.current = false
    tavioComponentRef.current?.run(postScript(keyfold.createPickedMediaBody(picked)))
    // Closes the picker as a whole; `goBack` on this screen's own navigation would only return to
    // the step before.
    navigation.getParent()?.goBack()
  }
  useEffect(() => {
    // After a failure the message's button leads back one step, and the flag is still true.
    uploadAll().catch(error => {
      Logger.captureException('Tavio Media Picker Error', error)
      handleError({ onPress: navigation.goBack })
    })
    // eslint-disable-next-line react-hooks/exhaustive-deps -- each visit uploads once
  }, [])
  // Names the item in work, so it starts at 1; `Math.min` keeps it at 3 of 3 after the last one.
  return { current: Math.min(done + 1, items.length), total: items.length }
}

const projectItem = (project: ProjectV2): Shareable => ({
  title: project.name,
  type: 'project',
  thumbnail: project.image,
  link: project.getShareable3DLink(),
})

/**
 * Takes the project first, so that the result can be handed to `map`. 360° medias link to the
 * panorama page, the others to the media page.
 */
const mediaItem =
  (projectID: number) =>
  ({ id, name, url, typeMediaID }: ProjectMedia, place: number): Shareable => ({
    title: name ?? `Media ${place}`,
    type: 'media',
    thumbnail: url,
    link: typeMediaID === MediaType.ThreeSixty ? webPages.panorama(projectID, id) : webPages.media(projectID, id),
  })
