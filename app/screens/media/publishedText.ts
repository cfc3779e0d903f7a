import { now } from '@/i18n/clock'
import { translate, translateWithVars } from '@/i18n/translate'

const DAY_MS = 86_400_000

/** Says how long ago a picture was published. */
export function publishedText(date: Date, at = now()): string {
  // Never negative, as the device's clock may be behind.
  const days = Math.max(0, at - date.getTime()) / DAY_MS
  const hours = days * 24
  if (days >= 1) {
    const nbOfDays = Math.round(days)
    return nbOfDays === 1
      ? translate('mediaDetail.oneDayAgo')
      : translateWithVars('mediaDetail.nbOfElapsedDays', { nbOfDays })
  }
  if (hours < 1) return translateWithVars('mediaDetail.nbOfElapsedMinutes', { nbOfMinutes: Math.round(hours * 60) })
  const nbOfHours = Math.round(hours)
  return nbOfHours === 1
    ? translate('mediaDetail.oneHourAgo')
    : translateWithVars('mediaDetail.nbOfElapsedHours', { nbOfHours })
}
