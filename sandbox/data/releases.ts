/**
 * Release notes are kept once for each version, with the five translations of every phrase side by
 * side, and are turned inside out for the reader: version first, then language, then plain
 * strings. `text` builds each set of translations from its arguments, `notes` holds the records,
 * and `releases` picks one language at a time out of them. The storage and web site addresses come
 * in as arguments, so the records hold only paths and titles.
 */
type Language = 'en' | 'fr' | 'es' | 'de' | 'pt'
/**
 * A phrase that lacks one of the languages does not compile. The list of languages inside
 * `releases` is separate, though: a language added to the type and to `text` stays out of the
 * result, without any error, until it is added there too.
 */
type Texts = Record<Language, string>
interface News {
  title: Texts
  desc: Texts
  /**
   * A path with its leading slash, because `releases` puts it straight behind the storage address
   * with nothing in between.
   */
  picture?: string
  /**
   * Handed on as it is and left out when absent. Nothing is filtered here, so an item for one
   * platform is in the result for all of them.
   */
  condition?: 'ANDROID' | 'IOS' | 'IOSPRO'
}
interface Release {
  date: string
  /**
   * May be empty, as for 0.9.0; each language then gets an empty list, not a missing one.
   */
  news: News[]
  preview: Texts
  /**
   * `tutorial` is only the title of a link. Its address is made in `releases`, the same help page
   * for every subject of a language.
   */
  subjects: { title: Texts; desc: Texts; tutorial?: Texts }[]
}

/**
 * The order of the arguments is fixed: English, French, Spanish, German, Portuguese. All are
 * strings, so two that are swapped still compile and show up under the wrong language.
 */
const text = (en: string, fr: string, es: string, de: string, pt: string): Texts => ({ en, fr, es, de, pt })
const tutorial = text('Show me how', 'Voir comment faire', 'Ver cómo', 'Zeig mir, wie', 'Mostrar como')

/** What the app tells about its versions. */
const notes: Record<string, Release> = {
  '1.0.0': {
    date: '2026-12-15',
    preview: text(
      'Plan your home from your phone, from the first wall to the last cushion.',
      'Imaginez votre intérieur depuis votre téléphone, du premier mur au dernier coussin.',
      'Planifica tu casa desde el móvil, de la primera pared al último cojín.',
      'Plane dein Zuhause am Telefon, von der ersten Wand bis zum letzten Kissen.',
      'Planeje sua casa no celular, da primeira parede à última almofada.',
    ),
    news: [
      {
        title: text(
          'Furnish from a picture',
          'Meublez d’après une photo',
          'Amuebla a partir de una foto',
          'Einrichten nach einem Bild',
          'Mobilie a partir de uma imagem',
        ),
        desc: text(
          'Pick a room that you like, and yours is furnished the same way.',
          'Choisissez une pièce qui vous plaît, et la vôtre est meublée de la même façon.',
          'Elige una habitación que te guste y la tuya se amuebla igual.',
          'Wähle einen Raum, der dir gefällt, und deiner wird genauso eingerichtet.',
          'Escolha um cômodo de que você goste, e o seu será mobiliado do mesmo jeito.',
        ),
        picture: '/data/pages/welcome_1920.jpg',
      },
      {
        title: text(
          'Plan together',
          'Planifiez à plusieurs',
          'Planificad juntos',
          'Gemeinsam planen',
          'Planeje em conjunto',
        ),
        desc: text(
          'Share a project, collect proposals and accept the ones you like.',
          'Partagez un projet, recevez des propositions et acceptez celles qui vous plaisent.',
          'Comparte un proyecto, recibe propuestas y acepta las que te gusten.',
          'Teile ein Projekt, sammle Vorschläge und nimm die an, die dir gefallen.',
          'Compartilhe um projeto, receba propostas e aceite as que preferir.',
        ),
      },
    ],
    subjects: [
      {
        title: text('Rooms in 3D', 'Des pièces en 3D', 'Habitaciones en 3D', 'Räume in 3D', 'Cômodos em 3D'),
        desc: text(
          'Walk through your plan as if it were built.',
          'Promenez-vous dans votre plan comme s’il était construit.',
          'Pasea por tu plano como si estuviera construido.',
          'Geh durch deinen Plan, als wäre er schon gebaut.',
          'Passeie pela sua planta como se ela já estivesse construída.',
        ),
        tutorial,
      },
      {
        title: text('Collections', 'Collections', 'Colecciones', 'Sammlungen', 'Coleções'),
        desc: text(
          'Keep products and pictures for later.',
          'Gardez produits et images pour plus tard.',
          'Guarda productos e imágenes para más tarde.',
          'Merke dir Produkte und Bilder für später.',
          'Guarde produtos e imagens para mais tarde.',
        ),
      },
    ],
  },
  '0.9.0': {
    date: '2026-10-02',
    preview: text(
      'A first look for those who helped us test.',
      'Un premier aperçu pour celles et ceux qui nous ont aidés à tester.',
      'Un primer vistazo para quienes nos ayudaron a probar.',
      'Ein erster Blick für alle, die uns beim Testen halfen.',
      'Uma primeira olhada para quem nos ajudou a testar.',
    ),
    news: [],
    subjects: [
      {
        title: text('Floor plans', 'Plans', 'Planos', 'Grundrisse', 'Plantas'),
        desc: text(
          'Draw walls, set doors and windows.',
          'Tracez des murs, placez portes et fenêtres.',
          'Dibuja paredes, coloca puertas y ventanas.',
          'Zeichne Wände, setze Türen und Fenster.',
          'Desenhe paredes, coloque portas e janelas.',
        ),
      },
    ],
  },
}

/**
 * With storage `S` and web site `W`, the first news of 1.0.0 gets the imgURL
 * `S/data/pages/welcome_1920.jpg`, and its first subject in French links to `W/fr/help`. Neither
 * address should end in a slash. Spreading an undefined value adds nothing, so an absent picture,
 * condition or tutorial leaves no key behind. Versions keep the order of `notes`.
 */
export const releases = (storage: string, webSite: string) =>
  Object.fromEntries(
    Object.entries(notes).map(([version, { date, news, preview, subjects }]) => [
      version,
      {
        date,
        ...Object.fromEntries(
          (['en', 'fr', 'es', 'de', 'pt'] as const).map(language => [
            language,
            {
              news: news.map(({ title, desc, picture, condition }) => ({
                title: title[language],
                desc: desc[language],
                ...(picture && { imgURL: storage + picture }),
                ...(condition && { condition }),
              })),
              releaseNote: {
                preview: preview[language],
                subjects: subjects.map(({ title, desc, tutorial }) => ({
                  title: title[language],
                  desc: desc[language],
                  ...(tutorial && { tutorial: { title: tutorial[language], url: `${webSite}/${language}/help` } }),
                })),
              },
            },
          ]),
        ),
      },
    ]),
  )
