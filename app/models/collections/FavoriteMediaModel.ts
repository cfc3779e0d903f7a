/*
 * Wraps the record of a picture and reads each property from it, so that the collection can hand
 * the same record back when it makes its own snapshot.
 */
import type { FavoriteMediaRecord } from '@/services/api/collections'
import { getOptimizedSquareThumbnail, projectFileURL } from '@/services/pictures'

/** A picture in a collection. */
export class FavoriteMediaModel {
  constructor(readonly snapshot: FavoriteMediaRecord) {}

  get id(): string {
    return this.snapshot.id
  }
  get additionDate(): string {
    return this.snapshot.additionDate
  }
  get projectId(): number {
    return this.snapshot.projectId
  }
  get projectUUID(): string {
    return this.snapshot.projectUUID
  }
  get path(): string {
    return this.snapshot.path
  }
  get mediaName(): string | null {
    return this.snapshot.mediaName
  }
  /** Name of the user who published the picture. */
  get username(): string | null {
    return this.snapshot.username
  }
  get thumbnail(): string {
    // Put together at each reading from the project's UUID and the picture's path; the record
    // itself holds no address.
    return getOptimizedSquareThumbnail(projectFileURL(this.projectUUID, this.path), 'S')
  }
}
