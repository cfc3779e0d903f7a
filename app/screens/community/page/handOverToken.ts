import { Logger } from '@/services/Logger'
import { getFCMToken } from '@/services/push/push'

import { pushTokenScript } from './pageScripts'

/** The page accepts the push token only some time (ms) after it has announced that. */
const TOKEN_AFTER_MS = 4000

/** Tells the page on which device it reaches its user. */
export async function handOverToken(login: string | null, run: (script: string) => void): Promise<void> {
  try {
    const script = pushTokenScript(await getFCMToken(), login)
    setTimeout(() => run(script), TOKEN_AFTER_MS)
  } catch (error) {
    Logger.captureException('registerNotificationToken', error)
  }
}
