/*
 * Models a proposed room in mobx-state-tree: the room's own fields come from
 * `RoomDesignIntentModel`, and `SCdata` adds the proposal with its review. `reviewStatus` holds
 * one current status, while each entry of `reviewHistory` stores its own list of them. Computed
 * views turn the stored date, kind and status into text for display.
 */
import { type Instance, types } from 'mobx-state-tree'

import { shortDate } from '@/i18n/dates'
import { translate } from '@/i18n/translate'

import { RoomDesignIntentModel } from './legacyRooms'

/**
 * A missing key is read as null, so a snapshot may leave these fields out.
 */
const text = types.maybeNull(types.string)
const Vector = types.model('Vector', { x: types.number, y: types.number, z: types.number })
const ViewPoint = types.model('ViewPoint', { eye: Vector, sight: Vector })
/**
 * A snapshot with a status outside this list fails the type check.
 */
const ReviewStatus = types.enumeration('ReviewStatus', ['pending', 'accepted', 'acceptedToMergeLater', 'refused'])
/** `description` names the kinds of change, such as "nameOrTypeUpdatedByOwner". */
const Changes = types.model('Changes', {
  thumbnail: types.maybe(types.array(types.string)),
  description: types.array(types.string),
})

const ReviewHistoryItem = types
  .model('ReviewHistoryItem', {
    userID: types.number,
    statuses: types.array(ReviewStatus),
    message: text,
    date: types.string,
    username: text,
    userAvatar: text,
    changes: types.maybeNull(Changes),
  })
  .views(self => ({
    get formatedDate(): string {
      return shortDate(new Date(self.date))
    },
  }))

/** What a collaborator proposes, and how far its review is. */
export const ShareAndCollabDataModel = types.model('ShareAndCollabData', {
  description: types.string,
  userID: types.number,
  thumbnail: types.string,
  viewpoint: types.maybe(ViewPoint),
  reviewStatus: ReviewStatus,
  reviewHistory: types.maybeNull(types.array(ReviewHistoryItem)),
})

/** A room that a collaborator proposes for a project of somebody else. The screens show those of `intents.ts`. */
export const CollabDesignIntentModel = RoomDesignIntentModel.named('CollabDesignIntent')
  .props({ SCdata: ShareAndCollabDataModel, username: text, userAvatar: text })
  .views(self => ({
    // Any status other than `addRoom` is titled as an update.
    get typeTitle(): string {
      return translate(self.status === 'addRoom' ? 'projectScreen.addRoom' : 'projectScreen.updateRoom')
    },
    // Both ways of accepting share one text: `acceptedToMergeLater` looks up
    // `projectScreen.shareAndCollab.statuses.accepted`, while `refused` looks up its own key.
    get statusTranslation(): string {
      const { reviewStatus } = self.SCdata
      return translate(
        `projectScreen.shareAndCollab.statuses.${reviewStatus === 'acceptedToMergeLater' ? 'accepted' : reviewStatus}`,
      )
    },
  }))

export interface CollabDesignIntent extends Instance<typeof CollabDesignIntentModel> {}
