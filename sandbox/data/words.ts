/*
 * Finds words and tags for finishes, paints, sizes and models, with the words in each language of
 * `langs`. A finish goes two ways: its look is averaged to one colour, whose hue, saturation and
 * lightness select a colour tag or a tone's name, and its first word selects a material with its
 * tag and wording. Average colours, reserved paint names and model names are kept in module-level
 * collections for as long as the module lives. Reserved names and model names therefore depend on
 * which calls came before.
 */
import { designs } from './designs'
import { digest } from './ids'
import { material } from '../../engine/furniture/materials'
import { langs, names } from '../../engine/furniture/names'
import { texture } from '../../engine/furniture/textures/textures'
import type { Names, ShapeValues } from '../../engine/furniture/types'

/**
 * Eight hexadecimal digits give a whole number from 0 to 4,294,967,295, which a JavaScript number
 * holds exactly.
 */
const numberOf = (text: string) => parseInt(digest(text).slice(0, 8), 16)

// ---- Colours ----

/** The average colours of finishes. */
export const averageColors = new Map<string, [r: number, g: number, b: number]>()

/** The average colour of a finish. */
function colorOf(finish: string): [r: number, g: number, b: number] {
  // An entry already in the map wins over the calculation, whoever put it there.
  const known = averageColors.get(finish)
  if (known) return known
  // Splits a colour packed as 0xRRGGBB into its channels. The red shift has no mask, so the colour
  // must fit in 24 bits.
  const look = material(finish),
    tint = [look.color >> 16, (look.color >> 8) & 255, look.color & 255]
  // White is the neutral factor: a finish without a texture keeps its tint unchanged.
  let sum = [255, 255, 255]
  if (look.texture) {
    // The divisor 256 below is 16 × 16 pixels, so this size and that number must change together.
    // Values come in fours per pixel; `i % 4` picks red, green or blue and leaves out the fourth.
    const { color } = texture(look.texture, 16)
    sum = [0, 1, 2].map(c => color.reduce((total, value, i) => (i % 4 === c ? total + value : total), 0) / 256)
  }
  // The texture multiplies the tint, as both run to 255: a tint of 200 over an average of 128
  // gives about 100.
  const mixed = tint.map((v, c) => (v * sum[c]) / 255) as [number, number, number]
  averageColors.set(finish, mixed)
  return mixed
}

/**
 * Converts channels of 0 to 255 into HSL, with the hue in degrees from 0 to below 360 and the
 * other two from 0 to 1.
 */
function hueOf([r, g, b]: [number, number, number]) {
  const high = Math.max(r, g, b) / 255,
    low = Math.min(r, g, b) / 255,
    light = (high + low) / 2,
    range = high - low
  // A grey has no range and gets 0 here; for pure black or white the division would be 0 / 0.
  const saturation = range && range / (1 - Math.abs(2 * light - 1))
  // Adding 6 before the remainder keeps reds that lean to blue from going negative: (200, 100,
  // 120) gives -0.2, then 5.8, then 348 degrees. Comparing with `===` works because `high` comes
  // from the very same division.
  const hue = !range
    ? 0
    : 60 *
      (high === r / 255
        ? ((g - b) / 255 / range + 6) % 6
        : high === g / 255
          ? (b - r) / 255 / range + 2
          : (r - g) / 255 / range + 4)
  return { hue, saturation, light }
}

/** The colour tag that people would choose for a finish. */
export function colorTagOf(finish: string): number {
  // Decided by name, before any colour is worked out.
  if (/^(glass|frosted|water)/.test(finish)) return 65
  const { hue, saturation, light } = hueOf(colorOf(finish))
  // The order of these tests matters: very dark, very light and greyish colours leave first, since
  // their hue says little. What remains is sorted by hue alone, with lightness and saturation
  // splitting the warm bands.
  if (light < 0.2) return 10
  if (light > 0.9 || (light > 0.86 && saturation < 0.3)) return 50
  if (saturation < 0.1) return 30
  // Red lies on both sides of 0 degrees, hence the two limits. (200, 100, 120) has hue 348 and
  // lightness 0.59, so it gets 45; at hue 10 and the same lightness, a saturation of 0.3 would
  // give 20.
  if (hue < 15 || hue > 330) return light > 0.62 ? 40 : hue > 330 || saturation > 0.45 ? 45 : 20
  if (hue < 42) return light > 0.66 ? 5 : saturation > 0.5 && light > 0.45 ? 35 : 20
  if (hue < 65) return light > 0.66 && saturation < 0.5 ? 5 : saturation > 0.4 ? 55 : light > 0.5 ? 5 : 20
  if (hue < 170) return 25
  // Bluish colours count as grey up to a saturation of 0.14, a little further than the 0.1 used
  // for the others.
  if (hue < 260) return saturation < 0.14 ? 30 : 15
  return 60
}

