/*
 * Turns a failure while getting or uploading a picture into an alert. A missing permission gets
 * its own question with a way to the settings; the rest share one alert with differing text.
 */
import { translate, translateWithVars } from '@/i18n/translate'
import { alert } from '@/platform/alert'
import { links } from '@/platform/links'
import { PermissionMissing, PictureUnreadable } from '@/platform/picker'
import { Logger } from '@/services/Logger'

export type Source = 'camera' | 'gallery'

/** Tells the user why no material was made of a picture. What they refused they can allow in the settings. */
export function tellNoMaterial(error: unknown, source: Source): void {
  if (error instanceof PermissionMissing) return askForPermission(source)
  const isUnreadable = error instanceof PictureUnreadable
  // Refused access and an unreadable picture are expected, so neither reaches the log; anything
  // else does, before the user is told.
  if (!isUnreadable) Logger.captureException('UploadMaterialSection:uploadFrom ', error)
  const message = isUnreadable ? 'furnitureDetection.error.unreadable' : 'planner.editMaterialScreen.errorMessage'
  alert(translate('projectScreen.error.title'), translate(message), [{ text: translate('common.ok') }])
}

/**
 * The source picks the name of the permission: `camera` names the camera, `gallery` the photo
 * library.
 */
const askForPermission = (source: Source): void =>
  alert(
    translate('fallbackErrorJS.title'),
    translateWithVars('errors.permission.desc', {
      permission: translate(source === 'camera' ? 'errors.permission.camera' : 'errors.permission.library'),
      action: translate('planner.editMaterialScreen.permissionErrorAction'),
    }),
    [
      { text: translate('common.back'), style: 'cancel' },
      { text: translate('errors.permission.button'), onPress: () => void links.openSettings() },
    ],
  )
