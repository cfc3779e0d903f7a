import type { RoomToCreate } from '@/navigation/routes'

/** The level that gets the room; absent for a room that starts a project. */
export type WizardEntry = Partial<RoomToCreate> & {
  /** The wizard runs over an open plan. */
  plannerMode?: true
}

/** The routes of the wizard. Each step passes on what was chosen so far. */
export type WizardRoutes = {
  inner_createRoom: WizardEntry | undefined
  inner_completeRoomSurface: (WizardEntry & { roomType: number }) | undefined
  inner_completeRoomShape: SizedRoom
}

export interface SizedRoom extends Partial<RoomToCreate> {
  roomType: number
  /** m² */
  roomSurface: number
  /** cm */
  ceilingHeight: number
}
