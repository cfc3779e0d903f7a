/*
 * Takes a picture from the camera or the library through to a chosen material. The hook returns
 * the function that opens the question; its answer starts the upload, which copies the picture to
 * a served folder, has the planner make a material of it and hands that to the caller. Failures
 * that throw and refusals by the planner end in different alerts.
 */
import { translate } from '@/i18n/translate'
import { type ParameterValue, useParameterStore } from '@/models/catalog/ParameterStore'
import { useUserStore } from '@/models/stores'
import { SAVE_TIMEOUT_MS } from '@/plannerHost/Saving'
import { usePlannerServices } from '@/plannerHost/plannerContext'
import { alert } from '@/platform/alert'
import { SERVED_FOLDER } from '@/platform/deviceServer'
import { files } from '@/platform/files'
import { picker } from '@/platform/picker'
import { Logger } from '@/services/Logger'
import type { ParameterContext } from '@/services/planner/vocabulary'
import { uuid } from '@/services/uuid'

import { type Source, tellNoMaterial } from './tellNoMaterial'
import { trackOwnMaterial } from './trackOwnMaterial'

/** The picture only covers a part of a thing, so this many pixels for a centimetre are enough. */
const PIXELS_PER_CM = 3

export interface MaterialUpload {
  /** Key of the tab, for the statistics. */
  routeKey: string
  /** Size of the part that gets the picture. */
  context: ParameterContext | undefined
  setUploading: (isUploading: boolean) => void
  onChoose: (material: ParameterValue) => void
}

/** Asks for a picture of the user's, and makes a material of it that is chosen at once. */
export function useMaterialUpload({ routeKey, context = {}, setUploading, onChoose }: MaterialUpload): () => void {
  const user = useUserStore()
  const store = useParameterStore()
  const { runAndWait, raiseTimeout, getServerURL } = usePlannerServices()

  function offer(): void {
    // Uploading needs an account, so a guest gets a notice and no event is sent.
    if (!user.isAuthenticated)
      return alert(translate('errors.notConnected.title'), translate('errors.notConnected.desc'), [
        { text: translate('common.ok') },
      ])
    trackOwnMaterial(`import_${routeKey}`)
    alert(translate('upload.upload_material'), '', [
      { text: translate('upload.from_camera'), onPress: () => void upload('camera') },
      { text: translate('upload.from_library'), onPress: () => void upload('gallery') },
      { text: translate('common.cancel'), style: 'cancel', onPress: () => trackOwnMaterial('import_cancel') },
    ])
  }

  async function upload(source: Source): Promise<void> {
    try {
      // A part 80 wide limits the picture to 240 pixels. A missing size stays undefined, which
      // sets no figure for that side.
      const picture = await picker.picture(source, {
        cropping: true,
        quality: 0.8,
        maxWidth: context.width && PIXELS_PER_CM * context.width,
        maxHeight: context.height && PIXELS_PER_CM * context.height,
      })
      // No picture is not an error: it ends quietly, before the overlay is shown.
      if (!picture) return
      setUploading(true)
      // The overlay goes away on success and failure alike, and before any alert or choice
      // follows.
      const made = await makeMaterial(picture.path).finally(() => setUploading(false))
      if (made.status !== 'ok') return refuse()
      const { dbId, smallThumbnail, mediumThumbnail, categoryTagID } = made.userProductPreview
      // The store learns of the material first, so that it is known there when it becomes the
      // chosen one.
      store.unshiftUserProductParameter(dbId, smallThumbnail, mediumThumbnail, [categoryTagID])
      onChoose({ dbId, type: 'userProductMaterial' })
    } catch (error) {
      // Catches errors from picking as well as from copying and from the planner's call.
      tellNoMaterial(error, source)
    }
  }

  /** The planner's page reads the picture from the device; after that the copy is deleted. */
  async function makeMaterial(picture: string) {
    // A fresh name for each upload keeps two copies from overwriting each other.
    const copy = `${SERVED_FOLDER}/picker-tmp/${uuid()}.jpg`
    // Returns the function that puts the former timeout back, so the two calls belong together.
    const usualTimeout = raiseTimeout(SAVE_TIMEOUT_MS)
    try {
      await files.bring(picture, copy)
      // The `await` matters: with a bare `return` of the promise, `finally` would delete the copy
      // while the page may still be reading it.
      return await runAndWait('createUserProductMaterial', { path: getServerURL(copy) })
    } finally {
      // Restored before the file is removed, so a failing removal can't leave the longer timeout
      // in place.
      usualTimeout()
      await files.remove(copy)
    }
  }

  // For an answer other than `ok`. Trying again goes back to `offer`, so the user can pick another
  // source, and the account is checked anew.
  function refuse(): void {
    Logger.devLog('Error during image processing')
    alert(translate('upload.upload_error_title'), translate('upload.upload_error'), [
      { text: translate('upload.upload_error_cta'), onPress: offer },
      {
        text: translate('common.cancel'),
        style: 'cancel',
        onPress: () => trackOwnMaterial('import_cancel_after_content_checker'),
      },
    ])
  }
  return offer
}
