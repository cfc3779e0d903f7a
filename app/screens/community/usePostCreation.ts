import { useNavigation } from '@react-navigation/core'
import { useEffect, useRef, useState } from 'react'

import { useKeyfoldService } from '@/account/useKeyfoldService'
import { translate } from '@/i18n/translate'
import type { PostToWrite } from '@/navigation/projectRoutes'
import { alert } from '@/platform/alert'
import { Logger } from '@/services/Logger'
import { inPlainWords } from '@/services/api/handleError'
import { safeOpenURL } from '@/services/linkGuard'
import { useAwaited } from '@/services/useAwaited'

import { useTavioServices } from './TavioScreensWrapper'
import { type PageMessage, textIn } from './page/PageMessage'
import { postScript } from './page/pageScripts'
import { trackCommunity } from './page/trackCommunity'
import { useMediaUpload } from './useMediaUpload'

type Step = 'keyfold' | 'upload' | 'addin' | 'edition'

/** The editor needs this time (ms) to draw the post before it is shown. */
const EDITOR_AFTER_MS = 300

/** Uploads what the post is about, then hands the post to the community's editor. */
export function usePostCreation(post: PostToWrite, setProgression: (share: number) => void) {
  const { goBack } = useNavigation()
  const keyfold = useKeyfoldService()
  const { tavioComponentRef } = useTavioServices()
  const upload = useMediaUpload()
  const [step, setStep] = useState<Step>('keyfold')
  /** If the editor doesn't take the post in time, the user is told. */
  const { isOverdue } = useAwaited(step === 'addin')
  const [subject, setSubject] = useState<string>()
  /** False again when the editor was reloaded, as it has then lost the post. */
  const hasPost = useRef(false)

  useEffect(() => {
    if (isOverdue) tell(undefined, goBack)
    // eslint-disable-next-line react-hooks/exhaustive-deps -- it is told once
  }, [isOverdue])

  async function begin() {
    setStep('upload')
    const { title, type, linkURL: link, mediaURL: thumbnail } = post
    try {
      const media = await upload({ title, type, link, thumbnail }, share => setProgression((share * 2) / 3))
      if (media) setSubject(media.subject_uri)
    } catch (error) {
      const message = error instanceof Error ? error.message : String(error)
      Logger.captureException('Tavio Error', error)
      tell(message, goBack)
    }
  }

  const tell = (message: string | undefined, onClose?: () => void) =>
    alert(
      translate('fallbackErrorJS.title'),
      message ? inPlainWords(message) : translate('fallbackErrorJS.subtitle'),
      [{ text: translate('common.ok'), onPress: onClose }],
      { cancelable: true, onDismiss: onClose },
    )

  return {
    step,
    isUploaded: subject !== undefined,
    onKeyfoldLogin() {
      hasPost.current = false
      if (step === 'keyfold') void begin()
    },
    onTavioReady() {
      if (!subject || hasPost.current) return
      hasPost.current = true
      if (step === 'upload') setStep('addin')
      const { title, description, mediaURL } = post
      tavioComponentRef.current?.run(postScript(keyfold.createPostBody(title, description, [subject], [mediaURL])))
    },
    onTavioMessage(message: PageMessage) {
      // The page echoes the app's own message, which shows that the editor has it.
      if (message.event === 'publish-to-tavio') {
        setProgression(1)
        setTimeout(() => setStep('edition'), EDITOR_AFTER_MS)
      }
      if (message.event === 'tavio-app:error') {
        goBack()
        tell(textIn(message, 'message'))
      }
      if (message.event !== 'close-edit-content') return
      const route = textIn(message, 'route')
      goBack()
      if (!message.payload.published || !route) return
      void safeOpenURL(`rvl://en/${route}`)
      trackCommunity(`post_${post.type}_link`)
    },
  }
}
