/*
 * Reports that scanning isn't supported and the camera isn't allowed; rendering the view throws.
 */
import type * as phone from './roomScanner'

export const roomScanner: typeof phone.roomScanner = {
  isSupported: () => false,
  isCameraAllowed: () => false,
  askForCamera: async () => false,
}
export const ScanRoomView: typeof phone.ScanRoomView = () => {
  throw new Error('Nothing is drawn here')
}
