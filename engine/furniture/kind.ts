/*
 * Declares kinds of furniture from typed parameters and makes building them robust against bad
 * values. Helpers such as `length` and `choice` describe single parameters, and `kind` gives these
 * their ids and translated names when the kind is declared. On each build the given values first
 * go through `completed`, then the kind's own function fills a fresh `Piece`, whose parts and
 * lights are returned. The table `words` serves twice: for the names shown, and as the list of
 * texts accepted as an accessory's form.
 */
import { Piece } from './Piece'
import { finishOr } from './materials'
import { names } from './names'
import type { Kind, Names, Parameter, Standing, ShapeValues } from './types'

/** A parameter without its id and name; T is what `build` gets for it. */
type Spec<T> = { value?: T } & Record<string, unknown> & { type: Parameter['type'] }

/** A size in mm; `build` gets metres. */
export const length = (standard: number, min: number, max: number): Spec<number> => ({
  type: 'length',
  default: standard,
  min,
  max,
})
/**
 * A count. Unlike a length it is held strictly between `min` and `max`, and it reaches `build`
 * rounded and without a change of unit.
 */
export const integer = (standard: number, min: number, max: number): Spec<number> => ({
  type: 'integer',
  default: standard,
  min,
  max,
})
/**
 * Only a real boolean is accepted later; the text 'true' has the wrong type and gives the
 * standard.
 */
export const flag = (standard: boolean): Spec<boolean> => ({ type: 'boolean', default: standard })
/**
 * `standard` names the finish that is used when the given one is missing or unknown.
 */
export const finish = (standard: string): Spec<string> => ({ type: 'material', default: standard })
/** A parameter that chooses one of the forms of the kind `part`. `own` is the form with which each style comes. */
export const accessory = (part: string, own: Record<string, string>): Spec<string> => ({
  type: 'accessory',
  default: '',
  kind: part,
  own,
})
/**
 * The first value is the default, so the order of the arguments matters. Each value must have an
 * entry in `words`, or the declaration throws. `build` gets the union of the values as its type,
 * not just a string.
 */
export const choice = <T extends string>(...values: T[]): Spec<T> => ({
  type: 'choice',
  default: values[0],
  options: values.map(value => ({ value, name: nameOf(value) })),
})

/** The colours of a lamp's light, from warm to cold: 0xRRGGBB. Lamps are sold with the second. */
export const bulbs = [0xff9a45, 0xffb070, 0xffd2a6, 0xfff0e0, 0xdce8ff]

/**
 * Reads T back out of each spec. The helpers never set the field `value`; it is there only to
 * carry this type, so that `build` sees a number for a length and a boolean for a flag.
 */
type Given<S> = { [K in keyof S]: S[K] extends Spec<infer T> ? T : never }

/**
 * The order of the languages is fixed here and is the same as in `words`. As the argument is a
 * tuple of five, leaving one out is a type error.
 */
const named = ([en, fr, es, de, pt]: [string, string, string, string, string]): Names => ({ en, fr, es, de, pt })

/** Declares a kind: its parameters once, from which the type of the values follows. */
export function kind<S extends Record<string, Spec<number> | Spec<boolean> | Spec<string>>>(
  id: string,
  names: Parameters<typeof named>[0],
  place: Standing,
  specs: S,
  build: (values: Given<S>, piece: Piece) => void,
): Kind {
  // Made once for each kind and shared by all its builds, so nothing may change these objects. The
  // key in `specs` becomes the id under which a plan's values are looked up.
  const parameters = Object.entries(specs).map(
    ([key, spec]) => ({ ...spec, id: key, name: nameOf(key) }) as unknown as Parameter,
  )
  return {
    id,
    name: named(names),
    place,
    parameters,
    build(values, detail) {
      // The light's colour is read from the raw values, so it works without being declared as a
      // parameter. If it is absent, the second of the bulbs is taken. Each build needs its own
      // piece, because a piece gathers meshes.
      const piece = new Piece(detail, Number(values['light-color'] ?? bulbs[1]))
      // The cast holds because `completed` returns an entry for every declared parameter, whatever
      // was given.
      build(completed(parameters, values) as Given<S>, piece)
      return piece.built()
    },
  }
}

