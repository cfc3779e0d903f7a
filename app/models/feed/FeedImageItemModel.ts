import type { MediaForFeedModel } from './MediaForFeedModel'

/** A place in a feed. Without a picture it is still on its way. */
export class FeedImageItemModel {
  constructor(
    readonly index: number,
    /** Counts the lists that a feed has had: the rows of another list are other rows. */
    readonly keyHolder: number,
    readonly imageHQR: MediaForFeedModel | null = null,
  ) {}

  get id(): string {
    return `media-${this.index}`
  }
  get key(): string {
    return `fdit${this.keyHolder}${this.index}`
  }
  get sourceSmall(): { uri: string } | null {
    const cover = this.imageHQR?.cover
    return cover ? { uri: cover } : null
  }
}

export const feedImageItemKeyExtractor = (item: FeedImageItemModel): string => item.key
