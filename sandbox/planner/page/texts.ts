/** The few words that the page writes by itself: names of what the user draws. */
const texts = {
  en: { room: 'Room', garden: 'Garden', level: 'Level' },
  fr: { room: 'Pièce', garden: 'Jardin', level: 'Niveau' },
  es: { room: 'Habitación', garden: 'Jardín', level: 'Planta' },
  de: { room: 'Raum', garden: 'Garten', level: 'Ebene' },
  pt: { room: 'Divisão', garden: 'Jardim', level: 'Piso' },
}

export type Language = keyof typeof texts

/** From a tag such as "fr-FR". */
export const languageOf = (tag: string): Language => {
  const [language] = tag.split('-')
  return language in texts ? (language as Language) : 'en'
}

const textsOf = (tag: string) => texts[languageOf(tag)]

export const roomNameIn = (tag: string) => (type: number) => (type >= 30 ? textsOf(tag).garden : textsOf(tag).room)
export const levelName = (tag: string, levelNumber: number) => `${textsOf(tag).level} ${levelNumber}`
