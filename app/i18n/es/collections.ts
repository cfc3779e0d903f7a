/**
 * Supplies the Spanish wording for creating, filling, editing and deleting collections of products
 * and images, as constant objects without logic. The add actions split their text into a success
 * and a failure branch, to be picked by outcome. Markers in double braces, such as
 * {{collectionName}}, stand for values put in at display time, so their names must stay
 * untranslated.
 */
export const addFavorite = {
  title: 'Nueva colección',
  subtitle: 'Ponle un nombre a tu colección',
  defaultFavoriteListName: 'Mi colección',
  success: {
    title: 'Listo',
    message: 'Se ha creado tu colección',
  },
  failure: {
    title: 'Error',
    message: 'No se ha podido crear tu colección',
  },
}

/**
 * Holds its title and message at the top level, without the success and failure branches of
 * addFavorite, so the two can't be read through the same path.
 */
export const deleteFavorite = {
  title: 'Listo',
  message: 'Se ha eliminado la colección',
}

/**
 * The extra failure keys each give a specific cause, while message is the general wording.
 * notFound leaves out {{collectionName}} because the product is what has gone, not the collection.
 */
export const addProductToFavorites = {
  title: 'Añadir a una colección',
  subtitle: 'Elige una colección para este producto',
  success: {
    title: 'Listo',
    message: 'Tu producto se ha añadido a {{collectionName}}',
  },
  failure: {
    title: 'Error',
    message: 'No se ha podido añadir tu producto a {{collectionName}}',
    alreadyExists: 'Este producto ya está en {{collectionName}}',
    favListDeleted: 'Parece que se ha eliminado la colección {{collectionName}}.',
    notFound: 'El producto que quieres añadir ya no existe',
  },
}

/**
 * Mirrors addProductToFavorites key for key, so both can be read the same way. The sentences are
 * separate because Spanish agreement differs: "Este producto" becomes "Esta imagen".
 */
export const addMediaToFavorites = {
  title: 'Añadir a una colección',
  subtitle: 'Elige una colección para esta imagen',
  success: {
    title: 'Listo',
    message: 'Tu imagen se ha añadido a {{collectionName}}',
  },
  failure: {
    title: 'Error',
    message: 'No se ha podido añadir tu imagen a {{collectionName}}',
    alreadyExists: 'Esta imagen ya está en {{collectionName}}',
    favListDeleted: 'Parece que se ha eliminado la colección {{collectionName}}.',
    notFound: 'La imagen que quieres añadir ya no existe',
  },
}

/**
 * emptyCollection says "Esta colección" and suits a collection of any owner, whereas
 * favoriteScreen.empty says "Tu colección".
 */
export const favorites = {
  alreadyInCollection: 'Ya está en esta colección',
  emptyCollection: 'Esta colección está vacía',
}

/**
 * "Quitar" is for taking items out of a collection and "Eliminar" for deleting the collection
 * itself; keep that split when editing. Keys with spaces need bracket access. With x = 5, 'x
 * items' gives "5 elementos"; 'x zeroOrOneItem' puts the number last, so "Elementos: 0" and
 * "Elementos: 1" both read correctly.
 */
export const favoriteScreen = {
  failure: 'No se ha podido modificar tu colección',
  deleteTitle: 'Atención: quitar el producto',
  deleteMediaTitle: 'Atención: quitar la imagen',
  deleteItemsTitle: 'Atención: quitar los elementos',
  deleteFavoriteTitle: 'Atención: eliminación de la colección',
  deleteMsg: '¿Seguro que quieres quitar este producto de tu colección?',
  deleteMediaMsg: '¿Seguro que quieres quitar esta imagen de tu colección?',
  deleteItemsMsg: '¿Seguro que quieres quitar estos elementos de tu colección?',
  deleteFavoriteMsg: '¿Seguro que quieres eliminar esta colección?',
  signInInvite: 'Regístrate para crear tu primera colección o inicia sesión en tu cuenta de Rovelle.',
  editProducts: 'Editar los productos',
  rename: 'Renombrar la colección',
  edit: 'Editar la colección',
  share: 'Compartir la colección',
  'x items': '{{x}} elementos',
  'x zeroOrOneItem': 'Elementos: {{x}}',
  needSignIn: {
    title: 'Añadir a las colecciones',
    msg: 'Regístrate para crear tu primera colección o inicia sesión en tu cuenta de Rovelle.',
  },
  removeItemSuccess: {
    title: 'Listo',
    product: 'Tu producto se ha quitado de la colección',
    image: 'Tu imagen se ha quitado de la colección',
    items: 'Tus elementos se han quitado de la colección',
  },
  delete: 'Eliminar la colección',
  empty: 'Tu colección está vacía',
  emptyProducts: 'Tu colección no contiene ningún producto',
  products: 'Productos',
  medias: 'Imágenes',
  all: 'Todas',
}