/** A value of the wrong type or an unknown finish, as an old plan may hold, counts as missing; sizes stay within their range. */
function completed(parameters: Parameter[], values: ShapeValues): ShapeValues {
  // Settled before the others, because the form of an accessory may depend on it.
  const style = styleOf(parameters, values.style)
  // Goes through the parameters, not through the given values, so values under undeclared ids are
  // dropped. Lengths change from millimetres to metres on the way: 2000 becomes 2. With a maximum
  // of 2600, a given 40000 is cut to 26000 and becomes 26, while 3 is raised to 10 and becomes
  // 0.01.
  return Object.fromEntries(
    parameters.map(p => {
      const given = values[p.id]
      // The type of the default decides what is acceptable: a 7 given for a finish is a number
      // where a string is wanted, so the default is used. A choice must also be among its options.
      const value =
        typeof given === typeof p.default && (p.type !== 'choice' || p.options.some(o => o.value === given))
          ? given
          : p.default
      // The builder gets the key of the material that was found, not the text that was given.
      if (p.type === 'material') return [p.id, finishOr(String(value), p.default).key]
      // `hasOwn` matters here: a plain lookup of 'constructor' would find what every object
      // inherits. A text that is not in `words` gives way to the form that comes with the current
      // style.
      if (p.type === 'accessory') return [p.id, Object.hasOwn(words, String(value)) ? value : (p.own[style] ?? '')]
      // With a range from 1 to 6, a given 9 becomes 6 and 2.4 becomes 2.
      if (p.type === 'integer') return [p.id, Math.round(Math.min(p.max, Math.max(p.min, Number(value))))]
      // a user may stretch a thing beyond what is sold, but not to nothing, nor so far that its parts are countless
      if (p.type === 'length') return [p.id, Math.min(10 * p.max, Math.max(10, Number(value))) / 1000]
      // Choices and flags need no more than the check above.
      return [p.id, value]
    }),
  )
}

/**
 * Takes anything as `given` and returns it only if it is an option of the parameter `style`;
 * otherwise the default. A kind without styles still gets a string, so the result can be used as a
 * key straight away.
 */
export function styleOf(parameters: readonly Parameter[], given: unknown): string {
  const style = parameters.find(p => p.id === 'style')
  const isKnown = style?.type === 'choice' && style.options.some(({ value }) => value === given)
  return String((isKnown ? given : style?.default) ?? '')
}

/**
 * Throws while kinds are being declared, so a parameter or choice without a translation shows at
 * once and not when somebody opens a menu.
 */
const nameOf = (key: string): Names => {
  const text = words[key]
  if (!text) throw new Error(`"${key}" has no name`)
  return names(text)
}

