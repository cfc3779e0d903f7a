export interface Size {
  width: number
  height: number
}

/** The size at which a picture fills its place in one direction and scrolls in the other. */
export function drawnSize(place: Size, pictureWidth: number, pictureHeight: number): Size {
  const ratio = pictureWidth / pictureHeight
  return ratio >= 1
    ? { width: place.height * ratio, height: place.height }
    : { width: place.width, height: place.width / ratio }
}