/**
 * Each family needs at least one tone, because `paintName` falls back on an entry of the list.
 * Position in a list stands for lightness, so a new tone belongs between its neighbours in shade,
 * not at the end.
 */
type Family = 'white' | 'sand' | 'clay' | 'green' | 'blue' | 'grey' | 'rose' | 'violet' | 'yellow'
/** From light to dark. */
const tones: Record<Family, Names[]> = {
  white: [
    'Chalk|Craie|Tiza|Kreide|Giz',
    'Cotton|Coton|Algodón|Baumwolle|Algodão',
    'Milk|Lait|Leche|Milch|Leite',
    'Paper|Papier|Papel|Papier|Papel',
    'Feather|Plume|Pluma|Feder|Pena',
    'Shell|Coquille|Concha|Muschel|Concha',
    'Almond milk|Lait d’amande|Leche de almendra|Mandelmilch|Leite de amêndoa',
    'Wool|Laine|Lana|Wolle|Lã',
    'Porcelain|Porcelaine|Porcelana|Porzellan|Porcelana',
    'Oyster|Huître|Ostra|Auster|Ostra',
    'Candle|Bougie|Vela|Kerze|Vela',
    'Snowdrop|Perce-neige|Campanilla|Schneeglöckchen|Campainha',
    'Moonlight|Clair de lune|Luz de luna|Mondlicht|Luar',
  ].map(names),
  sand: [
    'Linen|Lin|Lino|Leinen|Linho',
    'Oat|Avoine|Avena|Hafer|Aveia',
    'Dune|Dune|Duna|Düne|Duna',
    'Barley|Orge|Cebada|Gerste|Cevada',
    'Sand|Sable|Arena|Sand|Areia',
    'Straw|Paille|Paja|Stroh|Palha',
    'Cork|Liège|Corcho|Kork|Cortiça',
    'Sesame|Sésame|Sésamo|Sesam|Gergelim',
    'Biscuit|Biscuit|Galleta|Keks|Biscoito',
    'Camel|Chameau|Camello|Kamel|Camelo',
    'Hazelnut|Noisette|Avellana|Haselnuss|Avelã',
    'Chestnut|Châtaigne|Castaña|Kastanie|Castanha',
    'Coffee|Café|Café|Kaffee|Café',
    'Cocoa|Cacao|Cacao|Kakao|Cacau',
    'Walnut shell|Brou de noix|Nogalina|Walnussschale|Casca de noz',
  ].map(names),
  clay: [
    'Apricot|Abricot|Albaricoque|Aprikose|Damasco',
    'Peach|Pêche|Melocotón|Pfirsich|Pêssego',
    'Desert|Désert|Desierto|Wüste|Deserto',
    'Tangerine|Mandarine|Mandarina|Mandarine|Tangerina',
    'Clay|Argile|Arcilla|Ton|Argila',
    'Cinnamon|Cannelle|Canela|Zimt|Canela',
    'Terracotta|Terre cuite|Terracota|Terrakotta|Terracota',
    'Paprika|Paprika|Pimentón|Paprika|Colorau',
    'Brick|Brique|Ladrillo|Ziegel|Tijolo',
    'Rust|Rouille|Óxido|Rost|Ferrugem',
    'Rooibos|Rooibos|Rooibos|Rooibos|Rooibos',
    'Mahogany|Acajou|Caoba|Mahagoni|Mogno',
  ].map(names),
  green: [
    'Dew|Rosée|Rocío|Tau|Orvalho',
    'Celery|Céleri|Apio|Sellerie|Aipo',
    'Lichen|Lichen|Liquen|Flechte|Líquen',
    'Sage|Sauge|Salvia|Salbei|Sálvia',
    'Eucalyptus|Eucalyptus|Eucalipto|Eukalyptus|Eucalipto',
    'Olive leaf|Feuille d’olivier|Hoja de olivo|Olivenblatt|Folha de oliveira',
    'Fern|Fougère|Helecho|Farn|Samambaia',
    'Moss|Mousse|Musgo|Moos|Musgo',
    'Thyme|Thym|Tomillo|Thymian|Tomilho',
    'Juniper|Genévrier|Enebro|Wacholder|Zimbro',
    'Forest|Forêt|Bosque|Wald|Floresta',
    'Fir|Sapin|Abeto|Tanne|Abeto',
    'Ivy|Lierre|Hiedra|Efeu|Hera',
    'Pond|Étang|Estanque|Teich|Lago',
  ].map(names),
  blue: [
    'Mist|Brume|Bruma|Nebel|Bruma',
    'Morning sky|Ciel du matin|Cielo de mañana|Morgenhimmel|Céu da manhã',
    'Ice|Glace|Hielo|Eis|Gelo',
    'Rain|Pluie|Lluvia|Regen|Chuva',
    'Lagoon|Lagon|Laguna|Lagune|Lagoa',
    'Harbour|Port|Puerto|Hafen|Porto',
    'River stone|Galet|Canto rodado|Flusskiesel|Seixo',
    'Denim|Denim|Vaquero|Denim|Jeans',
    'Blueberry|Myrtille|Arándano|Heidelbeere|Mirtilo',
    'Petrol|Pétrole|Petróleo|Petrol|Petróleo',
    'Atlantic|Atlantique|Atlántico|Atlantik|Atlântico',
    'Ink|Encre|Tinta|Tinte|Tinta',
    'Midnight|Minuit|Medianoche|Mitternacht|Meia-noite',
    'Night sea|Mer de nuit|Mar de noche|Nachtmeer|Mar noturno',
  ].map(names),
  grey: [
    'Fog|Brouillard|Niebla|Dunst|Névoa',
    'Pebble|Gravier|Guijarro|Kiesel|Seixo rolado',
    'Silver birch|Bouleau|Abedul|Birke|Bétula',
    'Dove|Tourterelle|Paloma|Taube|Pomba',
    'Flannel|Flanelle|Franela|Flanell|Flanela',
    'Stone|Pierre|Piedra|Stein|Pedra',
    'Lead|Plomb|Plomo|Blei|Chumbo',
    'Slate roof|Toit d’ardoise|Tejado de pizarra|Schieferdach|Telhado de ardósia',
    'Graphite|Graphite|Grafito|Graphit|Grafite',
    'Charcoal|Fusain|Carboncillo|Holzkohle|Carvão',
    'Anthracite|Anthracite|Antracita|Anthrazit|Antracito',
    'Soot|Suie|Hollín|Ruß|Fuligem',
  ].map(names),
  rose: [
    'Petal|Pétale|Pétalo|Blütenblatt|Pétala',
    'Powder|Poudre|Polvo|Puder|Pó',
    'Seashell|Coquillage|Caracola|Meeresmuschel|Búzio',
    'Old rose|Vieux rose|Rosa palo|Altrosa|Rosa velho',
    'Guava|Goyave|Guayaba|Guave|Goiaba',
    'Rosewood|Bois de rose|Palo de rosa|Rosenholz|Pau-rosa',
    'Raspberry|Framboise|Frambuesa|Himbeere|Framboesa',
    'Cherry|Cerise|Cereza|Kirsche|Cereja',
    'Wine|Vin|Vino|Wein|Vinho',
    'Fig|Figue|Higo|Feige|Figo',
    'Pomegranate|Grenade|Granada|Granatapfel|Romã',
  ].map(names),
  violet: [
    'Lilac|Lilas|Lila|Flieder|Lilás',
    'Lavender|Lavande|Lavanda|Lavendel|Lavanda',
    'Heather|Bruyère|Brezo|Heidekraut|Urze',
    'Plum|Prune|Ciruela|Pflaume|Ameixa',
    'Aubergine|Aubergine|Berenjena|Aubergine|Berinjela',
    'Blackberry|Mûre|Mora|Brombeere|Amora',
  ].map(names),
  yellow: [
    'Vanilla|Vanille|Vainilla|Vanille|Baunilha',
    'Butter|Beurre|Mantequilla|Butter|Manteiga',
    'Lemon curd|Crème de citron|Crema de limón|Zitronencreme|Creme de limão',
    'Honey|Miel|Miel|Honig|Mel',
    'Saffron|Safran|Azafrán|Safran|Açafrão',
    'Mustard|Moutarde|Mostaza|Senf|Mostarda',
    'Amber|Ambre|Ámbar|Bernstein|Âmbar',
    'Curry|Curry|Curri|Curry|Curry',
    'Bronze|Bronze|Bronce|Bronze|Bronze',
  ].map(names),
}
/**
 * Only calls with `own` fill these two. `taken` compares objects, not words, which works because
 * each tone is built once, when the module loads.
 */
