/**
 * Supplies the French texts for collections of products and images: creating, filling, editing and
 * deleting them. Results come as success and failure pairs of title and message, read by key path.
 * The code calls a collection a favorite, but the user sees "collection" throughout.
 * defaultFavoriteListName is a ready-made name rather than a message, so it may end up as the name
 * of a collection.
 */
export const addFavorite = {
  title: 'Nouvelle collection',
  subtitle: 'Donnez un nom à votre collection',
  defaultFavoriteListName: 'Ma collection',
  success: {
    title: 'Terminé',
    message: 'Votre collection a été créée',
  },
  failure: {
    title: 'Échec',
    message: 'Votre collection n’a pas pu être créée',
  },
}

/**
 * Confirms a deletion that has already happened; the question asked beforehand is
 * favoriteScreen.deleteFavoriteMsg.
 */
export const deleteFavorite = {
  title: 'Terminé',
  message: 'La collection a été supprimée',
}

/**
 * Needs collectionName for the success text and for three of the failures; notFound takes no value
 * because it concerns the product itself. alreadyExists and favListDeleted give the precise cause,
 * message is the general one.
 */
export const addProductToFavorites = {
  title: 'Ajouter à une collection',
  subtitle: 'Choisissez une collection pour ce produit',
  success: {
    title: 'Terminé',
    message: 'Votre produit a été ajouté à {{collectionName}}',
  },
  failure: {
    title: 'Échec',
    message: 'Votre produit n’a pas pu être ajouté à {{collectionName}}',
    alreadyExists: 'Ce produit est déjà dans {{collectionName}}',
    favListDeleted: 'La collection {{collectionName}} semble avoir été supprimée.',
    notFound: 'Le produit que vous voulez ajouter n’existe plus',
  },
}

/**
 * Mirrors the keys of addProductToFavorites but can't share its texts, because "image" is feminine
 * in French: 'ajoutée' here, 'ajouté' there.
 */
export const addMediaToFavorites = {
  title: 'Ajouter à une collection',
  subtitle: 'Choisissez une collection pour cette image',
  success: {
    title: 'Terminé',
    message: 'Votre image a été ajoutée à {{collectionName}}',
  },
  failure: {
    title: 'Échec',
    message: 'Votre image n’a pas pu être ajoutée à {{collectionName}}',
    alreadyExists: 'Cette image est déjà dans {{collectionName}}',
    favListDeleted: 'La collection {{collectionName}} semble avoir été supprimée.',
    notFound: 'L’image que vous voulez ajouter n’existe plus',
  },
}

/**
 * alreadyInCollection is a short status without a name, unlike the alreadyExists messages, which
 * name the collection.
 */
export const favorites = {
  alreadyInCollection: 'Déjà dans cette collection',
  emptyCollection: 'Cette collection est vide',
}

/**
 * The item count has two keys containing spaces, so they need bracket access, and the caller
 * chooses between them: 0 or 1 takes 'x zeroOrOneItem' ('0 élément'), 2 or more takes 'x items'
 * ('2 éléments'). Removal texts come in product, image and mixed versions. Removing an item leaves
 * the collection in place, whereas deleteFavoriteMsg asks about deleting the collection itself.
 */
export const favoriteScreen = {
  failure: 'Votre collection n’a pas pu être modifiée',
  deleteTitle: 'Attention : retrait d’un produit',
  deleteMediaTitle: 'Attention : retrait d’une image',
  deleteItemsTitle: 'Attention : retrait d’éléments',
  deleteFavoriteTitle: 'Attention : suppression de la collection',
  deleteMsg: 'Voulez-vous vraiment retirer ce produit de votre collection ?',
  deleteMediaMsg: 'Voulez-vous vraiment retirer cette image de votre collection ?',
  deleteItemsMsg: 'Voulez-vous vraiment retirer ces éléments de votre collection ?',
  deleteFavoriteMsg: 'Voulez-vous vraiment supprimer cette collection ?',
  signInInvite: 'Inscrivez-vous pour créer votre première collection ou connectez-vous à votre compte Rovelle.',
  editProducts: 'Modifier les produits',
  rename: 'Renommer la collection',
  edit: 'Modifier la collection',
  share: 'Partager la collection',
  'x items': '{{x}} éléments',
  'x zeroOrOneItem': '{{x}} élément',
  needSignIn: {
    title: 'Ajouter aux collections',
    msg: 'Inscrivez-vous pour créer votre première collection ou connectez-vous à votre compte Rovelle.',
  },
  removeItemSuccess: {
    title: 'Terminé',
    product: 'Votre produit a été retiré de votre collection',
    image: 'Votre image a été retirée de votre collection',
    items: 'Vos éléments ont été retirés de votre collection',
  },
  delete: 'Supprimer la collection',
  empty: 'Votre collection est vide',
  emptyProducts: 'Votre collection ne contient aucun produit',
  products: 'Produits',
  medias: 'Images',
  all: 'Toutes',
}
