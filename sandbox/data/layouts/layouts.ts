import { cookingRooms } from './cooking'
import type { Layouts } from './layout'
import { livingRooms } from './living'
import { outdoorsRooms } from './outdoors'
import { sleepingRooms } from './sleeping'
import { washingRooms } from './washing'
import { workingRooms } from './working'

export const layouts: Layouts = { ...livingRooms, ...sleepingRooms, ...cookingRooms, ...washingRooms, ...workingRooms, ...outdoorsRooms }
