/*
 * Holds the names of prints and rugs in five languages, to be looked up by finish. The table is
 * written compactly, one text per finish with the languages parted by bars, and is turned into
 * objects once, when the module is loaded. After that a lookup is a plain property access and
 * nothing is parsed again. A finish that isn't listed gives undefined at run time, although the
 * type promises names for any string, so a new print or rug needs its row here before its name is
 * read.
 */
import type { Names } from '../furniture/types'

/**
 * Has to stand above `designs`, which calls it while the module is still loading: a `const` can't
 * be used before its line has run, so moving it below would throw on import. Some keys, such as
 * `woolPlain`, `woolGrey` and `woolStripes`, are also finishes in the catalog's table of
 * coverings, with other names. There `woolPlain` is a fitted carpet, `Cream wool carpet`, and here
 * it is a rug design, `Plain, cream`. The two tables don't read each other, so a change of wording
 * in one leaves the other as it is.
 */
const names = (text: string): Names => {
  // The position alone decides the language: English, French, Spanish, German, Portuguese.
  // `Lemons|Citrons|Limones|Zitronen|Limões` gives `Zitronen` as `de`. A word that is the same in
  // two languages must therefore be repeated, as in `Dunes|Dunes|Dunas|Dünen|Dunas`; leaving one
  // out would move all later languages forward by one. Commas belong to the name, so `Pebbles,
  // warm` stays whole, but a bar can't be part of one. Spaces around a bar would be kept, as
  // nothing is trimmed.
  const [en, fr, es, de, pt] = text.split('|')
  // There is no fallback to English. With four parts `pt` would be undefined, and a sixth part
  // would be dropped, in both cases without an error, so the number of bars in a row, four, has to
  // be checked by eye when a name is added.
  return { en, fr, es, de, pt }
}

