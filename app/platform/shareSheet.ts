import { Share } from 'react-native'

export interface Shared {
  title: string
  subject: string
  message: string
}

/** Hands a text to another app of the user's choice. */
export const shareSheet = {
  isAvailable: (): boolean => true,
  /** Answers with where it went, as far as the system says so; null when the user chose nothing. */
  async open({ title, subject, message }: Shared): Promise<string | null> {
    const answer = await Share.share({ title, message }, { subject, dialogTitle: title })
    return answer.action === Share.dismissedAction ? null : (answer.activityType ?? '')
  },
}
