import { createContext } from 'react'

/** What kind of room is scanned. The scan finds out, and the user can say otherwise. -1: nobody has said yet. */
export const RoomScanContext = createContext({ roomType: 0, setRoomType: (_type: number): void => {} })
