/**
 * Supplies the Spanish wording for browsing inspiration: search results, the media gallery, the
 * detail of one image and its products. The objects are plain constants read by key path, with
 * double-brace markers filled in at display time.
 */
export const inspirationHome = {
  header: 'Inspiración',
}

/**
 * noresultFiltered blames the chosen filters, so it pairs with clearFilter; noresult doesn't
 * mention filters. inSearch is a bare preposition, meant to sit inside a longer phrase.
 */
export const discoverScreen = {
  highlightedResults: 'Destacados',
  othersResults: 'Más resultados',
  similarResults: 'También te puede gustar',
  title1: 'Descubrir',
  title2: 'Inspirarme',
  more: 'Ver más',
  otherRoom: 'Otras habitaciones',
  similarRoom: 'Habitaciones similares',
  startPRoject: 'Empezar un proyecto',
  topRoomInspiration: 'Descubre las mejores\ncreaciones',
  all: 'Todo',
  findByRoom: 'Buscar por habitación',
  inSearch: 'en',
  share: 'Compartir',
  image: 'Imagen',
  moreBrands: 'Más marcas',
  noresult: 'No tenemos ningún resultado que mostrar.',
  noresultFiltered: 'No tenemos ningún resultado que mostrar con los filtros que has elegido',
  retry: 'Reintentar',
  clearFilter: 'Borrar los filtros',
}

/**
 * Key case is mixed, and lookups are case-sensitive: Videos works, videos gives undefined.
 */
export const mediasGallery = {
  header: 'Inspiración',
  all: 'Todo',
  realisticImg: 'Imágenes realistas',
  img360: 'Imágenes 360°',
  snapshotImg: 'Capturas de pantalla',
  TwoDPlan: 'Plano 2D',
  Thumbnails: 'Miniatura',
  Videos: 'Videos',
  computing: 'Generación en curso...',
}

/**
 * nbOfViews has no marker, so the number must be placed beside it. The elapsed texts do have one:
 * nbOfHours = 5 gives "Publicado hace 5 horas".
 */
export const mediaDetail = {
  subscribed: 'Suscrito',
  info: {
    screenOrientationLocked: 'Orientación de la pantalla desbloqueada para ver la imagen en horizontal.',
  },
  fillMediaError: {
    title: 'No se encuentra el contenido',
    message: 'Es probable que su autor lo haya eliminado',
  },
  emptyProducts: 'El contenido no incluye ningún producto',
  productsInImage: 'Productos de esta imagen',
  inspirationFeedTitle: 'También te gustará',
  nbOfViews: 'visualizaciones',
  oneHourAgo: 'Publicado hace una hora',
  oneDayAgo: 'Publicado hace un día',
  nbOfElapsedMinutes: 'Publicado hace {{nbOfMinutes}} minutos',
  nbOfElapsedHours: 'Publicado hace {{nbOfHours}} horas',
  nbOfElapsedDays: 'Publicado hace {{nbOfDays}} días',
}

export const productsGallery = {
  allProd: 'Todo',
}

/**
 * Plural wording, for a set of products.
 */
export const pinProducts = {
  display: 'Mostrar los productos',
}
