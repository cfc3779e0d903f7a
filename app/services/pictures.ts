import { device } from '@/platform/device'
import { screen } from '@/platform/screen'

import { settings } from './settings'

/** File name of a project's default cover. A new cover has the same name, so there are no smaller copies. */
export const PROJECT_THUMBNAIL_NAME = 'default.jpg'
export const PROJECT_THUMBNAIL_PATH = `images/thumbnails/${PROJECT_THUMBNAIL_NAME}`
/** Width at which a cover is sharp on a card of this device. */
export const PROJECT_THUMBNAIL_WIDTH = screen.longSide > 1000 ? 600 : screen.pixelRatio >= 2 ? 400 : 300

const PROJECTS_FOLDER = 'rovelleProjects/'
export const projectFileURL = (projectUUID: string, path: string): string =>
  `${settings.projectCdnURL}/${projectUUID}/${path}`
/** The UUID of the project to which a file belongs, from the file's address. */
export const projectUUIDOf = (url: string | null): string => url?.split(PROJECTS_FOLDER)[1]?.split('/')[0] ?? ''

export const getResizedURL = (url: string, width = PROJECT_THUMBNAIL_WIDTH): string => sized(url, `_${width}.webp`)
export const getResizedSquareURL = (url: string, width = PROJECT_THUMBNAIL_WIDTH): string =>
  sized(url, `_${width}_${width}.webp`)
export const getThumbnailURL = (url: string | null | undefined, width?: number): string =>
  getResizedURL(onCDN(url), width)
export const getSquareThumbnailURL = (url: string | null | undefined, width?: number): string =>
  getResizedSquareURL(onCDN(url), width)

const isSharp = screen.pixelRatio >= 2
const TILE_SIDES = { S: isSharp ? 400 : 300, M: isSharp ? 600 : 400 }
const MEDIA_WIDTH = device.isTablet ? 1920 : isSharp ? 600 : 468

/** The address of a picture for a tile, in small or medium size. */
export const getOptimizedSquareThumbnail = <Url extends string | null | undefined>(
  url: Url,
  size: keyof typeof TILE_SIDES = 'S',
): string | Extract<Url, null | undefined> =>
  url ? getResizedSquareURL(url, TILE_SIDES[size]) : (url as Extract<Url, null | undefined>)
/** The address of a picture as wide as the screen. */
export const getOptimizedMedia = (url: string, width = MEDIA_WIDTH): string => getResizedURL(url, width)

const sized = (url: string, ending: string): string =>
  url.includes(PROJECT_THUMBNAIL_NAME) ? url : url.replace('.jpg', ending)

/** The address on the CDN, as only that offers pictures in other sizes. */
function onCDN(url: string | null | undefined): string {
  if (!url || url.includes(new URL(settings.projectCdnURL).host)) return url || ''
  const file = url.split(PROJECTS_FOLDER)[1]
  return file ? `${settings.projectCdnURL}/${file}` : url
}
