/*
 * Defines what a banner can carry and builds the app's ready-made ones. The helpers only return a
 * `BannerMessage`: nothing shows until a caller hands it to the function from `useNotif`, which
 * queues it. Most go through `banner`, which translates the fixed texts; those that name a
 * collection fill in the name themselves, and the failures first turn a store's error text into
 * the end of a translation key.
 */
import { type TextKey, translate, translateWithVars } from '@/i18n/translate'

export type BannerStatus = 'Validate' | 'Error' | 'Message' | 'Information'
export type BannerMessage = {
  title?: string
  message: string
  /**
   * Decides more than the symbol. 'Validate', also the default when absent, never covers a view
   * that is kept clear, so such a banner is dropped where no place is free; the other three then
   * cover it.
   */
  status?: BannerStatus
  /** A link, underlined after the text. */
  endLink?: string
  /** What a tap on the banner does, unless there is an `onPress`. */
  endRef?: () => void
  /**
   * Comes before `endRef`: the banner runs only one of the two, then closes.
   */
  onPress?: () => void
  /** Milliseconds on screen; 5000 when absent. */
  duration?: number
  /** Ends the banner before its time, as soon as it isn't true any longer. */
  signal?: AbortSignal
  /** Called when it comes into sight: it may wait for others, and end before. */
  onShown?: () => void
}

/**
 * An empty title leaves the property out, so the banner draws no title line. `more` is spread last
 * and can replace what stands before it, the message included. Texts are translated at the call,
 * in the language set by then.
 */
const banner = (
  status: BannerStatus,
  title: TextKey | '',
  message: TextKey,
  more: Partial<BannerMessage> = {},
): BannerMessage => ({
  ...(title && { title: translate(title) }),
  message: translate(message),
  status,
  ...more,
})

/** Texts of the collections store's failures, as its callers meet them. */
const collectionFailures = {
  product: {
    'Favorite list not found': 'favListDeleted',
    'Product not found': 'notFound',
    'Already in list': 'alreadyExists',
  },
  image: {
    'Favorite list not found': 'favListDeleted',
    'Image not found': 'notFound',
    'Already in list': 'alreadyExists',
  },
} as const
/**
 * Turns an error into the last part of a translation key. For a product, 'Product not found' gives
 * 'notFound'; an absent or unlisted error, such as 'Image not found' there, gives the general
 * 'message'. `Object.hasOwn` keeps inherited names such as 'toString' from counting as listed. The
 * keys must match the store's texts exactly.
 */
const suffix = <Suffix extends string>(failures: Record<string, Suffix>, error = ''): Suffix | 'message' =>
  Object.hasOwn(failures, error) ? (failures[error] ?? 'message') : 'message'

