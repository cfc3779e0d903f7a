import type { UserProduct } from '../../../app/services/api/types'
import type { ProductUpload as Product } from '../../../app/services/planner/records'
import { Refusal } from '../../planner/Bridge'
import type { Platform } from '../../planner/Platform'

const path = 'api/3/userProducts'
const patience = 5000

/** Makes a product of a model. It can be called off until the end. */
export class ProductUpload {
  /** From 0 to 1. */
  progress = 0
  private readonly leaving = new AbortController()

  constructor(private readonly platform: Platform) {}

  async send(product: Product & { isVolumo: boolean }, files: { model: Blob; picture: Blob }): Promise<{ id: string }> {
    const { signal } = this.leaving
    const form = new FormData()
    form.append('product', JSON.stringify(product))
    form.append('picture', files.picture, 'picture.jpg')
    form.append('model', files.model, 'model.glb')
    const made = await this.platform
      .upload<UserProduct>(path, form, { signal, progress: part => (this.progress = part) })
      .catch((error: unknown) => {
        throw signal.aborted ? new Refusal('CANCELLED') : error
      })
    if (!this.isCancelled) return { id: made.id }
    await this.platform.send('DELETE', `${path}/${made.id}`)
    throw new Refusal('CANCELLED')
  }

  private isCancelled = false

  cancel() {
    this.isCancelled = true
    // After the last byte the services may have made the product already: their answer tells which one to delete.
    if (this.progress < 1) this.leaving.abort()
    else setTimeout(() => this.leaving.abort(), patience)
  }
}
