/*
 * Runs an import as a stack of its own inside the app's navigation. The route that opened it
 * decides where it starts, with the scanner or with the viewer. The wrapper lies outside the
 * navigator, so its screens share one model and one connection to the page. Later steps lie over
 * the viewer, which isn't frozen meanwhile, because its page still has to deliver snapshots. A
 * hook replaces the whole stack when its route receives another file.
 */
import { type RouteProp, StackActions, useNavigation } from '@react-navigation/core'
import { useEffect, useState } from 'react'
import { initialWindowMetrics, SafeAreaProvider } from 'react-native-safe-area-context'

import { NotificationProvider } from '@/components/banners/NotificationProvider'
import type { RootRoutes } from '@/navigation/routes'
import { createStack, type ScreenOptions } from '@/platform/stack'

import { GeometryEditorCategoryProperty } from './GeometryEditorCategoryProperty'
import { GeometryEditorDetailsProperties } from './GeometryEditorDetailsProperties'
import { GeometryEditorPropertiesReview } from './GeometryEditorPropertiesReview'
import { GeometryEditorScanner } from './GeometryEditorScanner'
import { GeometryEditorScreensWrapper } from './GeometryEditorScreensWrapper'
import { GeometryEditorUploadError } from './GeometryEditorUploadError'
import { GeometryEditorUploadProgress } from './GeometryEditorUploadProgress'
import { GeometryEditorUploadSuccess } from './GeometryEditorUploadSuccess'
import { GeometryEditorViewer } from './GeometryEditorViewer'
import { GeometryEditorColorsProperty, GeometryEditorMaterialsProperty } from './closedTagSteps'
import type { ImportRoutes } from './importRoutes'

const { Navigator, Screen } = createStack<ImportRoutes>()

/** Transparent, as the page below has to go on answering. */
const over: ScreenOptions = { presentation: 'transparentModal' }
/** Without the gesture for going back: it would leave an upload that nobody sees, or return to one that is over. */
const held: ScreenOptions = { ...over, gestureEnabled: false }

/**
 * The name tells later which of the two routes it was, and a replacement opens under the same one.
 */
type ImportRoute = RouteProp<RootRoutes, 'openFile' | 'scanObject'>

/** Makes a product of a 3D file that was handed to the app, or of an object that is filmed now. */
export function GeometryEditorStack({ route }: { route: ImportRoute }) {
  useImportOfItsOwn(route)
  // With 'openFile' the viewer comes first and takes its fileURL from the initial params. With
  // 'scanObject' the scanner comes first and passes the URL itself when it navigates to the
  // viewer.
  const isVolumo = route.name === 'scanObject'
  return (
    <GeometryEditorScreensWrapper isVolumo={isVolumo}>
      <SafeAreaProvider initialMetrics={initialWindowMetrics}>
        <NotificationProvider>
          <Navigator
            id="GeometryEditorStackNavigator"
            initialRouteName={isVolumo ? 'geometryEditorScanner' : 'geometryEditorViewer'}
          >
            <Screen name="geometryEditorScanner" component={GeometryEditorScanner} />
            <Screen
              name="geometryEditorViewer"
              component={GeometryEditorViewer}
              initialParams={route.params}
              options={{ gestureEnabled: false, freezeOnBlur: false }}
            />
            <Screen
              name="geometryEditorProperties"
              component={GeometryEditorDetailsProperties}
              options={{ ...over, animation: 'fade' }}
            />
            <Screen name="geometryEditorCategoryProperty" component={GeometryEditorCategoryProperty} options={over} />
            <Screen name="geometryEditorColorsProperty" component={GeometryEditorColorsProperty} options={over} />
            <Screen name="geometryEditorMaterialsProperty" component={GeometryEditorMaterialsProperty} options={over} />
            <Screen name="geometryEditorPropertiesReview" component={GeometryEditorPropertiesReview} options={over} />
            <Screen name="geometryEditorUploadProgress" component={GeometryEditorUploadProgress} options={held} />
            <Screen name="geometryEditorUploadSuccess" component={GeometryEditorUploadSuccess} options={held} />
            <Screen name="geometryEditorUploadError" component={GeometryEditorUploadError} options={held} />
          </Navigator>
        </NotificationProvider>
      </SafeAreaProvider>
    </GeometryEditorScreensWrapper>
  )
}

/** If another file is handed over meanwhile, a new import replaces this one, at whatever step it is. */
function useImportOfItsOwn({ name, params }: ImportRoute) {
  // The hook is called outside the Navigator above, so this is the enclosing navigation, and the
  // replacement affects the whole import instead of one step.
  const navigation = useNavigation()
  // State keeps the URL of the first render and doesn't follow the params, which makes it the
  // value to compare with. Without params both sides are undefined, and nothing is replaced.
  const [first] = useState(params?.fileURL)
  useEffect(() => {
    // URLs are compared, not params objects, so a new object with the same file doesn't discard
    // the user's work. If the stack was opened with a.usdz and then gets b.usdz, the replacement
    // mounts anew, with b.usdz as its first file and a fresh model.
    if (params?.fileURL !== first) navigation.dispatch(StackActions.replace(name, params))
  }, [first, name, navigation, params])
}
