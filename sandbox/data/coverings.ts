/*
 * Builds the list of finishes for walls and floors, with a type tag, a room tag, a price and names
 * in five languages. Fixed tables supply ready-made patterns and paving; the rest is put together
 * from a form and a colour, out of the tables here and the finishes that the interiors use.
 * Everything goes through one map keyed by finish, where the first entry for a finish stays, so
 * the order of the sources matters. The tables are constant, and a call builds its list anew from
 * them.
 */
import { interiors } from './interiors'
import { paintName } from './words'
import { names } from '../../engine/furniture/names'
import type { Names } from '../../engine/furniture/types'

export interface Covering {
  /**
   * The key of the entry: one word for a pattern, as in `oakBoards`, or a form and a colour, as in
   * `roller #f7f4ee`. Such a pair is split at the space again, so a form can't contain one.
   */
  finish: string
  /**
   * One of the type tags listed at `patterns`, or 357, which roller and plaster finishes get.
   */
  type: number
  /**
   * A single room tag. A pattern brings its own; for the others the kind decides: 11 for tiles, 78
   * for paving, 71 for wall forms, concrete and paint.
   */
  room: number
  names: Names
  /**
   * Depends on the pattern, the paving row or the form, not on the colour: `metroTiles` cost 32 in
   * each of their colours.
   */
  price: number
}

/**
 * Patterns and their names. Type tags: 356 wallpaper, 361 tiles, 364 stone, 355 hardwood, 354 carpet, 366 brick, 367
 * concrete, 305 what gardens and terraces are covered with.
 */
