import { currentLanguage } from '@/i18n/language'

export type UserProperties = Record<string, string | null>

/** Properties of the user for the product analytics. Without an id the user is unknown; unknown properties are null. */
export function buildTrackingUserProperties(
  userId?: string | null,
  profileType?: string | null,
  createdAt?: string | null,
): UserProperties {
  const general = { page_language: currentLanguage().languageTag.slice(0, 2), page_plateforme: 'mobile_app' }
  if (!userId) return { rvl_connected_user: 'false', ...general }
  return {
    rvl_connected_user: 'true',
    rvl_profile_type: profileType ?? null,
    rvl_userId: userId,
    ...general,
    date_first_sign_up: createdAt ?? null,
  }
}

/** The same for the stores' events, where a user without a profile type counts as an individual. */
export function buildUserProperties(
  userId?: string | null,
  profileType?: string | null,
  createdAt?: string | null,
): UserProperties {
  const { date_first_sign_up: signedUp, ...properties } = buildTrackingUserProperties(
    userId,
    profileType ?? 'individual',
    createdAt,
  )
  return { ...properties, ...(signedUp && { date_first_sign_up: signedUp }) }
}

/** The user in the header of the data lake, which only accepts numbers. */
export const datalakeUser = (userId: string | null) => ({ nimo_user_id: userId ? parseInt(userId, 10) : undefined })
