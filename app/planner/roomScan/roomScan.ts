import type { PlannerFeature } from '../PlannerFeature'
import { RoomScanStack } from './RoomScanStack'

/** Real rooms come into the plan, on devices that can measure them. */
export const roomScan: PlannerFeature = { screens: { roomScanFlow: RoomScanStack } }
