/** Parts of a view's width and height that lie beside what should be seen. */
export interface Margins {
  side: number
  top: number
  bottom: number
}

/**
 * The margins of the view that the app's bars cover, in CSS pixels. Plans are fitted between them. `above` is the part
 * that the app has moved out of the screen.
 */
export const barsOver = (width: number, height: number, above = 0): Margins => {
  // On a tablet as much as the column of buttons at the right takes.
  const side = Math.min(56, width * 0.06)
  const { top, bottom } = height > 500 ? { top: 96, bottom: 104 } : { top: 60, bottom: 40 }
  return { side, top: above ? above + side : top, bottom }
}
