import { useNavigation } from '@react-navigation/core'
import { useEffect } from 'react'

import { loadTrackingChoice } from '@/services/analytics/trackingChoice'

import { useGeometryEditorModel, useGeometryEditorServices } from './GeometryEditorScreensWrapper'
import { showFailure } from './showFailure'

const side = 512

/** Takes the cover picture of the model as it is framed, and asks what the model is. */
export function useCoverPicture(): void {
  const { bridge } = useGeometryEditorServices()
  const model = useGeometryEditorModel()
  const navigation = useNavigation()
  const { preview, categoriesTags } = model

  useEffect(() => {
    // A category that is chosen before the prediction has ended would be lost.
    model.setStatus('pending')
    const leave = (failure: unknown) => {
      model.setStatus('done')
      showFailure(failure, () => navigation.goBack())
    }
    model.fetchCategoriesTags().finally(() => {
      if (!model.categoriesTags) model.setStatus('done')
    })
    bridge.runAndWait('getCurrentSnapshot', { width: side, height: side }).then(model.setPreview, leave)
  }, [bridge, model, navigation])

  useEffect(() => {
    if (!preview || !categoriesTags) return
    const predict = async () => {
      const snapshot = await bridge.runAndWait('getPredictionSnapshot')
      await model.computePrediction(snapshot, (await loadTrackingChoice()) === 'accepted')
    }
    predict().catch(failure => {
      model.setStatus('done')
      showFailure(failure, () => navigation.goBack())
    })
  }, [preview, categoriesTags, bridge, model, navigation])
}
