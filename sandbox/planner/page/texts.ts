/** The few words that the page writes by itself: names of what the user draws. */
const texts = {
  en: { room: 'Room', garden: 'Garden', level: 'Level', project: 'My project' },
  fr: { room: 'Pièce', garden: 'Jardin', level: 'Niveau', project: 'Mon projet' },
  es: { room: 'Habitación', garden: 'Jardín', level: 'Planta', project: 'Mi proyecto' },
  de: { room: 'Raum', garden: 'Garten', level: 'Ebene', project: 'Mein Projekt' },
  pt: { room: 'Divisão', garden: 'Jardim', level: 'Piso', project: 'O meu projeto' },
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
