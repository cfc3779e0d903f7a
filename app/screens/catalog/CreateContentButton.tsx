/*
 * Draws a floating button that leads to the object scan, or nothing where capture is not
 * available. A press takes one of three paths: a notice that the planner has to be left first, the
 * scan itself, or an offer to sign in.
 */
import { useNavigation } from '@react-navigation/core'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import { useLoginCore } from '@/account/useLoginCore'
import { FloatingActionButton, testProp } from '@/components'
import { translate } from '@/i18n/translate'
import { alert } from '@/platform/alert'
import { isObjectCaptureAvailable } from '@/platform/objectCapture'

import { useSignInForContent } from './useSignInForContent'

/** Makes a product from a film of a real object. Shown only on devices that can do that. */
export function CreateContentButton({ plannerMode }: { plannerMode: boolean }) {
  const navigation = useNavigation()
  const { bottom } = useSafeAreaInsets()
  const { isAuthenticated } = useLoginCore()
  const signIn = useSignInForContent()
  // Has to stay below the hooks, which must run in the same order on each render.
  if (!isObjectCaptureAvailable()) return null

  // The planner is tested first, so a signed-out user there is told to leave it and is not asked
  // to sign in.
  const create = () => {
    if (plannerMode)
      alert(translate('geometryEditor.needExitPlanner.title'), translate('geometryEditor.needExitPlanner.desc'), [
        { text: translate('common.ok') },
      ])
    else if (isAuthenticated) navigation.navigate('scanObject')
    else
      alert(translate('errors.notConnected.title'), translate('errors.notConnected.desc'), [
        { text: translate('errors.notConnected.button'), onPress: signIn },
        { text: translate('common.cancel'), style: 'cancel' },
      ])
  }
  // Over the planner the button is raised by the bottom inset. Elsewhere the style is false, which
  // React Native ignores.
  return (
    <FloatingActionButton
      {...testProp('createCommunityContentBT', translate('catalog.communityContent.myContent'))}
      onPress={create}
      style={plannerMode && { marginBottom: bottom }}
    />
  )
}
