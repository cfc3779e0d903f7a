import type { RoomIntent } from '@/models/projects/intents'
import type { Room } from '@/models/projects/plan'

/** A room of the plan, or one that was drawn separately. */
export type OpenedRoom = { kind: 'room'; room: Room } | { kind: 'intent'; room: RoomIntent }
