import { createContext } from 'react'

/** True below a view that takes presses: the texts in it leave them to it. */
export const PartOfPressable = createContext(false)
