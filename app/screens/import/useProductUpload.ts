import { type NavigationProp, useFocusEffect } from '@react-navigation/core'
import { type RefObject, useCallback, useEffect, useState } from 'react'

import type { ProgressBarHandle } from '@/components'
import { onBack } from '@/platform/back'
import { keepAwake } from '@/platform/keepAwake'
import { Logger } from '@/services/Logger'

import { useGeometryEditorModel, useGeometryEditorServices } from './GeometryEditorScreensWrapper'
import type { ImportRoutes } from './importRoutes'
import { messageOf } from './showFailure'
import { trackImport } from './trackImport'

const CANCELLED = 'CANCELLED'
const POLL_MS = 250
const LONGEST_UPLOAD_MS = 1_200_000
/** The progress that shows while none is known. */
const UNKNOWN = 0.05

/** Lets the page upload the model, and then opens the result. */
export function useProductUpload(navigation: NavigationProp<ImportRoutes>, bar: RefObject<ProgressBarHandle | null>) {
  const { bridge, isVolumo } = useGeometryEditorServices()
  const model = useGeometryEditorModel()
  const [isCancelled, setCancelled] = useState(false)
  /** The file has arrived completely, and the service is making a product of it. */
  const [isProcessed, setProcessed] = useState(false)

  useEffect(() => {
    const product = model.completeUploadModel
    if (!product) return navigation.goBack()
    trackImport('upload_start')
    model.setState('uploading')
    // Only this command may take that long, so the usual time-out returns afterwards.
    const usualTimeout = bridge.raiseTimeout(LONGEST_UPLOAD_MS)
    const upload = bridge.runAndWait('uploadCurrentGeometry', product, isVolumo)
    usualTimeout()
    upload.then(
      ({ id }) => {
        navigation.navigate('geometryEditorUploadSuccess', { productID: id })
        trackImport('upload_success')
      },
      (failure: unknown) => {
        const errorMessage = messageOf(failure)
        if (errorMessage === CANCELLED) return navigation.goBack()
        Logger.captureException('3D Content Upload Error', failure)
        navigation.navigate('geometryEditorUploadError', { errorMessage })
        trackImport('upload_failed')
      },
    )
    // It runs once for this screen.
  }, [bridge, isVolumo, model, navigation])

  useFocusEffect(
    useCallback(() => {
      let isAsking = false
      const ask = async () => {
        if (isAsking) return
        isAsking = true
        const progress = await bridge.runAndWait('uploadProgression').catch(() => UNKNOWN)
        isAsking = false
        bar.current?.setProgression(progress || UNKNOWN)
        setProcessed(progress === 1)
      }
      const timer = setInterval(() => void ask(), POLL_MS)
      return () => clearInterval(timer)
    }, [bridge, bar]),
  )
  useEffect(() => keepAwake('import'), [])
  // Back does nothing here, as the upload would go on without being seen.
  useFocusEffect(useCallback(() => onBack(() => true), []))

  const cancel = () => {
    setCancelled(true)
    trackImport('upload_cancel')
    bridge.run('requestUploadCancel')
  }
  return { cancel, isCancelled, isProcessed }
}
