/**
 * Holds the Portuguese texts for collections of products and images: creating one, adding to it,
 * viewing, editing and deleting it. Actions that can fail carry a `success` and a `failure`
 * branch, so the caller picks the branch by the result and then reads the title and message.
 * `{{collectionName}}` is filled with the name the user gave, which the sentences therefore place
 * where no article or agreement depends on it.
 */
export const addFavorite = {
  title: 'Nova coleção',
  subtitle: 'Dê um nome à sua coleção',
  defaultFavoriteListName: 'Minha coleção',
  success: {
    title: 'Pronto',
    message: 'Sua coleção foi criada',
  },
  failure: {
    title: 'Falha',
    message: 'Não foi possível criar sua coleção',
  },
}

/**
 * Shown after the deletion. The question beforehand is `deleteFavoriteTitle` and
 * `deleteFavoriteMsg` in `favoriteScreen`, whose `failure` covers changes that didn't succeed.
 */
export const deleteFavorite = {
  title: 'Pronto',
  message: 'A coleção foi excluída',
}

/**
 * `message` is the general failure; the other keys name a cause the user can understand. For a
 * collection called Sala, `alreadyExists` gives "Este produto já está em Sala". `notFound` has no
 * slot, because there the product is gone, not the collection.
 */
export const addProductToFavorites = {
  title: 'Adicionar a uma coleção',
  subtitle: 'Escolha uma coleção para este produto',
  success: {
    title: 'Pronto',
    message: 'Seu produto foi adicionado a {{collectionName}}',
  },
  failure: {
    title: 'Falha',
    message: 'Não foi possível adicionar seu produto a {{collectionName}}',
    alreadyExists: 'Este produto já está em {{collectionName}}',
    favListDeleted: 'Parece que a coleção {{collectionName}} foi excluída.',
    notFound: 'O produto que você quer adicionar não existe mais',
  },
}

/**
 * Has the same keys as `addProductToFavorites`, so one piece of code can serve both. The sentences
 * can't be shared with a slot for the noun: "imagem" is feminine and needs "adicionada", "produto"
 * needs "adicionado".
 */
export const addMediaToFavorites = {
  title: 'Adicionar a uma coleção',
  subtitle: 'Escolha uma coleção para esta imagem',
  success: {
    title: 'Pronto',
    message: 'Sua imagem foi adicionada a {{collectionName}}',
  },
  failure: {
    title: 'Falha',
    message: 'Não foi possível adicionar sua imagem a {{collectionName}}',
    alreadyExists: 'Esta imagem já está em {{collectionName}}',
    favListDeleted: 'Parece que a coleção {{collectionName}} foi excluída.',
    notFound: 'A imagem que você quer adicionar não existe mais',
  },
}

/**
 * These say "this collection" where `favoriteScreen.empty` says "your collection", so they suit
 * one entry among several.
 */
export const favorites = {
  alreadyInCollection: 'Já está nesta coleção',
  emptyCollection: 'Esta coleção está vazia',
}

/**
 * The count selects the key: 0 and 1 take 'x zeroOrOneItem', giving "0 item" and "1 item", while 2
 * takes 'x items' and gives "2 itens". The spaces belong to those keys. The confirmations come as
 * a title and a message for a product, an image, several items or the whole collection, and the
 * pair must match. Their verbs differ on purpose of meaning: "remover" takes something out of the
 * collection, "excluir" deletes the collection itself.
 */
export const favoriteScreen = {
  failure: 'Não foi possível alterar a sua coleção',
  deleteTitle: 'Atenção: remoção do produto',
  deleteMediaTitle: 'Atenção: remoção da imagem',
  deleteItemsTitle: 'Atenção: remoção dos itens',
  deleteFavoriteTitle: 'Atenção: exclusão da coleção',
  deleteMsg: 'Quer mesmo remover este produto da sua coleção?',
  deleteMediaMsg: 'Quer mesmo remover esta imagem da sua coleção?',
  deleteItemsMsg: 'Quer mesmo remover estes itens da sua coleção?',
  deleteFavoriteMsg: 'Quer mesmo excluir esta coleção?',
  signInInvite: 'Crie uma conta para fazer sua primeira coleção ou entre na sua conta do Rovelle.',
  editProducts: 'Editar os produtos',
  rename: 'Renomear a coleção',
  edit: 'Editar a coleção',
  share: 'Compartilhar a coleção',
  'x items': '{{x}} itens',
  'x zeroOrOneItem': '{{x}} item',
  needSignIn: {
    title: 'Adicionar às coleções',
    msg: 'Crie uma conta para fazer sua primeira coleção ou entre na sua conta do Rovelle.',
  },
  removeItemSuccess: {
    title: 'Pronto',
    product: 'Seu produto foi removido da sua coleção',
    image: 'Sua imagem foi removida da sua coleção',
    items: 'Seus itens foram removidos da sua coleção',
  },
  delete: 'Excluir a coleção',
  empty: 'Sua coleção está vazia',
  emptyProducts: 'Sua coleção não contém nenhum produto',
  products: 'Produtos',
  medias: 'Imagens',
  all: 'Todas',
}