const named = new Map<string, Names>(),
  taken = new Set<Names>()

/** A name for a colour: the nearest of its family. With `own`, no other paint gets the name. */
export function paintName(hex: string, own = false): Names {
  // A reserved name is also returned to calls without `own`. A plain call made before the
  // reservation may get a different name, so reserve first where both must agree.
  const known = named.get(hex)
  if (known) return known
  const { hue, saturation, light } = hueOf(colorOf(hex))
  // Lightness and saturation go first, so a very pale pink is white and a dull blue is grey.
  // Between hue 30 and 48 saturation decides: 0.6 is yellow, 0.4 is sand. These limits are
  // separate from those in `colorTagOf`.
  const family: Family =
    light > 0.91
      ? 'white'
      : saturation < 0.09
        ? 'grey'
        : hue < 12 || hue > 325
          ? 'rose'
          : hue < 30
            ? 'clay'
            : hue < 48
              ? saturation > 0.52
                ? 'yellow'
                : 'sand'
              : hue < 64
                ? 'yellow'
                : hue < 175
                  ? 'green'
                  : hue < 255
                    ? 'blue'
                    : 'violet'
  // Maps lightness 0.93 to the first tone and 0.18 to the last. A green of 0.55 among 14 tones
  // gives 0.507 × 13, rounded to 7: "Moss". Colours outside that span give an index below 0 or
  // past the end.
  const list = tones[family],
    wish = Math.round(((0.93 - light) / 0.75) * (list.length - 1))
  // `filter` makes a new array, so sorting leaves `tones` in its order, which `indexOf` relies on.
  // Equal distances keep the lighter tone first: with 7 taken, 6 comes before 8.
  const name = list
    .filter(tone => !own || !taken.has(tone))
    .sort((a, b) => Math.abs(list.indexOf(a) - wish) - Math.abs(list.indexOf(b) - wish))[0]
  // Nothing is recorded here, so several close colours may share this name.
  if (!own) return name
  // Once the whole family is taken, the tone nearest in lightness is used again with a number. The
  // index needs its limits: black wishes for 14 in the grey list, whose last index is 11.
  const found = name ?? numbered(list[Math.max(0, Math.min(list.length - 1, wish))])
  taken.add(found)
  named.set(hex, found)
  return found
}
const numbered = (tone: Names): Names => {
  // Counts the reserved names that begin with the same English word, numbered ones included: after
  // "Soot" comes "Soot 2", then "Soot 3". This works only while the new name is not yet in
  // `named`.
  const count = [...named.values()].filter(t => t.en.startsWith(tone.en)).length + 1
  return Object.fromEntries(langs.map(lang => [lang, `${tone[lang]} ${count}`])) as Names
}

