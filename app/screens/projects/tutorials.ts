/*
 * Pairs the titles of the tutorials with the addresses of their films and thumbnails, once for
 * each language, when the module is loaded. Only the choice between the two lists is made later,
 * at each call of `tutorialsForUser`.
 */
import { currentRVLLanguage } from '@/i18n/language'
import { settings } from '@/services/settings'

export interface Tutorial {
  name: string
  thumbnail: string
  url: string
}

const names = {
  en: [
    'How to add a wall, room separator, border or exterior?',
    'How to create a video of my 3D project on Rovelle?',
    'How to collaborate with others on a 3D project on Rovelle?',
    'How to import my own image into a frame on Rovelle?',
  ],
  fr: [
    'Comment ajouter un mur, un séparateur de pièce, une bordure ou un extérieur?',
    'Comment créer une vidéo de mon projet 3D avec Rovelle ?',
    'Comment collaborer à plusieurs sur un projet 3D avec Rovelle?',
    'Comment importer ma propre image dans un cadre avec Rovelle?',
  ],
}
/**
 * Matched with the titles by position: `video`, at index 1, belongs to the second title in both
 * languages. Keep all three lists in the same order.
 */
const films = ['walls', 'video', 'collaboration', 'pictures']

const listOf = (titles: string[]): Tutorial[] =>
  titles.map((name, i) => ({
    name,
    thumbnail: `${settings.tutorialsURL}/${films[i]}.jpg`,
    url: `${settings.tutorialsURL}/${films[i]}`,
  }))

/** The same films in both languages; other languages get the English titles. */
export const tutorials = { en: listOf(names.en), fr: listOf(names.fr) }
export const tutorialsForUser = (): Tutorial[] => tutorials[currentRVLLanguage() === 'fr' ? 'fr' : 'en']
