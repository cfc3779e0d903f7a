/*
 * Joins the layouts of eleven modules into one record, keyed by layout name.
 */
import { childrensRooms } from './children'
import { cookingRooms } from './cooking'
import { diningRooms } from './dining'
import { halls } from './halls'
import type { Layouts } from './layout'
import { leisureRooms } from './leisure'
import { livingRooms } from './living'
import { outdoorsRooms } from './outdoors'
import { sleepingRooms } from './sleeping'
import { storeRooms } from './stores'
import { washingRooms } from './washing'
import { workingRooms } from './working'

/**
 * Keys must differ between modules: of two equal ones the later spread wins silently, and the
 * earlier room is lost.
 */
export const layouts: Layouts = {
  ...livingRooms,
  ...sleepingRooms,
  ...childrensRooms,
  ...cookingRooms,
  ...diningRooms,
  ...washingRooms,
  ...storeRooms,
  ...workingRooms,
  ...halls,
  ...leisureRooms,
  ...outdoorsRooms,
}
