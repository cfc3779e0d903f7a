import { createContext } from 'react'

/** The type of the scanned room. The scan recognises it, and the user can correct it. -1: not known yet. */
export const RoomScanContext = createContext({ roomType: 0, setRoomType: (_type: number): void => {} })