/** Names of parameters and choices: English, French, Spanish, German, Portuguese. */
const words: Record<string, string> = {
  width: 'Width|Largeur|Ancho|Breite|Largura',
  depth: 'Depth|Profondeur|Fondo|Tiefe|Profundidade',
  height: 'Height|Hauteur|Alto|Höhe|Altura',
  style: 'Style|Style|Estilo|Stil|Estilo',
  fabric: 'Upholstery|Revêtement|Tapicería|Bezug|Estofo',
  cloth: 'Fabric|Tissu|Tejido|Stoff|Tecido',
  accent: 'Accent|Accent|Detalle|Akzent|Detalhe',
  accent2: 'Second accent|Second accent|Segundo detalle|Zweiter Akzent|Segundo detalhe',
  throw: 'Throw|Plaid|Manta|Decke|Manta',
  cushions: 'Cushions|Coussins|Cojines|Kissen|Almofadas',
  legs: 'Legs|Pieds|Patas|Füße|Pés',
  wood: 'Wood|Bois|Madera|Holz|Madeira',
  top: 'Top|Plateau|Tablero|Platte|Tampo',
  front: 'Fronts|Façades|Frentes|Fronten|Frentes',
  body: 'Body|Structure|Estructura|Korpus|Estrutura',
  frame: 'Frame|Cadre|Marco|Rahmen|Moldura',
  metal: 'Metal|Métal|Metal|Metall|Metal',
  shade: 'Shade|Abat-jour|Pantalla|Schirm|Abajur',
  base: 'Base|Socle|Base|Fuß|Base',
  pot: 'Pot|Pot|Maceta|Topf|Vaso',
  picture: 'Picture|Image|Imagen|Bild|Imagem',
  image: 'Picture|Image|Imagen|Bild|Imagem',
  ceramic: 'Ceramic|Céramique|Cerámica|Keramik|Cerâmica',
  finish: 'Finish|Finition|Acabado|Oberfläche|Acabamento',
  shelves: 'Shelves|Étagères|Estantes|Böden|Prateleiras',
  doors: 'Doors|Portes|Puertas|Türen|Portas',
  drawers: 'Drawers|Tiroirs|Cajones|Schubladen|Gavetas',
  panes: 'Panes|Vantaux|Hojas|Flügel|Folhas',
  bars: 'Glazing bars|Petits-bois|Barrotillos|Sprossen|Pinázios',
  steps: 'Steps|Marches|Peldaños|Stufen|Degraus',
  filled: 'Filled|Garni|Con objetos|Gefüllt|Preenchida',
  seed: 'Variation|Variante|Variante|Variante|Variante',
  'light-switch': 'Light on|Allumée|Encendida|Licht an|Luz acesa',
  handles: 'Handles|Poignées|Tiradores|Griffe|Puxadores',
  feet: 'Form of the feet|Forme des pieds|Forma de las patas|Form der Füße|Forma dos pés',
  shadeForm: 'Form of the shade|Forme de l’abat-jour|Forma de la pantalla|Form des Schirms|Forma do abajur',
  form: 'Form|Forme|Forma|Form|Forma',
  open: 'Open|Ouverte|Abierta|Offen|Aberta',
  // choices
  soft: 'Soft|Moelleux|Suave|Weich|Suave',
  slim: 'Slim|Fin|Esbelto|Schlank|Esguio',
  classic: 'Classic|Classique|Clásico|Klassisch|Clássico',
  modern: 'Modern|Moderne|Moderno|Modern|Moderno',
  round: 'Round|Rond|Redondo|Rund|Redondo',
  rectangular: 'Rectangular|Rectangulaire|Rectangular|Rechteckig|Retangular',
  oval: 'Oval|Ovale|Ovalado|Oval|Oval',
  industrial: 'Industrial|Industriel|Industrial|Industriell|Industrial',
  natural: 'Natural|Naturel|Natural|Natürlich|Natural',
  slatted: 'Slatted|À lattes|De lamas|Lamellen|Ripado',
  framed: 'Framed|À cadre|Con marco|Gerahmt|Emoldurado',
  panel: 'Panel|Panneau|Panel|Paneel|Painel',
  padded: 'Upholstered|Capitonné|Tapizado|Gepolstert|Estofado',
  arch: 'Arch|Arche|Arco|Bogen|Arco',
  left: 'Left|Gauche|Izquierda|Links|Esquerda',
  right: 'Right|Droite|Derecha|Rechts|Direita',
  low: 'Low|Bas|Bajo|Niedrig|Baixo',
  tall: 'Tall|Haut|Alto|Hoch|Alto',
  olive: 'Olive tree|Olivier|Olivo|Olivenbaum|Oliveira',
  fern: 'Fern|Fougère|Helecho|Farn|Samambaia',
  palm: 'Palm|Palmier|Palmera|Palme|Palmeira',
  rubberPlant: 'Rubber plant|Caoutchouc|Ficus|Gummibaum|Ficus',
  snakePlant: 'Snake plant|Sansevière|Sansevieria|Bogenhanf|Espada-de-são-jorge',
  tufted: 'Button-tufted|Capitonné|Capitoné|Knopfheftung|Capitonê',
  monstera: 'Swiss cheese plant|Monstera|Costilla de Adán|Fensterblatt|Costela-de-adão',
  trailing: 'Trailing|Retombant|Colgante|Hängend|Pendente',
  wing: 'Wing chair|À oreilles|Orejero|Ohrensessel|Com orelhas',
  lounge: 'Lounge|Lounge|Relax|Lounge|Lounge',
  cluster: 'Cluster|Grappe|Racimo|Traube|Cacho',
  chandelier: 'Chandelier|Lustre|Araña|Kronleuchter|Lustre',
  swing: 'Swing arm|Bras articulé|Brazo articulado|Schwenkarm|Braço articulado',
  canopy: 'Four-poster|À baldaquin|Con dosel|Himmelbett|Com dossel',
  urn: 'Urn|Urne|Urna|Urne|Urna',
  gourd: 'Gourd|Calebasse|Calabaza|Kalebasse|Cabaça',
  jug: 'Jug|Cruche|Cántaro|Krug|Jarro',
  ribbed: 'Ribbed|Côtelé|Acanalado|Gerippt|Canelado',
  knob: 'Round knob|Bouton rond|Pomo redondo|Runder Knopf|Botão redondo',
  bar: 'Bar handle|Poignée barre|Tirador de barra|Stangengriff|Puxador barra',
  edge: 'Edge handle|Poignée de chant|Tirador de canto|Kantengriff|Puxador de borda',
  ring: 'Ring pull|Anneau|Tirador de anilla|Ringgriff|Puxador de argola',
  strap: 'Leather loop|Lanière de cuir|Tira de cuero|Lederschlaufe|Alça de couro',
  block: 'Block feet|Pieds carrés|Patas cuadradas|Klotzfüße|Pés quadrados',
  tapered: 'Tapered feet|Pieds fuselés|Patas cónicas|Konische Füße|Pés cônicos',
  turned: 'Turned feet|Pieds tournés|Patas torneadas|Gedrechselte Füße|Pés torneados',
  runner: 'Runners|Pieds patins|Patas de patín|Kufen|Pés trenó',
  cone: 'Conical shade|Abat-jour conique|Pantalla cónica|Kegelschirm|Abajur cônico',
  drum: 'Drum shade|Abat-jour cylindrique|Pantalla cilíndrica|Zylinderschirm|Abajur cilíndrico',
  dome: 'Domed shade|Abat-jour dôme|Pantalla de cúpula|Kuppelschirm|Abajur cúpula',
  ball: 'Ball shade|Abat-jour boule|Pantalla de bola|Kugelschirm|Abajur esférico',
  cactus: 'Cactus|Cactus|Cactus|Kaktus|Cato',
}
