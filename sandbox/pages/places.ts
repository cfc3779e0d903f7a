import { html } from 'hono/html'

import type { Language } from './language'
import { page } from './layout'

/** The places outside the app to which its links lead: each has a page that says what would be there. */

interface Place {
  /** Paths of the site that lead there. */
  path: RegExp
  /** Title and a sentence about what people find there. */
  texts: Record<Language, [title: string, about: string]>
}

const places: Place[] = [
  {
    path: /^\/help\/form\b/,
    texts: {
      en: ['Contact support', 'Here you write to the people who help with Rovelle.'],
      fr: ['Contacter l’assistance', 'Ici, vous écrivez aux personnes qui vous aident avec Rovelle.'],
      es: ['Contactar con el soporte', 'Aquí escribes a las personas que ayudan con Rovelle.'],
      de: ['Support kontaktieren', 'Hier schreibst du den Menschen, die bei Rovelle helfen.'],
      pt: ['Falar com o suporte', 'Aqui você escreve a quem ajuda com o Rovelle.'],
    },
  },
  {
    path: /^\/help\b/,
    texts: {
      en: ['Help with the mobile app', 'Here the help centre answers the questions that people ask most.'],
      fr: ['Aide de l’application mobile', 'Ici, le centre d’aide répond aux questions les plus fréquentes.'],
      es: ['Ayuda de la aplicación móvil', 'Aquí el centro de ayuda responde a las preguntas más frecuentes.'],
      de: ['Hilfe zur mobilen App', 'Hier beantwortet das Hilfezentrum die häufigsten Fragen.'],
      pt: ['Ajuda do aplicativo', 'Aqui a central de ajuda responde às perguntas mais frequentes.'],
    },
  },
  {
    path: /^\/..\/help\b/,
    texts: {
      en: ['What is new, step by step', 'Here the help centre shows how a new function works.'],
      fr: ['Les nouveautés, pas à pas', 'Ici, le centre d’aide montre comment fonctionne une nouveauté.'],
      es: ['Las novedades, paso a paso', 'Aquí el centro de ayuda muestra cómo funciona una novedad.'],
      de: ['Neues, Schritt für Schritt', 'Hier zeigt das Hilfezentrum, wie eine neue Funktion geht.'],
      pt: ['As novidades, passo a passo', 'Aqui a central de ajuda mostra como funciona uma novidade.'],
    },
  },
  {
    path: /^\/tutorials\/walls$/,
    texts: film({
      en: 'How to add a wall, room separator, border or exterior?',
      fr: 'Comment ajouter un mur, un séparateur de pièce, une bordure ou un extérieur ?',
      es: '¿Cómo añadir una pared, un separador de habitaciones, un borde o un exterior?',
      de: 'Wie füge ich Wand, Raumteiler, Rand oder Außenbereich hinzu?',
      pt: 'Como adicionar uma parede, um separador de cômodos, uma borda ou um exterior?',
    }),
  },
  {
    path: /^\/tutorials\/video$/,
    texts: film({
      en: 'How to create a video of my 3D project on Rovelle?',
      fr: 'Comment créer une vidéo de mon projet 3D avec Rovelle ?',
      es: '¿Cómo crear un vídeo de mi proyecto 3D en Rovelle?',
      de: 'Wie mache ich ein Video von meinem 3D-Projekt?',
      pt: 'Como criar um vídeo do meu projeto 3D no Rovelle?',
    }),
  },
  {
    path: /^\/tutorials\/collaboration$/,
    texts: film({
      en: 'How to collaborate with others on a 3D project on Rovelle?',
      fr: 'Comment collaborer à plusieurs sur un projet 3D avec Rovelle ?',
      es: '¿Cómo colaborar con otras personas en un proyecto 3D en Rovelle?',
      de: 'Wie arbeite ich mit anderen an einem 3D-Projekt?',
      pt: 'Como colaborar com outras pessoas em um projeto 3D no Rovelle?',
    }),
  },
  {
    path: /^\/tutorials\/pictures$/,
    texts: film({
      en: 'How to import my own image into a frame on Rovelle?',
      fr: 'Comment importer ma propre image dans un cadre avec Rovelle ?',
      es: '¿Cómo importar mi propia imagen en un marco en Rovelle?',
      de: 'Wie bringe ich ein eigenes Bild in einen Rahmen?',
      pt: 'Como importar minha própria imagem para uma moldura no Rovelle?',
    }),
  },
  {
    path: /^\/..\/(privacy-policy|politiques-confidentialite|politica-privacidad)\b/,
    texts: {
      en: ['Privacy policy', 'Here you read what Rovelle knows about you, and what happens with it.'],
      fr: ['Politique de confidentialité', 'Ici, vous lisez ce que Rovelle sait de vous, et ce qui en est fait.'],
      es: ['Política de privacidad', 'Aquí lees qué sabe Rovelle de ti y qué hace con ello.'],
      de: ['Datenschutzerklärung', 'Hier liest du, was Rovelle über dich weiß und was damit geschieht.'],
      pt: ['Política de privacidade', 'Aqui você lê o que o Rovelle sabe sobre você e o que acontece com isso.'],
    },
  },
  {
    path: /^\/store\b/,
    texts: {
      en: ['Rovelle in the app store', 'Here you rate the app and get its latest version.'],
      fr: ['Rovelle dans la boutique d’applications', 'Ici, vous notez l’application et obtenez sa dernière version.'],
      es: ['Rovelle en la tienda de aplicaciones', 'Aquí valoras la aplicación y obtienes su última versión.'],
      de: ['Rovelle im App-Store', 'Hier bewertest du die App und bekommst ihre neueste Version.'],
      pt: ['Rovelle na loja de aplicativos', 'Aqui você avalia o aplicativo e obtém a versão mais recente.'],
    },
  },
]

