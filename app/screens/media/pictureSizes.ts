/** The space below a picture that fills the page: the page's bar and a margin. */
export const BOTTOM_BAR_HEIGHT = 79
const RESERVED = BOTTOM_BAR_HEIGHT + 20
const WIDE = 16 / 9
/**
 * Height of a wide picture on a phone, as a share of the page's width. The picture is then wider than the page and can
 * be moved sideways.
 */
const ENLARGED = 1.2
const STRIP = 480

export interface Size {
  width: number
  height: number
}

/** The size of the picture on its page and in full screen, and the height of the part that shows on the page. */
export function pictureSizes(
  { width: W, height: H }: Size,
  resolution: readonly [number, number] | undefined,
  isTablet: boolean,
): { normal: Size; full: Size; seen: number } {
  const [width, height] = resolution ?? [WIDE, 1]
  const ratio = width / height
  const asHighAs = (h: number): Size => ({ width: h * ratio, height: h })
  const asWideAs = (w: number): Size => ({ width: w, height: w / ratio })
  const whole = (normal: Size) => ({ normal, full: asHighAs(H), seen: normal.height })

  // A low window on a computer has the layout of a tablet.
  if (!isTablet && W <= H) return whole(ratio > 1 ? asHighAs(ENLARGED * W) : asWideAs(W))
  if (ratio > 1) {
    const normal = asWideAs(W)
    return W > H ? { ...whole(normal), seen: Math.min(STRIP, normal.height, H - RESERVED) } : whole(normal)
  }
  return whole(asHighAs(H - RESERVED))
}
