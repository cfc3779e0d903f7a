import { cookingRooms } from './cooking'
import { diningRooms } from './dining'
import type { Layouts } from './layout'
import { livingRooms } from './living'
import { outdoorsRooms } from './outdoors'
import { sleepingRooms } from './sleeping'
import { storeRooms } from './stores'
import { washingRooms } from './washing'
import { workingRooms } from './working'

export const layouts: Layouts = { ...livingRooms, ...sleepingRooms, ...cookingRooms, ...diningRooms, ...washingRooms, ...storeRooms, ...workingRooms, ...outdoorsRooms }
