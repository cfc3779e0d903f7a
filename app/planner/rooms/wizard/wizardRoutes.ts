import type { RoomToCreate } from '@/navigation/routes'

/** What the wizard was opened with: the level that gets the room, or nothing for a room that starts a project. */
export type WizardEntry = Partial<RoomToCreate> & {
  /** It runs over an open plan. */
  plannerMode?: true
}

/** What the user has chosen so far goes on from step to step. */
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
