/*
 * Finds the bundled picture of a family by its `picto`, as the number by which React Native refers
 * to an asset.
 */
import { images } from '@/assets/images'

const pictures: Record<string, { src: number }> = {
  bedroom: images.imageCatalogBedroom,
  kitchen: images.imageCatalogKitchen,
  bathroom: images.imageCatalogBathroom,
  dining: images.imageCatalogDinningRoom,
  office: images.imageCatalogOffice,
  baby: images.imageCatalogBabyKids,
  entertainment: images.imageCatalogEntertainment,
  outdoors: images.imageCatalogOutdoors,
  paint: images.imageCatalogPaint,
  wallpaper: images.imageCatalogWallpaper,
  tiles: images.imageCatalogTiles,
  flooring: images.imageCatalogFlooring,
}
/**
 * A missing or unknown `picto` gets the living room, so there is a picture for either.
 */
export const pictureOfFamily = (picto = ''): number => (pictures[picto] ?? images.imageCatalogLivingRoom).src
