/*
 * Turns what a community page says, or where it wants to go, into actions of the app. Messages
 * come in through `hear`, addresses through `mayOpen`, and both hand slow work to `prepare`, which
 * keeps `isPreparing` up meanwhile. Failures end in a message to the user: `tell` for saving a
 * picture, `tellNotOpened` for a package.
 */
import {
  type NavigationProp,
  type ParamListBase,
  useFocusEffect,
  useNavigation,
  useRoute,
} from '@react-navigation/core'
import { useCallback, useState } from 'react'

import { MessageHelper } from '@/components/banners/MessageHelper'
import { useNotif } from '@/components/banners/NotificationProvider'
import { translate } from '@/i18n/translate'
import { photoGallery } from '@/platform/photoGallery'
import { PermissionMissing } from '@/platform/picker'
import { Logger } from '@/services/Logger'
import { handleError } from '@/services/api/handleError'
import { safeOpenURL } from '@/services/linkGuard'
import { tellNotSaved } from '@/services/picking/tellNotSaved'
import { checkInternetConnection } from '@/services/reachability'

import { type PageMessage, textIn } from './PageMessage'
import { decideOnAddress } from './decideOnAddress'
import { handOverToken } from './handOverToken'
import { openPackage } from './openPackage'
import { trackCommunity } from './trackCommunity'

interface Page {
  login: string | null
  run: (script: string) => void
  setReady: () => void
  goBack: () => void
  signInAgain: () => void
}

/** Carries out what the community's pages may ask of the app, and ignores everything else. */
export function useCommunityMessages({ login, run, setReady, goBack, signInAgain }: Page) {
  const navigation = useNavigation<NavigationProp<ParamListBase>>()
  const { params } = useRoute()
  const notif = useNotif()
  const [isPreparing, setPreparing] = useState(false)
  // When the user returns, what was being prepared has been opened.
  useFocusEffect(useCallback(() => () => setPreparing(false), []))

  // Catches whatever `work` throws and passes it to `tell`, so callers can start it with `void`
  // and `isPreparing` still comes down after a failure.
  async function prepare(work: () => Promise<void>, tell: (error: unknown) => void) {
    setPreparing(true)
    try {
      await work()
    } catch (error) {
      tell(error)
    }
    setPreparing(false)
  }
  // A missing permission has its own message. An error without text is passed on as undefined, as
  // there is nothing in it to show.
  const tell = (error: unknown) =>
    error instanceof PermissionMissing
      ? tellNotSaved(error)
      : handleError({ message: error instanceof Error && error.message ? error : undefined })

  // The connection is checked only after the failure, to choose the text. Only a definite `true`
  // blames the package; any other answer shows the offline text.
  async function tellNotOpened(error: unknown) {
    Logger.captureException('community.openPackage', error)
    const isOnline = (await checkInternetConnection()) === true
    handleError({ message: translate(isOnline ? 'tavio.brokenPackage' : 'errors.offline.desc') })
  }

  // The notice comes after the awaited save, so a failed save skips it and goes to `tell` through
  // `prepare`.
  async function save(address: string) {
    await photoGallery.save(address)
    notif(MessageHelper.mediaSuccefullySaved())
  }

  return {
    isPreparing,
    hear(message: PageMessage) {
      switch (message.event) {
        case 'READY':
          return void handOverToken(login, run)
        case 'tavio-app:ready':
          setReady()
          return trackCommunity('connected_to_community')
        case 'tavio-app:close':
          return goBack()
        case 'open-external-media-picker':
          // The picker gets this screen's own params, in which it looks for `dm_uri`, the
          // conversation to upload to.
          navigation.navigate('tavioMediaPicker', params)
          return trackCommunity('open_picker')
        case 'open-3drvlprj': {
          const address = textIn(message, 'download_url')
          if (address)
            void prepare(
              () => openPackage(address),
              error => void tellNotOpened(error),
            )
          else Logger.devLog('The community opened a package without an address')
        }
      }
    },
    // Answers at once whether the page may load the address, so saving and opening are started
    // without waiting. Only a decision of kind `load` gives true: for `save`, `open` and `signIn`
    // the app acts itself and the page stays where it is. With `isInside` the address isn't judged
    // at all.
    mayOpen(url: string, isInside = false): boolean {
      if (isInside) return true
      const decision = decideOnAddress(url)
      if (decision.kind === 'save') void prepare(() => save(decision.address), tell)
      if (decision.kind === 'open') void safeOpenURL(decision.address)
      if (decision.kind === 'signIn') signInAgain()
      return decision.kind === 'load'
    },
  }
}
