/*
 * Shows the model in a planner page and stays below the later steps of the import. The model's
 * state decides what lies over the page: a placeholder and a disabled button while loading, the
 * enabled button while viewing, and the frame for the cover while 'screenshotting'. Import
 * switches from viewing to framing for users who are logged in, Back in the frame switches to
 * viewing again, and the shot opens the properties. Hooks look after the file, the page's theme
 * and the place in the stack.
 */
import { type NavigationProp, type RouteProp, StackActions } from '@react-navigation/core'
import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import { NimoButton, Placeholder, testProp } from '@/components'
import { CornerButton } from '@/components/buttons/CornerButton'
import { translate } from '@/i18n/translate'
import { useUserStore } from '@/models/stores'
import { PlannerPage } from '@/plannerHost/page/PlannerPage'
import { alert } from '@/platform/alert'
import { links } from '@/platform/links'
import { GlobalStyles, Style, TABLET_MAX_WIDTH, useIsDark, useThemedColors } from '@/theme'

import { Framing } from './Framing'
import { useGeometryEditorModel, useGeometryEditorServices } from './GeometryEditorScreensWrapper'
import type { ImportRoutes } from './importRoutes'
import { trackImport } from './trackImport'
import { useGeometryEditorPage } from './useGeometryEditorPage'

interface Props {
  route: RouteProp<ImportRoutes, 'geometryEditorViewer'>
  navigation: NavigationProp<ImportRoutes>
}

/** Shows the 3D model. "Import" opens the frame for its cover picture. */
export const GeometryEditorViewer = observer(function GeometryEditorViewer({ route, navigation }: Props) {
  const colors = useThemedColors()
  const { bottom } = useSafeAreaInsets()
  const { plannerProps } = useGeometryEditorServices()
  const model = useGeometryEditorModel()
  // Held here because the frame displays and flips the choice, while the hook passes it to the
  // page.
  const [isDarkGround, setDarkGround] = usePageTheme()
  useGeometryEditorPage(route.params.fileURL)
  useAsFirstScreen(navigation)
  const startImport = useStartOfImport(navigation)
  const { placeholder1, placeholder2 } = colors
  // Read while an observer renders, so a change of the model's state renders this screen again.
  const { state } = model
  const isLoading = state === 'loading'

  return (
    <View {...testProp('geometryEditorViewerScreen')} style={[GlobalStyles.flex, { backgroundColor: placeholder1 }]}>
      {plannerProps && <PlannerPage {...plannerProps} />}
      {isLoading && (
        <Placeholder colors={[placeholder1, placeholder2, placeholder1]} reverse style={StyleSheet.absoluteFill} />
      )}
      <Framing
        isVisible={state === 'screenshotting'}
        isDarkGround={isDarkGround}
        onChangeGround={() => setDarkGround(!isDarkGround)}
        onBack={() => model.setState('viewing')}
        onShoot={() => navigation.navigate('geometryEditorProperties', { aspectRatio: 1 })}
      />
      {(isLoading || state === 'viewing') && (
        <>
          <CornerButton
            {...testProp('closeBT', translate('common.close'))}
            icon="close"
            onPress={() => navigation.goBack()}
          />
          <View style={[styles.bottom, { bottom: bottom + Style.spacing.medium.x8 }]}>
            <NimoButton
              {...testProp('importBT')}
              title={translate(isLoading ? 'geometryEditor.loading' : 'geometryEditor.upload')}
              disabled={isLoading}
              colors={colors}
              onPress={startImport}
              style={styles.import}
            />
          </View>
        </>
      )}
    </View>
  )
})

/** The page has the app's theme, or while the cover picture is framed, the ground that the user has chosen. */
function usePageTheme() {
  const { bridge } = useGeometryEditorServices()
  const { state } = useGeometryEditorModel()
  const isDark = useIsDark()
  // Starts with the app's theme. The effect below sets it back when that theme changes, so a
  // choice made in the frame is lost then.
  const [isDarkGround, setDarkGround] = useState(isDark)
  useEffect(() => setDarkGround(isDark), [isDark])
  // Say the app is light and the user picks the dark ground: the page gets true while framing, and
  // false once the state is 'viewing' again. The choice itself is kept for the next framing.
  const isPageDark = state === 'screenshotting' ? isDarkGround : isDark
  useEffect(() => {
    if (bridge.isInit()) bridge.run('updateTheme', isPageDark)
  }, [bridge, isPageDark])
  return [isDarkGround, setDarkGround] as const
}

/** Removes the camera's screen, so that Back doesn't return to it. */
function useAsFirstScreen(navigation: Props['navigation']) {
  useEffect(() => {
    // After filming, the routes are scanner and viewer: the filter leaves the viewer with its
    // fileURL, and the reset makes it the only route. When the viewer is first already, nothing is
    // reset, so the effect can't repeat itself endlessly.
    const { routes } = navigation.getState()
    const own = routes.filter(({ name }) => name === 'geometryEditorViewer')
    if (routes[0]?.name !== 'geometryEditorViewer')
      navigation.reset({ index: 0, routes: own.map(({ name, params }) => ({ name, params })) })
  }, [navigation])
}

function useStartOfImport(navigation: Props['navigation']) {
  const { isAuthenticated } = useUserStore()
  const model = useGeometryEditorModel()
  return () => {
    // Tracked before the branch, so a press without a login counts as 'need_login' and not as a
    // start.
    trackImport(isAuthenticated ? 'start_import' : 'need_login')
    if (isAuthenticated) return model.setState('screenshotting')
    // The state is still 'viewing' here, so Import can be pressed again after a visit to the
    // profile. Cancel closes the import: the viewer is the only screen of its stack, and the pop
    // passes to the enclosing one.
    alert(translate('errors.notConnected.title'), translate('errors.notConnected.desc'), [
      { text: translate('errors.notConnected.button'), onPress: () => void links.open('rvl://en/profile') },
      { text: translate('common.cancel'), style: 'cancel', onPress: () => navigation.dispatch(StackActions.pop()) },
    ])
  }
}

/**
 * With box-none, touches beside the button reach the page, which matters on wide screens, where
 * the button doesn't fill the row.
 */
const styles = StyleSheet.create({
  bottom: {
    position: 'absolute',
    left: Style.spacing.medium.x8,
    right: Style.spacing.medium.x8,
    alignItems: 'center',
    pointerEvents: 'box-none',
  },
  import: { width: '100%', maxWidth: TABLET_MAX_WIDTH },
})
