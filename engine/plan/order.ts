import type { CameraPath, Viewpoint } from './types'
import type { StoredPlan } from './versions'
import type { RenderQuality } from '../../app/services/planner/records'

type FilmQuality = Extract<RenderQuality, `video${string}`>

/**
 * The order that the planner's page sends to POST api/3/projects/{projectId}/orders, with everything that a picture or
 * film needs.
 */
export type MediaOrder = {
  /** 16:9, 1:1, 9:16. A 360° view has a shape of its own. */
  aspectRatio: 0 | 1 | 2
  /** The plan as it stands on the screen, with its light and the lamps that are on. */
  plan: StoredPlan
  levelId: string
  /** The surroundings, which are seen through the windows and around the house. */
  backplate: BackplateId
} & (
  | {
      quality: Exclude<RenderQuality, FilmQuality>
      view: Viewpoint
      /** The vertical angle of the ordered picture, in degrees. */
      fov: number
    }
  | { quality: FilmQuality; path: CameraPath['timeline'] }
)

export const plainBackplates = ['black', 'white', 'transparent', 'gradient_white_grey', 'grey'] as const
export const places = [
  'garden',
  'park',
  'autumn',
  'sea',
  'hills',
  'roofs',
  'street',
  'woods',
  'winter',
  'dusk',
] as const
export type Surrounds = (typeof places)[number]
export type BackplateId = Surrounds | (typeof plainBackplates)[number]

/** Width and height by quality and aspect ratio. */
export function sizeOf({ quality, aspectRatio }: Pick<MediaOrder, 'quality' | 'aspectRatio'>): [number, number] {
  if (quality === 'panoramicImages') return [4096, 2048]
  const small = quality === 'sdRenders' || quality === 'video720p'
  const middle = quality === 'fhdRenders' || quality === 'video1080p'
  const [long, short, side] = small ? [1280, 720, 960] : middle ? [1920, 1080, 1440] : [3840, 2160, 2880]
  const shapes: Record<MediaOrder['aspectRatio'], [number, number]> = [
    [long, short],
    [side, side],
    [short, long],
  ]
  return shapes[aspectRatio]
}