const patterns: [type: number, room: number, price: number, finish: string, name: string][] = [
  [355, 71, 59, 'oakBoards', 'Oak boards|Parquet chêne|Tarima de roble|Eichendielen|Piso de carvalho'],
  [
    355,
    71,
    55,
    'paleBoards',
    'Pale oak boards|Parquet chêne clair|Tarima de roble claro|Helle Eichendielen|Piso de carvalho claro',
  ],
  [
    355,
    71,
    49,
    'honeyBoards',
    'Honey oak boards|Parquet chêne miel|Tarima de roble miel|Honigfarbene Eichendielen|Piso de carvalho mel',
  ],
  [355, 71, 79, 'walnutBoards', 'Walnut boards|Parquet noyer|Tarima de nogal|Nussbaumdielen|Piso de nogueira'],
  [
    355,
    71,
    52,
    'greyBoards',
    'Grey oak boards|Parquet chêne gris|Tarima de roble gris|Graue Eichendielen|Piso de carvalho cinza',
  ],
  [
    355,
    71,
    62,
    'darkBoards',
    'Smoked oak boards|Parquet chêne fumé|Tarima de roble ahumado|Räuchereichendielen|Piso de carvalho defumado',
  ],
  [355, 71, 45, 'whiteBoards', 'Whitewashed boards|Parquet blanchi|Tarima blanqueada|Weiß gelaugte Dielen|Piso caiado'],
  [
    355,
    71,
    89,
    'oakHerringbone',
    'Oak herringbone|Chêne à bâtons rompus|Roble en espiga|Eiche Fischgrät|Carvalho em espinha',
  ],
  [
    355,
    71,
    99,
    'walnutHerringbone',
    'Walnut herringbone|Noyer à bâtons rompus|Nogal en espiga|Nussbaum Fischgrät|Nogueira em espinha',
  ],
  [305, 78, 49, 'deck', 'Decking boards|Lames de terrasse|Tarima de exterior|Terrassendielen|Deck de exterior'],
  [
    354,
    16,
    29,
    'woolPlain',
    'Cream wool carpet|Moquette laine crème|Moqueta de lana crema|Wollteppichboden creme|Carpete de lã creme',
  ],
  [
    354,
    16,
    29,
    'woolGrey',
    'Grey wool carpet|Moquette laine grise|Moqueta de lana gris|Wollteppichboden grau|Carpete de lã cinzenta',
  ],
  [
    354,
    16,
    35,
    'woolStripes',
    'Striped carpet|Moquette rayée|Moqueta de rayas|Gestreifter Teppichboden|Carpete às listras',
  ],
  [354, 56, 32, 'woolPlay', 'Play carpet|Moquette de jeu|Moqueta de juegos|Spielteppichboden|Carpete de brincar'],
  [354, 71, 25, 'jute', 'Jute floor|Sol en jute|Suelo de yute|Juteboden|Piso de juta'],
  [354, 71, 27, 'sisal', 'Sisal floor|Sol en sisal|Suelo de sisal|Sisalboden|Piso de sisal'],
  [364, 11, 119, 'whiteMarble', 'White marble|Marbre blanc|Mármol blanco|Weißer Marmor|Mármore branco'],
  [364, 11, 139, 'greenMarble', 'Green marble|Marbre vert|Mármol verde|Grüner Marmor|Mármore verde'],
  [364, 11, 139, 'blackMarble', 'Black marble|Marbre noir|Mármol negro|Schwarzer Marmor|Mármore preto'],
  [364, 11, 129, 'roseMarble', 'Rose marble|Marbre rose|Mármol rosa|Rosa Marmor|Mármore rosa'],
  [364, 11, 89, 'travertine', 'Travertine|Travertin|Travertino|Travertin|Travertino'],
  [364, 11, 79, 'terrazzo', 'Terrazzo|Terrazzo|Terrazo|Terrazzo|Terrazzo'],
  [364, 11, 79, 'darkTerrazzo', 'Dark terrazzo|Terrazzo foncé|Terrazo oscuro|Dunkler Terrazzo|Terrazzo escuro'],
  [364, 11, 69, 'slate', 'Slate|Ardoise|Pizarra|Schiefer|Ardósia'],
  [305, 78, 19, 'gravel', 'Gravel|Gravier|Grava|Kies|Cascalho'],
  [366, 71, 45, 'bricks', 'Red bricks|Briques rouges|Ladrillo rojo|Rote Ziegel|Tijolo vermelho'],
  [366, 71, 45, 'whiteBricks', 'White bricks|Briques blanches|Ladrillo blanco|Weiße Ziegel|Tijolo branco'],
  [361, 61, 39, 'terracottaTiles', 'Terracotta tiles|Tomettes|Baldosas de barro|Terrakottafliesen|Ladrilhos de barro'],
  [361, 61, 45, 'chessTiles', 'Chequered tiles|Carrelage damier|Baldosas en damero|Schachbrettfliesen|Ladrilho xadrez'],
  [
    361,
    61,
    42,
    'sandTiles',
    'Sand chequered tiles|Carrelage damier sable|Damero arena|Sandfarbenes Schachbrett|Xadrez areia',
  ],
  [356, 71, 35, 'sprigsSage', 'Sprigs sage|Rameaux sauge|Ramas salvia|Zweige Salbei|Ramos sálvia'],
  [356, 71, 35, 'sprigsNight', 'Sprigs night|Rameaux nuit|Ramas noche|Zweige Nacht|Ramos noite'],
  [356, 16, 35, 'sprigsRose', 'Sprigs rose|Rameaux rose|Ramas rosa|Zweige Rosé|Ramos rosa'],
  [356, 71, 42, 'scallopsGold', 'Fans gold|Éventails or|Abanicos oro|Fächer Gold|Leques ouro'],
  [356, 71, 42, 'scallopsInk', 'Fans ink|Éventails encre|Abanicos tinta|Fächer Tinte|Leques tinta'],
  [356, 16, 29, 'bandsSand', 'Wide stripes sand|Rayures sable|Rayas arena|Blockstreifen Sand|Listras areia'],
  [356, 56, 29, 'bandsBlue', 'Wide stripes sky|Rayures ciel|Rayas cielo|Blockstreifen Himmel|Listras céu'],
  [356, 56, 29, 'bandsBlush', 'Wide stripes blush|Rayures poudre|Rayas rubor|Blockstreifen Puder|Listras blush'],
  [
    356,
    71,
    95,
    'wainscotSage',
    'Sage wall above white panels|Mur sauge sur boiseries blanches|Pared salvia sobre friso blanco|Wand in Salbei über weißer Täfelung|Parede sálvia sobre lambril branco',
  ],
  [
    356,
    71,
    95,
    'wainscotBlue',
    'Blue wall above white panels|Mur bleu sur boiseries blanches|Pared azul sobre friso blanco|Blaue Wand über weißer Täfelung|Parede azul sobre lambril branco',
  ],
  [
    356,
    71,
    95,
    'wainscotClay',
    'Clay wall above white panels|Mur argile sur boiseries blanches|Pared arcilla sobre friso blanco|Tonfarbene Wand über weißer Täfelung|Parede argila sobre lambril branco',
  ],
  [355, 71, 129, 'oakSlats', 'Oak slats|Tasseaux de chêne|Listones de roble|Eichenlamellen|Ripado de carvalho'],
  [355, 71, 149, 'walnutSlats', 'Walnut slats|Tasseaux de noyer|Listones de nogal|Nussbaumlamellen|Ripado de nogueira'],
  [356, 71, 119, 'muralValley', 'Mural valley|Panoramique vallée|Mural valle|Wandbild Tal|Mural vale'],
  [356, 16, 119, 'muralDawn', 'Mural dawn|Panoramique aurore|Mural amanecer|Wandbild Morgen|Mural alvorada'],
  [356, 16, 119, 'muralNight', 'Mural night|Panoramique nuit|Mural noche|Wandbild Nacht|Mural noite'],
  [356, 71, 139, 'blossomJade', 'Blossom jade|Floraison jade|Flores jade|Blüten Jade|Flores jade'],
  [356, 16, 139, 'blossomRose', 'Blossom rose|Floraison rose|Flores rosa|Blüten Rosé|Flores rosa'],
  [
    356,
    71,
    55,
    'foliageNight',
    'Great leaves night|Grandes feuilles nuit|Grandes hojas noche|Große Blätter Nacht|Grandes folhas noite',
  ],
  [
    356,
    71,
    55,
    'foliageMist',
    'Great leaves mist|Grandes feuilles brume|Grandes hojas bruma|Große Blätter Nebel|Grandes folhas bruma',
  ],
  [
    356,
    71,
    32,
    'pinstripesSand',
    'Fine stripes sand|Fines rayures sable|Rayas finas arena|Nadelstreifen Sand|Listras finas areia',
  ],
  [
    356,
    71,
    32,
    'pinstripesInk',
    'Fine stripes ink|Fines rayures encre|Rayas finas tinta|Nadelstreifen Tinte|Listras finas tinta',
  ],
  [356, 71, 39, 'trellisClay', 'Trellis clay|Treillis argile|Celosía arcilla|Rankgitter Ton|Treliça argila'],
  [356, 71, 39, 'trellisSage', 'Trellis sage|Treillis sauge|Celosía salvia|Rankgitter Salbei|Treliça sálvia'],
  [305, 46, 9, 'grass', 'Lawn|Gazon|Césped|Rasen|Grama'],
]

