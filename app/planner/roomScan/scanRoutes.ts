/**
 * Maps the scan's screens to their params; only `scanError` has any.
 */
export type ScanRoutes = {
  captureAuth: undefined
  onBoardingRoomScan: undefined
  roomScan: undefined
  roomScanSelectRoomType: undefined
  scanError: { type: 'scan' | 'permission'; localizedDescription?: string }
}
