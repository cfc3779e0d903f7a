/**
 * Tables of frame sizes, looked up by the shape of the frame first and by definition second. The
 * photo sizes are derived from the video sizes, so a change to one video size also changes the
 * matching photo size.
 */
type Size = { width: number; height: number }
/**
 * A definition has the same number of pixels in each shape: 1280 × 720 and 960 × 960 both make
 * 921,600.
 */
export type VideoDefinition = 'video720p' | 'video1080p' | 'video4K'
export type PhotoDefinition = 'sdRenders' | 'fhdRenders' | 'uhdRenders'

const size = (width: number, height: number): Size => ({ width, height })

/** Sizes of videos by the shape of their frame: 16:9, square, 9:16. */
export const RealisticVideoDimensions: readonly Record<VideoDefinition, Size>[] = [
  { video720p: size(1280, 720), video1080p: size(1920, 1080), video4K: size(3840, 2160) },
  { video720p: size(960, 960), video1080p: size(1440, 1440), video4K: size(2880, 2880) },
  { video720p: size(720, 1280), video1080p: size(1080, 1920), video4K: size(2160, 3840) },
]
/** Sizes of photographs, by the same shapes. */
export const RealisticPhotoDimensions: readonly Record<PhotoDefinition, Size>[] = RealisticVideoDimensions.map(
  ({ video720p, video1080p, video4K }) => ({ sdRenders: video720p, fhdRenders: video1080p, uhdRenders: video4K }),
)
