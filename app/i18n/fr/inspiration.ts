/**
 * Holds the French text for browsing inspiration: the discovery feed, the media gallery, the
 * detail of one image and the products pinned on it. The objects contain only strings, and the
 * caller picks a key and fills in any token.
 */
export const inspirationHome = {
  header: 'Inspiration',
}

/**
 * An empty result has two wordings: noresultFiltered mentions the chosen filters, so it only makes
 * sense when some are active.
 */
export const discoverScreen = {
  highlightedResults: 'À la une',
  othersResults: 'Plus de résultats',
  similarResults: 'Vous aimerez peut-être',
  title1: 'Découvrir',
  title2: 'S’inspirer',
  more: 'Voir plus',
  otherRoom: 'Autres pièces',
  similarRoom: 'Pièces similaires',
  startPRoject: 'Commencer un projet',
  topRoomInspiration: 'Découvrez les plus\nbelles créations',
  all: 'Tout',
  findByRoom: 'Rechercher par pièce',
  inSearch: 'dans',
  share: 'Partager',
  image: 'Image',
  moreBrands: 'Plus de marques',
  noresult: 'Nous n’avons aucun résultat à afficher.',
  noresultFiltered: 'Nous n’avons aucun résultat à afficher pour les filtres que vous avez choisis',
  retry: 'Réessayer',
  clearFilter: 'Effacer les filtres',
}

export const mediasGallery = {
  header: 'Inspiration',
  all: 'Tout',
  realisticImg: 'Images réalistes',
  img360: 'Images 360°',
  snapshotImg: 'Captures d’écran',
  TwoDPlan: 'Plan 2D',
  Thumbnails: 'Miniature',
  Videos: 'Vidéos',
  computing: 'Génération en cours...',
}

/**
 * Ages are worded separately from the shared date texts, and the tokens differ too: nbOfHours
 * here, hours there. Two hours gives "Publié il y a 2 heures", while exactly one hour has its own
 * key.
 */
export const mediaDetail = {
  subscribed: 'Abonné',
  info: {
    screenOrientationLocked: 'Orientation de l’écran déverrouillée pour voir l’image en mode paysage.',
  },
  fillMediaError: {
    title: 'Média introuvable',
    message: 'Le média a probablement été supprimé par son auteur',
  },
  emptyProducts: 'Le média ne contient aucun produit',
  productsInImage: 'Produits de cette image',
  inspirationFeedTitle: 'Vous aimerez aussi',
  nbOfViews: 'vues',
  oneHourAgo: 'Publié il y a une heure',
  oneDayAgo: 'Publié il y a un jour',
  nbOfElapsedMinutes: 'Publié il y a {{nbOfMinutes}} minutes',
  nbOfElapsedHours: 'Publié il y a {{nbOfHours}} heures',
  nbOfElapsedDays: 'Publié il y a {{nbOfDays}} jours',
}

export const productsGallery = {
  allProd: 'Tout',
}

export const pinProducts = {
  display: 'Afficher les produits',
}
