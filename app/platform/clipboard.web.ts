import type { clipboard as phone } from './clipboard'

export const clipboard: typeof phone = {
  // Reads only if the user has already allowed it: otherwise the browser would ask, and the start would wait for the
  // answer.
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
