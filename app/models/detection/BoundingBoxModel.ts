import { makeObservable, observable, runInAction } from 'mobx'

import { cropImage } from '@/platform/imageCropper'
import { Logger } from '@/services/Logger'
import type { ApiClient } from '@/services/api/ApiClient'
import type { BoundingBox, MatchingProduct } from '@/services/api/ai'
import { laterCalls } from '@/services/api/laterCalls'

import type { Status } from '../mixins'
import { cropOf } from './cropOf'

/** A piece of furniture that was found in a picture, with the products that look like it. */
export class BoundingBoxModel {
  /** Its index in the service's answer, which may hold finds that were left out here. */
  readonly id: number
  readonly class: string
  readonly score: number
  /** The middle of the box, in pixels of the picture. */
  readonly center: readonly [x: number, y: number]
  status: Status = 'idle'
  /** Products that look like the piece, the best match first. */
  matchingProducts: readonly MatchingProduct[] = []

  constructor(
    private readonly box: BoundingBox,
    private readonly api: ApiClient,
  ) {
    this.id = box.id
    this.class = box.class
    this.score = box.score
    this.center = [box.center_x, box.center_y]
    makeObservable(this, { status: observable, matchingProducts: observable.ref })
  }

  /** Absent until the products are known. */
  get productList(): readonly MatchingProduct[] | undefined {
    return this.status === 'done' ? this.matchingProducts : undefined
  }

  async crop(path: string, imageWidth: number, imageHeight: number): Promise<{ uri: string }> {
    // A phone's picker may give a bare path; in a browser the address begins with "blob:".
    const address = /^[a-z]+:/i.test(path) ? path : `file://${path}`
    return cropImage(address, cropOf(this.box, imageWidth, imageHeight))
  }

  /** Asks for products that look like the piece, unless they are known already. */
  async retrieveMatches(path: string, imageWidth: number, imageHeight: number, uuid: string): Promise<void> {
    if (this.status === 'pending' || this.matchingProducts.length) return
    this.setStatus('pending')
    try {
      const calls = laterCalls(this.api)
      const { uri } = await this.crop(path, imageWidth, imageHeight)
      const region = `region_${this.id}`
      const { presignedUrls } = await calls.makePresignedUrls(uuid, [region])
      const [address] = presignedUrls.urls
      if (!address) throw new Error(`There is no address to upload ${region} to`)
      await calls.uploadImage(uri, address)
      const { matchingProducts } = await calls.imageMatchesRetrieval(uuid, region, this.class, this.score)
      runInAction(() => {
        this.matchingProducts = [...matchingProducts].sort((a, b) => b.score - a.score)
        this.status = 'done'
      })
    } catch (error) {
      this.setStatus('error')
      Logger.captureException('DetectionsModel.retrieveMatches : ', error)
    }
  }
  private setStatus(status: Status): void {
    runInAction(() => (this.status = status))
  }
}
