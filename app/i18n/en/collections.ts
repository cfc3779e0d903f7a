/**
 * Supplies the English text for creating, filling, showing and deleting collections of products
 * and images. The add constants share one shape: a title and subtitle for the dialog, then a
 * success or a failure branch to show once the outcome is known. The constants for products and
 * for images mirror each other, and the last one serves the screen of a single collection with its
 * confirmation questions. Where a text names the collection, the caller passes collectionName.
 */
export const addFavorite = {
  title: 'New collection',
  subtitle: 'Give your collection a name',
  defaultFavoriteListName: 'My collection',
  success: {
    title: 'Complete',
    message: 'Your collection has been created',
  },
  failure: {
    title: 'Failure',
    message: 'Your collection cannot be created',
  },
}

/**
 * Flat, unlike the add texts: title and message are read directly and not under a success branch.
 * The message takes no placeholder, so it can be shown after the collection and its name are gone.
 */
export const deleteFavorite = {
  title: 'Complete',
  message: 'Collection has been deleted',
}

/**
 * The failure branch separates causes that call for different reactions: alreadyExists means that
 * nothing needs doing, favListDeleted that the target collection is gone, notFound that the
 * product itself is gone, and message covers the rest. With collectionName "Loft", alreadyExists
 * reads "This product already exists in Loft". The notFound text takes no placeholder, since it
 * concerns the product and not the collection.
 */
export const addProductToFavorites = {
  title: 'Add to a collection',
  subtitle: 'Choose a collection for this product',
  success: {
    title: 'Complete',
    message: 'Your product has been added to {{collectionName}}',
  },
  failure: {
    title: 'Failure',
    message: 'Your product cannot be added to {{collectionName}}',
    alreadyExists: 'This product already exists in {{collectionName}}',
    favListDeleted: 'The {{collectionName}} collection appears to have been deleted.',
    notFound: 'The product you are trying to add no longer exists',
  },
}

/**
 * Has the same keys as addProductToFavorites, with "image" in place of "product". Keep the two in
 * step: code that picks one of them by the kind of item can then read the same key from either,
 * and a key added to just one would come out undefined for the other.
 */
export const addMediaToFavorites = {
  title: 'Add to a collection',
  subtitle: 'Choose a collection for this image',
  success: {
    title: 'Complete',
    message: 'Your image has been added to {{collectionName}}',
  },
  failure: {
    title: 'Failure',
    message: 'Your image cannot be added to {{collectionName}}',
    alreadyExists: 'This image already exists in {{collectionName}}',
    favListDeleted: 'The {{collectionName}} collection appears to have been deleted.',
    notFound: 'The image you are trying to add no longer exists',
  },
}

/**
 * Two states that are easy to mix up: the first is about an item that the collection already
 * holds, the second about a collection that holds nothing.
 */
export const favorites = {
  alreadyInCollection: 'Already in this collection',
  emptyCollection: 'This collection is empty',
}

/**
 * Confirmation texts come in pairs: deleteTitle with deleteMsg for a product, then the Media,
 * Items and Favorite variants. The first three take things out of a collection, while the Favorite
 * pair deletes the collection itself, so a wrong pair would ask the user to confirm something
 * else. The counters 'x items' and 'x zeroOrOneItem' have spaces in their keys and take x, not
 * count, so the caller chooses the form: 1 gives "1 item" and 4 gives "4 items". The sentence in
 * signInInvite is repeated in needSignIn.msg; change both together.
 */
export const favoriteScreen = {
  failure: 'Your collection could not be changed',
  deleteTitle: 'Warning: Removing product',
  deleteMediaTitle: 'Warning: Removing image',
  deleteItemsTitle: 'Warning: Removing items',
  deleteFavoriteTitle: 'Warning: Removing collection',
  deleteMsg: 'Do you really want to remove this product from your collection?',
  deleteMediaMsg: 'Do you really want to remove this image from your collection?',
  deleteItemsMsg: 'Do you really want to remove these items from your collection?',
  deleteFavoriteMsg: 'Do you really want to delete this collection?',
  signInInvite: 'Sign up to create your first collection or log in to your Rovelle account.',
  editProducts: 'Edit products',
  rename: 'Rename collection',
  edit: 'Edit collection',
  share: 'Share collection',
  'x items': '{{x}} items',
  'x zeroOrOneItem': '{{x}} item',
  needSignIn: {
    title: 'Add to collections',
    msg: 'Sign up to create your first collection or log in to your Rovelle account.',
  },
  removeItemSuccess: {
    title: 'Complete',
    product: 'Your product has been removed from your collection',
    image: 'Your image has been removed from your collection',
    items: 'Your items have been removed from your collection',
  },
  delete: 'Delete collection',
  empty: 'Your collection is empty',
  emptyProducts: "Your collection doesn't contain any product",
  products: 'Products',
  medias: 'Images',
  all: 'All',
}
