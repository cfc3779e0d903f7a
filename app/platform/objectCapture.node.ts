/*
 * Answers as a device that can't capture: both checks say false, asking for permission rejects its
 * promise, and drawing the view throws at once.
 */
import type * as phone from './objectCapture'

export const isObjectCaptureAvailable: typeof phone.isObjectCaptureAvailable = () => false
export const isCaptureAuthorized: typeof phone.isCaptureAuthorized = () => false
export const requestCaptureAuthorization: typeof phone.requestCaptureAuthorization = async () => {
  throw new Error('Not implemented on this platform')
}
export const ObjectCaptureView: typeof phone.ObjectCaptureView = () => {
  throw new Error('Nothing is drawn here')
}
