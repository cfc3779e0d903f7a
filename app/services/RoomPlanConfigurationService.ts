import { roomScanner } from '@/platform/roomScanner'

/** Scanning a room with the device's camera: only some phones can. */
export const RoomPlanConfigurationService = {
  /** Asked once, as it never changes. */
  isSupported: null as boolean | null,
  isRoomPlanAvailable: (): boolean => (RoomPlanConfigurationService.isSupported ??= roomScanner.isSupported()),
  isCaptureAuthorized: roomScanner.isCameraAllowed,
  askForCameraUse: roomScanner.askForCamera,
}
