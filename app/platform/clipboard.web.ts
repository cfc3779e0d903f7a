import type { clipboard as phone } from './clipboard'

export const clipboard: typeof phone = {
  // A browser asks the user before a page may read: only when that was granted, the start doesn't wait for an answer.
  async read() {
    const permission = await navigator.permissions
      .query({ name: 'clipboard-read' as PermissionName })
      .catch(() => undefined)
    return permission?.state === 'granted' && document.hasFocus() ? navigator.clipboard.readText().catch(() => '') : ''
  },
  write: text =>
    navigator.clipboard.writeText(text).then(
      () => true,
      () => false,
    ),
}