/**
 * These rows hold the whole finish, colour included, because their names are written out and not
 * composed by `inColor`. They share forms with `tileForms`, but their colours are not in
 * `tileColors`; a colour listed in both could produce the same finish twice, and the paving row
 * would lose, as it is added last.
 */
const paving: [finish: string, price: number, name: string][] = [
  [
    'largeTiles #c9c2b4',
    45,
    'Pale terrace slabs|Dalles de terrasse claires|Losas de terraza claras|Helle Terrassenplatten|Lajes de terraço claras',
  ],
  [
    'largeTiles #77746f',
    45,
    'Grey terrace slabs|Dalles de terrasse grises|Losas de terraza grises|Graue Terrassenplatten|Lajes de terraço cinzentas',
  ],
  ['stackedTiles #a8674c', 39, 'Clay pavers|Pavés de terre cuite|Adoquines de barro|Klinkerpflaster|Tijoleira'],
]

/**
 * The English name starts in lower case because the colour is put before it, while the other
 * languages begin with the noun and so have a capital. The position of a row also decides which
 * tile colours it gets, so a row inserted in the middle swaps the colours of all rows after it.
 */
const tileForms: [finish: string, name: string, price: number][] = [
  ['tiles', 'square tiles|Carreaux|Azulejos cuadrados|Quadratfliesen|Azulejos quadrados', 25],
  ['largeTiles', 'large tiles|Grands carreaux|Baldosas grandes|Großformatfliesen|Ladrilhos grandes', 39],
  ['metroTiles', 'bevelled tiles|Carreaux biseautés|Azulejos biselados|Facettenfliesen|Azulejos biselados', 32],
  [
    'handmadeTiles',
    'handmade tiles|Carreaux artisanaux|Azulejos artesanales|Handgemachte Fliesen|Azulejos artesanais',
    69,
  ],
  ['stackedTiles', 'narrow tiles|Carreaux étroits|Azulejos estrechos|Riemchenfliesen|Azulejos estreitos', 45],
  ['mosaic', 'mosaic|Mosaïque|Mosaico|Mosaik|Mosaico', 55],
]
/**
 * Each form takes every second colour. Forms at even positions get the four at 0, 2, 4 and 6, and
 * forms at odd positions the three at 1, 3 and 5, which makes 21 tiles from six forms.
 */
