import { displayDateFromNow, localDate } from '@/i18n/dates'
import type { Media, MediaMeta } from '@/services/api/types'
import { getSquareThumbnailURL, getThumbnailURL, projectFileURL, projectUUIDOf } from '@/services/pictures'

import { readDate } from '../readEach'
import type { FrustumCell } from './pictureAnalysis'

export enum MediaType {
  ThreeSixty = 1,
  HQ,
  Snapshot,
  TwoDPlan,
  Thumbnail,
  CutViews,
  Video,
}
export const MediaStatusValues = ['error', 'success', 'processing', 'timeout', 'inQueue'] as const
export const MediaQualityValues = ['Low', 'Medium', 'High', 'FourK', 'EightK'] as const
export type MediaQuality = (typeof MediaQualityValues)[number]

/** Ids of what can be ordered. */
export enum OfferId {
  None = '0',
  Video720pNonRenewable = '1',
  Video1080pNonRenewable = '2',
  Video4kNonRenewable = '3',
  Folivo = '4',
  ImageFullHd = '9',
  Image4K = '10',
  TopView = '11',
  ThreeSixty = '12',
  Video1080pRenewable = '13',
  Video4kRenewable = '14',
}
const qualityOfOffer: Partial<Record<OfferId, MediaQuality>> = {
  [OfferId.Video720pNonRenewable]: 'Medium',
  [OfferId.Video4kNonRenewable]: 'FourK',
  [OfferId.Video4kRenewable]: 'FourK',
  [OfferId.Image4K]: 'FourK',
  [OfferId.TopView]: 'FourK',
  [OfferId.ThreeSixty]: 'FourK',
}
const qualityLabels: Partial<Record<MediaQuality, string>> = { Medium: 'HD', High: 'FHD', FourK: '4K' }

type Kept = Omit<MediaMeta, 'frustumData' | 'updateDate'> & { updateDate?: Date | null }
/** Told when the planner has made a new cover for the project. */
export interface ThumbnailUpdate {
  id: number
  metadata: { updateDate: string | number; levelIndex?: number | null; resolution?: [number, number] }
}

/** Whether a picture or film is still being made by the services. */
export const isComing = ({ status }: Pick<ProjectMedia, 'status'>): boolean =>
  status === 'processing' || status === 'inQueue'

/** A picture, video or plan of a project. It never changes: a new picture makes a new record. */
export class ProjectMedia {
  readonly id: number
  readonly creationDate: Date | null
  readonly url: string | null
  readonly name: string | null
  readonly typeMediaID: MediaType
  readonly status: Media['status']
  /** Position of the level that it shows; null: it belongs to all. */
  readonly levelIndex: number | null
  readonly metadata: Kept | null

  constructor(
    { id, creationDate, url, name, typeMediaID, status, metadata }: Media,
    /**
     * Products that were found in the picture. Only the picture's own page asks for them: with a whole list there would
     * be thousands.
     */
    readonly frustumCells: readonly FrustumCell[] = [],
  ) {
    if (!Number.isInteger(id) || !typeMediaID) throw new Error('A media has no id or no type')
    const { frustumData, ...meta } = metadata ?? {}
    this.id = id
    this.creationDate = creationDate ? readDate(creationDate) : null
    this.url = url ?? null
    this.name = name ?? null
    this.typeMediaID = typeMediaID
    this.status = status ?? 'success'
    this.metadata = Object.keys(metadata ?? {}).length ? keptOf(meta) : null
    this.levelIndex = meta.levelIndex ?? frustumData?.frustumCells[0]?.levelIndex ?? null
  }

  get projectUUID(): string {
    return projectUUIDOf(this.url)
  }
  get safeUrl(): string | null {
    return this.url
  }
  get displayCreationDate(): string | undefined {
    return this.creationDate ? localDate(this.creationDate, 'withTime') : undefined
  }
  get displayLastUpdate(): string | undefined {
    return this.creationDate ? displayDateFromNow(this.creationDate) : undefined
  }
  get isLandscape(): boolean {
    return this.shape > 0
  }
  get isPortrait(): boolean {
    return this.shape < 0
  }
  get isSquare(): boolean {
    return this.shape === 0
  }
  /** Above 0 when the picture is wider than high; NaN when its size is unknown. */
  private get shape(): number {
    const [width = NaN, height = NaN] = this.metadata?.resolution ?? []
    return width - height
  }

