/*
 * Sets up the navigator for an order and decides on which screen it starts. The order arrives as
 * route parameters and is put into a context around the navigator, so its screens can read it
 * without handing it on. The later screens send the order and show how that ended.
 */
import { initialWindowMetrics, SafeAreaProvider } from 'react-native-safe-area-context'

import { createStack } from '@/platform/stack'

import { RenderBackplateSelector } from './choices/RenderBackplateSelector'
import { RenderQualitySelector } from './choices/RenderQualitySelector'
import { type MediaOrder, OrderContext, type OrderRoutes } from './orderRoutes'
import { GeneratorError } from './sending/GeneratorError'
import { GeneratorNoLightError } from './sending/GeneratorNoLightError'
import { MediaGenerationRequestSucceeded } from './sending/MediaGenerationRequestSucceeded'
import { SendingMediaGenerationRequest } from './sending/SendingMediaGenerationRequest'
import { MediaTypeComparator } from './snapshot/MediaTypeComparator'
import { MediaTypeSelector } from './snapshot/MediaTypeSelector'

/**
 * Typed by the routes, so a screen name that is not among them fails to compile.
 */
const { Navigator, Screen } = createStack<OrderRoutes>()

/**
 * A plan2D order has nothing to choose and starts with sending, while 360 and video skip the
 * choice of media type. The Record type demands an entry for each render mode, so a new mode can't
 * be left without a first screen.
 */
const firstScreen: Record<MediaOrder['renderMode'], keyof OrderRoutes> = {
  renderHQ: 'mediaTypeSelector',
  aerian: 'mediaTypeSelector',
  360: 'renderQualitySelector',
  video: 'renderQualitySelector',
  plan2D: 'sendingMediaGenerationRequest',
}
/** After an order was sent, no gesture leads back into it. */
const final = { gestureEnabled: false }

/** The screens on which an order for the framed view is made up and sent. */
export function MediaGeneratorStack({ route: { params } }: { route: { params: MediaOrder } }) {
  // The initial metrics give the safe area its insets at the first render, before anything is
  // measured.
  return (
    <OrderContext value={params}>
      <SafeAreaProvider initialMetrics={initialWindowMetrics}>
        <Navigator id="PhotoGeneratorStackNavigator" initialRouteName={firstScreen[params.renderMode]}>
          <Screen name="mediaTypeSelector" component={MediaTypeSelector} />
          <Screen name="mediaTypeComparator" component={MediaTypeComparator} />
          <Screen name="renderQualitySelector" component={RenderQualitySelector} />
          <Screen name="renderBackplateSelector" component={RenderBackplateSelector} />
          <Screen name="sendingMediaGenerationRequest" component={SendingMediaGenerationRequest} options={final} />
          <Screen name="mediaGenerationRequestSucceeded" component={MediaGenerationRequestSucceeded} options={final} />
          <Screen name="generatorError" component={GeneratorError} options={final} />
          <Screen name="generatorNoLightError" component={GeneratorNoLightError} options={final} />
        </Navigator>
      </SafeAreaProvider>
    </OrderContext>
  )
}
