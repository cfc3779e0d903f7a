import { createContext } from 'react'

import type { RoomCameras } from '@/services/planner/records'

export type CameraRoutes = { rooms: undefined; room: { roomUUID: string } }

/** What the screens of the panel share. */
export const CamerasContext = createContext<{ rooms: readonly RoomCameras[]; close: () => void }>({
  rooms: [],
  close: () => {},
})