const tileColors = ['#f4f2ec', '#dfd4c2', '#9db0a3', '#8fa9b3', '#d9a98c', '#4f6a63', '#e3c58f']

/** What walls are clad or papered with in any colour. */
const wallForms: [finish: string, name: string, price: number, colors: string][] = [
  [
    'panelling',
    'panelling|Boiseries|Boiserie|Wandtäfelung|Boiserie',
    89,
    '#f4efe5 #ded6c8 #b7bfae #a9b7bd #d6bfae #54655c #3c4a57',
  ],
  ['boarding', 'wall boards|Lambris|Friso de madera|Profilholz|Lambril', 49, '#f4efe5 #d9d2c4 #b9c3b4 #b3c1c7 #5f7268'],
  [
    'grasscloth',
    'grasscloth|Paille japonaise|Papel de fibra|Grastapete|Papel de fibra natural',
    69,
    '#e9dcc4 #cdbd9f #b5b79d #9fb0b3 #c79d80',
  ],
]

/** Wall colours, from light to dark: whites, sands, clays, greens, blues, greys, roses and a few that are loud. */
const paints =
  `#f7f4ee #f5f2ea #f3eee4 #f4f1ea #f0ebe2 #efe9dd #ece4d6 #e8dfd0 #e4d9c7 #ded1bc #d6c7ae #cdbb9f #c2ad8e #b59c7a #a58a68 #8f7454 #775f45 #5d4a38
#f1dfce #e9cdb6 #e0b79b #d6a384 #c98e6c #b97656 #a86044 #8f4c36 #733b2b #e7efe4 #d6e0d2 #c3d0bd #aebea6 #98aa90 #829679 #6c8164 #586d52 #465943 #354535
#e6edee #d3dfe2 #bccdd3 #a3b9c2 #8aa3ae #708c99 #587483 #435d6c #324856 #243642 #eceae6 #dcd9d3 #c8c4bd #b1ada6 #98948d #7e7b75 #66635f #4f4d4a #3a3937 #2a2928
#f5e4df #ebcfc7 #dfb6ac #d09b90 #bd7f74 #a3655c #874f48 #6a3c38 #ece0ea #d3bfd0 #b49ab1 #93768f #705670 #f6e9c4 #efd998 #e5c46c #d7ac49 #bd9136 #9a742a #f3c9a0 #eaa970 #d98748 #b5566b #8a3f52 #2f6f73 #1f4f5c #3c4a85`.split(
    /\s+/,
  )

/** Limewash that single rooms are painted with. */
const limes = '#b98268 #f4f0e8 #dcc5b2 #b98d6b #e2c4a4 #d3c7b7 #a3a8a6 #e0cdb0'.split(' ')