// ---- Materials ----

/** Material tag, and the word for it in a sentence. */
const stuffs: Record<string, [tag: number, words: string]> = {
  oak: [701, 'oak|chêne|roble|Eiche|carvalho'],
  ash: [701, 'ash|frêne|fresno|Esche|freixo'],
  whiteOak: [701, 'pale oak|chêne clair|roble claro|heller Eiche|carvalho claro'],
  walnut: [701, 'walnut|noyer|nogal|Nussbaum|nogueira'],
  teak: [701, 'teak|teck|teca|Teak|teca'],
  cherry: [701, 'cherry wood|merisier|cerezo|Kirschholz|cerejeira'],
  smokedOak: [701, 'smoked oak|chêne fumé|roble ahumado|Räuchereiche|carvalho defumado'],
  blackWood: [
    701,
    'black-stained wood|bois teinté noir|madera teñida de negro|schwarz gebeiztem Holz|madeira tingida de preto',
  ],
  weathered: [701, 'reclaimed wood|bois de récupération|madera recuperada|Altholz|madeira recuperada'],
  linen: [707, 'linen|lin|lino|Leinen|linho'],
  boucle: [704, 'bouclé|laine bouclée|bouclé|Bouclé|bouclé'],
  velvet: [706, 'velvet|velours|terciopelo|Samt|veludo'],
  leather: [705, 'leather|cuir|piel|Leder|couro'],
  knit: [708, 'knitted wool|laine tricotée|lana tejida|Strick|malha de lã'],
  wicker: [713, 'rattan|rotin|ratán|Rattan|rattan'],
  drape: [707, 'washed linen|lin lavé|lino lavado|gewaschenem Leinen|linho lavado'],
  sheer: [707, 'sheer linen|voile de lin|lino fino|feinem Leinen|linho fino'],
  wool: [708, 'wool|laine|lana|Wolle|lã'],
  jute: [704, 'jute|jute|yute|Jute|juta'],
  sisal: [704, 'sisal|sisal|sisal|Sisal|sisal'],
  marble: [709, 'marble|marbre|mármol|Marmor|mármore'],
  travertine: [710, 'travertine|travertin|travertino|Travertin|travertino'],
  terrazzo: [710, 'terrazzo|terrazzo|terrazo|Terrazzo|terrazzo'],
  concrete: [712, 'concrete|béton|hormigón|Beton|concreto'],
  clay: [711, 'earthenware|terre cuite|barro|Ton|barro'],
  ceramic: [711, 'ceramic|céramique|cerámica|Keramik|cerâmica'],
  enamel: [702, 'enamelled steel|acier émaillé|acero esmaltado|emailliertem Stahl|aço esmaltado'],
  brass: [702, 'brushed brass|laiton brossé|latón cepillado|gebürstetem Messing|latão escovado'],
  blackMetal: [702, 'black steel|acier noir|acero negro|schwarzem Stahl|aço preto'],
  whiteMetal: [702, 'white steel|acier blanc|acero blanco|weißem Stahl|aço branco'],
  steel: [702, 'stainless steel|inox|acero inoxidable|Edelstahl|aço inoxidável'],
  shade: [715, 'paper|papier|papel|Papier|papel'],
  opal: [703, 'opal glass|verre opale|vidrio opalino|Opalglas|vidro opalino'],
  corduroy: [706, 'corduroy|velours côtelé|pana|Cord|bombazina'],
  tweed: [708, 'tweed|tweed|tweed|Tweed|tweed'],
  chevron: [708, 'twilled wool|laine à chevrons|lana en espiga|Fischgrätwolle|lã espinhada'],
  ticking: [707, 'striped linen|lin rayé|lino de rayas|gestreiftem Leinen|linho às listras'],
  gingham: [707, 'checked linen|lin vichy|lino a cuadros|kariertem Leinen|linho aos quadrados'],
  blockPrint: [
    707,
    'block-printed linen|lin imprimé au bloc|lino estampado a mano|handbedrucktem Leinen|linho estampado à mão',
  ],
  ikat: [707, 'ikat linen|lin ikat|lino ikat|Ikat-Leinen|linho ikat'],
  art: [715, 'fine art paper|papier d’art|papel de arte|Büttenpapier|papel de arte'],
  lacquer: [701, 'lacquered wood|bois laqué|madera lacada|lackiertem Holz|madeira lacada'],
}
/** The material of a finish: "marble" for "whiteMarble". */
export const stuffName = (finish: string) => {
  // A bare hex colour is a lacquer. Otherwise the first word is tried as a key, then as a name
  // that ends or starts with one, and the first match in the order of `stuffs` wins. Endings are
  // compared in lower case, so "whiteMarble" meets "marble", while a key with a capital can match
  // only at the start. Anything unknown becomes lacquer too.
  const name = finish.startsWith('#') ? 'lacquer' : finish.split(' ')[0]
  return (
    (stuffs[name] ? name : Object.keys(stuffs).find(k => name.toLowerCase().endsWith(k) || name.startsWith(k))) ??
    'lacquer'
  )
}
const stuffOf = (finish: string) => stuffs[stuffName(finish)]

