import type { FeedItem } from '@/services/api/feed'
import { getSquareThumbnailURL, getThumbnailURL } from '@/services/pictures'

import { ProjectMedia } from '../projects/ProjectMedia'

/** The publisher of a picture. */
export interface OwnerInfo {
  avatarURL: string | null
  username: string | null
  /** The user has a paid plan. */
  isPremium?: boolean
}

/** A picture as the feed carries it. It never changes; a page of its own finds out the rest. */
export class MediaForFeedModel {
  readonly media: ProjectMedia

  constructor(readonly snapshot: FeedItem) {
    this.media = new ProjectMedia(snapshot.media)
  }

  get projectID(): string {
    return this.snapshot.projectID
  }
  get ownerInfo(): OwnerInfo {
    return this.snapshot.ownerInfo ?? { avatarURL: null, username: null }
  }
  get nbOfViews(): number | null {
    return this.snapshot.nbOfViews ?? null
  }
  // The address of the still picture. The record itself would name the panorama, or the film.
  get cover(): string {
    return getSquareThumbnailURL(this.media.url)
  }
  get coverLandscape(): string {
    return getThumbnailURL(this.media.url)
  }
}
