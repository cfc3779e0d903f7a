/** Every picture that ships with the app, outside the icon font. Screens take them from here, by name. */
export const images = {
  emptyFavorite: { src: require('./images/source/png/favorite-empty.png') as number },
  rvl_icon: { src: require('./images/source/png/rvl_icon.webp') as number },
  noNetworkErrorRVL: { src: require('./images/source/png/noNetwork.webp') as number },
  unavailableErrorRVL: { src: require('./images/source/png/unavailable.webp') as number },
  projectPlaceHolder: { src: require('./shared/placeholder-mobile.png') as number },
  projectPlaceHolderLight: { src: require('./shared/placeholder-mobile-light.webp') as number },
  imageOnBoarding1: { src: require('./images/source/png/Onboarding1.webp') as number },
  imageOnBoarding2: { src: require('./images/source/png/Onboarding2.webp') as number },
  imageOnBoarding3: { src: require('./images/source/png/Onboarding3.webp') as number },
  createProject: { src: require('./images/source/png/createProject.webp') as number },
  whatsNewVisual: { src: require('./images/source/png/whatsNewVisual.webp') as number },
  imageOnBoardingAF1: { src: require('./images/source/png/OnboardingAF1.webp') as number },
  imageOnBoardingAF2: { src: require('./images/source/png/OnboardingAF2.webp') as number },
  scanAuth: { src: require('./images/source/png/scan/authorization.webp') as number },
  scanDay: { src: require('./images/source/png/scan/daylight.webp') as number },
  scanFurnitures: { src: require('./images/source/png/scan/furniture.webp') as number },
  scanPreview: { src: require('./images/source/png/scan/preview.webp') as number },
  imageValidate: { src: require('./images/source/png/validate.webp') as number },
  imageError: { src: require('./images/source/png/error.webp') as number },
  imageMsg: { src: require('./images/source/png/message.webp') as number },
  imageInfo: { src: require('./images/source/png/infos.webp') as number },
  mediaPlaceHolder: { src: require('./images/source/png/rendering_placeholder.webp') as number },
  floorImage: { src: require('./images/source/png/floor.png') as number },
  userProductInFull: { src: require('./images/source/png/communityContent/render.webp') as number },
  userProductAsBox: { src: require('./images/source/png/communityContent/screenshot.webp') as number },
  studioScreenshot: { src: require('./studio-photo/screenshot.webp') as number },
  tileBottomScrim: { src: require('./images/source/png/tileBottomScrim.png') as number },

  imageCatalogOutdoors: { src: require('./images/source/png/catalog/outdoor.webp') as number },
  imageCatalogOffice: { src: require('./images/source/png/catalog/office.webp') as number },
  imageCatalogLivingRoom: { src: require('./images/source/png/catalog/livingroom.webp') as number },
  imageCatalogKitchen: { src: require('./images/source/png/catalog/kitchen.webp') as number },
  imageCatalogEntertainment: { src: require('./images/source/png/catalog/entertainment.webp') as number },
  imageCatalogDinningRoom: { src: require('./images/source/png/catalog/dinningroom.webp') as number },
  imageCatalogBedroom: { src: require('./images/source/png/catalog/bedroom.webp') as number },
  imageCatalogBathroom: { src: require('./images/source/png/catalog/bathroom.webp') as number },
  imageCatalogBabyKids: { src: require('./images/source/png/catalog/babykids.webp') as number },
  imageCatalogPaint: { src: require('./images/source/png/catalog/paint.webp') as number },
  imageCatalogWallpaper: { src: require('./images/source/png/catalog/wallpaper.webp') as number },
  imageCatalogTiles: { src: require('./images/source/png/catalog/tiles.webp') as number },
  imageCatalogFlooring: { src: require('./images/source/png/catalog/flooring.webp') as number },

  roomTypeLivingRoom: { src: require('./images/source/png/roomTypes/livingroom.webp') as number },
  roomTypeKitchen: { src: require('./images/source/png/roomTypes/kitchen.webp') as number },
  roomTypeBedroom: { src: require('./images/source/png/roomTypes/bedroom.webp') as number },
  roomTypeBathroom: { src: require('./images/source/png/roomTypes/bathroom.webp') as number },
  roomTypeDiningRoom: { src: require('./images/source/png/roomTypes/diningroom.webp') as number },
  roomTypeGarage: { src: require('./images/source/png/roomTypes/garage.webp') as number },
  roomTypeOther: { src: require('./images/source/png/roomTypes/other.webp') as number },
}

/** The same room in each of the studio's lights. */
export const moodPictures = {
  default: require('./studio-photo/moods/default.jpg') as number,
  golden_hour: require('./studio-photo/moods/golden_hour.jpg') as number,
  night: require('./studio-photo/moods/night.jpg') as number,
  nordic: require('./studio-photo/moods/nordic.jpg') as number,
}

/** The example that explains the search by picture: what it shows, and what is like the things in it. */
export const detectionImages = {
  example: require('./images/source/png/detection/explainer.webp') as number,
  chairs: [
    require('./images/source/png/detection/chair-1.webp') as number,
    require('./images/source/png/detection/chair-2.webp') as number,
    require('./images/source/png/detection/chair-3.webp') as number,
    require('./images/source/png/detection/chair-4.webp') as number,
  ],
  vases: [
    require('./images/source/png/detection/vase-1.webp') as number,
    require('./images/source/png/detection/vase-2.webp') as number,
    require('./images/source/png/detection/vase-3.webp') as number,
    require('./images/source/png/detection/vase-4.webp') as number,
  ],
}

/**
 * Keys are lower-case and run together, as in `midcenturymodern`, and must equal the name that
 * `styleImg` is given: `modern` finds its own picture, while `Modern` or `mid century modern` gets
 * the Scandinavian one. That entry is the fallback for every unknown style, so it can't be removed
 * or renamed alone: the `Record` type would still promise a number where the look-up gives
 * undefined. `styleImg` asks for own keys, so a style called `constructor` also ends at the
 * fallback instead of at something inherited. Each path is written out because the bundler must
 * find the pictures without running the code.
 */
const styles: Record<string, number> = {
  artdeco: require('./images/source/png/filters_style/artdeco.webp'),
  bohemian: require('./images/source/png/filters_style/bohemian.webp'),
  bohochic: require('./images/source/png/filters_style/bohochic.webp'),
  coastal: require('./images/source/png/filters_style/coastal.webp'),
  contemporary: require('./images/source/png/filters_style/contemporary.webp'),
  ethnic: require('./images/source/png/filters_style/ethnic.webp'),
  hollywoodregency: require('./images/source/png/filters_style/hollywoodregency.webp'),
  industrial: require('./images/source/png/filters_style/industrial.webp'),
  mediterranean: require('./images/source/png/filters_style/mediterranean.webp'),
  midcenturymodern: require('./images/source/png/filters_style/midcenturymodern.webp'),
  minimalist: require('./images/source/png/filters_style/minimalist.webp'),
  modern: require('./images/source/png/filters_style/modern.webp'),
  modernfarmhouse: require('./images/source/png/filters_style/modernfarmhouse.webp'),
  scandinavian: require('./images/source/png/filters_style/scandinavian.webp'),
  tropical: require('./images/source/png/filters_style/tropical.webp'),
  traditional: require('./images/source/png/filters_style/traditional.webp'),
}

/** The picture of an interior style, by the lower-cased default name of its tag. */
export const styleImg = (style: string): number => (Object.hasOwn(styles, style) ? styles[style] : styles.scandinavian)
