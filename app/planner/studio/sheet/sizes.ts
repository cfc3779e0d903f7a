/** The studio's panels are all as wide as one column of pictures. */
export const ITEM_WIDTH = 170
/** The space above and below the list of a panel. */
export const MARGIN = 5
/** The space beside the content of a panel. */
export const MARGIN_H = 8
export const CAMERA_THUMBNAIL_RES = { width: ITEM_WIDTH, height: (ITEM_WIDTH * 9) / 16 }
