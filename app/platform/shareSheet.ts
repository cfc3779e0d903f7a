import { shareAsync } from 'expo-sharing'
import { Platform, Share, type ShareContent, type ShareOptions } from 'react-native'

export interface Shared {
  title: string
  subject: string
  message: string
}

/**
 * Hands a text or a file to another app of the user's choice. Both answer with where it went, as far as the system says
 * so; null when the user chose nothing.
 */
export const shareSheet = {
  isAvailable: (): boolean => true,
  open: ({ title, subject, message }: Shared): Promise<string | null> =>
    share({ title, message }, { subject, dialogTitle: title }),
  /** `uri` is the file's address on the device, `type` as "video/mp4". */
  async openFile(uri: string, type: string): Promise<string | null> {
    if (Platform.OS === 'ios') return share({ url: uri })
    // Android hands files over in another way, and doesn't say what became of them.
    await shareAsync(uri, { mimeType: type })
    return ''
  },
}

async function share(content: ShareContent, options?: ShareOptions): Promise<string | null> {
  const answer = await Share.share(content, options)
  return answer.action === Share.dismissedAction ? null : (answer.activityType ?? '')
}