/** A swatch's name: "Oak", "Linen, sage". */
export function finishWords(finish: string): Names {
  // A design brings its own words, so neither material nor colour is looked at.
  if (designs[finish]) return designs[finish]
  // A finish is either a hex colour alone or a material with an optional colour after a space, and
  // the colour may be missing only in the second form.
  const stuff = names(stuffOf(finish)[1]),
    color = finish.startsWith('#') ? finish : finish.split(' ')[1]
  const big = (text: string) => text[0].toUpperCase() + text.slice(1)
  if (!color) return Object.fromEntries(langs.map(lang => [lang, big(stuff[lang])])) as Names
  // Asked without `own`, so naming a swatch doesn't use up a name that a paint could reserve.
  const tone = paintName(color)
  // German nouns keep their capital after the comma; the other languages go to lower case.
  return Object.fromEntries(
    langs.map(lang => [lang, `${big(stuff[lang])}, ${lang === 'de' ? tone.de : tone[lang].toLowerCase()}`]),
  ) as Names
}
/**
 * Rounds to whole centimetres: 1245 mm becomes "125 cm", written alike in each language.
 */
export const sizeWords = (mm: number): Names =>
  Object.fromEntries(langs.map(lang => [lang, `${Math.round(mm / 10)} cm`])) as Names

