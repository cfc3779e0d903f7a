import { currentLanguage } from '@/i18n/language'

export type UserProperties = Record<string, string>

/** Who uses the app, for the product analytics; without an id, nobody who is known. */
export function buildTrackingUserProperties(
  userId?: string | null,
  profileType?: string | null,
  createdAt?: string | null,
): UserProperties {
  const general = { page_language: currentLanguage().languageTag.slice(0, 2), page_plateforme: 'mobile_app' }
  if (!userId) return { rvl_connected_user: 'false', ...general }
  return {
    rvl_connected_user: 'true',
    rvl_profile_type: profileType ?? 'individual',
    rvl_userId: userId,
    ...general,
    ...(createdAt && { date_first_sign_up: createdAt }),
  }
}

/** The same user in the header of the data lake, which knows numbers only. */
export const datalakeUser = (userId: string | null) => ({ nimo_user_id: userId ? parseInt(userId, 10) : undefined })
