import type { MediaForFeedModel } from './MediaForFeedModel'

/** A place in a feed; its picture is absent while it loads. */
export class FeedImageItemModel {
  constructor(
    readonly index: number,
    /** The number of the feed's list: rows of a new list must not be taken for those of the former one. */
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
