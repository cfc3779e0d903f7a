/** How many bytes a square texture takes, with or without copies of half its size, a quarter and so on. */
export function bytesOf(size: number, hasCopies: boolean): number {
  const own = size * size * 4
  return hasCopies && size > 1 ? own + bytesOf(size / 2, true) : own
}

/** Fills in the smaller copies behind a texture, if there is room for them. */
export function halve(pixels: Uint8Array, size: number, from = 0) {
  const to = from + size * size * 4
  if (size < 2 || to >= pixels.length) return
  const half = size / 2
  const row = size * 4
  for (let y = 0; y < half; y++)
    for (let x = 0; x < half; x++)
      for (let k = 0; k < 4; k++) {
        const i = from + y * 2 * row + x * 8 + k
        pixels[to + (y * half + x) * 4 + k] =
          (pixels[i] + pixels[i + 4] + pixels[i + row] + pixels[i + row + 4] + 2) >> 2
      }
  halve(pixels, half, to)
}