/** The app's ready-made banners. */
export const MessageHelper = {
  // The sum is tested first: 1 product and 1 image make 2, so 'items'. A single one gives
  // 'product' or 'image'.
  showRemoveProductSuccess: (products: number, images = 0) =>
    banner(
      'Validate',
      'favoriteScreen.removeItemSuccess.title',
      `favoriteScreen.removeItemSuccess.${products + images > 1 ? 'items' : products > 0 ? 'product' : 'image'}`,
    ),
  showAddRoomSuccess: () => banner('Validate', 'message.titleComplete', 'message.roomAdded'),
  showAddProductToRoomSuccess: () =>
    banner('Validate', 'addProductToRoom.success.title', 'addProductToRoom.success.message'),
  // The `message` in the last argument replaces the one `banner` translates, as only
  // `translateWithVars` fills in the name. Without `endRef`, a tap just closes the banner.
  showAddProductToFavoritesSuccess: (collectionName: string, endRef?: () => void) =>
    banner('Validate', 'addProductToFavorites.success.title', 'addProductToFavorites.success.message', {
      message: translateWithVars('addProductToFavorites.success.message', { collectionName }),
      endRef,
    }),
  showAddProductToFavoritesError: (collectionName: string, error?: string): BannerMessage => ({
    title: translate('addProductToFavorites.failure.title'),
    message: translateWithVars(`addProductToFavorites.failure.${suffix(collectionFailures.product, error)}`, {
      collectionName,
    }),
    status: 'Error',
  }),
  showAddMediaToFavoritesSuccess: (collectionName: string, endRef?: () => void) =>
    banner('Validate', 'addMediaToFavorites.success.title', 'addMediaToFavorites.success.message', {
      message: translateWithVars('addMediaToFavorites.success.message', { collectionName }),
      endRef,
    }),
  showAddMediaToFavoritesError: (collectionName: string, error?: string): BannerMessage => ({
    title: translate('addMediaToFavorites.failure.title'),
    message: translateWithVars(`addMediaToFavorites.failure.${suffix(collectionFailures.image, error)}`, {
      collectionName,
    }),
    status: 'Error',
  }),
  showDeleteFavoritesSuccess: () => banner('Validate', 'deleteFavorite.title', 'deleteFavorite.message'),
  showChangeFavoritesFailure: () => banner('Error', 'addFavorite.failure.title', 'favoriteScreen.failure'),
  showAddFavoritesSuccess: () => banner('Validate', 'addFavorite.success.title', 'addFavorite.success.message'),
  showAddFavoritesFailure: () => banner('Error', 'addFavorite.failure.title', 'addFavorite.failure.message'),
  noNetworkError: () => banner('Error', 'errors.offline.title', 'errors.offline.desc'),
  showBayAdded: () => banner('Validate', '', 'message.bayAdded', { duration: 3000 }),
  outOfBoundsValue: () => banner('Validate', '', 'message.outOfBoundsValue', { duration: 3000 }),
  // `endLink` is only underlined text: a tap anywhere on the banner runs `endRef`.
  showFurnituresAutoMove: (endRef: () => void) =>
    banner('Information', '', 'message.furnituresAutoMove', {
      endLink: translate('message.furnituresAutoMoveRollback'),
      endRef,
    }),
  showFurnituresApplySimilarParameters: (endRef: () => void) =>
    banner('Information', '', 'message.furnituresSimilarParametersDetected', {
      endLink: translate('message.furnituresApplySimilarParameters'),
      endRef,
    }),
  toolbarEditUse: () => banner('Information', '', 'planner.toolbarHelper'),
  // The time counts from when the banner has its place, so sliding in for 300 ms takes its share
  // of the 1500.
  unlockYourScreen: () => banner('Message', '', 'mediaDetail.info.screenOrientationLocked', { duration: 1500 }),
  pleaseCompleteProfile: () => banner('Information', '', 'myAccount.needToComplete', { duration: 3000 }),
  sessionExpired: () => banner('Error', 'refreshToken.title', 'refreshToken.msg'),
  unknownError: () => banner('Error', 'fallbackErrorJS.title', 'fallbackErrorJS.subtitle'),
  pictureSuccefullySaved: () => banner('Information', '', 'studio.choices.saveSuccess'),
  mediaSuccefullySaved: () => banner('Information', '', 'message.saveGallerySuccess'),
  userProductsHidden: () => banner('Information', '', 'planner.userProduct.hiddenWarning'),
  floorPlanUploadError: (isUnreadable = false) =>
    banner(
      'Error',
      'floorPlan.upload.uploadError.title',
      isUnreadable ? 'floorPlan.upload.uploadError.unreadable' : 'floorPlan.upload.uploadError.message',
    ),
  showSigninSuccess: () => banner('Validate', 'message.signInSuccessTitle', 'message.signInSuccessMessage'),
  showTutorialReminder: (stopped = true) =>
    banner(
      'Information',
      stopped ? 'message.tutorialStoppedTitle' : 'message.tutorialFinishedTitle',
      'message.tutorialReminderMessage',
    ),
}