const words = {
  en: {
    outside: 'This page lies outside the app. On this machine, the link ends here.',
    back: 'Back to the app',
    shop: 'Here {brand} shows and sells it.',
  },
  fr: {
    outside: 'Cette page est en dehors de l’application. Sur cette machine, le lien s’arrête ici.',
    back: 'Revenir à l’application',
    shop: 'Ici, {brand} le présente et le vend.',
  },
  es: {
    outside: 'Esta página está fuera de la aplicación. En este equipo, el enlace termina aquí.',
    back: 'Volver a la aplicación',
    shop: 'Aquí {brand} lo presenta y lo vende.',
  },
  de: {
    outside: 'Diese Seite liegt außerhalb der App. Auf diesem Rechner endet der Link hier.',
    back: 'Zurück zur App',
    shop: 'Hier zeigt und verkauft es {brand}.',
  },
  pt: {
    outside: 'Esta página fica fora do aplicativo. Neste computador, o link termina aqui.',
    back: 'Voltar ao aplicativo',
    shop: 'Aqui a {brand} mostra e vende este produto.',
  },
}

/** The page of the place to which a path leads; undefined: the path belongs to the app. */
export function placePage(language: Language, path: string, surroundings: Surroundings) {
  const place = places.find(place => place.path.test(path))
  return place && endOfLink(language, place.texts[language], surroundings)
}

/** The page of a product in the shop of its brand. */
export const shopPage = (language: Language, product: { name: string; brand: string }, surroundings: Surroundings) =>
  endOfLink(language, [product.name, words[language].shop.replace('{brand}', product.brand)], surroundings)

interface Surroundings {
  picture: string
  /** The address of the link back to the app. */
  app: string
}
function endOfLink(language: Language, [title, about]: [string, string], { picture, app }: Surroundings) {
  const { outside, back } = words[language]
  return page(
    { title: `${title} – Rovelle`, language, form: true, picture },
    html`
<h1>${title}</h1>
<p>${about}</p>
<p class="soft">${outside}</p>
<p><a class="button" href="${app}" onclick="${backToApp}">${back}</a></p>`,
  )
}

/**
 * The app is still open in its own window, so this one closes. A browser that refuses to close it follows the link to
 * the app.
 */
const backToApp = 'window.close(); return !window.closed'

function film(titles: Record<Language, string>): Place['texts'] {
  return {
    en: [titles.en, 'Here a short film shows it.'],
    fr: [titles.fr, 'Ici, un petit film le montre.'],
    es: [titles.es, 'Aquí lo muestra un vídeo corto.'],
    de: [titles.de, 'Hier zeigt es ein kurzer Film.'],
    pt: [titles.pt, 'Aqui um pequeno filme mostra como.'],
  }
}
