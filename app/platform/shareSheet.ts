import { shareAsync } from 'expo-sharing'
import { Platform, Share, type ShareContent, type ShareOptions } from 'react-native'

export interface Shared {
  title: string
  subject: string
  message: string
}

/**
 * Hands a text or a file to another app of the user's choice. Both answer with that app, as far as the system tells;
 * null when the user chose none.
 */
export const shareSheet = {
  isAvailable: (): boolean => true,
  open: ({ title, subject, message }: Shared): Promise<string | null> =>
    share({ title, message }, { subject, dialogTitle: title }),
  /** `uri` is the file's address on the device, `type` as "video/mp4". */
  async openFile(uri: string, type: string): Promise<string | null> {
    if (Platform.OS === 'ios') return share({ url: uri })
    // Android has another way to hand over files, and doesn't report the result.
    await shareAsync(uri, { mimeType: type })
    return ''
  },
}

async function share(content: ShareContent, options?: ShareOptions): Promise<string | null> {
  const answer = await Share.share(content, options)
  return answer.action === Share.dismissedAction ? null : (answer.activityType ?? '')
}
