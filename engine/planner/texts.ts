import type { BackplateId, Surrounds } from '../plan/order'

/** The few words that the page says by itself: of what is drawn, an opening's place, and the knob that turns things. */
const texts = {
  en: { room: 'Room', garden: 'Garden', level: 'Level', position: 'Position', turn: 'Turn' },
  fr: { room: 'Pièce', garden: 'Jardin', level: 'Niveau', position: 'Position', turn: 'Tourner' },
  es: { room: 'Habitación', garden: 'Jardín', level: 'Planta', position: 'Posición', turn: 'Girar' },
  de: { room: 'Raum', garden: 'Garten', level: 'Ebene', position: 'Position', turn: 'Drehen' },
  pt: { room: 'Cômodo', garden: 'Jardim', level: 'Andar', position: 'Posição', turn: 'Girar' },
}

export type Language = keyof typeof texts

/** From a tag such as "fr-FR". */
export const languageOf = (tag: string): Language => {
  const [language] = tag.split('-')
  return language in texts ? (language as Language) : 'en'
}

const textsOf = (tag: string) => texts[languageOf(tag)]

export const roomNameIn = (tag: string) => (type: number) => (type >= 30 ? textsOf(tag).garden : textsOf(tag).room)
export const positionName = (tag: string) => textsOf(tag).position
export const turnName = (tag: string) => textsOf(tag).turn
export const levelName = (tag: string, levelNumber: number) => `${textsOf(tag).level} ${levelNumber}`

/** Names of the surroundings that a picture can have. */
const places: Record<Surrounds, Record<Language, string>> = {
  garden: { en: 'Garden', fr: 'Jardin', es: 'Jardín', de: 'Garten', pt: 'Jardim' },
  park: { en: 'Park', fr: 'Parc', es: 'Parque', de: 'Park', pt: 'Parque' },
  autumn: { en: 'Autumn', fr: 'Automne', es: 'Otoño', de: 'Herbst', pt: 'Outono' },
  sea: { en: 'Sea', fr: 'Mer', es: 'Mar', de: 'Meer', pt: 'Mar' },
  hills: { en: 'Hills', fr: 'Collines', es: 'Colinas', de: 'Hügel', pt: 'Colinas' },
  roofs: { en: 'Roofs', fr: 'Toits', es: 'Tejados', de: 'Dächer', pt: 'Telhados' },
  street: { en: 'Street', fr: 'Rue', es: 'Calle', de: 'Straße', pt: 'Rua' },
  woods: { en: 'Woods', fr: 'Bois', es: 'Bosque', de: 'Wald', pt: 'Bosque' },
  winter: { en: 'Winter', fr: 'Hiver', es: 'Invierno', de: 'Winter', pt: 'Inverno' },
  dusk: { en: 'Dusk', fr: 'Crépuscule', es: 'Anochecer', de: 'Dämmerung', pt: 'Anoitecer' },
}
/** Plain grounds are named by the app. */
export const backplateName = (tag: string, id: BackplateId): string =>
  id in places ? places[id as Surrounds][languageOf(tag)] : id
