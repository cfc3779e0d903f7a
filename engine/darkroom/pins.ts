import type { Photograph } from './Studio'

/** A thing in a picture, and where it is, in fractions of the picture. */
export interface SeenItem {
  item: string
  x: number
  y: number
  width: number
  height: number
  weight: number
  pin: { x: number; y: number }
}

const share = (value: number) => Math.round(value * 10_000) / 10_000

/** Pixels of a picture's width in which things are looked for: more would find no other ones. */
const searchedWidth = 640

/** The things in a photograph. */
export function spotsIn(
  { owners, width, height }: Pick<Photograph, 'owners' | 'width' | 'height'>,
  items: readonly { id: string }[],
): SeenItem[] {
  const step = Math.max(1, Math.floor(width / searchedWidth))
  const [columns, rows] = [Math.floor(width / step), Math.floor(height / step)]
  const seen = Uint16Array.from(
    { length: columns * rows },
    (_, i) => owners[Math.floor(i / columns) * step * width + (i % columns) * step],
  )
  return seenIn(seen, columns, rows, items)
}

/**
 * Finds the things in a picture from their number in each pixel: their box, their size, and the point that is farthest
 * from their edges.
 */
export function seenIn(
  ids: ArrayLike<number>,
  width: number,
  height: number,
  items: readonly { id: string }[],
): SeenItem[] {
  // steps to the nearest pixel of something else: from above and the left, then back
  const depth = new Uint16Array(width * height)
  const at = (x: number, y: number, id: number) =>
    x < 0 || y < 0 || x >= width || y >= height || ids[y * width + x] !== id ? 0 : depth[y * width + x]
  const boxes = items.map(() => ({ left: width, right: -1, top: height, bottom: -1, count: 0, best: 0, pin: 0 }))
  for (let y = 0; y < height; y++) {
    for (let x = 0; x < width; x++) {
      const i = y * width + x,
        id = ids[i]
      if (id) depth[i] = Math.min(at(x - 1, y, id), at(x, y - 1, id), at(x - 1, y - 1, id), at(x + 1, y - 1, id)) + 1
    }
  }
  for (let y = height - 1; y >= 0; y--) {
    for (let x = width - 1; x >= 0; x--) {
      const i = y * width + x,
        id = ids[i],
        box = boxes[id - 1]
      if (!box) continue
      depth[i] = Math.min(
        depth[i],
        at(x + 1, y, id) + 1,
        at(x, y + 1, id) + 1,
        at(x + 1, y + 1, id) + 1,
        at(x - 1, y + 1, id) + 1,
      )
      Object.assign(box, {
        left: Math.min(box.left, x),
        right: Math.max(box.right, x),
        top: Math.min(box.top, y),
        bottom: Math.max(box.bottom, y),
        count: box.count + 1,
      })
      if (depth[i] > box.best) [box.best, box.pin] = [depth[i], i]
    }
  }
  return items
    .flatMap(({ id }, n) => {
      const { left, right, top, bottom, count, pin } = boxes[n]
      // a few pixels behind a leaf are not "in the picture"
      if (count < width * height * 0.0004) return []
      return [
        {
          item: id,
          x: share(left / width),
          y: share(top / height),
          width: share((right - left + 1) / width),
          height: share((bottom - top + 1) / height),
          weight: share(count / width / height),
          pin: { x: share(((pin % width) + 0.5) / width), y: share((Math.floor(pin / width) + 0.5) / height) },
        },
      ]
    })
    .sort((a, b) => b.weight - a.weight)
}
