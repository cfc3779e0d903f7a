/*
 * Holds the search for the picture that the user looks at now. Setting a picture creates a model
 * that starts searching at once; clearing lets go of the model but doesn't stop requests under
 * way.
 */
import { makeObservable, observable, runInAction } from 'mobx'

import { FeatureStore, offerStore } from '../FeatureStore'
import type { RootStore } from '../RootStore'
import { useStores } from '../stores'
import { ImageDetectionModel } from './ImageDetectionModel'

interface DetectionImage {
  imagePath: string
  imageWidth: number
  imageHeight: number
}

/** The search for furniture in one picture. A new picture replaces the one before. */
export class DetectionSessionStore extends FeatureStore {
  detection: ImageDetectionModel | undefined = undefined

  constructor(root: RootStore) {
    super(root)
    makeObservable(this, { detection: observable.ref })
  }
  setImage({ imagePath: path, imageWidth: width, imageHeight: height }: DetectionImage): void {
    // The callback compares by identity when it is called, after the first awaits and thus after
    // the assignment. A search that was replaced or cleared gets false and doesn't keep its uuid.
    const detection: ImageDetectionModel = new ImageDetectionModel(
      { path, width, height },
      this.api,
      () => this.detection === detection,
    )
    runInAction(() => (this.detection = detection))
  }
  clear(): void {
    runInAction(() => (this.detection = undefined))
  }
}
offerStore('detectionSessionStore', DetectionSessionStore)

export const useDetectionSessionStore = (): DetectionSessionStore => useStores().detectionSessionStore
