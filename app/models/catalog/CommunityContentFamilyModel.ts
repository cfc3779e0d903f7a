import { makeObservable, observable } from 'mobx'

import type { ApiClient } from '@/services/api/ApiClient'

import { CommunityContentCategoryModel } from './CommunityContentCategoryModel'
import { UserContentCategoryModel } from './UserContentCategoryModel'
import type { ClosedTagModel } from './catalogRecords'
import type { UserStore } from '../user/UserStore'

/** What users made: the signed-in user's own products, and those that all share. */
export class CommunityContentFamilyModel {
  readonly userProducts: UserContentCategoryModel
  readonly publicProducts: CommunityContentCategoryModel

  constructor(
    api: ApiClient,
    private readonly user: Pick<UserStore, 'isAuthenticated'>,
    /** The types that a user's product can be of; empty until they are needed. */
    public closedTags: readonly ClosedTagModel[] = [],
  ) {
    this.userProducts = new UserContentCategoryModel(api)
    this.publicProducts = new CommunityContentCategoryModel(api)
    makeObservable(this, { closedTags: observable.ref })
  }

  get needUserProductsCount(): boolean {
    return this.user.isAuthenticated && this.userProducts.nbHits === undefined
  }
  async refresh(): Promise<void> {
    await Promise.all([this.user.isAuthenticated && this.userProducts.refresh(), this.publicProducts.refresh()])
  }
}
