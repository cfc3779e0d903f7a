/**
 * Supplies Portuguese interface text for browsing inspiration images and media details, as plain
 * objects of strings with nothing computed. A consumer picks an export and reads a string by key,
 * so renaming a key breaks its readers while rewording a value does not. Double-brace markers stay
 * in the text until the consumer replaces them.
 */
export const inspirationHome = {
  header: 'Inspiração',
}

/**
 * noresultFiltered blames the chosen filters, so it belongs with clearFilter; noresult suits an
 * empty list where no filter is set.
 */
export const discoverScreen = {
  highlightedResults: 'Destaques',
  othersResults: 'Mais resultados',
  similarResults: 'Você também pode gostar',
  title1: 'Descobrir',
  title2: 'Buscar inspiração',
  more: 'Ver mais',
  otherRoom: 'Outros cômodos',
  similarRoom: 'Cômodos semelhantes',
  startPRoject: 'Começar um projeto',
  topRoomInspiration: 'Descubra as melhores\ncriações',
  all: 'Tudo',
  findByRoom: 'Buscar por cômodo',
  inSearch: 'em',
  share: 'Compartilhar',
  image: 'Imagem',
  moreBrands: 'Mais marcas',
  noresult: 'Não temos nenhum resultado para mostrar.',
  noresultFiltered: 'Não temos nenhum resultado para mostrar com os filtros que você escolheu',
  retry: 'Tentar novamente',
  clearFilter: 'Limpar os filtros',
}

export const mediasGallery = {
  header: 'Inspiração',
  all: 'Tudo',
  realisticImg: 'Imagens realistas',
  img360: 'Imagens 360°',
  snapshotImg: 'Snapshot',
  TwoDPlan: 'Planta 2D',
  Thumbnails: 'Miniatura',
  Videos: 'Vídeos',
  computing: 'Geração em andamento...',
}

/**
 * One hour and one day have fixed sentences because the noun changes in the plural: nbOfHours at 3
 * reads "Publicado 3 horas atrás". nbOfViews has no marker, so the count has to be placed beside
 * it.
 */
export const mediaDetail = {
  subscribed: 'Assinante',
  info: {
    screenOrientationLocked: 'Orientação da tela desbloqueada para ver a imagem na horizontal.',
  },
  fillMediaError: {
    title: 'Mídia não encontrada',
    message: 'A mídia provavelmente foi excluída por quem a criou',
  },
  emptyProducts: 'A mídia não contém nenhum produto',
  productsInImage: 'Produtos nesta imagem',
  inspirationFeedTitle: 'Você também vai gostar',
  nbOfViews: 'visualizações',
  oneHourAgo: 'Publicado uma hora atrás',
  oneDayAgo: 'Publicado um dia atrás',
  nbOfElapsedMinutes: 'Publicado {{nbOfMinutes}} minutos atrás',
  nbOfElapsedHours: 'Publicado {{nbOfHours}} horas atrás',
  nbOfElapsedDays: 'Publicado {{nbOfDays}} dias atrás',
}

export const productsGallery = {
  allProd: 'Tudo',
}

export const pinProducts = {
  display: 'Mostrar os produtos',
}
