/** Scanning a room with the device's depth camera. Only some phones can, and none that this build runs on. */
export const RoomPlanConfigurationService = { isRoomPlanAvailable: (): boolean => false }
