import { createContext } from 'react'

/** True inside a view that takes presses: texts in it then leave presses to that view. */
export const PartOfPressable = createContext(false)
