import { load, save } from '@/services/storage'

const KEY = '@USER_PRODUCT_WARNING_POPIN'
let isTurnedOff: boolean | undefined

/** Whether the user has had enough of the question how heavy products of others are shown. */
export async function loadUserProductWarningPopinState(): Promise<boolean> {
  isTurnedOff ??= Boolean(await load(KEY).catch(() => false))
  return isTurnedOff
}
export const shouldShowUserProductWarningPopin = async (): Promise<boolean> =>
  !(await loadUserProductWarningPopinState())

export function turnOffUserProductWarning(): void {
  isTurnedOff = true
  // For this run the choice holds even when it can't be written.
  save(KEY, true).catch(() => {})
}