  get quality(): MediaQuality | null {
    const { offerId, quality } = this.metadata ?? {}
    return offerId ? (qualityOfOffer[offerId as OfferId] ?? 'High') : (quality ?? null)
  }
  get stringifiedQuality(): string {
    return this.typeMediaID === MediaType.ThreeSixty ? '360°' : ((this.quality && qualityLabels[this.quality]) ?? 'SD')
  }

  /** A new cover has the same address as the old one: the date keeps the old one from showing. */
  get noCacheURL(): string | null {
    if (!this.url) return null
    if (this.typeMediaID === MediaType.Thumbnail) {
      // The address of a cover already says for whom it is.
      const [address, reader] = this.url.split('?')
      return `${address}?_=${this.metadata?.updateDate?.getTime() ?? Date.now()}${reader ? `&${reader}` : ''}`
    }
    const file = this.metadata?.media?.split('/').at(-1)
    return this.typeMediaID === MediaType.ThreeSixty && file ? `${this.url}/${file}` : this.url
  }
  get thumbnail(): string | null {
    const { url, metadata } = this
    switch (this.typeMediaID) {
      case MediaType.Video:
        return metadata?.preview ? projectFileURL(this.projectUUID, metadata.preview) : url
      case MediaType.ThreeSixty:
        return metadata?.gallery ? projectFileURL(this.projectUUID, metadata.gallery) : this.reducedPanorama
      case MediaType.Thumbnail:
        return this.noCacheURL
      default:
        return getThumbnailURL(this.noCacheURL)
    }
  }
  get squareThumbnail(): string | null {
    switch (this.typeMediaID) {
      case MediaType.Video:
        return this.thumbnail
      case MediaType.ThreeSixty:
        return this.metadata?.media ? projectFileURL(this.projectUUID, this.metadata.media) : this.url
      case MediaType.Thumbnail:
        return this.noCacheURL
      default:
        return getSquareThumbnailURL(this.noCacheURL)
    }
  }
  private get reducedPanorama(): string | null {
    const [, file, ...more] = this.url?.split('/images/') ?? []
    return file !== undefined && !more.length
      ? projectFileURL(this.projectUUID, `images/${file.replace('photosphere', '960_540')}`)
      : this.url
  }

  /** The media after the services have given it up. */
  get failed(): ProjectMedia {
    return Object.assign(Object.create(ProjectMedia.prototype) as ProjectMedia, this, { status: 'error' })
  }

  /** The media with its new cover, or unchanged when the update is about another media. */
  applyThumbnailUpdate({ id, metadata: { updateDate, levelIndex = null, resolution } }: ThumbnailUpdate): ProjectMedia {
    if (this.typeMediaID !== MediaType.Thumbnail || id !== this.id) return this
    return Object.assign(Object.create(ProjectMedia.prototype) as ProjectMedia, this, {
      metadata: { ...this.metadata, updateDate: readDate(updateDate), levelIndex, resolution },
    })
  }
}

const common = ['offerId', 'quality', 'media', 'buildMode', 'resolution'] as const
/** The fields that each kind of media has. The first key that is present tells the kind. */
const kinds: [keyof MediaMeta, readonly (keyof MediaMeta)[]][] = [
  ['photosphere', ['gallery', 'krpanoTour', 'photosphere', 'stereo360Left', 'stereo360Right']],
  ['duration', ['duration', 'preview']],
  ['quality', []],
  ['offerId', []],
  ['updateDate', ['updateDate', 'levelIndex']],
  ['levelIndex', ['levelIndex']],
]

function keptOf(metadata: Omit<MediaMeta, 'frustumData'>): Kept {
  const own = kinds.find(([key]) => key in metadata)?.[1] ?? []
  const kept = Object.fromEntries(
    [...common, ...own].flatMap(key => (key in metadata ? [[key, metadata[key as keyof typeof metadata]]] : [])),
  ) as Omit<MediaMeta, 'frustumData'>
  const { updateDate, ...rest } = kept
  return { ...rest, ...('updateDate' in kept && { updateDate: updateDate ? readDate(updateDate) : null }) }
}
