import { load, save } from '@/services/storage'

const KEY = '@USER_PRODUCT_WARNING_POPIN'
let isTurnedOff: boolean | undefined

/** Whether the user has chosen not to be asked again how to show heavy products. */
export async function loadUserProductWarningPopinState(): Promise<boolean> {
  isTurnedOff ??= Boolean(await load(KEY).catch(() => false))
  return isTurnedOff
}
export const shouldShowUserProductWarningPopin = async (): Promise<boolean> =>
  !(await loadUserProductWarningPopinState())

export function turnOffUserProductWarning(): void {
  isTurnedOff = true
  // If it can't be written, the choice holds for this run.
  save(KEY, true).catch(() => {})
}
