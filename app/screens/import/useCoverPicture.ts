import { type NavigationProp, StackActions } from '@react-navigation/core'
import { useEffect, useState } from 'react'

import { loadTrackingChoice } from '@/services/analytics/trackingChoice'

import { useGeometryEditorModel, useGeometryEditorServices } from './GeometryEditorScreensWrapper'
import type { ImportRoutes } from './importRoutes'
import { showFailure } from './showFailure'

const side = 512

/**
 * Takes the cover picture of the model as it is framed now, and asks the service what the model shows. Undefined until
 * it is taken.
 */
export function useCoverPicture(navigation: NavigationProp<ImportRoutes>): string | undefined {
  const { bridge } = useGeometryEditorServices()
  const model = useGeometryEditorModel()
  const { categoriesTags } = model
  // The model may already have a cover from an earlier visit to this screen.
  const [cover, setCover] = useState<string>()

  useEffect(() => {
    // Marked as running at once: otherwise the prediction would overwrite a category that is chosen before it ends.
    model.setStatus('pending')
    model.fetchCategoriesTags().finally(() => {
      if (!model.categoriesTags) model.setStatus('done')
    })
    bridge.runAndWait('getCurrentSnapshot', { width: side, height: side }).then(
      picture => {
        model.setPreview(picture)
        setCover(picture)
      },
      (failure: unknown) => {
        model.setStatus('done')
        showFailure(failure, () => navigation.goBack())
      },
    )
  }, [bridge, model, navigation])

  useEffect(() => {
    if (!cover || !categoriesTags) return
    const predict = async () => {
      model.setStatus('pending')
      const snapshot = await bridge.runAndWait('getPredictionSnapshot')
      await model.computePrediction(snapshot, (await loadTrackingChoice()) === 'accepted')
    }
    predict().catch((failure: unknown) => {
      model.setStatus('done')
      // The user may be some steps further by now, so all of them close.
      showFailure(failure, () => navigation.dispatch(StackActions.popToTop()))
    })
  }, [cover, categoriesTags, bridge, model, navigation])
  return cover
}
