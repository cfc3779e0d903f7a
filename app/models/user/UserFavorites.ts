/*
 * Keeps a count of the user's collections beside the ids of those on the device. Adding or
 * removing a collection changes both in one action, whereas the setters replace one value each, so
 * the count and the length of the list may differ.
 */
import { cast, types } from 'mobx-state-tree'

/** The user's collections: how many there are, and which have a copy on the device. */
export const UserFavoritesModel = types
  .model('UserFavorites', {
    /** null until they were counted. */
    favoritesListsOnlineCount: types.maybeNull(types.number),
    favoritesListsOfflineIDs: types.array(types.string),
  })
  .actions(self => ({
    setFavoritesListsOnlineCount(count: number | null) {
      self.favoritesListsOnlineCount = count
    },
    setFavoritesListsOfflineIDs(ids: string[]) {
      self.favoritesListsOfflineIDs = cast(ids)
    },
    addFavoritesList(id: string) {
      // A count that is still null is taken as 0, so the first addition gives 1.
      self.favoritesListsOnlineCount = (self.favoritesListsOnlineCount ?? 0) + 1
      self.favoritesListsOfflineIDs.unshift(id)
    },
    removeFavoritesList(id: string) {
      self.favoritesListsOnlineCount = (self.favoritesListsOnlineCount ?? 0) - 1
      // Drops each entry equal to the id, duplicates included; an unknown id leaves the list's
      // content as it was.
      self.favoritesListsOfflineIDs = cast(self.favoritesListsOfflineIDs.filter(other => other !== id))
    },
    clearFavoritesLists() {
      self.favoritesListsOnlineCount = null
      self.favoritesListsOfflineIDs.clear()
    },
  }))
