import { KITCHEN } from '@/models/catalog/roomTypes'
import type { PlannerServices } from '@/plannerHost/PlannerServices'
import { loadString, saveString } from '@/services/storage'

import type { FlowRoutes } from './flowRoutes'

const ONBOARDING_KEY = '@AUTOFUNISH_ONBOARDING'

let isOnboardingKnown = false

/** The first screen; undefined when that depends on what the device remembers, which `firstScreenOnDevice` reads. */
export function firstScreen(
  { plannerTemp, plannerInputs }: Pick<PlannerServices, 'plannerTemp' | 'plannerInputs'>,
  roomType?: number,
): keyof FlowRoutes | undefined {
  const { autoFurnish } = plannerTemp
  if ([autoFurnish.roomType, plannerInputs.roomType, roomType].includes(KITCHEN)) return 'unavailableYet'
  if (autoFurnish.images.length && autoFurnish.launchAtStart) return 'computeResults'
  return isOnboardingKnown ? 'mediasSelector' : undefined
}

/** The onboarding shows once on a device. */
export async function firstScreenOnDevice(): Promise<keyof FlowRoutes> {
  // A device whose storage can't be read counts as having shown it: the user isn't kept waiting.
  const isSeen = await loadString(ONBOARDING_KEY).catch(() => 'OK')
  if (isSeen !== null) return 'mediasSelector'
  isOnboardingKnown = true
  void saveString(ONBOARDING_KEY, 'OK').catch(() => {})
  return 'onBoardingAutoFurnish'
}
