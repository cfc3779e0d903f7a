/*
 * Gathers the pages of all controls into one ordered array and defines the shape they share. The
 * product and tab pages import `Family` from here as a type only, which is erased on compiling, so
 * no import cycle remains at run time.
 */
import type { ComponentType } from 'react'

import { bars } from './base/bars'
import { buttons } from './base/buttons'
import { drawings } from './base/drawings'
import { frames } from './base/frames'
import { medias } from './base/medias'
import { older } from './base/older'
import { pictures } from './base/pictures'
import { texts } from './base/texts'
import { fields } from './controls/fields'
import { lists } from './controls/lists'
import { measures } from './controls/measures'
import { panels } from './controls/panels'
import { pieces } from './controls/pieces'
import { products } from './controls/products'
import { tabs } from './controls/tabs'
import { rooms } from './rooms/rooms'

/** A control and the page that shows it in all its states. */
export interface Entry {
  name: string
  /**
   * Takes no required props: a demo has to bring its own state and data.
   */
  Demo: ComponentType
}
export interface Family {
  title: string
  entries: Entry[]
}

export const families: Family[] = [
  texts,
  drawings,
  rooms,
  buttons,
  pictures,
  medias,
  bars,
  frames,
  older,
  panels,
  tabs,
  measures,
  fields,
  products,
  pieces,
  lists,
]
