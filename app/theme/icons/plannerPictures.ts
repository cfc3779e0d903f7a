// Written by tools/iconPictures.mjs.
export const plannerPictures = {
  drag: require('./png/drag.webp') as number,
  'eye2-off': require('./png/eye2-off.webp') as number,
  'eye2-on': require('./png/eye2-on.webp') as number,
  'grab-handle': require('./png/grab-handle.webp') as number,
  house: require('./png/house.webp') as number,
  measure: require('./png/measure.webp') as number,
  move: require('./png/move.webp') as number,
  'protractor-background': require('./png/protractor-background.webp') as number,
  'protractor-cursor': require('./png/protractor-cursor.webp') as number,
  replace: require('./png/replace.webp') as number,
  'rotate-left': require('./png/rotate-left.webp') as number,
  'rotate-right': require('./png/rotate-right.webp') as number,
  split: require('./png/split.webp') as number,
  sun: require('./png/sun.webp') as number,
  'translate-y': require('./png/translate-y.webp') as number,
  windows: require('./png/windows.webp') as number,
}
