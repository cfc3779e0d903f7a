/*
 * Picks a message by the kind of error, then shows it with a way back and a way to the settings.
 */
import { translate, translateWithVars } from '@/i18n/translate'
import { alert } from '@/platform/alert'
import { links } from '@/platform/links'
import { PermissionMissing } from '@/platform/picker'
import { inPlainWords } from '@/services/api/handleError'
import { isStorageFull } from '@/services/storage'

/** Tells the user why a media could not be saved in the gallery, and offers the settings that allow it. */
export function tellNotSaved(error: unknown, onBack?: () => void): void {
  // The special cases come before the general Error, whose own message would otherwise be shown.
  // Anything thrown that is no Error leaves the text empty under the title.
  const message =
    error instanceof PermissionMissing
      ? translateWithVars('errors.permission.desc', {
          permission: translate('errors.permission.library'),
          action: translate('studio.choices.permissionErrorAction'),
        })
      : isStorageFull(error)
        ? translate('errors.storageFull.desc')
        : error instanceof Error
          ? inPlainWords(error.message)
          : ''
  // Both buttons appear for every kind of error. `onBack` belongs to the first one alone, so going
  // to the settings doesn't call it.
  alert(translate('fallbackErrorJS.title'), message, [
    { text: translate('common.back'), style: 'cancel', onPress: onBack },
    { text: translate('errors.permission.button'), onPress: () => void links.openSettings() },
  ])
}