export function materialTagsOf(
  parameters: { id: string; type: string; default: unknown }[],
  values: ShapeValues,
): number[] {
  // A value that is null or undefined gives way to the parameter's default.
  const finishes = parameters.filter(p => p.type === 'material').map(p => String(values[p.id] ?? p.default))
  // The set drops repeats and keeps the order of the parameters, and then the first three stay:
  // oak, walnut, brass, linen and marble give 701, 702 and 707.
  return [...new Set(finishes.map(f => stuffOf(f)[0]))].slice(0, 3)
}

// ---- Names ----

const starts =
  'Al Bel Cor Dal Elm Fen Gar Hol Ild Jor Kel Lum Mar Nol Orv Pel Rin Sol Tam Ulv Ver Wil Yel Zan Bram Clem Dor Fal'.split(
    ' ',
  )
const middles = 'a e i o u ami ona ive ola imo'.split(' ')
const ends = 'ra len mo vik na sta lo den mira ro li ta nor va dell sen'.split(' ')
/**
 * Holds each name given out. A second call with the same key finds its first name here and moves
 * on to another, so callers must keep the result.
 */
const models = new Set<string>()

/** Invents a model's name from a key: the same at every start. */
export function modelName(key: string): string {
  // The attempt number is part of the hashed text, so each round tries a new name. Only a free
  // name ends the loop, and the syllables allow at most 28 × 10 × 16 = 4,480, so the number of
  // keys must stay well below that.
  for (let i = 0; ; i++) {
    const n = numberOf(`model ${key} ${i}`)
    // Dividing by 97 and 3121 lets the three picks draw on different parts of one number:
    // 1,000,000 gives the indexes 8, 9 and 0, which make "Ildimora". Adding, removing or moving a
    // syllable changes the names that existing keys get.
    const name =
      starts[n % starts.length] +
      middles[Math.floor(n / 97) % middles.length] +
      ends[Math.floor(n / 3121) % ends.length]
    // most names of fewer than 7 letters are words or names already
    if (name.length < 7 || models.has(name)) continue
    models.add(name)
    return name
  }
}
