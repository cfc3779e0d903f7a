/*
 * Holds the picker's three steps in a stack of their own and reports to the community page when
 * the user leaves without a result. The steps and this component share `shouldCancelPicker`: it is
 * true from the start, and `usePickUpload` lowers it once everything is uploaded. Closing the
 * picker runs the cleanup here, which reads the flag to decide whether to send the cancel message.
 */
import type { RouteProp } from '@react-navigation/core'
import { useEffect } from 'react'
import { initialWindowMetrics, SafeAreaProvider } from 'react-native-safe-area-context'

import { useKeyfoldService } from '@/account/useKeyfoldService'
import { createStack } from '@/platform/stack'

import { useTavioServices } from '../TavioScreensWrapper'
import { TavioMediasPickerMediasSelection } from './TavioMediasPickerMediasSelection'
import { TavioMediasPickerMediasUpload } from './TavioMediasPickerMediasUpload'
import { TavioMediasPickerProjectSelection } from './TavioMediasPickerProjectSelection'
import type { PickerRoute, PickerRoutes } from './pickerRoutes'
import { postScript } from '../page/pageScripts'

const { Navigator, Screen } = createStack<PickerRoutes>()

/** Lets the user pick medias of their projects for a post or message. The page is always told how it ended. */
export function TavioMediasPicker({ route: { params } }: { route: RouteProp<PickerRoute, 'tavioMediaPicker'> }) {
  const keyfold = useKeyfoldService()
  const page = useTavioServices()
  useEffect(() => {
    // Every way out counts as a cancel until the upload says otherwise. The cleanup also runs if
    // `keyfold` or `page` changes, so both must stay the same objects while the picker is open.
    page.shouldCancelPicker.current = true
    return () => {
      // The page may have been loaded again meanwhile, so the present one is told.
      if (page.shouldCancelPicker.current)
        page.tavioComponentRef.current?.run(postScript(keyfold.cancelPickedMediaBody()))
      // Raised again after a finished upload had lowered it.
      page.shouldCancelPicker.current = true
    }
  }, [keyfold, page])

  // Given as an initial param, it is merged with what the steps pass to `mediasUpload`, so they
  // needn't carry it along. The `&&` below keeps a missing conversation undefined instead of
  // turning it into the text "undefined".
  const conversation = params?.dm_uri
  return (
    <SafeAreaProvider initialMetrics={initialWindowMetrics}>
      <Navigator id="TavioPickerStackNavigator">
        <Screen name="projectSelection" component={TavioMediasPickerProjectSelection} />
        <Screen name="mediasSelection" component={TavioMediasPickerMediasSelection} />
        <Screen
          name="mediasUpload"
          component={TavioMediasPickerMediasUpload}
          initialParams={{ dm_uri: conversation && String(conversation) }}
        />
      </Navigator>
    </SafeAreaProvider>
  )
}