/** What prints show and what rugs are called: a person chooses among them as among colours. */
export const designs: Record<string, Names> = Object.fromEntries(
  Object.entries({
    artFields: 'Warm fields|Champs chauds|Campos cálidos|Warme Felder|Campos quentes',
    artFieldsBlue: 'Blue fields|Champs bleus|Campos azules|Blaue Felder|Campos azuis',
    artFieldsSage: 'Green fields|Champs verts|Campos verdes|Grüne Felder|Campos verdes',
    artGesture: 'One stroke|D’un seul trait|De un solo trazo|Ein Zug|Um só traço',
    artCanvas: 'Late summer|Fin d’été|Final del verano|Spätsommer|Fim do verão',
    artCanvasSage: 'First leaves|Premières feuilles|Primeras hojas|Erste Blätter|Primeiras folhas',
    artCanvasNight: 'Harbour at night|Port de nuit|Puerto de noche|Hafen bei Nacht|Porto à noite',
    artCanvasRose: 'Rose garden|Roseraie|Rosaleda|Rosengarten|Roseiral',
    artCanvasOchre: 'Ochre and rain|Ocre et pluie|Ocre y lluvia|Ocker und Regen|Ocre e chuva',
    artFloating: 'Two reds|Deux rouges|Dos rojos|Zweimal Rot|Dois vermelhos',
    artFloatingBlue: 'Blue above white|Bleu sur blanc|Azul sobre blanco|Blau über Weiß|Azul sobre branco',
    artCutout:
      'Cut leaves, terracotta|Feuilles découpées, terre cuite|Hojas recortadas, terracota|Scherenschnitt, Terrakotta|Folhas recortadas, terracota',
    artCutoutBlue:
      'Cut leaves, blue|Feuilles découpées, bleu|Hojas recortadas, azul|Scherenschnitt, Blau|Folhas recortadas, azul',
    artComposed: 'Circles and bars|Cercles et barres|Círculos y barras|Kreise und Balken|Círculos e barras',
    artComposedGreen:
      'Circles and bars, green|Cercles et barres, vert|Círculos y barras, verde|Kreise und Balken, Grün|Círculos e barras, verde',
    artComposedRose:
      'Circles and bars, rose|Cercles et barres, rose|Círculos y barras, rosa|Kreise und Balken, Rosé|Círculos e barras, rosa',
    artLines: 'Hidden hill|Colline cachée|Colina escondida|Verborgener Hügel|Colina escondida',
    artLinesBlue: 'Hidden wave|Vague cachée|Ola escondida|Verborgene Welle|Onda escondida',
    artContours: 'Walker’s map|Carte du marcheur|Mapa del caminante|Wanderkarte|Mapa do caminhante',
    artWoven: 'Woven peaks|Cimes tissées|Cumbres tejidas|Gewebte Gipfel|Picos tecidos',
    artWovenIndigo:
      'Woven peaks, indigo|Cimes tissées, indigo|Cumbres tejidas, índigo|Gewebte Gipfel, Indigo|Picos tecidos, índigo',
    artOlive: 'Olive branch|Rameau d’olivier|Rama de olivo|Olivenzweig|Ramo de oliveira',
    artEucalyptus: 'Eucalyptus|Eucalyptus|Eucalipto|Eukalyptus|Eucalipto',
    artFern: 'Three ferns|Trois fougères|Tres helechos|Drei Farne|Três samambaias',
    artSunprint: 'Fern in sunlight|Fougère au soleil|Helecho al sol|Farn im Sonnenlicht|Samambaia ao sol',
    artPalm: 'Fan palm|Palmier éventail|Palma de abanico|Fächerpalme|Palmeira-leque',
    artPoppies: 'Poppies|Coquelicots|Amapolas|Mohn|Papoulas',
    artJug: 'Jug with twigs|Cruche et rameaux|Jarra con ramas|Krug mit Zweigen|Vaso com galhos',
    artCoast: 'Noon at sea|Midi en mer|Mediodía en el mar|Mittag auf See|Meio-dia no mar',
    artEveningSea: 'Evening sea|Mer du soir|Mar al atardecer|Abendmeer|Mar ao entardecer',
    artMist: 'Hills in mist|Collines dans la brume|Colinas en la niebla|Hügel im Nebel|Colinas na bruma',
    artMistWide: 'Hills at dawn|Collines à l’aube|Colinas al alba|Hügel im Morgenrot|Colinas ao amanhecer',
    artBottles: 'Five vessels|Cinq vases|Cinco vasijas|Fünf Gefäße|Cinco vasos',
    artLemons: 'Lemons|Citrons|Limones|Zitronen|Limões',
    artPears: 'Pears and a jug|Poires et cruche|Peras y jarra|Birnen und Krug|Peras e jarra',
    artBouquet: 'Garden flowers|Fleurs du jardin|Flores del jardín|Gartenblumen|Flores do jardim',
    artPeonies: 'Peonies at night|Pivoines, la nuit|Peonías de noche|Pfingstrosen bei Nacht|Peônias à noite',
    artMeadow: 'Poppy field|Champ de coquelicots|Campo de amapolas|Mohnfeld|Campo de papoulas',
    artLavender: 'Lavender|Lavande|Lavanda|Lavendel|Lavanda',
    artSand: 'Dunes|Dunes|Dunas|Dünen|Dunas',
    artSandTall: 'Dune at noon|Dune à midi|Duna al mediodía|Düne am Mittag|Duna ao meio-dia',
    artLake: 'Jetty|Ponton|Embarcadero|Steg|Píer',
    artLakeTall: 'Jetty in mist|Ponton dans la brume|Embarcadero en la niebla|Steg im Nebel|Píer na bruma',
    artFacade: 'Balconies|Balcons|Balcones|Balkone|Varandas',
    artStairs: 'Stairwell|Cage d’escalier|Hueco de escalera|Treppenauge|Vão da escada',
    artArchway: 'Archway|Arcade|Arco|Torbogen|Arcada',

    woolBerber: 'Diamonds, black|Losanges noirs|Rombos negros|Rauten, schwarz|Losangos pretos',
    woolBerberRust: 'Diamonds, rust|Losanges rouille|Rombos óxido|Rauten, rostrot|Losangos ferrugem',
    woolKeshan: 'Medallion, red|Médaillon rouge|Medallón rojo|Medaillon, rot|Medalhão vermelho',
    woolHeriz: 'Medallion, sand|Médaillon sable|Medallón arena|Medaillon, sand|Medalhão areia',
    woolTabriz: 'Medallion, blue|Médaillon bleu|Medallón azul|Medaillon, blau|Medalhão azul',
    woolShapes: 'Pebbles, warm|Galets chauds|Guijarros cálidos|Kiesel, warm|Seixos quentes',
    woolShapesBlue: 'Pebbles, blue|Galets bleus|Guijarros azules|Kiesel, blau|Seixos azuis',
    woolRipples: 'Ripples|Ondulations|Ondas|Wellen|Ondulações',
    woolFans: 'Fans|Éventails|Abanicos|Fächer|Leques',
    woolFramed: 'Border, brown|Bordure brune|Cenefa marrón|Bordüre, braun|Barra marrom',
    woolFramedGreen: 'Border, green|Bordure verte|Cenefa verde|Bordüre, grün|Barra verde',
    woolFramedInk: 'Border, ink|Bordure encre|Cenefa tinta|Bordüre, tinte|Barra tinta',
    woolBands: 'Bands, warm|Bandes chaudes|Franjas cálidas|Bänder, warm|Faixas quentes',
    woolBandsBlue: 'Bands, blue|Bandes bleues|Franjas azules|Bänder, blau|Faixas azuis',
    woolKilim: 'Kilim|Kilim|Kilim|Kelim|Kilim',
    woolSquares: 'Squares, sand|Damier sable|Damero arena|Karos, sand|Xadrez areia',
    woolSquaresSage: 'Squares, sage|Damier sauge|Damero salvia|Karos, salbei|Xadrez sálvia',
    woolPlain: 'Plain, cream|Uni crème|Liso crema|Uni, creme|Liso creme',
    woolGrey: 'Plain, grey|Uni gris|Liso gris|Uni, grau|Liso cinza',
    woolStripes: 'Fine stripes|Fines rayures|Rayas finas|Feine Streifen|Listras finas',
    woolOcean: 'Broad stripes|Larges rayures|Rayas anchas|Breite Streifen|Listras largas',
    woolInk: 'Lattice, ink|Treillis encre|Celosía tinta|Gitter, tinte|Treliça tinta',
  }).map(([finish, text]) => [finish, names(text)]),
)