/** Everything that can cover a wall or a floor: patterns, paints, what else the interiors use, and more tiles. */
export function coverings(): Covering[] {
  // A map keeps the order of first insertion, and that becomes the order of the result.
  const list = new Map<string, Covering>()
  // The first covering with a finish wins. Adding the finish again writes the existing object
  // back, which changes neither its values nor its place, so the sources may overlap freely.
  const add = (covering: Covering) => list.set(covering.finish, list.get(covering.finish) ?? covering)
  // Pattern finishes have no space and all finishes of the loop below have one, so these rows
  // can't clash with composed ones.
  for (const [type, room, price, finish, name] of patterns) add({ type, room, price, finish, names: names(name) })
  // Collects the colours that the interiors need beyond the tables here, so that a room's paint or
  // tile is also a covering in the list. Finishes without a space are pattern names such as
  // `oakBoards`: they have no colour to name, and get into the list only through a row in
  // `patterns`.
  const used = interiors
    .flatMap(i => [i.wall, i.feature, ...i.more.features, i.floor, i.bath.wall, i.bath.floor, i.kitchen.tiles])
    .filter(f => f.includes(' '))
  // English puts the colour before the noun, the other languages after it. There the colour is
  // lowered to fit inside the phrase, except in German, which keeps its capital. A tone called
  // `Sage` and `Sauge` turns the first tile form into `Sage square tiles` and `Carreaux sauge`.
  const inColor = (nouns: Names, { en, fr, es, de, pt }: Names): Names => ({
    en: `${en} ${nouns.en}`,
    fr: `${nouns.fr} ${fr.toLowerCase()}`,
    es: `${nouns.es} ${es.toLowerCase()}`,
    de: `${nouns.de} ${de}`,
    pt: `${nouns.pt} ${pt.toLowerCase()}`,
  })
  // What is added here follows from the finish alone, so a finish that occurs in two of these
  // sources gets the same values from either, and their order only sets the order in the list. The
  // step with `i % 6 === 2` offers a sixth of the paints as limewash too, starting with the third,
  // ninth and fifteenth: `#f3eee4`, `#e4d9c7` and `#a58a68`.
  for (const finish of [
    ...paints.map(color => `roller ${color}`),
    ...used,
    ...limes.map(color => `plaster ${color}`),
    ...paints.filter((_, i) => i % 6 === 2).map(color => `plaster ${color}`),
    ...tileForms.flatMap(([form], i) =>
      tileColors.filter((_, c) => (c + i) % 2 === 0).map(color => `${form} ${color}`),
    ),
    ...wallForms.flatMap(([form, , , colors]) => colors.split(' ').map(color => `${form} ${color}`)),
  ]) {
    // `handmadeTiles #dfd4c2` gives the form `handmadeTiles`, which is looked up by exact name in
    // both tables. At most one lookup succeeds, as no form stands in both; when neither does, the
    // finish is concrete or a paint.
    const [form, color] = finish.split(' '),
      tile = tileForms.find(([f]) => f === form),
      hung = wallForms.find(([f]) => f === form)
    // The row of the form supplies the noun at index 1 and the price at index 2. With `mosaic
    // #dfd4c2` that is a price of 55 and the noun `mosaic`, joined to the name of the colour.
    if (tile) add({ finish, type: 361, room: 11, price: tile[2], names: inColor(names(tile[1]), paintName(color)) })
    else if (hung)
      add({ finish, type: 356, room: 71, price: hung[2], names: inColor(names(hung[1]), paintName(color)) })
    else if (form === 'concrete')
      add({
        finish,
        type: 367,
        room: 71,
        price: 49,
        names: names('Polished concrete|Béton ciré|Microcemento|Sichtbeton|Microcimento'),
      })
    else {
      // Last resort for all remaining forms. Only `plaster` counts as limewash; `roller`, and any
      // form from the interiors that no table knows, is treated as ordinary paint. A new form
      // therefore needs a row or a branch of its own above, or it is listed as paint at 39.
      const lime = form === 'plaster',
        tone = paintName(color, !lime)
      // Limewash costs 49 and is named as a material with its tone, while ordinary paint costs 39
      // and bears the name of the tone by itself. As in `inColor`, the tone is lowered after a
      // French, Spanish or Portuguese noun and left alone in German.
      add({
        finish,
        type: 357,
        room: 71,
        price: lime ? 49 : 39,
        names: lime
          ? {
              en: `${tone.en} limewash`,
              fr: `Badigeon ${tone.fr.toLowerCase()}`,
              es: `Pintura a la cal ${tone.es.toLowerCase()}`,
              de: `Kalkfarbe ${tone.de}`,
              pt: `Caiação ${tone.pt.toLowerCase()}`,
            }
          : tone,
      })
    }
  }
  // Comes last, so if an interior already uses the same finish, for instance `largeTiles #c9c2b4`,
  // the entry made above stays, with type 361 and a composed name, and the paving row is ignored.
  for (const [finish, price, name] of paving) add({ finish, type: 305, room: 78, price, names: names(name) })
  // Returns the shared map's values in insertion order: patterns, then painted, tiled and clad
  // finishes, then paving. The array is new, so a caller may sort or filter it without touching
  // the tables.
  return [...list.values()]
}
