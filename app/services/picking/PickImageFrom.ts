/*
 * Asks the platform's picker for one picture and turns each failure into a message and null. A
 * missing permission leads to a question that offers the settings, while other errors go to
 * handleError. Callers therefore need no catch, but can't tell a cancelled pick from a failed one.
 */
import { translate } from '@/i18n/translate'
import { alert } from '@/platform/alert'
import { links } from '@/platform/links'
import { PermissionMissing, picker, PictureUnreadable, type PickedPicture } from '@/platform/picker'
import { Logger } from '@/services/Logger'
import { handleError } from '@/services/api/handleError'

/**
 * Each field has its own default: { maxWidth: 500 } still limits the height to 800 and doesn't
 * crop.
 */
export interface PickOptions {
  cropping?: boolean
  /** Pixels. */
  maxWidth?: number
  maxHeight?: number
}

/** Lets the user pick a picture. null if there is none; the user has been told of any failure. */
export async function PickImageFrom(
  source: 'openCamera' | 'openPicker',
  { cropping = false, maxWidth = 1000, maxHeight = 800 }: PickOptions = {},
): Promise<PickedPicture | null> {
  try {
    const from = source === 'openCamera' ? 'camera' : 'gallery'
    // Without `await`, a rejected pick would bypass the catch below and reach the caller.
    return await picker.picture(from, { cropping, maxWidth, maxHeight })
  } catch (error) {
    if (error instanceof PermissionMissing) askForPermission()
    else {
      Logger.devLog('pickImageFrom: ', error)
      const isUnreadable = error instanceof PictureUnreadable
      handleError({ message: isUnreadable ? translate('furnitureDetection.error.unreadable') : error })
    }
    // Returned without waiting for the question's answer; after a visit to the settings, the
    // caller has to start the pick again.
    return null
  }
}

const askForPermission = () =>
  alert(
    translate('furnitureDetection.error.permissions'),
    translate('myAccount.appSettings.notif_settings_desc'),
    [
      { text: translate('common.cancel'), style: 'cancel' },
      { text: translate('myAccount.appSettings.notif_settings_button'), onPress: () => void links.openSettings() },
    ],
    { cancelable: true },
  )
